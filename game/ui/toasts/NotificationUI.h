#pragma once
#include "game/ui/toasts/NotificationBase.h"

namespace ui {

class IWindowController;

// A card on the screen. Its NotificationQueue shows it in a stack for a while; cards with freePosition fly by themselves instead.
class NotificationUI : public NotificationBase
{
public:
    // Raised when a card of the stack has appeared, and just before it goes back to its pool. There, nobody listens any more.
    Event<> OnStateChange;
    Event<NotificationUI&> OnHide;

    // Appears at this point of the canvas.
    void Play(Vector2 from);
    // Moves to a new place in the stack. Does nothing when the card is already on its way there.
    void MoveAnimate(Vector2 endPosition);
    // Like MoveAnimate, but at once.
    void Jump(Vector2 endPosition);
    // Restarts its time, plus so many seconds, also when it is already fading. Does nothing while the card is still appearing.
    void Extend(float time);
    void Hide() override;
    // Goes back to the pool without fading.
    void Vanish();
    // True while it fades.
    bool IsLeaving() const { return state == State::Leaving; }
    // Hides the card until the next Play.
    void Wait();
    void SetWidth(float units);
    void Release() override;
    Vector2 Target() const { return target; }
    // True when the window that was open at its first Update is no longer the uppermost.
    bool HasLostWindow();

    void Update() override;

    float moveSpeed = 1;                                         // a factor for 640 canvas units a second
    float lettersASecond = 14;                                   // longer texts stay longer
    bool freePosition = false;
    bool isAnswer = false;                                       // it answers a touch, and goes with the next answer or with its window
    bool isState = false;                                        // it has no time limit (NotificationQueue::KeepState)

private:
    enum class State { Waiting, Appearing, Staying, Leaving };
    void MoveTo(Vector2 place);
    void OnAppeared();
    float TimeToRead() const;
    void Leave();
    void Shrink();

    State state = State::Waiting;
    double since = 0;                                            // when it began to stay
    bool willHide = false;
    Vector2 place, target;
    Ref<IWindowController> window;
};

}
