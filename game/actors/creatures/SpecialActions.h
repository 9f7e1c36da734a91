#pragma once
#include "game/actors/actions/CombatActions.h"

namespace actors {

class AreaOfEffectController;

// A special attack. The creature shows what will come for the action's interval; then OnPerformCallback does it, once.
class EnemySpecialAction : public EnemyAttackAction
{
public:
    using EnemyAttackAction::EnemyAttackAction;
    bool CanStartAction() const override { return ActorAction::CanStartAction(); }
    Routine ActionCoroutine() override;
    // Both ignore the animation: the interval decides when the attack comes, and is heard.
    void Perform(bool isClipEvent) override;
    void EffectBegin() override {}

protected:
    virtual Routine SpecialActionCoroutine();
};

// A special attack on everybody around, who are warned by a circle on the ground.
class EnemySpecialAOEAction : public EnemySpecialAction
{
public:
    EnemySpecialAOEAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, Ref<AreaOfEffectController> areaOfEffectController, std::string soundEventPrefix)
        : EnemySpecialAction(interactionModule, aaInfo, std::move(soundEventPrefix)), _areaOfEffectController(areaOfEffectController) {}
    void Reset() override;
    void OnBreak() override;

protected:
    Routine SpecialActionCoroutine() override;

private:
    const Ref<AreaOfEffectController> _areaOfEffectController;
};

}
