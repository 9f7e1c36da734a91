#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

class ToggleGroup;

// A switch that is on or off. OnChange is raised whenever that changes, also by code.
class Toggle : public Component, public IClick
{
public:
    Event<bool> OnChange;
    bool IsOn() const { return _on; }
    void SetOn(bool value) { Change(value, true); }
    // Doesn't raise OnChange.
    void SetOnQuietly(bool value) { Change(value, false); }
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool value);
    // The group that it lies in, or none.
    Ref<ToggleGroup> Group() const;

    void Created() override { Show(); }
    void OnPointerClick(Pointer&) override;
    // Whether a finger is changing it right now, and not code, or another toggle of its group.
    bool IsTouched() const { return isTouched; }

private:
    bool _on = false, _interactable = true, isTouched = false;
    Ref<SceneObject> _onLook, _offLook;          // objects that are only active while it is on, or off
    void Change(bool value, bool tell);
    void Show();
};

// Lets only one of the toggles below it be on.
class ToggleGroup : public Component
{
public:
    // All toggles of the group, also hidden ones.
    std::vector<Ref<Toggle>> Toggles() const;
    // Whether all toggles can be off. Otherwise the last one that is on can't be switched off.
    bool AllowsAllOff() const { return _allOff; }
    // The toggle that is on, or none.
    Ref<Toggle> Chosen() const;
private:
    bool _allOff = false;
};

}
