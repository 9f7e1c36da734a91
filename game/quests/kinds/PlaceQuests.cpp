/*
 * Tasks that finish when a matching trigger comes in: their OnTrigger overrides filter by type and
 * arguments, then call Model->SetCompleted. Meanwhile the tracking bases lead the player to a
 * goal, which leaving home builds for itself and the other tasks narrow down by pool type, stage
 * and target tests. The two night tasks also ask the lift and its order whether there can be a
 * night at all, and the first hands over to the task after it.
 */
#include "game/quests/kinds/PlaceQuests.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/orders/ICollectable.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/quests/QuestsManager.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Here.h"
#include "game/world/land/TerrainGenerator.h"

namespace windows { class BuildingWindowController; }

namespace quests {

using core::Game;
using orders::MissingItems;
using world::StageType;

COMPONENT(LeaveHomeLocationQBehaviour, _offsetBtnClose, _rotationBtnClose)
COMPONENT(KillEnemyQBehaviour)
COMPONENT(InteractFurnitureQBehaviour)
COMPONENT(StartNightQBehaviour)
COMPONENT(FinishNightQBehaviour)

// ---------------------------------------------------------------- LeaveHomeLocationQBehaviour

bool LeaveHomeLocationQBehaviour::TestStageManager() { return IsIn(StageType::Map) || (IsIn(StageType::Home) && TestTransform()); }
bool LeaveHomeLocationQBehaviour::TestConditions() { return IsIn(StageType::Home) || IsIn(StageType::Map); }
void LeaveHomeLocationQBehaviour::Begin()
{
    // Set without looking at the window: the first Update clears it if that isn't open. Once
    // cleared it stays so until the next Begin.
    hasBegunWhileBuilding = true;
    // On the map there is no enter point to lead to, so nothing is tracked there.
    if (IsIn(StageType::Home))
        TrackTransformQBehaviour::Begin();
}
void LeaveHomeLocationQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    // Places are told by the order of their ids: whatever comes before Forest1 doesn't finish the
    // task.
    if (type == QuestTriggerType::EnterLocation && args.Id >= int(core::StageIDs::Forest1))
        Model->SetCompleted(false);
}

// The goal is some steps beyond the nearest enter point, where the map opens.
void LeaveHomeLocationQBehaviour::FindTrackTransform()
{
    constexpr float Beyond = 6;
    // The former goal goes first, or each call would leave one more "target" under the home stage.
    ClearTransform();
    Ref<places::GeneralStageManager> home = IsIn(StageType::Home) ? Game().GetStage<places::GeneralStageManager>() : nullptr;
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!home || !player || home->EnterPoints().empty())
        return;
    const Vector3 here = player.Object().Position();
    // A copy, since it is moved below and the stage's own enter points must stay as they are.
    // Squared lengths are enough to compare.
    Vector3 point = std::ranges::min_element(home->EnterPoints(), {}, [&](const places::EnterPosition& each) { return SquaredLength(each.Point - here); })->Point;
    // The axis on which the point lies farther from the middle is the one that leads out. From (3,
    // 0, -40) it is z, which becomes -46; on a tie it is z, too.
    float& outwards = std::abs(point.x) <= std::abs(point.z) ? point.z : point.x;
    outwards += outwards >= 0 ? Beyond : -Beyond;
    SceneObject& target = Create("target", &home.Object());
    target.SetPosition(Game().Terrain ? Game().Terrain.Object().WorldMatrix().Point(point) : point);
    SetTrackingTransform(target);
}
void LeaveHomeLocationQBehaviour::ClearTransform()
{
    // Kept here because the next line makes the task forget it, and it still has to be destroyed.
    Ref<SceneObject> former = TrackingTransform();
    SetTrackingTransform(nullptr);                       // first, so that the mark there goes back to its pool
    if (former)
        Destroy(*former);
}

void LeaveHomeLocationQBehaviour::Update()
{
    hasBegunWhileBuilding = hasBegunWhileBuilding && ui::WindowsManager::IsActive<windows::BuildingWindowController>();
    if (hasBegunWhileBuilding)
        _arrowClose.Draw(Manager(), _closeButtonTag, {_offsetBtnClose, _rotationBtnClose});
    else
        _arrowClose.Clear();
}

