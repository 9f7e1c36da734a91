#pragma once
#include "engine/canvas/Canvas.h"
#include "game/core/pools/ObjectPoolBase.h"
#include "game/ui/toasts/NotificationUI.h"

namespace ui {

// The templates of a queue.
struct NotificationQueueObjectList : core::PoolableObjectList
{
    bool AssetFilter(const core::PoolableObject& model) const override { return Fills<NotificationBase>(model); }
};

// On a part of a window: messages stand there as long as no other window lies over it, and are as wide as it is, or as over the world.
class MessagePlace : public Component {};

// Cards on the screen. What is said while a touch is answered is its answer: it comes at once, and goes with the next answer or with its window. All else is news: a stack of at
// most five, a new one every half second, and each stays until it has been read. What has no room in its place waits, but for one. The same text doesn't stand there twice.
class NotificationQueue : public core::ObjectPoolBase
{
public:
    // Takes a message from the pool, to be filled with that text. None when the text waits already, or is shown: then it stays longer.
    virtual Ref<NotificationBase> CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset);
    // What is true for longer stands before all others as long as that lasts. Gives the card when it is a new one; without a text none stands there.
    Ref<NotificationBase> KeepState(const core::IPoolIdentifier& prefab, const std::string& text);
    // Nothing is.
    bool IsEmpty() const { return _queue.empty() && _active.empty(); }
    void Update() override;
    Rect& PlaceOverWorld() const { return rectMeanwhile && rectMeanwhile->IsOn() ? *rectMeanwhile : *rectContainer; }

    Ref<Rect> rectContainer;                                     // where the stack begins, unless the uppermost window has a MessagePlace
    Ref<Rect> rectMeanwhile;                                     // takes its place while it is shown
    Ref<Rect> first;                                             // what else stands over the world, above them
    float offset = 5;                                            // between two cards
    int maxNotifyCount = 5;
    bool vertical = true;                                        // below each other; else from the right to the left

private:
    // Where it stands now, down to what begins below it.
    Area Place();
    Vector2 Slot(size_t card) const;
    void FollowPlace();
    // So many stand even where there is no room: one of the news, beside what lasts.
    size_t Least() const;
    bool HasRoomFor(const NotificationUI& next) const;
    // The newest news wait again; says whether any had to.
    bool MakeRoom();
    std::vector<Ref<NotificationUI>>::iterator FirstNews();      // that waits
    void WithdrawAnswers(const std::string& except);
    Ref<NotificationUI> Take(const core::IPoolIdentifier& prefab);
    void OnStateChange() { Stack(&NotificationUI::MoveAnimate); }
    // Each card to where it belongs.
    void Stack(void (NotificationUI::*move)(Vector2));
    void OnHide(NotificationUI& card);

    std::vector<Ref<NotificationUI>> _queue, _active;            // waiting; shown, the oldest first
    double nextStart = 0;
    int answeredAt = -1;                                         // in which frame: one touch can have two answers
    Ref<NotificationUI> state;
    Area place;                                                  // where it stood last
    Ref<IWindowController> window;                               // the uppermost that is no popup
    Ref<MessagePlace> named;                                     // its place; or none
};

// Texts over things in the world: any number at once, the newest in front.
class NotificationQueueInworld : public NotificationQueue
{
public:
    Ref<NotificationBase> CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset) override;
    void Update() final {}
};

}
