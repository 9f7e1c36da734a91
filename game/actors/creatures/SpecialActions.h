#pragma once
#include "game/actors/actions/CombatActions.h"

namespace actors {

class AreaOfEffectController;

// What only some creatures can do. For its interval it shows what will come; then it happens, once, by OnPerformCallback.
class EnemySpecialAction : public EnemyAttackAction
{
public:
    using EnemyAttackAction::EnemyAttackAction;
    bool CanStartAction() const override { return ActorAction::CanStartAction(); }
    Routine ActionCoroutine() override;
    // Clips don't decide when.
    void Perform(bool isClipEvent) override;

protected:
    virtual Routine SpecialActionCoroutine();
};

// To all around it: a circle on the ground warns them.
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
