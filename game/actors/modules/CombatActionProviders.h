#pragma once
#include "game/actors/modules/CombatModules.h"
#include "game/player/numbers/PropertyFilterSet.h"

namespace player { struct IActorPropertiesProvider; }

// Make blows out of the properties of whoever strikes.
namespace actors {

struct IPropController;

class BaseCombatActionProvider : public ICombatActionProvider
{
public:
    explicit BaseCombatActionProvider(player::IActorPropertiesProvider& propertiesProvider) : _propertiesProvider(propertiesProvider) {}

protected:
    player::IActorPropertiesProvider& _propertiesProvider;
};

// A person's blow with what he holds. It is repeated while the attack button is held.
class CharacterCombatActionProvider : public BaseCombatActionProvider
{
public:
    CharacterCombatActionProvider(player::IActorPropertiesProvider& propertiesProvider, Ref<IPropController> propController)
        : BaseCombatActionProvider(propertiesProvider), _propController(propController) {}
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;
    float GetActionDistance(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;

private:
    const Ref<IPropController> _propController;
};

// A creature's usual blow. Its sounds' names begin with `soundEventId`.
class EnemyCombatActionProvider : public BaseCombatActionProvider
{
public:
    EnemyCombatActionProvider(player::IActorPropertiesProvider& propertiesProvider, std::string soundEventId);
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;
    float GetActionDistance(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;

private:
    const std::string _soundEventId;
    const player::PropertyFilterSet _normalActionFilter;
};

}
