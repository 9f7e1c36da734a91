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

// Cards on the screen: a stack of at most five, as far as they find room, and a new one every half second. The same text doesn't stand there twice.
class NotificationQueue : public core::ObjectPoolBase
{
public:
    // Takes a message from the pool, to be filled with that text. None when the text waits already, or is shown: then it stays longer.
    virtual Ref<NotificationBase> CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset);
    // It answers a touch: it comes before all news, which make room for it.
    void PutFirst(NotificationUI& answer);
    // No answer but this one needs to be read any more: it doesn't come, or goes at once.
    void WithdrawAnswers(const std::string& except);
    // Nothing is.
    bool IsEmpty() const { return _queue.empty() && _active.empty(); }
    // When all that stands over the world has taken its place.
    void LateUpdate() override;
    Rect& PlaceOverWorld() const { return rectMeanwhile && rectMeanwhile->IsOn() ? *rectMeanwhile : *rectContainer; }

    Ref<Rect> rectContainer, rectInWindow, rectBesideList, rectBelowPiece; // where the stack stands: over the world, over a full window, while one crafts, and while one builds
    Ref<Rect> rectMeanwhile;                                     // takes the place of the first while it is shown
    Ref<Rect> first;                                             // what else stands over the world, above them
    float offset = 5;                                            // between two cards
    int maxNotifyCount = 5;
    bool vertical = true;                                        // below each other; else from the right to the left

private:
    Rect& Place() const;
    // What they have of it, on the canvas.
    Area Room(const Rect& of) const;
    // Beside that when something would be covered there that one reads or touches in the uppermost window.
    Area FreeRoom(const Ref<Rect>& of);
    bool HasRoom(size_t cards) const;
    // False: there is no card that it could take the place of. The newest go first of those that have hardly been read, and come again.
    bool MakeRoomForAnswer();
    // Those that find no room there come later.
    void MoveTo(const Ref<Rect>& now, Area where);
    // A card is as wide as its place.
    static void Widen(NotificationUI& card, float width);
    // They wait, and needn't come.
    void Drop(const std::function<bool(NotificationUI&)>& isNeedless);
    // Of the same kind.
    void DropOlder(const NotificationUI& newest);
    // What the cards leave free of their place: over a window they stand in its middle.
    float Spare() const;
    void OnStateChange();
    // Each card to where it belongs.
    void Stack(void (NotificationUI::*move)(Vector2));
    void OnHide(NotificationUI& card);

    std::vector<Ref<NotificationUI>> _queue, _active;            // waiting; shown, the oldest first
    double nextStart = 0;
    double nextLook = 0;
    Ref<Rect> place;                                             // where it stands now
    Area room;
};

// Texts over things in the world: any number at once. None lies over another one, nor over anything else that one reads or touches.
class NotificationQueueInworld : public NotificationQueue, public IStandsOverWorld
{
public:
    Ref<NotificationBase> CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset) override;
    void LateUpdate() final {}
    // The oldest stand where they want to, the others beside them.
    void Follow() override;
};

}
