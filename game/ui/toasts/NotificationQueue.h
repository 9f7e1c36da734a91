#pragma once
#include "engine/canvas/Canvas.h"
#include "game/core/pools/ObjectPoolBase.h"
#include "game/ui/toasts/NotificationUI.h"

namespace ui {

// The templates of a queue's messages.
struct NotificationQueueObjectList : core::PoolableObjectList
{
    bool AssetFilter(const core::PoolableObject& model) const override { return Fills<NotificationBase>(model); }
};

// Marks the part of a window where messages are shown while that is the uppermost window. They are as wide as this part, or as those over the world if that is wider.
class MessagePlace : public Component {};

// The cards on the screen, of three kinds. An answer, which is pushed while a touch is handled, appears at once, and goes with the next answer or its window.
// News wait in a queue: every half second one appears, if there is room and there are fewer than five, and each stays long enough to be read.
// A state (KeepState) stays as long as it is true.
class NotificationQueue : public core::ObjectPoolBase
{
public:
    // Takes a card from the pool, for the caller to fill with that text. None when a card with this text is already waiting or shown; a shown one then stays longer.
    virtual Ref<NotificationBase> CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset);
    // Keeps one card with this text above all others until the next call with another text; an empty text removes it. Gives the card when it is new, for the caller to fill.
    Ref<NotificationBase> KeepState(const core::IPoolIdentifier& prefab, const std::string& text);
    // True when no card waits or is shown.
    bool IsEmpty() const { return _queue.empty() && _active.empty(); }
    void Update() override;
    Rect& PlaceOverWorld() const { return rectOverride && rectOverride->IsOn() ? *rectOverride : *rectContainer; }

    Ref<Rect> rectContainer;                                     // where the stack begins, unless the uppermost window has a MessagePlace
    Ref<Rect> rectOverride;                                      // replaces rectContainer while it is visible
    Ref<Rect> partAbove;                                         // something else that is shown over the world in the same place; the cards begin below it
    float offset = 5;                                            // between two cards, in canvas units
    int maxNotifyCount = 5;
    bool vertical = true;                                        // true: the cards stand below each other; false: from right to left

private:
    // The area for the stack now, down to the next part of the interface below it.
    Area Place();
    Vector2 Slot(size_t card) const;
    void FollowPlace();
    // This many cards are shown even without room for them: one of the news, and the state.
    size_t Least() const;
    bool HasRoomFor(const NotificationUI& next) const;
    // Puts the newest news back into the queue while the stack is too high. True when there were any.
    bool MakeRoom();
    std::vector<Ref<NotificationUI>>::iterator FirstNews();      // the first in the queue
    void WithdrawAnswers(const std::string& except);
    Ref<NotificationUI> Take(const core::IPoolIdentifier& prefab);
    void OnStateChange() { Stack(&NotificationUI::MoveAnimate); }
    // Moves each card to its place in the stack.
    void Stack(void (NotificationUI::*move)(Vector2));
    void OnHide(NotificationUI& card);

    std::vector<Ref<NotificationUI>> _queue, _active;            // _queue waits; _active is shown, the highest first
    double nextStart = 0;
    int answeredAt = -1;                                         // the frame of the last answer; one touch can have two answers
    Ref<NotificationUI> state;
    Area place;                                                  // the area in the last frame
    Ref<IWindowController> window;                               // the uppermost window, when `named` was looked for
    Ref<MessagePlace> named;                                     // the MessagePlace of that window; can be none
};

// The texts over objects in the world: any number at once, the newest in front.
class NotificationQueueInworld : public NotificationQueue
{
public:
    Ref<NotificationBase> CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset) override;
    void Update() final {}
};

}
