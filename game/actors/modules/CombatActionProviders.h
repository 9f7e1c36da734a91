#pragma once
#include "game/actors/modules/CombatModules.h"
#include "game/player/numbers/PropertyFilterSet.h"

namespace player { struct IActorPropertiesProvider; }

// Providers that make an actor's attacks out of its properties, such as power, distance and speed.
namespace actors {

struct IPropController;

class BaseCombatActionProvider : public ICombatActionProvider
{
public:
    explicit BaseCombatActionProvider(player::IActorPropertiesProvider& propertiesProvider) : _propertiesProvider(propertiesProvider) {}

protected:
    player::IActorPropertiesProvider& _propertiesProvider;
};

// Makes a person's attack with the weapon in his hand. It is repeated while the attack button is pressed.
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

// Makes a creature's usual attack. The names of its sounds begin with `soundEventId`.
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
