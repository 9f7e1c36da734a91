/*
 * Holds waiting cards in _queue and shown ones in _active, and lines the shown ones up in the
 * place that the current window offers for messages. CreateNotify adds a card to the waiting ones,
 * unless its template flies freely. In each frame Update finds the place again, sends news back
 * when room has become short, and starts at most one waiting card. Answers to a touch stand before
 * news and don't wait for time, number or room. The queue for the world keeps no lists and lets
 * its texts fly at once.
 */
#include "game/ui/toasts/NotificationQueue.h"
#include "engine/frame/Clock.h"
#include "engine/window/Answers.h"
#include "game/run/LoadingScreenView.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

ASSET(NotificationQueueObjectList)
COMPONENT(MessagePlace)
COMPONENT(NotificationQueue, rectContainer, offset, maxNotifyCount, vertical)
COMPONENT(NotificationQueueInworld)

Ref<NotificationUI> NotificationQueue::Take(const core::IPoolIdentifier& prefab)
{
    Ref<NotificationUI> card = Pop<NotificationUI>(prefab, &Object());
    if (!card)
        return nullptr;
    // The card is already a child of this object while it waits, so it must be invisible until it
    // is played.
    card.Object().Get<Rect>()->SetOpacity(0);
    card->OnStateChange.Add(this, &NotificationQueue::OnStateChange);
    card->OnHide.Add(this, &NotificationQueue::OnHide);
    return card;
}
std::vector<Ref<NotificationUI>>::iterator NotificationQueue::FirstNews()
{
    // Answers stand before news in _queue, so this is where the answers end. Inserting here puts a
    // card behind the earlier answers and ahead of all news.
    return std::ranges::find_if(_queue, [](const auto& each) { return !each->isAnswer; });
}
Ref<NotificationBase> NotificationQueue::CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset)
{
    const bool isAnswer = IsAnsweringFinger();
    // True only for the first answer in a frame, so several cards caused by one touch don't
    // withdraw each other.
    if (isAnswer && std::exchange(answeredAt, FrameCount()) != FrameCount())
        WithdrawAnswers(text);
    auto saysIt = [&](const Ref<NotificationUI>& card) { return card->GUID() == text; };
    if (std::ranges::any_of(_queue, saysIt))
        return nullptr;
    // A repeated message prolongs the card that shows it. That is why WithdrawAnswers spares the
    // card with this text.
    if (auto shown = std::ranges::find_if(_active, saysIt); shown != _active.end())
    {
        (*shown)->Extend(0.25f);
        return nullptr;
    }
    Ref<NotificationUI> card = Take(prefab);
    if (!card)
        return nullptr;
    card->isAnswer = isAnswer;
    // A card with freePosition enters neither list, so it takes no slot, isn't counted, and isn't
    // compared with later texts.
    if (card->freePosition)
        card->Fly(follow, startOffset, targetOffset);
    else
        _queue.insert(isAnswer ? FirstNews() : _queue.end(), card);
    return card;
}
void NotificationQueue::WithdrawAnswers(const std::string& except)
{
    // The braces copy both lists, so the loops stay valid if Vanish leads to OnHide, which erases
    // from the originals.
    for (const auto& cards : {_queue, _active})
        for (const Ref<NotificationUI>& card : cards)
            if (card->isAnswer && card->GUID() != except)
                card->Vanish();
}
Ref<NotificationBase> NotificationQueue::KeepState(const core::IPoolIdentifier& prefab, const std::string& text)
{
    // Nothing to do when the card already shows this text, or when there is neither a card nor a
    // text.
    if (state ? state->GUID() == text : text.empty())
        return nullptr;
    if (state)
        std::exchange(state, nullptr)->Hide();
    if (text.empty())
        return nullptr;
    state = Take(prefab);
    state->isState = true;
    // Skips the queue and its limits. At the front of _active it holds slot 0, and later cards are
    // added behind it.
    _active.insert(_active.begin(), state);
    state->Play(Slot(0));
    return state;
}

// ---- where the cards stand
static Area BoxOf(const NotificationUI& card) { return Part<Rect>(card.Object())->Box(); }
// The upper edge of the next part below `place`; without one, the lower edge of `place`.
static float EndOf(const Rect& place)
{
    const Area own = place.OnCanvas();
    float end = std::numeric_limits<float>::infinity();
    // Only parts that begin at or below the lower edge and share some of the width count. If
    // `place` ends at 200 and such parts begin at 260 and 300, the result is 260.
    for (const Rect* other : place.Above()->Parts())
        if (const Area its = other->OnCanvas(); its.y >= own.Bottom() && its.x < own.Right() && its.Right() > own.x)
            end = std::min(end, its.y);
    return std::isfinite(end) ? end : own.Bottom();
}
Area NotificationQueue::Place()
{
    // The search for a MessagePlace runs only when the current window has changed; until then the
    // result is kept in `named`.
    if (const Ref<IWindowController> now = WindowsManager::GetCurrentWindow(); std::exchange(window, now) != now)
    {
        named = now ? now->GetView().GetInChildren<MessagePlace>() : nullptr;
        if (named)
            Part<Canvas>(now->GetView())->Prepare(); // a window that has just been opened has no layout yet
    }
    const Rect& rect = named ? *Part<Rect>(named.Object()) : PlaceOverWorld();
    const Area area = rect.OnCanvas();
    // partAbove pushes the cards down only in the place over the world, not in one that a window
    // names.
    const float top = area.y + (partAbove && !named ? partAbove->Box().height + offset : 0);
    // The cards may be wider than the window's own place, but are never given less width than over
    // the world.
    return {area.x, top, std::max(area.width, PlaceOverWorld().OnCanvas().width), EndOf(rect) - top};
}
Vector2 NotificationQueue::Slot(size_t card) const
{
    // Vertically, with place.y = 100, an offset of 10 and cards 40 and 60 high, slot 2 begins at
    // 100 + 50 + 70 = 220. Horizontally the cards run from the right edge to the left, so the
    // card's own width is taken off at the end; there `card` must already be in _active, while
    // vertically it may be one past the last.
    Vector2 at{vertical ? place.x : place.Right(), place.y};
    for (size_t i = 0; i < card; i++)
        vertical ? at.y += BoxOf(*_active[i]).height + offset : at.x -= BoxOf(*_active[i]).width + offset;
    return vertical ? at : at - Vector2{BoxOf(*_active[card]).width, 0};
}
void NotificationQueue::Stack(void (NotificationUI::*move)(Vector2))
{
    for (size_t i = 0; i < _active.size(); i++)
        ((*_active[i]).*move)(Slot(i));
}

