/*
 * Turns the properties of an actor into attack actions and into the distance from which they can
 * begin. People get their action from the rig that they hold, while creatures get one built here
 * from their numbers. The properties are read anew at each call, so a change shows in the next
 * action, not in one already made. The provider keeps only a reference to them, so their owner
 * must outlive it.
 */
#include "game/actors/modules/CombatActionProviders.h"
#include "engine/base/Numbers.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/player/numbers/ActorModels.h"

namespace actors {

using player::ActorPropertyType;

// ---- people
static bool IsAttackButtonFree()
{
    Ref<core::InputManager> input = core::Game().InputManager;
    // Without an input manager the button counts as free, so that a looping attack can't go on
    // without end.
    return !input || !input->IsAttackButtonPressed;
}
std::shared_ptr<ActorAction> CharacterCombatActionProvider::GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget>)
{
    // The tool is put away before the rig is asked for its attack.
    _propController->SetTool(nullptr);
    std::shared_ptr<WeaponAttackAction> action = _propController->RigController()->GetAttackAction(interactionModule, &_propertiesProvider);
    action->Item = _propController->Weapon();
    action->IsLooping = true;
    // The action loops, and this condition is what ends it once the button is released.
    action->BreakCondition = IsAttackButtonFree;
    return action;
}
float CharacterCombatActionProvider::GetActionDistance(InteractionModuleBase<ICombatTarget>&, Ref<ICombatTarget>)
{
    // The rig's own filter is used, so the distance can differ with what the person holds.
    return _propertiesProvider.Properties()[ActorPropertyType::AttackActionDistanceValue].GetValue(_propController->RigController()->GetFilter());
}

// ---- creatures
EnemyCombatActionProvider::EnemyCombatActionProvider(player::IActorPropertiesProvider& propertiesProvider, std::string soundEventId)
    : BaseCombatActionProvider(propertiesProvider), _soundEventId(std::move(soundEventId)), _normalActionFilter(player::PropertyFilterKey::IS_SPECIAL, false) {}

std::shared_ptr<ActorAction> EnemyCombatActionProvider::GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget>)
{
    auto number = [this](ActorPropertyType type) { return _propertiesProvider.Properties()[type].GetValue(_normalActionFilter); };
    float power = number(ActorPropertyType::DamagePower) * number(ActorPropertyType::DamagePowerFactor);
    // Half of the scatter goes to each side. A power of 50 with a scatter of 0.4 gives 0.2, so the
    // blow ranges from 40 to 60, rounded to whole numbers.
    float scatter = number(ActorPropertyType::DamagePowerScatterFactor) * 0.5f;
    ActorActionInfo info{
        .PowerMin = RoundToInt(power * (1 - scatter)), .PowerMax = RoundToInt(power * (1 + scatter)),
        .CritChance = number(ActorPropertyType::CriticalHitChance), .CritFactor = number(ActorPropertyType::CriticalHitPowerFactor),
        .Distance = number(ActorPropertyType::AttackActionDistanceValue), .Interval = number(ActorPropertyType::ActionSpeedFactor)};
    return std::make_shared<EnemyAttackAction>(interactionModule, info, _soundEventId);
}
float EnemyCombatActionProvider::GetActionDistance(InteractionModuleBase<ICombatTarget>&, Ref<ICombatTarget>)
{
    // Uses the same property and filter as GetActorAction, so the distance to approach agrees with
    // the distance of the attack.
    return _propertiesProvider.Properties()[ActorPropertyType::AttackActionDistanceValue].GetValue(_normalActionFilter);
}

}
