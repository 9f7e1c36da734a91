#include "game/ui/toasts/NotificationQueue.h"
#include "engine/picture/Quads.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/bag/InventoryFrameController.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/craft/SkillGetPopupController.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/map/MapWindowController.h"
#include "game/windows/map/OpenLocationPopupController.h"
#include "game/windows/questions/LevelCapPopupController.h"
#include "game/windows/start/LoadingScreenView.h"
#include "game/world/map/MapManagerUI.h"

namespace ui {

ASSET(NotificationQueueObjectList)
COMPONENT(NotificationQueue, rectContainer, rectInWindow, rectBesideList, rectBelowPiece, offset, maxNotifyCount, vertical)
COMPONENT(NotificationQueueInworld)

Ref<NotificationBase> NotificationQueue::CreateNotify(const core::IPoolIdentifier& prefab, const std::string& text, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset)
{
    auto saysIt = [&](const Ref<NotificationUI>& card) { return card->GUID() == text; };
    if (std::any_of(_queue.begin(), _queue.end(), saysIt))
        return nullptr;
    if (auto shown = std::find_if(_active.begin(), _active.end(), saysIt); shown != _active.end())
    {
        (*shown)->Extend(0.25f);
        return nullptr;
    }
    Ref<NotificationUI> card = Pop<NotificationUI>(prefab, &Object());
    if (!card)
        return nullptr;
    if (card->freePosition)
        card->Fly(follow, startOffset, targetOffset);
    else
    {
        card.Object().Get<Rect>()->SetOpacity(0);
        if (card->onlyNewest)
            DropOlder(*card);
        _queue.push_back(card);
    }
    return card;
}

void NotificationQueue::PutFirst(NotificationUI& answer)
{
    answer.isAnswer = true;
    std::ranges::stable_partition(_queue, [](const Ref<NotificationUI>& card) { return card->isAnswer; });
}
bool NotificationQueue::MakeRoomForAnswer()
{
    auto isNews = [](const Ref<NotificationUI>& card) { return card->IsLeaving() || !card->isAnswer; };
    if (!_queue.front()->isAnswer)
        return false;
    if (const auto read = std::ranges::find_if(_active, [&](const auto& card) { return isNews(card) && card->IsRead(); }); read != _active.end())
        return (*read)->Vanish(), true;
    const auto newest = std::ranges::find_if(_active.rbegin(), _active.rend(), isNews);
    if (newest == _active.rend())
        return false;
    const Ref<NotificationUI> card = *newest;
    OnHide(*card);
    card->Wait();
    _queue.insert(std::ranges::find_if(_queue, [](const auto& each) { return !each->isAnswer; }), card);
    return true;
}

void NotificationQueue::WithdrawAnswers(const std::string& except)
{
    auto isOld = [&](const Ref<NotificationUI>& card) { return card->isAnswer && card->GUID() != except; };
    for (const Ref<NotificationUI>& card : std::vector(_active))
        if (isOld(card))
            card->Vanish();
    for (const Ref<NotificationUI>& card : std::vector(_queue))
        if (isOld(card))
            std::erase(_queue, card), card->Release();
}

void NotificationQueue::Drop(const std::function<bool(NotificationUI&)>& isNeedless)
{
    std::erase_if(_queue, [&](const Ref<NotificationUI>& card) {
        const bool drops = isNeedless(*card);
        if (drops)
            card->Release();
        return drops;
    });
}
// Whoever reaches many levels at once needn't read them all.
void NotificationQueue::DropOlder(const NotificationUI& newest)
{
    Drop([&](const NotificationUI& card) { return card.Object().Name() == newest.Object().Name(); });
}

// Also under its popups.
template<class Controller, class View> static bool IsSeen()
{
    return WindowsManager::IsOpened<Controller>() && WindowsManager::GetWindow(*classOf<View>).Object().ActiveSelf();
}
Rect& NotificationQueue::Place() const
{
    if (rectBelowPiece && IsSeen<windows::BuildingWindowController, windows::BuildingWindowView>())
        return *rectBelowPiece;
    if (rectBesideList && IsSeen<windows::CraftWindowController, windows::CraftWindowView>())
        return *rectBesideList;
    if (IsSeen<windows::MapWindowController, windows::MapWindowView>())
        return *rectContainer;                                                       // below its bar
    const std::vector<Quads*>& layers = Quads::All();
    bool covered = WindowsManager::IsOpened<windows::SkillGetPopupController>()      // its cards fill the screen
        || std::any_of(layers.begin(), layers.end(), [](const Quads* layer) { return layer->visible && layer->coversWorld; });
    if (Ref<windows::InventoryFrameView> things = covered && !WindowsManager::IsCurrentPopup() ? Find<windows::InventoryFrameView>() : nullptr)
        return *things->messages;
    return covered ? *rectInWindow : PlaceOverWorld();
}
Area NotificationQueue::Room(const Rect& of) const
{
    Area area = of.OnCanvas();
    const float taken = first && &of == &PlaceOverWorld() ? first->Box().height + offset : 0;
    area.y += taken;
    area.height -= taken;
    return area;
}
static float Tall(const NotificationUI& card) { return Part<Rect>(card.Object())->Box().height; }
Area NotificationQueue::FreeRoom(const Ref<Rect>& of)
{
    constexpr double Pause = 0.2;                        // seconds between two looks
    constexpr float Card = 80, Gap = 12;                 // to what one reads there, if possible
    Area wanted = Room(*of);
    const Ref<IWindowController> window = WindowsManager::GetCurrentWindow();
    if (!window || window->Is<windows::GameWindowController>())
        return wanted;
    const bool isThere = place == of && !_active.empty();
    wanted.height = std::max(std::min(wanted.height, Card), Tall(isThere || _queue.empty() ? *_active.front() : *_queue.front()));
    if (const Area whole = of->OnCanvas(); whole.y > UIManager::ScreenSize().y / 2)
        wanted.y = whole.Bottom() - wanted.height;       // a long one grows up from the lower edge
    if (isThere && room.height == wanted.height && UnscaledTime() < nextLook)
        return room;
    nextLook = UnscaledTime() + Pause;
    std::vector<Area> read = windows::WhereReadIn(window->GetView());
    if (IsSeen<windows::MapWindowController, windows::MapWindowView>())
        for (const Ref<world::MapManagerUI>& land : FindAll<world::MapManagerUI>())
            std::ranges::copy(windows::WhereReadIn(land.Object()), std::back_inserter(read));
    if (first && of.Get() == &PlaceOverWorld())
        read.push_back({of->OnCanvas().x, of->OnCanvas().y, first->Box().width, first->Box().height});
    std::vector<Area> kept = windows::WhereEdgesIn(window->GetView());
    std::ranges::copy(read, std::back_inserter(kept));
    if (isThere && room.height == wanted.height && !windows::IsCovering(room, kept))
        return room;
    if (!windows::IsCovering(wanted, kept))
        return wanted;
    const Vector2 half{wanted.width / 2, wanted.height / 2};
    const Vector2 now = (isThere ? room : wanted).Middle();
    std::optional<Vector2> found;
    for (const Vector2 gap : {Vector2{Gap, Gap}, Vector2{Gap, 0}, Vector2{}})
        if (!found)
            found = windows::FindRoom(kept, wanted.Middle(), now, half + gap);
    if (!found)
        found = windows::FindRoom(read, wanted.Middle(), now, half);
    const Vector2 middle = found.value_or(wanted.Middle());
    return {middle.x - half.x, middle.y - half.y, wanted.width, wanted.height};
}
// A popup that is glad about something has the screen for itself.
static bool IsCelebrating()
{
    return WindowsManager::IsOpened<windows::LevelCapPopupController>() || WindowsManager::IsOpened<windows::OpenLocationPopupController>();
}
bool NotificationQueue::HasRoom(size_t cards) const
{
    if (!vertical || _active.empty())
        return int(cards) <= maxNotifyCount;
    float taken = 0;
    for (size_t i = 0; i < cards; i++)
        taken += Tall(i < _active.size() ? *_active[i] : *_queue.front()) + offset;
    return taken <= room.height + offset && int(cards) <= maxNotifyCount;
}
void NotificationQueue::MoveTo(const Ref<Rect>& now, Area where)
{
    const bool isElsewhere = std::exchange(place, now) != now;
    const Area former = std::exchange(room, where);
    for (; _active.size() > 1 && !HasRoom(_active.size()); _active.pop_back())
    {
        NotificationUI& card = *_active.back();
        card.OnStateChange.RemoveAll();
        card.OnHide.RemoveAll();
        if (card.IsLeaving())
            card.Release();
        else
            card.Wait(), _queue.insert(_queue.begin(), card);
    }
    for (const Ref<NotificationUI>& card : _active)
        Widen(*card, room.width);
    Stack(isElsewhere || room.y > former.y || room.x != former.x ? &NotificationUI::Jump : &NotificationUI::MoveAnimate); // on their way they would cover the window, or what takes their place
}

void NotificationQueue::LateUpdate()
{
    Drop([](NotificationUI& card) { return (card.isAnswer && card.HasLostWindow()) || card.IsOutdated(); });
    if (_queue.empty() && _active.empty())
        return;
    const Ref<Rect> now = Place();
    if (!_queue.empty())
        Widen(*_queue.front(), now->Box().width);
    Part<Canvas>(Object())->Prepare();                   // now it is known how high each card is
    if (first && first->Canvas())                        // none before it is first laid out
        first->Canvas()->Prepare();
    if (const Area where = FreeRoom(now); place != now || room != where)
        MoveTo(now, where);
    if (_queue.empty() || IsCelebrating() || Find<windows::LoadingScreenView>() || (UnscaledTime() < nextStart && !_queue.front()->isAnswer))
        return;
    while (!HasRoom(_active.size() + 1))
        if (!MakeRoomForAnswer())
            return;
    const bool isHurried = UnscaledTime() < std::exchange(nextStart, UnscaledTime() + 0.5);
    Ref<NotificationUI> card = _queue.front();
    _queue.erase(_queue.begin());
    _active.push_back(card);
    card->OnStateChange.Add(this, &NotificationQueue::OnStateChange);
    card->OnHide.Add(this, &NotificationQueue::OnHide);
    Widen(*card, room.width);
    const float below = vertical ? std::max(0.f, room.height - Tall(*card)) : 0;
    card->Play({room.x, room.y + below});                // it comes up from the end of its place: thumbs are below
    if (isHurried || place != PlaceOverWorld())
        Stack(&NotificationUI::Jump);                    // over a window it stands at once where it covers nothing, and so it does when the last is still on its way
}
void NotificationQueue::Widen(NotificationUI& card, float width)
{
    if (Rect& rect = *Part<Rect>(card.Object()); rect.Where().width != width)
        rect.Change().width = width;
}

float NotificationQueue::Spare() const
{
    float spare = room.height + offset;
    for (const Ref<NotificationUI>& card : _active)
        spare -= Tall(*card) + offset;
    return std::max(0.f, spare);
}

void NotificationQueue::OnStateChange() { Stack(&NotificationUI::MoveAnimate); }
// The oldest stands at the top, or at the right end.
void NotificationQueue::Stack(void (NotificationUI::*move)(Vector2))
{
    if (!place)
        return;
    float x = room.Right(), y = room.y + (place == PlaceOverWorld() ? 0 : Spare() / 2);
    for (const Ref<NotificationUI>& card : _active)
    {
        Area box = card.Object().Get<Rect>()->Box();
        x -= box.width;
        ((*card).*move)(vertical ? Vector2{room.x, y} : Vector2{x, room.y});
        x -= offset;
        y += box.height + offset;
    }
}
void NotificationQueue::OnHide(NotificationUI& card)
{
    card.OnStateChange.RemoveAll();
    card.OnHide.RemoveAll();
    std::erase(_active, Ref<NotificationUI>(card));
    Stack(&NotificationUI::MoveAnimate);                 // else the next one would come over the last
}

Ref<NotificationBase> NotificationQueueInworld::CreateNotify(const core::IPoolIdentifier& prefab, const std::string&, SceneObject* follow, Vector2 startOffset, Vector2 targetOffset)
{
    Ref<NotificationIW> text = Pop<NotificationIW>(prefab, &Object());
    if (!text)
        return nullptr;
    text.Object().SetIndex(int(Object().Children().size()) - 1);
    text->Fly(follow, startOffset, targetOffset);
    return text;
}
void NotificationQueueInworld::Follow()
{
    static std::vector<Area> others;
    others.clear();
    for (const bool isFixed : {true, false})
        for (SceneObject* each : Object().Children())
            if (auto* text = each->IsActive() ? Part<NotificationIW>(*each) : nullptr; text && !text->IsGone() && text->IsFixed() == isFixed)
            {
                if (others.empty())
                    others = windows::WhereWordsAre();
                others.push_back(text->StandBeside(others));
            }
}

}
