#include "game/windows/bag/BoxMoves.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/Wear.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/BeltPlaces.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/inventory/Surplus.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/SimpleItems.h"
#include "game/quests/QuestsProxy.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/WindowsHelper.h"

namespace windows {

using namespace player;

static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

void BoxMoves::Listen(ContainerModel* container, bool value)
{
    if (container && value)
        container->CellContentChanged.Add(this, &BoxMoves::OnCellChange);
    else if (container)
        container->CellContentChanged.Remove(this, &BoxMoves::OnCellChange);
}
static std::map<const ItemAsset*, int> CountEach(const ContainerModel& box)
{
    std::map<const ItemAsset*, int> counts;
    for (const ItemPtr& item : box.GetItems())
        if (!item->IsEmpty())
            counts[&item->ItemAsset()] += item->Amount();
    return counts;
}
void BoxMoves::Follow(Ref<ContainerModel> box)
{
    _box = box;
    _found = box ? CountEach(*box) : decltype(_found)();
    _rest.clear();
    _isToldWhatStays = false;
    _backpack = Things().Backpack();
    for (ContainerModel* container : {_box.Get(), &Things().Pockets(), _backpack.Get()})
        Listen(container, true);
    Things().Equipment().OnEquipmentChangedEvent.Add(this, &BoxMoves::OnEquipmentChange);
}
void BoxMoves::Leave()
{
    Things().Equipment().OnEquipmentChangedEvent.Remove(this, &BoxMoves::OnEquipmentChange);
    for (ContainerModel* container : {_box.Get(), &Things().Pockets(), _backpack.Get()})
        Listen(container, false);
    _box = _backpack = nullptr;
}
// A better one may come out of the box.
void BoxMoves::OnEquipmentChange(EquipmentSlot slot, InventoryItem&)
{
    if (slot != EquipmentSlot::Backpack)
        return;
    Listen(_backpack.Get(), false);
    _backpack = Things().Backpack();
    Listen(_backpack.Get(), true);
    Tell();
}
void BoxMoves::OnCellChange(int, InventoryItem&)
{
    Tell();
    if (!_isMoving)
        ForgetRest();
}
// Once he has taken some of it in another way.
void BoxMoves::ForgetRest()
{
    if (_rest.empty() || CountEach(*_box) == _rest)
        return;
    _rest.clear();
    ui::ForgetAnswer();
}
void BoxMoves::Tell()
{
    if (!_isMoving)
        OnChange.Raise();
}

// From the last cell to the first.
static std::vector<int> CellsOf(const ContainerModel& box)
{
    std::vector<int> cells;
    for (int cell = box.Size() - 1; cell >= 0; cell--)
        cells.push_back(cell);
    return cells;
}
static bool IsSound(const InventoryItem& item) { return item.DurabilityNormalized() > player::NearlyBroken; }
// What is nearly broken comes last. Of things as rare as each other, an axe goes before branches, and then what the player has least of.
static std::vector<int> RarestFirst(const ContainerModel& box)
{
    std::vector<int> cells = CellsOf(box);
    std::ranges::stable_sort(cells, std::greater(), [&](int cell) {
        const ItemAsset& each = box[cell]->ItemAsset();
        return std::tuple(IsSound(*box[cell]), each.GetLevel(), !each.IsStackable(), -CountOwned(each.GetId()));
    });
    return cells;
}
static std::vector<int> SoundestFirst(const ContainerModel& box)
{
    std::vector<int> cells = CellsOf(box);
    std::ranges::stable_sort(cells, std::greater(), [&](int cell) { return box[cell]->DurabilityNormalized(); });
    return cells;
}
// A stack that went only in part is tried again: there may be room elsewhere.
template<class Move> static void MoveAll(ContainerModel& from, const std::vector<int>& cells, Move move)
{
    for (int cell : cells)
        for (ItemPtr item = from[cell]; item && !item->IsEmpty(); item = from[cell])
            if (int amount = item->Amount(); !move(*item) || from.IsCellEmpty(cell) || from[cell]->Amount() == amount)
                break;
}

namespace {
struct Moving
{
    bool& isMoving;
    explicit Moving(bool& isMoving) : isMoving(isMoving) { isMoving = true; }
    ~Moving() { isMoving = false; }
};
// Whatever happens meanwhile, touches count again afterwards.
struct WithoutTouches
{
    WithoutTouches() { Set(false); }
    ~WithoutTouches() { Set(true); }
    static void Set(bool value)
    {
        if (core::Game().InputManager)
            core::Game().InputManager->SetIsAllInputEnable(value);
    }
};
}

// For whoever wears something else in its place by now.
static bool IsSpare(const InventoryItem& item)
{
    player::Equipment& worn = Things().Equipment();
    return Things().GetInventoryContainers(&item.ItemAsset(), false).front() == &worn && worn.GetSuitableCells(item.ItemAsset(), CellSelectionMode::EmptyOnly).empty();
}
// Clothes to change into go into the bags: the belt is for what is used from there. So does what he had lost, unless he wears it, or it lay on the belt.
static bool Take(ContainerModel& box, InventoryItem& item)
{
    const bool isLost = box.Type() == ContainerType::Corp, isSpare = IsSpare(item);
    if (isLost ? isSpare || !item.ItemAsset().IsEquipable() : isSpare && !dynamic_cast<const WeaponItemAsset*>(&item.ItemAsset()))
        for (ContainerModel* bag : Things().GetInventoryContainers(nullptr, false))
            if (player::Inventory::SwapItem(box, *bag, item, !isLost) > 0)
                return true;
    return Things().PutOnLarger(box, box.GetCell(item)) || Things().SwapInto(box, item, false, false) > 0;
}
// That costs no room.
static bool AddToStacks(ContainerModel& box, const InventoryItem& item)
{
    int moved = 0;
    for (ContainerModel* bag : Things().GetInventoryContainers(&item.ItemAsset(), false))
        for (int cell : bag->GetSuitableCells(item.ItemAsset(), CellSelectionMode::NotEmptyOnly))
            if (const int from = box.GetCell(item); from >= 0)
                moved += std::max(0, bag->Swap(cell, box, from));
    return moved > 0;
}
BoxMoves::Kinds BoxMoves::PutIn() const
{
    Kinds kinds;
    if (_box->Type() == ContainerType::Storage)
        return kinds;
    for (const auto& [kind, count] : CountEach(*_box))
        if (auto before = _found.find(kind); before == _found.end() || count > before->second)
            kinds.insert(kind);
    return kinds;
}

// ---------------------------------------------------------------- what the player hears

static auto Find(std::vector<Ingredient>& things, const InventoryItem& item) { return std::ranges::find(things, &item.ItemAsset(), &Ingredient::Item); }
static void Add(std::vector<Ingredient>& to, const InventoryItem& item)
{
    const auto same = Find(to, item);
    same != to.end() ? void(same->Count += item.Amount()) : to.push_back({&item.ItemAsset(), item.Amount()});
}
// The first few by name.
static std::string SpellSome(const std::vector<Ingredient>& things)
{
    constexpr size_t Most = 3;
    std::vector<std::string> names = ui::SpellEach(things);
    if (names.size() > Most + 1)
    {
        const size_t others = names.size() - Most;
        names.resize(Most);
        names.push_back(Format(ui::Localization::Get("format.list.others"), others));
    }
    return ui::SpellList(names);
}

// ---------------------------------------------------------------- everything at once

void BoxMoves::TakeBut(const Kinds& left, std::vector<Ingredient> wanted)
{
    auto takeIf = [&](const std::vector<int>& cells, auto isMeant) {
        MoveAll(*_box, cells, [&](InventoryItem& item) { return !left.contains(&item.ItemAsset()) && isMeant(item) && Take(*_box, item); });
    };
    auto isWanted = [&](const InventoryItem& item) {
        const auto thing = Find(wanted, item);
        return thing != wanted.end() && std::exchange(thing->Count, thing->Count - item.Amount()) > 0;
    };
    // There may be too little room for all: a larger pack makes some, and so do the first pack and belt. Of one's own things, what one wears, strikes with and uses comes next.
    const bool isOwn = _box->Type() == ContainerType::Corp;
    takeIf(CellsOf(*_box), [&](InventoryItem& item) { return Things().IsLargerPack(item.ItemAsset()); });
    takeIf(CellsOf(*_box), [&](InventoryItem& item) { return !IsSpare(item) && dynamic_cast<const ContainerItemAsset*>(&item.ItemAsset()); });
    MoveAll(*_box, CellsOf(*_box), [&](InventoryItem& item) { return player::BeltPlaces::PutBack(Things(), *_box, item); });
    takeIf(CellsOf(*_box), [&](InventoryItem& item) { return isOwn && !IsSpare(item) && !item.ItemAsset().IsStackable() && IsSound(item); });
    takeIf(SoundestFirst(*_box), [&](InventoryItem& item) { return isOwn && IsSound(item) && dynamic_cast<const WeaponItemAsset*>(&item.ItemAsset()); });
    takeIf(CellsOf(*_box), [&](InventoryItem& item) { return isOwn && !IsSpare(item) && !dynamic_cast<const ResourceItemAsset*>(&item.ItemAsset()) && IsSound(item); });
    takeIf(CellsOf(*_box), isWanted);
    MoveAll(*_box, CellsOf(*_box), [&](InventoryItem& item) { return !left.contains(&item.ItemAsset()) && AddToStacks(*_box, item); });
    takeIf(RarestFirst(*_box), [](InventoryItem&) { return true; });
}
// Beside a box one doesn't see that. `before` is what one wore.
static void TellNewlyWorn(const std::map<const ItemAsset*, int>& before)
{
    std::vector<std::string> worn;
    for (const ItemPtr& item : Things().Equipment().GetItems())
    {
        const ItemAsset& thing = item->ItemAsset();
        if (item->IsEmpty() || before.contains(&thing))
            continue;
        if (dynamic_cast<const WeaponItemAsset*>(&thing))
            ui::NotificationHelper::PushInfoUI("notify.ui.item_next", thing.GetLocalizedName());
        else
            worn.push_back(thing.GetLocalizedName());
    }
    if (!worn.empty())
        ui::NotificationHelper::PushInfoUI("notify.ui.item_put_on", ui::SpellList(worn));
}
bool BoxMoves::TakeAll()
{
    if (!_box)
        return false;
    const auto& tasks = core::Game().Quests;
    const std::vector<Ingredient> wanted = tasks ? tasks->Lacks().Things : std::vector<Ingredient>();
    Kinds left = PutIn();
    for (const Ingredient& each : wanted)
        left.erase(each.Item);
    const auto worn = CountEach(Things().Equipment());
    {
        Moving moving(_isMoving);
        WithoutTouches pause;
        const auto before = CountEach(*_box);
        TakeBut(left, wanted);
        if (!left.empty() && CountEach(*_box) == before)
        {
            left.clear();
            TakeBut(left, wanted);
        }
    }
    if (_box->Type() != ContainerType::Corp)             // what he had lost he wears again
        TellNewlyWorn(worn);
    _found = CountEach(*_box);
    ForgetRest();
    const bool isRoom = !WindowsHelper::WhyNotTakeAll(_box);
    std::vector<Ingredient> staying;
    for (const ItemPtr& item : _box->GetItems())
        if (!isRoom || !left.contains(&item->ItemAsset()))
            Add(staying, *item);
    for (const ItemAsset* kind : left)
        _found[kind] = 0;
    if (!staying.empty())
    {
        ui::NotificationHelper::PushInfoUI(player::WhyNoRoomFor(*_box));
        ui::NotificationHelper::PushInfoUI("notify.ui.box.stays", SpellSome(staying));
        _rest = CountEach(*_box);
    }
    else if (!_box->IsEmpty())
        ui::NotificationHelper::PushInfoUI("notify.ui.box.left");
    services::AnalyticsHelper::Loot::loot_take_all();
    Tell();
    return _box->IsEmpty();
}
// Whoever unloads keeps what he goes out with. Once he has been told so, it goes in, too.
void BoxMoves::PutAll()
{
    if (!_box)
        return;
    int moved = 0;
    bool isAll = false, isGearKept = false;
    std::vector<Ingredient> staying;
    auto isKept = [&](const InventoryItem& item) {
        const bool isMaterial = dynamic_cast<const ResourceItemAsset*>(&item.ItemAsset());
        const bool isGear = !isMaterial && !IsSurplus(Things(), item);
        isGearKept |= isGear;
        return !isAll && isGear;
    };
    auto put = [&] {
        staying.clear();
        for (ContainerModel* from : {_backpack.Get(), &Things().Pockets()})
        {
            if (!from)
                continue;
            MoveAll(*from, CellsOf(*from), [&](InventoryItem& item) {
                const int count = isKept(item) ? 0 : player::Inventory::SwapItem(*from, *_box, item, false);
                moved += count;
                return count > 0 && !_box->IsFull();
            });
            for (const ItemPtr& item : from->GetItems())
                if (!isKept(*item))
                    Add(staying, *item);
        }
    };
    {
        Moving moving(_isMoving);
        put();
        if (moved == 0 && _isToldWhatStays)
            isAll = true, put();
    }
    if (_box->IsFull() && !staying.empty())
        ui::NotificationHelper::PushInfoUI("notify.ui.box.full_stays", SpellSome(staying));
    else if (!isAll && !_box->IsFull() && isGearKept)
    {
        ui::NotificationHelper::PushInfoUI("notify.ui.box.kept");
        _isToldWhatStays = true;
    }
    services::AnalyticsHelper::Loot::loot_put_all();
    Tell();
}

}
