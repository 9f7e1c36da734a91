#include "game/quests/kinds/PlaceQuests.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Sources.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/Here.h"
#include "game/world/land/TerrainGenerator.h"

namespace windows { class BuildingWindowController; }

namespace quests {

using core::Game;
using world::StageType;

COMPONENT(LeaveHomeLocationQBehaviour, _offsetBtnClose, _rotationBtnClose)
COMPONENT(KillEnemyQBehaviour)
COMPONENT(InteractFurnitureQBehaviour)
COMPONENT(UnloadBagsQBehaviour)
COMPONENT(StartNightQBehaviour)
COMPONENT(FinishNightQBehaviour)

// ---------------------------------------------------------------- leaving

bool LeaveHomeLocationQBehaviour::TestStageManager() { return IsIn(StageType::Map) || (IsIn(StageType::Home) && TestTransform()); }
bool LeaveHomeLocationQBehaviour::TestConditions() { return IsIn(StageType::Home) || IsIn(StageType::Map); }
void LeaveHomeLocationQBehaviour::Begin()
{
    isCaughtBuilding = true;
    if (IsIn(StageType::Home))
        TrackTransformQBehaviour::Begin();
}
void LeaveHomeLocationQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::EnterLocation && args.Id >= int(core::StageIDs::Forest1))
        Model->SetCompleted(false);
}

// Some steps beyond the nearest way in: out there the map begins.
void LeaveHomeLocationQBehaviour::FindTrackTransform()
{
    constexpr float Beyond = 6;
    ClearTransform();
    Ref<world::GeneralStageManager> home = IsIn(StageType::Home) ? Game().GetStage<world::GeneralStageManager>() : nullptr;
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!home || !player || home->EnterPoints().empty())
        return;
    const Vector3 here = player.Object().Position();
    Vector3 point = std::ranges::min_element(home->EnterPoints(), {}, [&](const world::EnterPosition& each) { return SquaredLength(each.Point - here); })->Point;
    float& outwards = std::abs(point.x) <= std::abs(point.z) ? point.z : point.x;
    outwards += outwards >= 0 ? Beyond : -Beyond;
    SceneObject& target = Create("target", &home.Object());
    target.SetPosition(Game().Terrain ? Game().Terrain.Object().WorldMatrix().Point(point) : point);
    SetTrackingTransform(target);
}
void LeaveHomeLocationQBehaviour::ClearTransform()
{
    Ref<SceneObject> former = TrackingTransform();
    SetTrackingTransform(nullptr);                       // first: the mark there goes back to its pool
    if (former)
        Destroy(*former);
}

void LeaveHomeLocationQBehaviour::Update()
{
    isCaughtBuilding = isCaughtBuilding && ui::WindowsManager::IsActive<windows::BuildingWindowController>();
    if (isCaughtBuilding)
        _arrowClose.Draw(Manager(), _closeButtonTag, {_offsetBtnClose, _rotationBtnClose});
    else
        _arrowClose.Clear();
}

// ---------------------------------------------------------------- fighting

void KillEnemyQBehaviour::Created()
{
    TrackPlayerTargetQBehaviour::Created();
    _poolType = PoolType::Enemys;
}
bool KillEnemyQBehaviour::TestPlayerTarget(actors::ITarget& target) const
{
    auto* foe = dynamic_cast<actors::ICombatTarget*>(&target);
    return foe && foe->Tag() == actors::CombatTargetTag::Enemy && TrackPlayerTargetQBehaviour::TestPlayerTarget(target);
}
void KillEnemyQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs&)
{
    if (type == QuestTriggerType::EnemyKill)
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- at home

void InteractFurnitureQBehaviour::Created()
{
    TrackPlayerTargetQBehaviour::Created();
    _poolType = PoolType::Constructions;
}
bool InteractFurnitureQBehaviour::TestStageManager() { return IsIn(StageType::Home) && TrackPlayerTargetQBehaviour::TestStageManager(); }
void InteractFurnitureQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    interaction::ContainerInfoElement opened;
    if (type == QuestTriggerType::GameObjectInteract && args.Info && args.Info->TryGetElement(opened) && opened.Container && opened.Container->Type() == player::ContainerType::Storage)
        Model->SetCompleted(false);
}

