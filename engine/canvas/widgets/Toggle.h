#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

class ToggleGroup;

// On or off. It says so only when that really changes, also when code sets it.
class Toggle : public Component, public IClick
{
public:
    Event<bool> OnChange;
    bool IsOn() const { return _on; }
    void SetOn(bool value) { Change(value, true); }
    // Without telling anybody.
    void SetOnQuietly(bool value) { Change(value, false); }
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool value);
    // Of several in a group, one is on. Else the group that it lies in counts.
    void SetGroup(Ref<ToggleGroup> value);
    Ref<ToggleGroup> Group() const;

    void Created() override { Show(); }
    void OnPointerClick(Pointer&) override { if (_interactable) SetOn(!_on); }

private:
    bool _on = false, _interactable = true;
    Ref<SceneObject> _onLook, _offLook;          // parts that are seen in that state alone
    void Change(bool value, bool tell);
    void Show();
    Ref<ToggleGroup> group;
};

class ToggleGroup : public Component
{
public:
    // Hidden ones, too.
    std::vector<Ref<Toggle>> Toggles() const;
    // The one that is on can be switched off.
    void SetAllOff(bool value) { _allOff = value; }
    bool AllowsAllOff() const { return _allOff; }
    // The one that is on, or none.
    Ref<Toggle> Chosen() const;
private:
    friend class Toggle;
    bool _allOff = false;
    std::vector<Ref<Toggle>> joined;             // from elsewhere
};

}
