/*
 * Takes one card through its stages: Play fades it in, OnAppeared starts its reading time, Update
 * watches for the end of that and calls Leave, and Vanish tells the listeners before Release
 * resets the card for its next use. A card with freePosition leaves this path, since Update then
 * just calls Fly. Times are unscaled, so the game's time scale doesn't change them.
 */
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

COMPONENT(NotificationUI, moveSpeed, freePosition, lettersASecond)

void NotificationUI::Play(Vector2 from)
{
    state = State::Appearing;
    // With target already at the start point, a MoveAnimate to that same point does nothing.
    target = from;
    MoveTo(from);
    Animate(Rect(), &engine::Rect::SetOpacity, 0, 1, enableInterval).SetUnscaled().Then(this, &NotificationUI::OnAppeared);
}
void NotificationUI::OnAppeared()
{
    state = State::Staying;
    since = UnscaledTime();
    OnStateChange.Raise();
}

void NotificationUI::MoveTo(Vector2 to)
{
    place = to;
    Rect().SetShift(to);
}
void NotificationUI::MoveAnimate(Vector2 endPosition)
{
    // Compares with the goal, not with the present place, so repeated calls for the same slot
    // don't start the eased move afresh.
    if (Distance(target, endPosition) < 1e-5f)
        return;
    target = endPosition;
    // The duration follows from the distance: 320 units at moveSpeed 1 take 320 / 640 = 0.5
    // seconds, at moveSpeed 2 half of that.
    Animate(*this, &NotificationUI::MoveTo, place, target, Distance(place, target) / 640 / moveSpeed).SetEase(Ease::Out).SetUnscaled();
}
void NotificationUI::Jump(Vector2 endPosition)
{
    target = endPosition;
    MoveTo(endPosition);
    Animate(*this, &NotificationUI::MoveTo, place, target, 0).SetUnscaled(); // replaces the tween of MoveAnimate
}

// A GUID of size 70 at 14 letters a second gives 5 seconds, unless the two intervals add up to
// more.
float NotificationUI::TimeToRead() const { return std::max(moveInterval + showInterval, float(GUID().size()) / lettersASecond); }
void NotificationUI::Update()
{
    // Tested first, so an answer whose window is gone disappears in whatever state it is, even
    // while still appearing.
    if (isAnswer && HasLostWindow())
        Vanish();
    else if (freePosition)
        Fly(UnscaledDeltaTime());
    else if (state == State::Staying && (willHide || (!isState && UnscaledTime() - since >= TimeToRead())))
        Leave();
}
bool NotificationUI::HasLostWindow()
{
    const Ref<IWindowController> top = WindowsManager::GetCurrentWindow();
    if (!window)
        window = top;                                            // not earlier: the touch may have opened a window
    return window != top;
}
void NotificationUI::Extend(float time)
{
    if (state != State::Staying && state != State::Leaving)
        return;
    if (state == State::Leaving)                                 // it is fading
    {
        // The fade-out ends in Vanish, so it is stopped before the card brightens again from its
        // present opacity.
        StopTweens(Rect());
        Animate(Rect(), &engine::Rect::SetOpacity, Rect().Opacity(), 1, enableInterval).SetUnscaled();
    }
    state = State::Staying;
    willHide = false;
    // This may lie in the future: with time = 2 the card stays for TimeToRead() plus 2 seconds.
    since = UnscaledTime() + time;
    Animate(Rect(), &engine::Rect::SetScale, 1, 1.1f, 0.125f).SetUnscaled().Then(this, &NotificationUI::Shrink);
}
void NotificationUI::Shrink() { Animate(Rect(), &engine::Rect::SetScale, 1.1f, 1, 0.125f).SetUnscaled(); }

void NotificationUI::Hide()
{
    if (freePosition)
        NotificationBase::Hide();
    else
        willHide = true;                                         // Update lets it fade as soon as it has appeared
}
void NotificationUI::Leave()
{
    state = State::Leaving;
    Animate(Rect(), &engine::Rect::SetOpacity, Rect().Opacity(), 0, disableInterval).SetUnscaled().Then(this, &NotificationUI::Vanish);
}
void NotificationUI::Vanish()
{
    // The listeners must be told first, because Release removes them.
    OnHide.Raise(*this);
    Release();
}
void NotificationUI::Wait()
{
    state = State::Waiting;
    StopTweens(*this);
    StopTweens(Rect());
    // A tween stopped halfway through Extend's pulse would otherwise leave the card slightly
    // enlarged.
    Rect().SetScale(1);
    Rect().SetOpacity(0);
}
void NotificationUI::SetWidth(float units)
{
    if (Rect().Where().width != units)
        Rect().Change().width = units;
}
void NotificationUI::Release()
{
    Wait();
    OnStateChange.RemoveAll();
    OnHide.RemoveAll();
    // These belong to one showing; the next user of the pooled card must not inherit them.
    willHide = isAnswer = isState = false;
    window = nullptr;
    NotificationBase::Release();
}

}
