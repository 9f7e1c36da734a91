#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/player/numbers/ActorAttributes.h"

namespace actors { struct ICombatTarget; }
namespace interaction { class InteractionModelContainerBase; }

namespace home {

class BunkerInteractionController;

// What is saved of a night as long as the player hasn't seen how it ended. One that was cut off is lost.
enum class NightState { None, Started, Victory, Defeat };

// What the window that tells of it is opened with.
struct NightResultConfig
{
    bool OnRun = false;                                  // told when the game starts, and not at the end of the night
    Handler<> OnClose = {};
};

// The bunker's lift: how deep it goes, how whole it is, and what it asks for. All of it outlasts the lift that stands in a place.
// What is broken mends by itself, also while the game is closed, but not at night. GameEngine has one for each run.
class BunkerManager : public Mortal
{
public:
    BunkerManager();
    ~BunkerManager() override;

    // How long until it is whole, many times a second while it mends.
    Event<TimeSpan> OnTimeToFullHPChangedEvent;
    // By how much its health has changed, and the share that it has now.
    Event<int, float> OnElevatorHpChangeEvent;

    player::LimitedIntValueAttribute& LevelAttribute() const { return *levelAttribute; }
    player::HealthAttributive& HealthAttribute() const { return *healthAttribute; }
    const std::shared_ptr<interaction::InteractionModelContainerBase>& BunkerModel() const { return bunkerModel; }
    // The last night is won: no other comes.
    bool HasArrived() const { return levelAttribute->CurrentValue() >= levelAttribute->MaxValue(); }
    bool IsNeededMoreElevatorHP() const { return healthAttribute->NormalizedValue() < 1; }
    TimeSpan TimeToWhole() const { return _healthLoopSpan * (double(healthAttribute->GetLeftToMax()) / _repairPerTickValue); }

    // ---- the one that stands in the place where the player is; none elsewhere
    void SetElevatorPrefab(Ref<SceneObject> value);
    const Ref<SceneObject>& ElevatorObject() const { return elevatorObject; }
    const Ref<BunkerInteractionController>& InteractionController() const { return interactionController; }
    const Ref<actors::ICombatTarget>& ElevatorTarget() const { return elevatorTarget; }

    // ---- nights
    // The game's data may have nobody who would come for this lift.
    bool IsAnybodyComing() const;
    // Leads there. False, and nothing happens, when nobody would come.
    bool StartNight();
    // One has ended, or was cut off, and the player doesn't know yet.
    bool IsNightWindowReady() const;
    void OpenNightWindow(Handler<> onClose);
    // Told once, and one at a time. `onRun`: when the game starts, not in the night itself. A won one takes the lift a floor deeper.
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
    Ref<core::ITimer> _bunkerTimer;                      // while it mends
    Ref<SceneObject> elevatorObject;
    Ref<BunkerInteractionController> interactionController;
    Ref<actors::ICombatTarget> elevatorTarget;
    bool _finalWindowShowed = false;
};

}
