#pragma once
#include "game/core/IInitializable.h"
#include "game/core/StageIDs.h"
#include "game/core/timers/ITimerManager.h"
#include "game/player/numbers/ActorModels.h"

namespace actors { class ActorAction; struct IInfluencesContainer; class PlayerController; class PlayerPreviewManager; }
namespace ui { class IWindowController; }

// The player: what he is, has and can do, in all places.
namespace player {

class Inventory;
class InventoryItem;
class ItemAsset;
class NewBlueprintInspector;
class PerquisiteContainer;
class PlayerMeshCombiner;

enum class DangerLevel { Quietly, Warning, Combat };

// Has everything that belongs to the player, and keeps it going: experience becomes levels, hunger and thirst grow, energy comes back,
// music follows the danger. It is updated last in each frame, and commits the frame's changes to the save.
//     The<PlayerManager>().IssueExperience(15);
class PlayerManager : public Component, public core::IInitializable
{
public:
    static constexpr bool UpdatesLast = true;
    PlayerManager();
    ~PlayerManager() override;
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    // ---- the run
    // Makes the player from the save. Also called when the save was changed in the middle of a run.
    void InitPlayerData();
    void CreateInventory();
    void OnRun();
    void OnGameSessionBegin();
    void OnGameSessionEnd();

    // Raised when something that the interface shows has changed: once a frame at most, and only during a session.
    Event<> PlayerPropertyChangedEvent;
    // Raised when the player has got a body in a place.
    Event<> PlayerExpGainEvent;

    // ---- what belongs to the player; there from InitPlayerData on
    MainPlayerModel& Model() const { return *Ref<MainPlayerModel>(model.get()); }
    // For the player's body, which may live longer than this object.
    const std::shared_ptr<MainPlayerModel>& SharedModel() const { return model; }
    ActorAttributeContainer& Attributes() const { return Model().Attributes(); }
    ActorPropertyContainer& Properties() const { return Model().Properties(); }
    PerquisiteContainer& Perquisites() const { return *perquisites; }
    player::Inventory& Inventory() const { return *inventory; }
    player::NewBlueprintInspector& NewBlueprintInspector() const { return *newBlueprintInspector; }
    // Makes the mesh of the player's body with his clothes; there from the beginning of a session on.
    player::PlayerMeshCombiner& PlayerMeshCombiner() const { return *playerMeshCombiner; }

    HealthAttributive& HealthAttribute() const { return Attribute<HealthAttributive>(ActorAttributeType::Health); }
    LimitedIntValueAttribute& LevelAttribute() const { return Attribute<LimitedIntValueAttribute>(ActorAttributeType::Level); }
    player::ExperienceAttribute& ExperienceAttribute() const { return Attribute<player::ExperienceAttribute>(ActorAttributeType::Experience); }
    WeakLimitedIntValueAttribute& EnergyAttribute() const { return Attribute<WeakLimitedIntValueAttribute>(ActorAttributeType::Energy); }
    // 1 when the player has just eaten or drunk enough, 0 when nothing is left of it.
    LimitedFloatValueAttribute& HungerAttribute() const { return Attribute<LimitedFloatValueAttribute>(ActorAttributeType::Hunger); }
    LimitedFloatValueAttribute& ThirstAttribute() const { return Attribute<LimitedFloatValueAttribute>(ActorAttributeType::Thirst); }

    // ---- the body in the place where the player is
    // None between places.
    Ref<actors::PlayerController> Controller() const { return _controller; }
    void SetController(Ref<actors::PlayerController> value);
    // Called when the body can act, or can't any more. Hunger and thirst only grow while it can.
    void OnPlayerControllerActive(bool isActive);
    bool IsBioActive = false;
    // Makes the player begin an action in place of the present one. When he can't, because he is stunned or was just hurt, he is told so.
    void StartAction(std::shared_ptr<actors::ActorAction> action);
    // Called when something that was worn or held has broken.
    void OnWeaponBroken(const ItemAsset& weapon);
    // False without a body, or when that can't be healed.
    bool Heal(int amount, const std::string& source, std::shared_ptr<InventoryItem> with = nullptr);
    // Stands ready for the position at which the player left the last place; always zero so far.
    Vector3 LocationExitPosition;
    // The player's model in windows; none between sessions.
    Ref<actors::PlayerPreviewManager> PlayerPreviewManager;

