/*
 * Keeps the lift's level, health and order in step with the saved game and with the lift object of
 * the present place. A change of health starts or drops the recovery timer, whose loops feed
 * health back until it is full. A night's outcome travels through the saved key NIGHT_FINISHED:
 * NightStageManager writes it, and opening a result window deletes it. The defeat and victory
 * methods apply the outcome to the lift before they show the window, so a night that was cut off
 * is settled when OpenNightWindow is called later.
 */
#include "game/home/BunkerManager.h"
#include "engine/base/Guid.h"
#include "engine/base/Numbers.h"
#include "game/actors/enemies/SpawnQueue.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/home/BunkerInteractionController.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorProperty.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/StageManager.h"

namespace windows { class NightDefeatWindowController; class NightVictoryWindowController; }

namespace home {

using namespace player;
using core::Const;
using core::Game;

static auto Kept(const char* key, int first) { return std::make_unique<PlayerDataDBIntAttributeKeeper>(key, first); }

// The steps depend on each other: the timer reads healthAttribute, and the order element takes the
// level after it has been checked.
BunkerManager::BunkerManager()
    : _repairPerTickValue(Game().Settings().Get<int>("ElevatorRepairPerTick")),
      _healthLoopSpan(TimeSpan::FromSeconds(Game().Settings().Get<float>("ElevatorHPTickIntervalSec")))
{
    const core::Settings& settings = Game().Settings();
    levelAttribute = std::make_shared<LimitedIntValueAttribute>(Kept(save::PP::ELEVATOR_LEVEL, settings.Get<int>("ElevatorStartLevel")), settings.Get<int>("ElevatorMaxLevel"));
    // std::max raises a saved 0 or -3 to 1. A level above the maximum is passed on as it is, so
    // the upper limit is up to SetCurrentValue.
    if (const int saved = levelAttribute->CurrentValue(); saved < 1 || saved > levelAttribute->MaxValue())
        levelAttribute->SetCurrentValue(std::max(saved, 1)); // no such level exists: the save is damaged
    // Subscribed after the correction above, so that a repaired save isn't reported to analytics
    // as a level gained.
    levelAttribute->OnValueChangedEvent.Add(this, &BunkerManager::OnBunkerLevelUp);

    ActorProperty& most = The<PlayerManager>().Properties()[ActorPropertyType::BunkerHealthMaxValue];
    int maxHealth = RoundToInt(most.GetValue());
    healthAttribute = std::make_shared<HealthAttributive>(Kept(save::PP::ELEVATOR_HP, maxHealth), maxHealth);
    healthAttribute->OnValueChangedEvent.Add(this, &BunkerManager::OnElevatorHPChanged);
    // The maximum isn't fixed at construction: when the property's modifiers change, the attribute
    // is told and can follow.
    most.OnModifierListChangedEvent.Add(healthAttribute.get(), &HealthAttributive::OnMaxHealthValuePropertyChanged);
    // The listener above reacts to changes alone. A lift that was saved damaged needs its timer
    // from the beginning.
    StartElevatorHPTimer();

    bunkerModel = std::make_shared<interaction::InteractionModelContainerBase>();
    bunkerModel->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(healthAttribute));
    bunkerModel->AddElement(std::make_shared<BunkerCollectableInteractionModelElement>(
        Guid::Parse(settings.Get<std::string>("ElevatorCollectableUUID")), settings.Get<int>("ElevaorRecipeId"), levelAttribute->CurrentValue()));
}
BunkerManager::~BunkerManager() = default;

void BunkerManager::SetElevatorPrefab(Ref<SceneObject> value)
{
    // With a null value the three references are cleared together, so that none of them points at
    // the lift of the place just left.
    elevatorObject = value;
    interactionController = value ? value->GetInChildren<BunkerInteractionController>(true) : nullptr;
    elevatorTarget = value ? value->GetInChildren<actors::ICombatTarget>(true) : nullptr;
}

// ---------------------------------------------------------------- its health

