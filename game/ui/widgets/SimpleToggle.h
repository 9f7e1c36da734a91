#pragma once
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// Stands beside a Toggle, and tells when it changes. Switches it off when its object is deactivated, so that a window opens with nothing chosen.
class SimpleToggle : public Component, public IUnsubscribe, public IUsed
{
public:
    virtual void Subscribe(Handler<bool> onClick) { GetToggle().OnChange.Add(onClick); }
    virtual void Unsubscribe(Handler<bool> onClick) { GetToggle().OnChange.Remove(onClick); }
    void UnsubscribeAll() override { GetToggle().OnChange.RemoveAll(); }
    void Select(bool value = true) { GetToggle().SetOn(value); }
    void Deselect() { Select(false); }
    Toggle& GetToggle() const { return toggle ? *toggle : *Object().Get<Toggle>(); }

    void Disabled() override;

    Ref<Toggle> toggle;                  // none: the toggle on the same object

protected:
    // Called when the toggle changes, before the subscribers are.
    virtual void OnValueChange() {}
private:
    void OnUsed() final { OnValueChange(); }
};

}