    // ---- experience
    // Adds experience, multiplied by the player's bonus. At the highest level nothing is added.
    void IssueExperience(int value);
    // The experience that leads to the next level.
    int ExpCap() const { return CalculatePlayerExpCap(LevelAttribute().CurrentValue()); }
    static int CalculatePlayerExpCap(int level);
    bool IsLevelCapReached() const { return LevelAttribute().NormalizedValue() == 1; }
    bool IsExpCapReached() const { return ExperienceAttribute().NormalizedValue() >= 1; }
    // Tells the player that he is at the highest level, once in each game.
    void TryShowLevelCapPopup() const;

    // ---- danger
    // Set anew in each frame: HasWarning when an enemy is near the player, HasAgro when one notices or attacks him, or is seen coming at him.
    bool HasWarning = false, HasAgro = false;
    // Whether the music follows the danger. It doesn't in every place.
    bool CanPostAgroSoundEvents = false;
    player::DangerLevel DangerLevelState() const { return _dangerLevelState; }
    // Whether an enemy is after the player right now, and he can see it. DangerLevelState lasts as long as any enemy is near.
    bool IsFought() const { return _isFought; }
    // After Combat only Quietly counts, not Warning.
    void SetDangerLevelState(DangerLevel value);

private:
    template<class T> T& Attribute(ActorAttributeType type) const { return *Model().Attributes().GetAttribute<T>(type); }
    void LateUpdate() override;
    void Paused(bool paused) override;
    void Quitting() override;

    // ---- making the player
    static ActorAttributeContainer MakeAttributes();
    static ActorPropertyContainer MakeProperties();
    // Subscribes to the values that the player sees, or unsubscribes.
    void Follow(bool isFollowing);
    void MakePreview();
    void SetUIDirty() { _isUIDirty = true; }

    void OnStageLoaded(core::StageIDs stage);
    void OnHealthChanged(int previous, int current, int max, float normalized);
    void OnWindowOpened(Ref<ui::IWindowController> previous, Ref<ui::IWindowController> window, bool isPopup, bool isOpen);
    void OnExperienceFull();
    void OnExperienceChanged(int previous, int current, int max, float normalized);
    void OnLevelChanged(int previous, int current, int max, float normalized);

    // ---- hunger, thirst and energy
    void StartBio();
    Routine BioCoroutine();
    void RegenerateHealth();
    struct BioSigns;
    void ReactToBio(float value, const BioSigns& signs);
    void OnHungerChanged(float previous, float current, float max, float normalized);
    void OnThirstChanged(float previous, float current, float max, float normalized);
    bool IsNeedMoreEnergy() const { return EnergyAttribute().NormalizedValue() < 1; }
    void StartEnergyTimer();
    void DropEnergyTimer();
    void RemoveEnergyTimer();
    void AddEnergy(int loops);
    void OnEnergyChanged(int previous, int current, int max, float normalized);

    // ---- music
    void PostDangerLevel() const;
    Routine CombatMusicCoroutine();

    std::shared_ptr<MainPlayerModel> model;
    std::unique_ptr<PerquisiteContainer> perquisites;
    std::unique_ptr<player::NewBlueprintInspector> newBlueprintInspector;
    std::unique_ptr<player::Inventory> inventory;
    std::unique_ptr<player::PlayerMeshCombiner> playerMeshCombiner;
    Ref<actors::PlayerController> _controller;
    Ref<actors::IInfluencesContainer> _influenceContainer;
    Ref<core::ITimer> _energyTimer;
    RoutineHandle _bioRoutine;
    float _hungerDecrease = 0, _thirstDecrease = 0, _bioCircleTime = 0;
    DangerLevel _dangerLevelState = DangerLevel::Quietly;
    bool _isFought = false;
    bool _isGameSessionStarted = false, _isUIDirty = false, _isPostLocked = false;
};

}
