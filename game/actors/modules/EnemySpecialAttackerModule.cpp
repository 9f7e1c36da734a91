/*
 * Picks a special attack or a usual blow each time an action is asked for; a cooldown trigger is
 * counted down in OnUpdate, a range trigger is measured at the choice itself.
 */
#include "game/actors/modules/EnemySpecialAttackerModule.h"

namespace actors {

std::shared_ptr<ActorAction> EnemySpecialAttackerCombatInteractionModule::GetCompatableAction(Ref<ITarget> target)
{
    // The distance stays squared: a threshold of 5 is met from 25 upwards.
    if (auto* range = dynamic_cast<RangeSpecialAttackTrigger*>(_trigger.get()); range && target)
        range->Update(SquaredLength(_module->ControllerTransform()->Position() - target->Transform()->Position()));
    if (!_trigger || !_trigger->IsReady())
        return _module->GetCompatableAction(target);
    _trigger->Reset();
    return NPCCombatInteractionModule::GetCompatableAction(target);
}
void EnemySpecialAttackerCombatInteractionModule::OnUpdate()
{
    if (auto* cooldown = dynamic_cast<CooldownSpecialAttackTrigger*>(_trigger.get()))
        cooldown->Update(DeltaTime());
    _module->OnUpdate();
}

}
