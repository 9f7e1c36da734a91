#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Plate.h"

namespace engine {

// A component beside a widget that is told of each click and new value, except quiet ones, for example to play a sound. It doesn't depend on the handlers of events.
struct IUsed { virtual void OnUsed() = 0; protected: ~IUsed() = default; };
void TellUsed(SceneObject& widget);

// A button. It draws nothing itself: it changes the colours of its Plate, and of the texts and signs on it, to show its state.
class Button : public Component, public IPress, public IClick
{
public:
    Event<> OnClick;
    // A button that isn't interactable looks so, and ignores clicks.
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool value);
    // Sets only how it looks. With false it seems unusable but still takes clicks, so that the game can say why.
    void SetLook(bool usable);
    // Gives it another colour than content did; the colours of its lip and its texts follow.
    void SetFill(Color value);
    // With false, clicks don't raise OnClick until it is set to true again.
    void SetListening(bool value) { listens = value; }
    // Does the same as a click by the player.
    void Click();

    void Created() override { Show(); }
    void Disabled() override { down = false, Show(); }
    void OnPointerDown(Pointer&) override { down = true, Show(); }
    void OnPointerUp(Pointer&) override { down = false, Show(); }
    void OnPointerClick(Pointer&) override { Click(); }

private:
    bool _interactable = true;
    Color _ink{0, 0, 0, 0};                      // the colour of texts and signs on it
    void Show();
    Color fill, line;
    bool down = false, looksUsable = true, known = false, listens = true;
};

}
