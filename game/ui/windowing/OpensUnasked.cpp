#include "game/ui/windowing/OpensUnasked.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "engine/window/Answers.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

COMPONENT(OpensUnasked, _cover)

void OpensUnasked::Created() { WindowsManager::OnOpenWindow.Add(this, &OpensUnasked::OnOpenWindow); }
// The player has gone to a thing that he wanted, and this is what it shows. He lets go of it later: he hears of windows after the interface.
static bool IsAtThing()
{
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    return person && dynamic_cast<actors::IWorkTarget*>(person->Target().Get());
}
// Whoever waits for what he has gone to may touch the same place once more. Any other touch is for what he has waited for, however soon it comes.
static Area WhereTouched()
{
    constexpr float Thumb = 100;                                 // units of the canvas
    const Vector2 at = LastTouch() / Canvas::PixelsPerUnit();
    return {at.x - Thumb, at.y - Thumb, Thumb * 2, Thumb * 2};
}
void OpensUnasked::OnOpenWindow(Ref<IWindowController> former, Ref<IWindowController>, bool isPopup, bool isOpen)
{
    constexpr float Moment = 0.5f;                               // seconds: it moves into its place, and is seen
    constexpr float Blink = 0.2f;                                // seconds: a hand that answers what it shows comes later
    constexpr double Soon = 1.5;                                 // seconds: he waits for it, as at a thing that he stands at
    const bool isAwaited = IsAnsweringFinger() || (!isPopup && SecondsSinceTouch() < Soon);
    const bool isOfThing = !isPopup && IsAtThing(), isCalm = isOfThing && !core::The<player::PlayerManager>().IsFought();
    const bool hasTouched = SecondsSinceTouch() < UnscaledTime() - std::exchange(changed, UnscaledTime());
    const bool isUnasked = isOpen && former && !isAwaited && (hasTouched || !isCalm);
    const Vector2 screen = Canvas::Units();
    _cover->PlaceAt(isCalm ? WhereTouched() : Area{0, 0, screen.x, screen.y});
    _cover.Object().SetActive(isUnasked);
    const int number = ++opened;
    if (isUnasked)
        After(isOfThing ? Blink : Moment, {this, [this, number] { if (number == opened) _cover.Object().SetActive(false); }}).SetUnscaled();
}

}