// ---- how many cards are shown
size_t NotificationQueue::Least() const { return state ? 2 : 1; }
bool NotificationQueue::HasRoomFor(const NotificationUI& next) const
{
    // The first card besides the state card is accepted even if it is too tall, as it would
    // otherwise block the queue for good. After that, with the next slot at 220 and the place
    // ending at 300, a card 80 high fits and one of 81 waits.
    return _active.size() < Least() || !vertical || Slot(_active.size()).y + BoxOf(next).height <= place.Bottom();
}
bool NotificationQueue::MakeRoom()
{
    const auto before = _active.size();
    // The next slot less the offset is the lower edge of the last card. The loop goes on until
    // that edge is inside the place or only the least number of cards is left.
    while (_active.size() > Least() && vertical && Slot(_active.size()).y - offset > place.Bottom())
    {
        // Searches from the end, so the lowest news goes first. Answers and the state card stay
        // even if they don't fit.
        const auto news = std::ranges::find_if(_active.rbegin(), _active.rend(), [](const auto& each) { return !each->isAnswer && !each->isState; });
        if (news == _active.rend())
            break;
        const Ref<NotificationUI> card = *news;
        // The base of a reverse iterator points one element further, so the next one's base is the
        // card itself. The card was copied to a Ref before, since erasing makes `news` invalid.
        _active.erase(std::next(news).base());
        // A card that is already leaving isn't shown again. Others go to the head of the waiting
        // news: if C and then B are sent back, B stands before C, and they return in their old
        // order.
        if (card->IsLeaving())
            card->Vanish();
        else
            card->Wait(), _queue.insert(FirstNews(), card);
    }
    return _active.size() < before;
}
void NotificationQueue::FollowPlace()
{
    const Area now = Place(), before = std::exchange(place, now);
    // Waiting cards get the width too, because HasRoomFor needs their height before they are
    // shown. The width has to be set before the layout, as the heights can depend on it.
    for (const auto* cards : {&_queue, &_active})
        for (const Ref<NotificationUI>& card : *cards)
            card->SetWidth(place.width);
    Part<Rect>(Object())->Canvas()->Prepare();           // now the heights of the cards are known
    // MakeRoom comes first so that it runs in each frame, even when the place has moved as well.
    if (MakeRoom() || now.x != before.x || now.y != before.y)
        Stack(&NotificationUI::Jump);                    // without animation: the moving cards would cover the window
}

void NotificationQueue::Update()
{
    if (IsEmpty())
        return;
    FollowPlace();
    if (_queue.empty() || Find<run::LoadingScreenView>()) // the loading screen would hide the cards
        return;
    const Ref<NotificationUI> card = _queue.front();
    // Only the front card is looked at, so news that doesn't fit also holds back what is behind
    // it.
    if (!card->isAnswer && (UnscaledTime() < nextStart || int(_active.size()) >= maxNotifyCount || !HasRoomFor(*card)))
        return;
    // Answers set this as well, so news keeps half a second of distance from them too.
    nextStart = UnscaledTime() + 0.5;
    _queue.erase(_queue.begin());
    // Must come before Play, since Slot reads the size of this card from _active in a horizontal
    // row.
    _active.push_back(card);
    card->Play(Slot(_active.size() - 1));
}
void NotificationQueue::OnHide(NotificationUI& card)
{
    std::erase(_queue, Ref<NotificationUI>(card));
    std::erase(_active, Ref<NotificationUI>(card));
    OnStateChange();                                     // so that the next card doesn't overlap the last one
}

// The text isn't compared here, so two equal numbers both appear.
Ref<NotificationBase> NotificationQueueInworld::CreateNotify(const core::IPoolIdentifier& prefab, const std::string&, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset)
{
    Ref<NotificationIW> text = Pop<NotificationIW>(prefab, &Object());
    if (!text)
        return nullptr;
    // An object from the pool may still have its former index; this makes it the last child again.
    text.Object().SetIndex(int(Object().Children().size()) - 1);
    text->Fly(follow, startOffset, targetOffset);
    return text;
}

}
