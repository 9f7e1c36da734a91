#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/core/pools/PoolableObject.h"
#include "game/interaction/IDoor.h"
#include "game/things/IBuildingEventListener.h"

namespace actors { class ActorController; }
namespace interaction { class InteractionBehaviour; }

// Doors that open by themselves.
namespace things {

// Stands on a collider of somebody for whom doors open, and refers to him.
class ActorControllerProvider : public Component
{
public:
    const Ref<actors::ActorController>& ActorController() const { return _actorController; }

private:
    Ref<actors::ActorController> _actorController;
};

// A door that swings away from whoever comes, and shuts behind the last one. It stands beside the trigger that notices them.
class ConctructionDoorControll : public Component, public ITriggerListener, public core::IPoolable, public interaction::IDoor, public IBuildingEventListener
{
public:
    // Raised with true when it begins to open, and with false when it is shut.
    Event<bool> DoorTriggerEvent;

    bool IsAutoClose() const { return _isAutoClose; }
    void SetIsAutoClose(bool value) { _isAutoClose = value; }
    // The side to which it opens: −1 or 1; 0 when it has been set as shut.
    float OpenSign() const { return openSign; }
    void SetOpenSign(float value) { openSign = value; }
    bool IsOpened() const override { return _isOpened; }

    static Quaternion GetFinalRotation(float angle, float sign) { return Rotation(0, angle * sign, 0); }
    // Opens the door to that side at once, or shuts it for 0, as it was saved.
    void SetState(float sign);
    // Called when the player selects or deselects the door while he builds. In both cases it shuts at once.
    void OnSelectionChanged(bool isSelected);
    void OnSelectionModeChanged(bool isSelected) override { OnSelectionChanged(isSelected); }
    // While the player builds, the door doesn't move.
    void OnBuildingModeChanged(bool isBuildingOn) override;
    void OnPush() override;

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override { _stayList.clear(); }
    void TriggerEnter(Collider& other) override;
    void TriggerExit(Collider& other) override;
    void StartSwing(bool open);
    Routine Swing(bool open);

    Ref<SceneObject> _doorTransform;                     // the leaf, which turns about its own upright axis
    Ref<interaction::InteractionBehaviour> _interactionBehaviour; // what is shown while the door is open; may be none
    float _openAngle = 100, _openSpeed = 0.5f;           // degrees, and seconds
    bool _isAutoClose = true;
    std::string _soundEventNameOpen, _soundEventNameClose;
    float openSign = 0;
    bool _isOpened = false;
    RoutineHandle _coroutine;
    std::vector<Ref<Collider>> _stayList;                // the colliders in the trigger
    Ref<Collider> _triggerCollider;
};

}
