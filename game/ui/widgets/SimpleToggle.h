#pragma once
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// Beside a Toggle: tells when it changes. It goes off when its object does, so that a window opens with nothing chosen.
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

    Ref<Toggle> toggle;                  // none: the one on the same object

protected:
    // It changed its look; listeners come after it.
    virtual void OnValueChange() {}
private:
    void OnUsed() final { OnValueChange(); }
};

}