void BunkerManager::StartElevatorHPTimer()
{
    // OnElevatorHPChanged calls this after each change below the maximum, so the second check
    // keeps a running timer from being subscribed to and set up again.
    if (!IsNeededMoreElevatorHP() || _bunkerTimer)
        return;
    _bunkerTimer = The<core::ITimerManager>().GetOrCreateTimer(Const::ELEVATOR_HP_TIMER_NAME);
    _bunkerTimer->Subscribe({this, &BunkerManager::OnTimerUpdate}, {this, &BunkerManager::AddElevatorHP}, {});
    // The short tick drives OnTimerUpdate, and so the time shown to the player; loopSpan sets how
    // often AddElevatorHP heals.
    _bunkerTimer->Setup({.loops = -1, .local = true, .tickSpan = TimeSpan::FromMilliseconds(10), .loopSpan = _healthLoopSpan});
}
void BunkerManager::DropElevatorHPTimer()
{
    if (!_bunkerTimer)
        return;
    _bunkerTimer->Unsubscribe({this, &BunkerManager::OnTimerUpdate}, {this, &BunkerManager::AddElevatorHP}, {});
    // Cleared because StartElevatorHPTimer takes a set reference for a running timer, and would
    // not start another after the next damage.
    _bunkerTimer = nullptr;
    The<core::ITimerManager>().RemoveTimer(Const::ELEVATOR_HP_TIMER_NAME);
}
void BunkerManager::OnTimerUpdate(TimeSpan rest, float) { OnTimeToFullHPChangedEvent.Raise(TimeToWhole() + rest); }
// Between places, and at night, nothing is added.
void BunkerManager::AddElevatorHP(int loops)
{
    Ref<world::StageManager> stage = Game().StageManager;
    if (!stage || stage->StageType() == world::StageType::Night || !IsNeededMoreElevatorHP())
        return;
    // Several loops can arrive at once. With 500 loops of 5 and 120 missing, 2500 is cut to 120.
    // The product is formed in 64 bits, since 1,000,000 loops of 5000 would not fit an int.
    int amount = int(std::min(int64_t(loops) * _repairPerTickValue, int64_t(healthAttribute->GetLeftToMax())));
    // Without a lift in the present place the health is changed directly. Otherwise the healing
    // goes through the object's Interact, like other interactions with it.
    if (!interactionController)
    {
        healthAttribute->ChangeCurrentValue(amount);
        return;
    }
    interaction::BaseInteractionInfo info(interactionController, "Bunker", nullptr);
    info.AddElement(interaction::HealingInfoElement{amount, {}});
    interactionController->Interact(info);
}
void BunkerManager::OnElevatorHPChanged(int previous, int current, int max, float normalized)
{
    // Damage at night starts the timer too, but AddElevatorHP adds nothing until the night is
    // over. The drop can happen within the timer's own loop, when that loop heals the last missing
    // points.
    if (current < max)
        StartElevatorHPTimer();
    else
        DropElevatorHPTimer();
    OnElevatorHpChangeEvent.Raise(current - previous, normalized);
}

// ---------------------------------------------------------------- nights

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }
// Relies on a deleted key being read as 0, which is NightState::None.
static NightState State() { return NightState(Data().GetInt(save::PP::NIGHT_FINISHED)); }

bool BunkerManager::IsAnybodyComing() const { return actors::SpawnQueue::OfNight(levelAttribute->CurrentValue()).SpawnAmountTotal() > 0; }
bool BunkerManager::StartNight()
{
    // Checked before the player is taken there, since NightStageManager can do nothing with an
    // empty night but leave it again.
    if (!IsAnybodyComing())
    {
        LogWarning(Format("no night begins: nobody comes for a lift of level {0}", levelAttribute->CurrentValue()));
        return false;
    }
    Game().Runner->StartNight();
    return true;
}

bool BunkerManager::IsNightWindowReady() const { return State() != NightState::None; }
void BunkerManager::OpenNightWindow(Handler<> onClose)
{
    // Started and Defeat both lead to the defeat window; None opens nothing, and then onClose
    // isn't called.
    if (State() == NightState::Victory)
        OpenNightVictoryWindow(true, std::move(onClose));
    else if (IsNightWindowReady())
        OpenNightDefeatWindow(true, std::move(onClose));
}
// The night's state is deleted in the same frame in which the reward is given: so a game that ends now doesn't give it twice.
template<class Window> void BunkerManager::OpenFinalWindow(bool onRun, Handler<> onClose)
{
    Data().Delete(save::PP::NIGHT_FINISHED);
    ui::WindowsManager::Open<Window>(NightResultConfig{.OnRun = onRun, .OnClose = std::move(onClose)}, false);
}
// The player's death closes it, too.
static bool IsResultShown() { return ui::WindowsManager::IsOpened<windows::NightDefeatWindowController>() || ui::WindowsManager::IsOpened<windows::NightVictoryWindowController>(); }
void BunkerManager::OpenNightDefeatWindow(bool onRun, Handler<> onClose)
{
    // The check comes before the lift is changed, so a second call while a result is shown has no
    // effect on its health.
    if (IsResultShown())
        return;
    // A lost night costs the lift its health however it was lost: if the player died while it
    // still had 80, it goes down to 1 as well, and recovers from there.
    healthAttribute->SetCurrentValue(1);
    OpenFinalWindow<windows::NightDefeatWindowController>(onRun, std::move(onClose));
}
void BunkerManager::OpenNightVictoryWindow(bool onRun, Handler<> onClose)
{
    if (IsResultShown())
        return;
    // The order was created from the level, so both have to advance by one step together. Without
    // the check above, a second call would skip a floor.
    bunkerModel->GetElement<BunkerCollectableInteractionModelElement>()->SelectNextLevel();
    levelAttribute->ChangeCurrentValue(1);
    healthAttribute->Reset(true);
    LimitedIntValueAttribute& points = The<PlayerManager>().Perquisites().PerquisitePointsAttribute();
    // Current value and maximum rise together: 2 of 5 becomes 3 of 6. With 5 of 5, the new point
    // would not fit under the old maximum.
    points.SetValues(points.CurrentValue() + 1, points.MaxValue() + 1);
    OpenFinalWindow<windows::NightVictoryWindowController>(onRun, std::move(onClose));
}

void BunkerManager::OnBunkerLevelUp(int, int current, int, float)
{
    using namespace services;
    AnalyticsHelper::Night::bunker_level_get(current);
    AnalyticsHelper::Night::bunker_level_up(current, The<PlayerManager>().LevelAttribute().CurrentValue(), PlayerCounters::Playtime());
    PlayerProperties::ReportBunkerLevel(current);
}

}
