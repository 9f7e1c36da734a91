#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/player/numbers/ActorAttributes.h"

namespace actors { struct ICombatTarget; }
namespace interaction { class InteractionModelContainerBase; }

namespace home {

class BunkerInteractionController;

// The saved state of a night, until the player has seen its result. A night that is still Started when the game begins counts as lost.
enum class NightState { None, Started, Victory, Defeat };

// The argument of the windows that show a night's result.
struct NightResultConfig
{
    bool OnRun = false;                                  // shown at the game's start, not at the end of the night
    Handler<> OnClose = {};
};

// The bunker's lift: its level, its health and its order. They outlast the object that stands in a place. The health recovers by itself, also while the
// game is closed, but not at night. GameEngine makes one for each run.
class BunkerManager : public Mortal
{
public:
    BunkerManager();
    ~BunkerManager() override;

    // Raised many times a second while the lift recovers, with the time until its health is full.
    Event<TimeSpan> OnTimeToFullHPChangedEvent;
    // Raised with the change of its health, and with its health as a share of the most.
    Event<int, float> OnElevatorHpChangeEvent;

    player::LimitedIntValueAttribute& LevelAttribute() const { return *levelAttribute; }
    player::HealthAttributive& HealthAttribute() const { return *healthAttribute; }
    const std::shared_ptr<interaction::InteractionModelContainerBase>& BunkerModel() const { return bunkerModel; }
    // Whether the last night is won: then no other comes.
    bool HasArrived() const { return levelAttribute->CurrentValue() >= levelAttribute->MaxValue(); }
    bool IsNeededMoreElevatorHP() const { return healthAttribute->NormalizedValue() < 1; }
    TimeSpan TimeToWhole() const { return _healthLoopSpan * (double(healthAttribute->GetLeftToMax()) / _repairPerTickValue); }

    // ---- the lift's object in the present place; none in places without it
    void SetElevatorPrefab(Ref<SceneObject> value);
    const Ref<SceneObject>& ElevatorObject() const { return elevatorObject; }
    const Ref<BunkerInteractionController>& InteractionController() const { return interactionController; }
    const Ref<actors::ICombatTarget>& ElevatorTarget() const { return elevatorTarget; }

    // ---- nights
    // Whether the game's data has enemies for a night at the lift's level.
    bool IsAnybodyComing() const;
    // Takes the player to the night. False when there are no enemies for it: then nothing happens.
    bool StartNight();
    // Whether a night has ended, or was cut off, and the player hasn't seen its result.
    bool IsNightWindowReady() const;
    void OpenNightWindow(Handler<> onClose);
    // Show a night's result; nothing happens while one is shown. `onRun`: at the game's start, not in the night itself. A victory raises the lift's level.
    void OpenNightDefeatWindow(bool onRun, Handler<> onClose = {});
    void OpenNightVictoryWindow(bool onRun, Handler<> onClose = {});

private:
    template<class Window> void OpenFinalWindow(bool onRun, Handler<> onClose);
    void StartElevatorHPTimer();
    void DropElevatorHPTimer();
    void AddElevatorHP(int loops);
    void OnTimerUpdate(TimeSpan rest, float progress);
    void OnElevatorHPChanged(int previous, int current, int max, float normalized);
    void OnBunkerLevelUp(int previous, int current, int max, float normalized);

    const int _repairPerTickValue;
    const TimeSpan _healthLoopSpan;
    std::shared_ptr<player::LimitedIntValueAttribute> levelAttribute;
    std::shared_ptr<player::HealthAttributive> healthAttribute;
    std::shared_ptr<interaction::InteractionModelContainerBase> bunkerModel;
    Ref<core::ITimer> _bunkerTimer;                      // none while its health is full
    Ref<SceneObject> elevatorObject;
    Ref<BunkerInteractionController> interactionController;
    Ref<actors::ICombatTarget> elevatorTarget;
};

}
