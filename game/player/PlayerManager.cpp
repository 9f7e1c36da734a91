/*
 * Builds the player's model, perks and inventory from the save, then answers the events that their
 * values raise. InitPlayerData must run before OnGameSessionBegin, whose mesh combiner and
 * subscriptions need the inventory and the attributes. Experience that fills up raises the level,
 * and the level's own event brings the rewards and the next limit. Handlers mark the interface as
 * dirty, and LateUpdate turns the mark into a single event, commits the save and derives the
 * danger level from the flags set during the frame. The music follows that level, but is held for
 * a while after combat begins.
 */
#include "game/player/PlayerManager.h"
#include "engine/base/Numbers.h"
#include "engine/storage/Preferences.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/PlayerPreviewManager.h"
#include "game/actors/health/Influences.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/PopFrom.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerMeshCombiner.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/Runner.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/StageManager.h"

namespace windows { class GameWindowController; class LevelCapPopupController; }

namespace player {

using core::Const;
using core::Game;
using core::SrvLogger;
using save::DataBaseManager;
using save::PlayerDataDb;
using save::PP;
namespace Tell = services::AnalyticsHelper::Player;

COMPONENT(PlayerManager)

PlayerManager::PlayerManager() = default;
// Defined here because the unique_ptr members need complete types to delete, and the header only
// declares them.
PlayerManager::~PlayerManager() = default;

// ---------------------------------------------------------------- the run

void PlayerManager::InitPlayerData()
{
    constexpr int MainPlayerID = 2158975;
    // In a session the handlers hang on the old model's attributes. They are taken off before the
    // model is replaced, and put on the new one at the end.
    bool isFollowing = _isGameSessionStarted;
    if (isFollowing)
        Follow(false);
    inventory = nullptr;                                 // before the objects that it changes
    newBlueprintInspector = nullptr;
    perquisites = nullptr;

    PlayerDataDb& data = The<PlayerDataDb>();
    model = std::make_shared<MainPlayerModel>(MainPlayerID, data.GetString(PP::PLAYER_NAME), MakeAttributes(), MakeProperties());
    // Must be read before the perks and the inventory exist, or the value put back below would
    // already be a scaled one.
    int health = HealthAttribute().CurrentValue();
    perquisites = std::make_unique<PerquisiteContainer>(Properties());
    Attributes().AddAttribute(ActorAttributeType::PerkPoints, perquisites->CreatePerquisitePointsAttribute());
    newBlueprintInspector = std::make_unique<player::NewBlueprintInspector>();
    // OnLevelChanged only runs when the level changes later, so a new game gets the blueprints of
    // level 1 here.
    if (Game().Runner->IsFirstRun())
        newBlueprintInspector->AddBlueprintsByLevel(1, true, 0);
    CreateInventory();
    HealthAttribute().SetCurrentValue(health);           // each perk and each piece of armour has scaled it
    StartBio();

    // Only now, so that the changes made while building don't reach the handlers as damage or
    // progress.
    if (isFollowing)
        Follow(true);
    // A combiner that already exists still refers to the equipment of the inventory destroyed
    // above.
    if (playerMeshCombiner)
        playerMeshCombiner->SetEquipment(&inventory->Equipment());
    if (PlayerPreviewManager)
        PlayerPreviewManager->Dress();
}
// Needs the model, whose properties the equipment is given. The member is set before Init, so
// Inventory() already works while Init runs.
void PlayerManager::CreateInventory()
{
    inventory = std::make_unique<player::Inventory>();
    inventory->Init();
    inventory->Equipment().SetActorPropertyContainer(&Properties());
    inventory->AmmoInspector().ContentChangedEvent.Add(this, &PlayerManager::SetUIDirty);
}
void PlayerManager::OnRun()
{
    // Stays set until a session runs, because LateUpdate doesn't clear it before.
    _isUIDirty = true;
    LocationExitPosition = {};
}

void PlayerManager::OnGameSessionBegin()
{
    playerMeshCombiner = std::make_unique<player::PlayerMeshCombiner>(Game().PlayerGender(), &inventory->Equipment());
    MakePreview();
    Follow(true);
    StartEnergyTimer();
    // Also tells that the subscriptions are in place: InitPlayerData and OnGameSessionEnd only
    // unsubscribe when it is set.
    _isGameSessionStarted = true;
}
// Keeps a preview that is already there, and makes none when the presets have no template for it.
void PlayerManager::MakePreview()
{
    Ref<core::PrefabPresets> templates = Game().Presets().PrefabPresets;
    Ref<SceneObject> preview = templates ? templates->PlayerPreviewManager() : nullptr;
    if (PlayerPreviewManager || !preview)
        return;
    PlayerPreviewManager = Copy(preview)->Get<actors::PlayerPreviewManager>();
    PlayerPreviewManager->Construct();
}
void PlayerManager::OnGameSessionEnd()
{
    if (PlayerPreviewManager)
        Destroy(PlayerPreviewManager.Object());
    PlayerPreviewManager = nullptr;
    _bioRoutine.Stop();
    // Done while the handlers are still attached, so that changes in the player's values still
    // reach them.
    if (_influenceContainer)
        _influenceContainer->RemoveInfluences([](const auto&) { return true; });
    // The flag is cleared as it is read, so a second call, or one without a session, doesn't
    // unsubscribe again.
    if (std::exchange(_isGameSessionStarted, false))
        Follow(false);
}
void PlayerManager::Follow(bool isFollowing)
{
    // One list serves both directions, so that what is added is also removed. The attributes are
    // those of the present model, so Follow(false) has to come before the model is replaced.
    auto follow = [&](auto& event, auto operation) { isFollowing ? event.Add(this, operation) : event.Remove(this, operation); };
    follow(Game().Runner->StageLoadedEvent, &PlayerManager::OnStageLoaded);
    follow(HealthAttribute().OnValueChangedEvent, &PlayerManager::OnHealthChanged);
    follow(HungerAttribute().OnValueChangedEvent, &PlayerManager::OnHungerChanged);
    follow(ThirstAttribute().OnValueChangedEvent, &PlayerManager::OnThirstChanged);
    follow(LevelAttribute().OnValueChangedEvent, &PlayerManager::OnLevelChanged);
    follow(ExperienceAttribute().OnValueChangedEvent, &PlayerManager::OnExperienceChanged);
    follow(ExperienceAttribute().OnMaxValueReachedEvent, &PlayerManager::OnExperienceFull);
    follow(EnergyAttribute().OnValueChangedEvent, &PlayerManager::OnEnergyChanged);
}

void PlayerManager::OnStageLoaded(core::StageIDs stage)
{
    // A dead player's values stay as they are on the map, and are reset when the next place has
    // loaded.
    if (stage == core::StageIDs::Map)
        return;
    if (The<PlayerDataDb>().GetInt(PP::IS_PLAYER_DEAD) == 1)
    {
        HealthAttribute().Reset(true);
        HungerAttribute().Reset(true);
        ThirstAttribute().Reset(true);
    }
    // Costs nothing when the equipment is unchanged, since UpdateMesh then returns at once.
    playerMeshCombiner->UpdateMesh();
}

// ---------------------------------------------------------------- frames

// When listeners change the player's values, that is reported in the next frame.
void PlayerManager::LateUpdate()
{
    // The mark is cleared before the event is raised; cleared afterwards, it would swallow what
    // the listeners change.
    if (_isGameSessionStarted && std::exchange(_isUIDirty, false))
        PlayerPropertyChangedEvent.Raise();
    The<DataBaseManager>().OnLateUpdate();
    // Has to come before the level is set, because it asks for the level of the frame before. When
    // agro begins in a quiet frame, this is false and the level becomes Combat; with agro in the
    // next frame too, it is true.
    _isFought = HasAgro && _dangerLevelState == DangerLevel::Combat; // whoever has only just noticed the player may be far away
    SetDangerLevelState(HasAgro ? DangerLevel::Combat : HasWarning ? DangerLevel::Warning : DangerLevel::Quietly);
    // Whoever threatens the player must set these again, or the next frame counts as quiet.
    HasAgro = HasWarning = false;
}
// A phone may end the game without notice while it is in the background.
void PlayerManager::Paused(bool paused)
{
    if (!paused)
        return;
    StoredPreferences().Save();
    // Commits now what would otherwise wait for the end of a frame that may not come.
    The<DataBaseManager>().OnLateUpdate();
}
void PlayerManager::Quitting() { The<DataBaseManager>().Close(); }

// ---------------------------------------------------------------- the body

void PlayerManager::SetController(Ref<actors::PlayerController> value)
{
    // Setting the same body again must not raise PlayerExpGainEvent a second time.
    if (value == _controller)
        return;
    _controller = value;
    _influenceContainer = value ? value.Object().Get<actors::IInfluencesContainer>() : nullptr;
    // IsBioActive has to go off together with the body, since PostDangerLevel uses _controller
    // whenever it is on.
    if (value)
        PlayerExpGainEvent.Raise();
    else
        IsBioActive = false;
}
void PlayerManager::OnPlayerControllerActive(bool isActive)
{
    if (Game().IsApplicationQuitting())
        return;
    IsBioActive = isActive;
    // Removed in both cases, so that being made active twice in a row doesn't subscribe twice.
    ui::WindowsManager::OnOpenWindow.Remove(this, &PlayerManager::OnWindowOpened);
    if (isActive)
        ui::WindowsManager::OnOpenWindow.Add(this, &PlayerManager::OnWindowOpened);
}
// The player stops working and fighting when a window opens.
void PlayerManager::OnWindowOpened(Ref<ui::IWindowController>, Ref<ui::IWindowController> window, bool, bool)
{
    if (_controller && window && !window->Is<windows::GameWindowController>())
        _controller->BreakAction(true);
}
void PlayerManager::StartAction(std::shared_ptr<actors::ActorAction> action)
{
    if (!_controller)
        return;
    // The present action ends even when the new one is then refused.
    _controller->BreakAction(true);
    if (!_controller->StartAction(std::move(action)))
        ui::NotificationHelper::PushInfoUI("notify.ui.disable_action");
}
void PlayerManager::OnWeaponBroken(const ItemAsset& weapon)
{
    if (_controller)
        _controller->OnWeaponBroken(weapon);
}
bool PlayerManager::Heal(int amount, const std::string& source, ItemPtr with) { return _controller && _controller->Heal(amount, source, std::move(with)); }
void PlayerManager::OnHealthChanged(int previous, int current, int, float normalized)
{
    if (_controller)
    {
        SrvLogger::SetSoundParameter(Const::PARAMETER_PLAYER_HEALTH, normalized, &_controller.Object());
        // Any drop counts as damage, whatever caused it.
        if (current < previous)
            _controller->OnDamage();
    }
    SetUIDirty();
}

// ---------------------------------------------------------------- experience and levels

void PlayerManager::IssueExperience(int value)
{
    // With a factor of 1.2, 15 becomes 18. A small value can round to 0, and then nothing is added
    // or shown.
    const int delta = RoundToInt(Properties()[ActorPropertyType::ExperienceBonusFactor].GetValue() * float(value));
    if (delta == 0 || IsLevelCapReached())
        return;
    ExperienceAttribute().ChangeCurrentValue(delta);
    ui::NotificationHelper::PushExpNotify(delta, nullptr);
    // The change above may have led to the highest level by way of OnExperienceFull, so this is
    // asked again, and what is left over is dropped.
    if (IsLevelCapReached())
        ExperienceAttribute().SetCurrentValue(0);
}
void PlayerManager::OnExperienceFull()
{
    // Only the level is raised here. Its event calls OnLevelChanged, which does the rest.
    if (!IsLevelCapReached())
        LevelAttribute().ChangeCurrentValue(1);
}
void PlayerManager::OnExperienceChanged(int previous, int current, int, float normalized)
{
    if (IsExpCapReached())
        Tell::player_level_cap(current);
    // At the highest level progress no longer counts, so setting the experience to 0 there isn't
    // reported or added to the total.
    if (IsLevelCapReached())
        return;
    // When 40 becomes 50 of 200, the fill is 25 percent and the delta 10.
    int fill = RoundToInt(normalized * 100), delta = current - previous;
    Tell::player_exp(LevelAttribute().CurrentValue(), delta, fill);
    services::PlayerProperties::ReportExpProgress(fill);
    PlayerDataDb& data = The<PlayerDataDb>();
    data.SetInt(PP::PLAYER_EXP_TOTAL, data.GetInt(PP::PLAYER_EXP_TOTAL) + std::abs(delta));
    SetUIDirty();
}

// Shows the light that rises around the player at a new level.
static void Shine(SceneObject& body)
{
    if (auto light = core::PopFrom<core::EffectsPool>("level-up", body.Position(), {}, &body))
        light->ReleaseWith(body);
}
void PlayerManager::OnLevelChanged(int previous, int current, int, float)
{
    PlayerDataDb& data = The<PlayerDataDb>();
    // The level is already the new one here. Below the highest, the mark of the popup is cleared,
    // so that it can be shown when the highest is reached.
    if (IsLevelCapReached())
    {
        ExperienceAttribute().SetCurrentValue(0);
        // At the highest level an event without a change is no level-up, and must not give rewards
        // again.
        if (previous == current)
            return;
        // Elsewhere the popup isn't marked as shown, so a later call of TryShowLevelCapPopup can
        // still open it.
        if (Ref<world::StageManager> stage = Game().StageManager; stage && stage->StageID() == int(core::StageIDs::Home))
            TryShowLevelCapPopup();
    }
    else
        data.SetBool(PP::PLAYER_LEVEL_CAP_IS_SHOWED, false);

    Tell::player_level_reached(current);
    services::PlayerProperties::ReportLevel(current);
    Tell::player_level_up(current, services::PlayerCounters::Playtime(), data.GetInt(PP::ELEVATOR_LEVEL, Game().Settings().Get<int>("ElevatorStartLevel")));
    ui::NotificationHelper::PushLevelUI("notify.ui.level_up", current);
    if (_controller)
        Shine(_controller.Object());
    The<ResourceTrackingService>().Send();
    newBlueprintInspector->AddBlueprintsByLevel(current, false, 0.75f);
    // ExpCap reads the new level: after the step from 4 to 5, this is the experience that leads on
    // from 5.
    ExperienceAttribute().SetMaxValue(ExpCap());
    if (HealthAttribute().CurrentValue() > 0)            // he may have fallen before the foe that he struck bursts
        HealthAttribute().Reset(true);
    // Energy can lie above its maximum. Then `missing` would be negative, and std::clamp is
    // undefined when its upper bound is below the lower one. With 85 of 100, `missing` is 15: an
    // amount of 30 gives 15, an amount of 10 gives 10.
    if (IsNeedMoreEnergy())
    {
        int missing = EnergyAttribute().MaxValue() - EnergyAttribute().CurrentValue();
        EnergyAttribute().ChangeCurrentValue(std::clamp(The<config::RemoteConfig>().Energy.Get()->LevelUpRestoreAmount, 0, missing));
    }
    SetUIDirty();
}

void PlayerManager::TryShowLevelCapPopup() const
{
    PlayerDataDb& data = The<PlayerDataDb>();
    if (!IsLevelCapReached() || data.GetBool(PP::PLAYER_LEVEL_CAP_IS_SHOWED, false))
        return;
    // Marked before the window opens, so that a call made while it opens finds the mark.
    data.SetBool(PP::PLAYER_LEVEL_CAP_IS_SHOWED, true);
    ui::WindowsManager::Open<windows::LevelCapPopupController>(true);
}

// ---------------------------------------------------------------- danger

void PlayerManager::SetDangerLevelState(DangerLevel value)
{
    // Frames that ask for Combat, Warning, Quietly and Warning give Combat, Combat, Quietly and
    // Warning.
    if (value == _dangerLevelState || (value == DangerLevel::Warning && _dangerLevelState == DangerLevel::Combat))
        return;
    // Kept even while posting is locked, because CombatMusicCoroutine reads the latest level when
    // its delay ends.
    _dangerLevelState = value;
    if (_isPostLocked)
        return;
    if (value == DangerLevel::Combat)
        Start(CombatMusicCoroutine());
    else
        PostDangerLevel();
}
void PlayerManager::PostDangerLevel() const
{
    // Indexed by DangerLevel, so the order must be the same: Quietly 0, Warning 1, Combat 2.
    constexpr const char* music[] = {Const::MUSIC_EXPLORER, Const::MUSIC_DANGER, Const::MUSIC_COMBAT};
    // Nobody explores who is dead, on the map, or behind a loading screen, though no foe is after him any more.
    const bool canExplore = IsBioActive && !_controller->IsDead() && !(Game().InputManager && !Game().InputManager->IsAllInputEnable());
    // Only the explorer's music depends on canExplore; warning and combat are posted without it.
    if (CanPostAgroSoundEvents && (canExplore || _dangerLevelState != DangerLevel::Quietly))
        SrvLogger::PostSoundEventGlobal(music[int(_dangerLevelState)]);
}
Routine PlayerManager::CombatMusicCoroutine()
{
    if (!CanPostAgroSoundEvents)
        co_return;
    // Keeps short fights from making the music jump. If the delay is 5 seconds and the foe is gone
    // after 2, the explorer's music is posted after 5. When it is Combat again by then, nothing is
    // posted, as the combat music was the last. The lock also keeps a second coroutine from
    // starting meanwhile.
    _isPostLocked = true;
    PostDangerLevel();
    co_await Seconds(core::DebugSettings::Current().SoundSettings.SoundCombatDelay);
    _isPostLocked = false;
    if (_dangerLevelState != DangerLevel::Combat)
        PostDangerLevel();
}

}
