/*
 * Keeps the state of a button in a few flags and colours, and Show paints all of it onto the Plate
 * and Rect of the same object. Whatever changes the state calls Show afterwards.
 */
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Look.h"

namespace engine {

COMPONENT(Button, _interactable, _ink)

void TellUsed(SceneObject& widget)
{
    for (const Ref<IUsed>& listener : widget.GetAll<IUsed>())
        if (listener) listener->OnUsed();
}

void Button::SetInteractable(bool value)
{
    // Until Show has run once, even an equal value goes through, so that it gets painted.
    if (_interactable == value && known) return;
    _interactable = value;
    Show();
}
void Button::SetLook(bool usable)
{
    if (looksUsable == usable && known) return;
    looksUsable = usable;
    Show();
}
void Button::SetFill(Color value)
{
    auto* plate = Part<Plate>(Object());
    if (!plate) return;
    // This first Show reads the colours of the plate; if it came later, it would overwrite the new
    // fill.
    Show();
    fill = value;
    plate->SetLipColor({value.r * 0.62f, value.g * 0.62f, value.b * 0.62f, value.a});
    // Orange {1, 0.5, 0} gives 0.6 and dark letters, pure red 0.3 and light ones.
    _ink = value.r * 0.3f + value.g * 0.6f + value.b * 0.1f > 0.55f ? Look()._darkLetters : Look()._letters;
    Show();
}
void Button::Click()
{
    if (!_interactable || !listens) return;
    TellUsed(Object());
    OnClick.Raise();
}
void Button::Show()
{
    auto* plate = Part<Plate>(Object());
    auto* rect = Part<Rect>(Object());
    if (!plate || !rect) return;
    // Read only once, since later the plate may hold the colours of the unusable state.
    if (!known)
    {
        known = true;
        fill = plate->Fill();
        line = plate->Line();
    }
    bool usable = _interactable && looksUsable;
    plate->SetFill(usable ? fill : Look()._offFill);
    plate->SetLine(usable ? line : Color{0, 0, 0, 0});
    plate->SetLip(!usable ? Plate::Lip::Flat : down ? Plate::Lip::Sunk : Plate::Lip::Raised);
    rect->SetInk(usable ? _ink : Look()._offLetters);
    rect->SetContentShift({0, plate->FaceShift()});
}

}