bool UnloadBagsQBehaviour::IsDue() const { return IsIn(StageType::Home) && Game().Inventory->IsFull(); }
bool UnloadBagsQBehaviour::TestConditions()
{
    return IsDue() && OwnBox([](const player::ContainerModel& box) { return !box.IsFull(); });
}
void UnloadBagsQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (Object().ActiveSelf())
        InteractFurnitureQBehaviour::OnTrigger(type, args);
}
void UnloadBagsQBehaviour::Update()
{
    InteractFurnitureQBehaviour::Update();
    if (!TestConditions())
        Model->Deactivate();
}

// ---------------------------------------------------------------- the night

void StartNightQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type != QuestTriggerType::Misc || args.Text != "night_waveses_cleared")
        return;
    QuestsManager& manager = Manager();
    const int next = Model->Id + 1;
    Model->SetCompleted(false);
    if (next >= manager.QuestCount())
        return;
    manager.SetVisible(true);
    manager.SetQuestActive(next);
}

static bool IsResting()
{
    const Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    return !lift || lift->IsNeededMoreElevatorHP();
}
bool StartNightQBehaviour::TestConditions() { return !IsResting(); }
// Whoever has lost the last night thinks of nothing else.
static bool IsLastNext()
{
    const Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    return lift && lift->IsLastNightNext();
}
bool StartNightQBehaviour::IsDue() const { return InteractFurnitureQBehaviour::IsDue() && (!IsResting() || IsLastNext()); }
void StartNightQBehaviour::SetPropsVisible(bool isVisible)
{
    const Ref<player::BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    InteractFurnitureQBehaviour::SetPropsVisible(isVisible && (!bunker || CanAddTo(OrderOf(*bunker))));
}
bool StartNightQBehaviour::IsBegun() const
{
    const Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    return lift && HasSomeOf(OrderOf(*lift));
}
std::vector<player::Ingredient> StartNightQBehaviour::Spends() const
{
    const Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    return lift ? StillTaken(OrderOf(*lift)) : std::vector<player::Ingredient>{};
}
std::string StartNightQBehaviour::Subject() const
{
    const Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    return lift ? Format(ui::Localization::Get("quest.night"), lift->LevelAttribute().CurrentValue()) : "";
}
TipWords StartNightQBehaviour::Words() const
{
    const TipWords words = InteractFurnitureQBehaviour::Words();
    Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    if (!lift || (IsResting() && !IsLastNext()))
        return words;
    const int night = lift->LevelAttribute().CurrentValue();
    const bool isHere = Object().ActiveSelf(), isAllIn = StillTaken(OrderOf(*lift)).empty(), isLoaded = isHere && isAllIn;
    if (IsResting() && isAllIn)
        return {.Key = "quest.night.mending", .Changing = SayTimeToWhole(*lift), .About = ToText(night), .Place = AtHome(), .IsNow = true, .Bench = lift->ElevatorObject()};
    const std::vector<player::Ingredient> missing = MissingFor(OrderOf(*lift));
    const Advice advice = AdviceOnLift(OrderOf(*lift));
    const std::string elsewhere = isAllIn ? "quest.night.wrong_stage" : "quest.night.all_there";
    const std::string ready = isHere ? words.Key : night == 1 && !IsIn(StageType::Map) ? ElsewhereKey() : elsewhere; // the first time, that tells the way out, too
    const std::vector<std::string> lacking = SpellLeft(missing);
    if (lacking.empty() && !missing.empty())
        return {"quest.rest_ready", advice.Line, Subject(), advice.IsReady, advice.Place, missing, advice.IsNow, advice.Bench, advice.IsInTheMaking};
    const std::string key = isLoaded ? "quest.night.loaded" : missing.empty() ? ready : night == 1 ? "quest.night.missing_first" : "quest.night.missing";
    return {key, ui::SpellList(lacking) + advice.Line, ToText(night), advice.IsReady, missing.empty() ? AtHome() : advice.Place, missing, advice.IsNow, advice.Bench, advice.IsInTheMaking};
}

bool FinishNightQBehaviour::TestStageManager() { return IsIn(StageType::Night) && TrackPlayerTargetQBehaviour::TestStageManager(); }
// By day others have something to do.
bool FinishNightQBehaviour::IsDue() const { return IsIn(StageType::Night); }
bool FinishNightQBehaviour::TestConditions()
{
    constexpr int Won = 2;
    return IsIn(StageType::Night) && The<save::PlayerDataDb>().GetInt(save::PP::NIGHT_FINISHED) == Won;
}
void FinishNightQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::Misc && args.Text == "night_success")
        Model->SetCompleted(false);
}

}
