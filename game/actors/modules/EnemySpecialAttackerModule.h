#pragma once
#include "game/actors/modules/CombatModules.h"
#include "game/actors/modules/SpecialAttackTriggers.h"

namespace actors {

// For creatures with a special attack: makes that when its trigger is ready, and otherwise asks the module for usual blows.
class EnemySpecialAttackerCombatInteractionModule : public NPCCombatInteractionModule
{
public:
    // `module` makes the usual blows, `actionProvider` the special ones. Without a trigger there are only usual ones.
    EnemySpecialAttackerCombatInteractionModule(Ref<player::ActorModelBase> actorModel, std::shared_ptr<EnemyCombatInteractionModule> module,
                                                std::shared_ptr<ISpecialAttackTrigger> trigger, Ref<SceneObject> controllerTransform, LayerMask interactionLayerMask,
                                                Ref<SceneObject> interactionPointTransform, std::shared_ptr<ICombatActionProvider> actionProvider)
        : NPCCombatInteractionModule(actorModel, controllerTransform, interactionLayerMask, interactionPointTransform, std::move(actionProvider)),
          _module(std::move(module)), _trigger(std::move(trigger)) {}

    std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) override;
    void OnUpdate() override;
    bool IsTargetCompatable(Ref<ITarget> target) const override { return _module->IsTargetCompatable(target); }
    std::shared_ptr<InteractionSocket> GetSocket() override { return _module->GetSocket(); }
    Ref<ITarget> SuggestTarget() override { return _module->SuggestTarget(); }
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override { _module->OnInteract(iInfo); }
    void Reset() override { _module->Reset(); }

private:
    const std::shared_ptr<EnemyCombatInteractionModule> _module;
    const std::shared_ptr<ISpecialAttackTrigger> _trigger;
};

}
