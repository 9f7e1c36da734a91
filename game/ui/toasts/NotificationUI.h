#pragma once
#include "game/ui/toasts/NotificationBase.h"

namespace ui {

class IWindowController;

// A card on the screen. Most wait in their queue and stand in its stack for a while; those of a free position fly by themselves.
class NotificationUI : public NotificationBase
{
public:
    // It has appeared, and when it is gone again: the stack closes up.
    Event<> OnStateChange;
    Event<NotificationUI&> OnHide;

    // Appears at a point of the canvas.
    void Play(Vector2 from);
    // To its place in the stack, at 640 units a second. Nothing when it is on its way there.
    void MoveAnimate(Vector2 endPosition);
    // At once, because the whole stack stands elsewhere now.
    void Jump(Vector2 endPosition);
    // Stays as long as a new one would, and so many seconds more, also when it was about to go; nothing while it is still appearing.
    void Extend(float time);
    void Hide() override;
    // At once: another one takes its place.
    void Vanish();
    // It has been read, and fades.
    bool IsLeaving() const { return state == State::Leaving; }
    // Isn't seen until it is played again.
    void Wait();
    void SetWidth(float units);
    void Release() override;
    Vector2 Target() const { return target; }
    // The window in which it answers a touch is no longer the uppermost.
    bool HasLostWindow();

    void Update() override;

    float moveSpeed = 1;
    float lettersASecond = 14;                                   // a long one is read for longer
    bool freePosition = false;
    bool isAnswer = false;                                       // to a touch: it goes with the next one, or with its window
    bool isState = false;                                        // it has no time of its own

private:
    enum class State { Waiting, Appearing, Staying, Leaving };
    void MoveTo(Vector2 place);
    void OnAppeared();
    float TimeToRead() const;
    void Leave();
    void Shrink();

    State state = State::Waiting;
    double since = 0;                                            // it stays
    bool hides = false;
    Vector2 place, target;
    Ref<IWindowController> window;
};

}