// ---------------------------------------------------------------- KillEnemyQBehaviour

void KillEnemyQBehaviour::Created()
{
    TrackPlayerTargetQBehaviour::Created();
    _poolType = PoolType::Enemys;
}
bool KillEnemyQBehaviour::TestPlayerTarget(actors::ITarget& target) const
{
    auto* foe = dynamic_cast<actors::ICombatTarget*>(&target);
    // The cast gives null for targets that can't fight, so these fail before their tag is read.
    return foe && foe->Tag() == actors::CombatTargetTag::Enemy && TrackPlayerTargetQBehaviour::TestPlayerTarget(target);
}
void KillEnemyQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs&)
{
    if (type == QuestTriggerType::EnemyKill)
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- InteractFurnitureQBehaviour

void InteractFurnitureQBehaviour::Created()
{
    TrackPlayerTargetQBehaviour::Created();
    _poolType = PoolType::Constructions;
}
bool InteractFurnitureQBehaviour::TestStageManager() { return IsIn(StageType::Home) && TrackPlayerTargetQBehaviour::TestStageManager(); }
void InteractFurnitureQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    interaction::ContainerInfoElement opened;
    // Info may be null and needn't hold a container, so both are tested before the type is read.
    // Containers other than Storage don't count.
    if (type == QuestTriggerType::GameObjectInteract && args.Info && args.Info->TryGetElement(opened) && opened.Container && opened.Container->Type() == player::ContainerType::Storage)
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- the night

void StartNightQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    // The parent's OnTrigger isn't called, so opening a box doesn't finish this task. The text is
    // compared letter for letter and must be spelt as it is sent.
    if (type != QuestTriggerType::Misc || args.Text != "night_waveses_cleared")
        return;
    QuestsManager& manager = Manager();
    // Ids serve as positions in the list of tasks: with 20 of them, 19 is the last and nothing
    // follows it.
    const int next = Model->Id + 1;
    Model->SetCompleted(false);
    if (next >= manager.QuestCount())
        return;
    manager.SetVisible(true);
    manager.SetQuestActive(next);
}

static Ref<home::BunkerManager> Lift() { return The<run::GameEngine>().BunkerManager(); }
// Where there is no lift to ask, nights count as possible. With one, somebody must be coming and
// the order must ask for something.
static bool AreThereNights() { return !Lift() || (Lift()->IsAnybodyComing() && !home::OrderOf(*Lift()).GetModel().GetReceipt().empty()); }
bool StartNightQBehaviour::IsPossible() const { return AreThereNights(); }
bool FinishNightQBehaviour::IsPossible() const { return AreThereNights(); }
bool StartNightQBehaviour::IsNext() const { return IsReached() && Lift() && !Lift()->IsNeededMoreElevatorHP(); }
// Needs() is empty without a lift, too, which would look like having everything. IsNext() comes
// first and rules that out.
bool StartNightQBehaviour::TestConditions() { return IsNext() && player::MissingOwned(Needs()).empty(); }
std::string StartNightQBehaviour::Subject() const { return Lift() ? Format(ui::Localization::Get("quest.night"), Lift()->LevelAttribute().CurrentValue()) : ""; }
std::vector<player::Ingredient> StartNightQBehaviour::Needs() const { return Lift() ? MissingItems(home::OrderOf(*Lift())) : std::vector<player::Ingredient>(); }

// Goes past the parent's version, which asks for Home, straight to the one above it.
bool FinishNightQBehaviour::TestStageManager() { return IsIn(StageType::Night) && TrackPlayerTargetQBehaviour::TestStageManager(); }
bool FinishNightQBehaviour::TestConditions()
{
    constexpr int Won = 2;
    // Read from the saved data, so it doesn't depend on this task having heard the trigger.
    return IsIn(StageType::Night) && The<save::PlayerDataDb>().GetInt(save::PP::NIGHT_FINISHED) == Won;
}
void FinishNightQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::Misc && args.Text == "night_success")
        Model->SetCompleted(false);
}

}
