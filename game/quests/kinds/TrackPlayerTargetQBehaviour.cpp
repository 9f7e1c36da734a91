/*
 * Keeps a task pointed at the nearest target it accepts, and shows the arrow at the work button
 * while the player's work selection lies on that target. Update looks again at most once per
 * second while the model is active, then decides about the arrow from the target it has at that
 * moment. The search hands its result to Follow, where the target, the subscription to its death
 * and the tracked transform change together. A death starts the same search at once, and the
 * task's model is deactivated if nothing else is found.
 */
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"
#include "game/actors/PlayerController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/building/BuildingManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PoolsManager.h"
#include "game/home/HomeStageManager.h"
#include "game/interaction/IInteractionController.h"
#include "game/interaction/ModelElements.h"
#include "game/quests/QuestsManager.h"
#include "game/world/land/PrefabScatterer.h"

namespace quests {

using core::Game;

COMPONENT(TrackPlayerTargetQBehaviour, _enviropmrntObjectAliases, _workButtonTag, _offsetBtnWork, _rotationBtnWork, _poolType)

std::vector<core::IPoolIdentifier> TrackPlayerTargetQBehaviour::IdsOf(const std::vector<std::string>& aliases)
{
    std::vector<core::IPoolIdentifier> ids;
    for (const std::string& alias : aliases)
        ids.push_back(core::StringPoolIdentifier(alias));
    return ids;
}

// ---------------------------------------------------------------- the target

Ref<core::PoolMonitor> TrackPlayerTargetQBehaviour::SwitchPool(PoolType type)
{
    // Stays null when the manager for this type doesn't exist at the moment, for example for
    // Constructions outside a home stage; FindTrackTransform then follows nothing.
    core::ObjectPoolBase* pool = nullptr;
    if (type == PoolType::Objects && Game().Scatterer)
        pool = Game().Scatterer->Pool().Get();
    if (type == PoolType::Enemys && Game().Enemys)
        pool = Game().Enemys->Pool().Get();
    if (auto home = Game().GetStage<home::HomeStageManagerBase>(); type == PoolType::Constructions && home && home->Buildings())
        pool = home->Buildings()->Pool().Get();
    return pool ? The<core::PoolsManager>().GetMonitor(*pool) : nullptr;
}
bool TrackPlayerTargetQBehaviour::TestPlayerTarget(actors::ITarget& target) const { return target.IsSelectable(); }
void TrackPlayerTargetQBehaviour::FindTrackTransform()
{
    Ref<core::PoolMonitor> monitor = SwitchPool(_poolType);
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    // Drops the old target as well, so neither its transform nor its death handler outlives the
    // pool or the player.
    if (!monitor || !player)
        return Follow(nullptr);
    Follow(monitor->GetNearestObject<actors::TargetBase>(player.Object().Position(), [this](actors::TargetBase& target) { return TestPlayerTarget(target); }, _aliases));
}
void TrackPlayerTargetQBehaviour::Follow(Ref<actors::ITarget> target)
{
    // Must come before `life` is replaced, or the death of the former target would still start a
    // search. Finding the same target again removes and adds the handler, so it stays subscribed
    // once.
    if (life)
        life->OnDeadEvent.Remove(this, &TrackPlayerTargetQBehaviour::OnTargetDead);
    // A null target gives a null cast, so the chain down to `life` ends in null and there is
    // nothing to subscribe to.
    auto* damageable = dynamic_cast<actors::IDamageableTarget*>(target.Get());
    Ref<interaction::IDamageableInteractionController> controller = damageable ? damageable->DamageableInteractionController() : nullptr;
    life = controller ? controller->DamageableElement() : nullptr;
    if (life)
        life->OnDeadEvent.Add(this, &TrackPlayerTargetQBehaviour::OnTargetDead);
    PlayerTrackingTarget = target;
    SetTrackingTransform(target ? target->Transform() : nullptr);
}
void TrackPlayerTargetQBehaviour::ClearTransform() { Follow(nullptr); }
void TrackPlayerTargetQBehaviour::OnTargetDead()
{
    // Replaces the dead target first, so the model is only deactivated when the search has left no
    // transform.
    FindTrackTransform();
    if (!TrackingTransform())
        Model->Deactivate();
}

// ---------------------------------------------------------------- the work button

void TrackPlayerTargetQBehaviour::End()
{
    // Takes the arrow away before the base ends the task. The base then calls the virtual
    // ClearTransform, which also unsubscribes from the target's death through Follow.
    OnTrackTargetSelected(false);
    TrackTransformQBehaviour::End();
}
// Compares the objects, since one can have several targets: enemies attack the lift at another point than the player works on it.
bool TrackPlayerTargetQBehaviour::IsBeforePlayer() const
{
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    return player && PlayerTrackingTarget && player->WorkSelection() && PlayerTrackingTarget->Transform() == player->WorkSelection()->Transform();
}
// Another target can be the nearest by now, since the player and the creatures move.
void TrackPlayerTargetQBehaviour::LookAgain()
{
    constexpr float Interval = 1;                        // seconds
    // Runs on while the model is inactive, so a model that wakes after more than a second looks in
    // its first update.
    untilNextLook -= DeltaTime();
    if (!Model->IsActive || untilNextLook > 0)
        return;
    untilNextLook = Interval;
    FindTrackTransform();
}
void TrackPlayerTargetQBehaviour::Update()
{
    LookAgain();
    auto* work = dynamic_cast<actors::IWorkTarget*>(PlayerTrackingTarget.Get());
    // A target that isn't a work target needs no tool. This is called in each frame with the same
    // answer, which ArrowSlot allows.
    OnTrackTargetSelected(IsBeforePlayer() && (!work || actors::HasToolFor(*work)));
}
void TrackPlayerTargetQBehaviour::OnTrackTargetSelected(bool isSelected)
{
    if (isSelected)
        _arrow.Draw(Manager(), _workButtonTag, {_offsetBtnWork, _rotationBtnWork});
    else
        _arrow.Clear();
}

}
