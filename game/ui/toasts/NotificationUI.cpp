#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

COMPONENT(NotificationUI, moveSpeed, freePosition, onlyNewest)

static constexpr double LongAgo = -1000;

void NotificationUI::Play(Vector2 from)
{
    state = State::Appearing;
    target = from;
    MoveTo(from);
    Animate(Rect(), &engine::Rect::SetOpacity, 0, 1, enableInterval).SetUnscaled().Then(this, &NotificationUI::OnAppeared);
}
void NotificationUI::Wait()
{
    state = State::Waiting;
    StopTweens(*this);
    StopTweens(Rect());
    Rect().SetScale(1);
    Rect().SetOpacity(0);
}
void NotificationUI::OnAppeared()
{
    state = State::Staying;
    since = hides ? LongAgo : UnscaledTime();
    OnStateChange.Raise();
}

void NotificationUI::MoveTo(Vector2 to)
{
    place = to;
    Rect().SetShift(to);
}
void NotificationUI::MoveAnimate(Vector2 endPosition)
{
    if (Distance(target, endPosition) < 1e-5f)
        return;
    target = endPosition;
    Animate(*this, &NotificationUI::MoveTo, place, target, Distance(place, target) / 640 / moveSpeed).SetEase(Ease::Out).SetUnscaled();
}
void NotificationUI::Jump(Vector2 endPosition)
{
    target = endPosition;
    MoveTo(endPosition);
    Animate(*this, &NotificationUI::MoveTo, place, target, 0).SetUnscaled(); // in place of the way it was on
}

void NotificationUI::Update()
{
    if (freePosition)
        FlyOver();
    else if (isAnswer && state != State::Waiting && HasLostWindow())
        return Vanish();                                         // fading, it would cover the next one
    if (state == State::Appearing && IsOutdated())
        return Vanish();                                         // before anybody can read it
    if (state == State::Staying)
        Stay();
}
static constexpr float Unread = 2;                               // seconds in which not even an answer takes its place for good
bool NotificationUI::IsRead() const { return state == State::Leaving || (state == State::Staying && UnscaledTime() - since > Unread); }
void NotificationUI::Stay()
{
    constexpr float LettersASecond = 14;                         // a long one is read for longer
    if (UnscaledTime() - since >= std::max(moveInterval + showInterval, float(GUID().size()) / LettersASecond) || IsOutdated())
        Leave();
}
bool NotificationUI::HasLostWindow()
{
    const Ref<IWindowController> top = WindowsManager::GetCurrentWindow();
    if (!window)
        window = top;
    return window != top;
}
void NotificationUI::FlyOver()
{
    if (HasLostWindow())
        Release();
    else
        Fly(UnscaledDeltaTime());
}
void NotificationUI::Extend(float time)
{
    if (state != State::Staying && state != State::Leaving)
        return;
    if (state == State::Leaving)                                 // it was fading
    {
        StopTweens(Rect());
        Animate(Rect(), &engine::Rect::SetOpacity, Rect().Opacity(), 1, enableInterval).SetUnscaled();
    }
    state = State::Staying;
    hides = false;
    since = UnscaledTime() + time;
    Animate(Rect(), &engine::Rect::SetScale, 1, 1.1f, 0.125f).SetUnscaled().Then(this, &NotificationUI::Shrink);
}
void NotificationUI::Shrink() { Animate(Rect(), &engine::Rect::SetScale, 1.1f, 1, 0.125f).SetUnscaled(); }

void NotificationUI::Hide()
{
    if (freePosition)
        NotificationBase::Hide();
    else
    {
        hides = true; // as soon as it has appeared
        since = LongAgo;
    }
}
void NotificationUI::Leave()
{
    state = State::Leaving;
    Animate(Rect(), &engine::Rect::SetOpacity, Rect().Opacity(), 0, disableInterval).SetUnscaled().Then(this, &NotificationUI::Vanish);
}
void NotificationUI::Vanish()
{
    OnHide.Raise(*this);
    Release();
}
void NotificationUI::Release()
{
    Wait();
    hides = isAnswer = false;
    isTrue = {};
    window = nullptr;
    NotificationBase::Release();
}

}
