#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Plate.h"

namespace engine {

// Stands beside a widget in content and hears each real use of it, such as the sound of a click, whatever code adds and removes.
struct IUsed { virtual void OnUsed() = 0; protected: ~IUsed() = default; };
void TellUsed(SceneObject& widget);

// Gives way when it is touched, and says when it was clicked. Its plate and its ink show its state.
class Button : public Component, public IPress, public IClick
{
public:
    Event<> OnClick;
    // One that isn't takes no clicks.
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool value);
    // It may look as if it can't be used and still take clicks, to say why.
    void SetLook(bool usable);
    // Another colour than content gave it: its lip and its words go with it.
    void SetFill(Color value);
    // Its handlers are put aside, so that clicks do nothing, and come back as they were.
    void SetListening(bool value) { listens = value; }
    // As if it was clicked.
    void Click();

    void Created() override { Show(); }
    void Disabled() override { down = false, Show(); }
    void OnPointerDown(Pointer&) override { down = true, Show(); }
    void OnPointerUp(Pointer&) override { down = false, Show(); }
    void OnPointerClick(Pointer&) override { Click(); }

private:
    bool _interactable = true;
    Color _ink{0, 0, 0, 0};                      // of the texts and signs on it
    void Show();
    Color fill, line;
    bool down = false, looksUsable = true, known = false, listens = true;
};

}
