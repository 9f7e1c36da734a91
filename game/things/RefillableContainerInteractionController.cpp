/*
 * Refills a container by a timer and lets the player empty it through a window. The timer calls
 * GenerateResources, which draws loot, cuts it to the room there is and then tidies the container
 * in UpdateContainer. KeepTime ties the timer to the contents: it stops at the limit and starts
 * again once something is taken. Two limits apply, the pieces in the remote config and the cells
 * in ContainerMaxSize. SetOpen brackets the controller's own changes, so that they neither meet
 * the player's restrictions nor disturb the timer.
 */
#include "game/things/RefillableContainerInteractionController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/containers/ResizableContainer.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/save/PP.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows { class RefillableLootWindowController; }

namespace things {

using namespace interaction;
using actors::ContainerInteractionControllerBase;
using player::ContainerModel;
using player::ItemPtr;
using player::Loot;
using player::ResizableContainer;
using services::AnalyticsHelper::Loot::mine_trolley_close;
using services::AnalyticsHelper::Loot::mine_trolley_open;

COMPONENT(RefillableContainerInteractionController)

// ---------------------------------------------------------------- its model

static Ref<ContainerModel> FindOrMake(const Guid& uuid, int maxSize)
{
    player::IItemsRepository& kept = core::Game().Inventory->PermanentRepository();
    Ref<ResizableContainer> container = kept.GetContainer<ResizableContainer>(uuid);
    if (!container)
        container = kept.AddContainer<ResizableContainer>(uuid, OldMineCartInteractionModelElement::OLD_MINE_CONTAINER_INIT_SIZE, save::ContainerType::Refillable);
    // Set for a container found in the save too, so that a changed limit also reaches one made
    // earlier.
    container->MaxSize = maxSize;
    return container;
}
OldMineCartInteractionModelElement::OldMineCartInteractionModelElement(const Guid& uuid, int maxSize, const std::string& titleKey, std::string timerKey,
                                                                       std::string timerStopKey, std::string lootAlias)
    : ContainerInteractionModelElement(uuid, FindOrMake(uuid, maxSize), titleKey, false), ContainerMaxSize(maxSize),
      DescriptionTimerKey(std::move(timerKey)), DescriptionTimerStop(std::move(timerStopKey)), RefillableLootAlias(std::move(lootAlias)) {}

// Returns null without a model, or when the model holds no such element; callers have to check.
OldMineCartInteractionModelElement* RefillableContainerInteractionController::Cart() const
{
    return ModelContainer() ? ModelContainer()->GetElement<OldMineCartInteractionModelElement>() : nullptr;
}

// ---------------------------------------------------------------- its life in the pool

void RefillableContainerInteractionController::OnPop(core::PoolableObject& po)
{
    ContainerInteractionControllerBase::OnPop(po);
    if (!Container())
        return;
    // Takes up a timer that exists already, but makes none: a trolley that was never opened stays
    // without one until Interact.
    RunTimer(false);
    The<core::TimeManager>().OnTimeSync.Add(this, &RefillableContainerInteractionController::OnTimeSync);
    // Taking something out of a full trolley reaches KeepTime this way, and starts the timer
    // again.
    Container()->CellContentChanged.Add(this, &RefillableContainerInteractionController::KeepTime);
    _events = std::make_unique<RefillableLootEvents>();
    UpdateContainer();
}
void RefillableContainerInteractionController::OnPush()
{
    ContainerInteractionControllerBase::OnPush();
    Clear();
}
// Undoes what OnPop set up. It runs on return to the pool and on destruction, so the timer may be
// gone already; StopTimer allows for that.
void RefillableContainerInteractionController::Clear()
{
    StopTimer();
    The<core::TimeManager>().OnTimeSync.Remove(this, &RefillableContainerInteractionController::OnTimeSync);
    _events = nullptr;
    if (Ref<ContainerModel> container = Container())
        container->CellContentChanged.Remove(this, &RefillableContainerInteractionController::KeepTime);
}

// ---------------------------------------------------------------- opening it

static int MostItems() { return The<config::RemoteConfig>().Trolley.Get()->MaxResourceCount; }
// Counts pieces, not cells: stacks of 20 and 5 make 25.
int RefillableContainerInteractionController::ItemsAmountInContainer() const
{
    int amount = 0;
    if (Ref<ContainerModel> container = Container())
        for (const ItemPtr& item : container->GetItems())
            amount += item->Amount();
    return amount;
}
bool RefillableContainerInteractionController::HaveSpaceForItems() const { return ItemsAmountInContainer() < MostItems(); }
// With 15 pieces and a limit of 60 this is 0.25. The max keeps a limit of 0 from dividing by zero.
float RefillableContainerInteractionController::FilledShare() const { return float(ItemsAmountInContainer()) / float(std::max(1, MostItems())); }

void RefillableContainerInteractionController::Interact(BaseInteractionInfo& info)
{
    if (!info.HasElement<WorkInteractionInfoElement>())
        return;
    // Without a server's time the timer couldn't be set up, so the window stays closed and the
    // player gets a message.
    if (!The<core::TimeManager>().IsSync())
        return ui::ShowNoInternetMessage();
    auto* cart = Cart();
    if (!cart)
        return;
    // The first opening makes the timer, and with it the refilling begins; later openings find it
    // by its name.
    if (!The<core::ITimerManager>().HasTimer(TimerName()))
        RunTimer(true);
    _wasOpened = true;
    // Kept until the window closes, so that OnLootingFinish can report the difference: 0.5 at
    // opening and 0.2 at closing give 0.3.
    _fillPercent = FilledShare();
    mine_trolley_open(_fillPercent);
    ui::WindowsManager::Open<windows::RefillableLootWindowController>(RefillableLootConfig{.Timer = _timerRefill, .Events = _events.get(),
        .OnLootFinish = {this, &RefillableContainerInteractionController::OnLootingFinish}, .Container = Container(), .Name = Container()->NameKey,
        .Description = ModelContainer()->NameLocalizationKey(), .TimerDescription = cart->DescriptionTimerKey, .DescriptionTimerStop = cart->DescriptionTimerStop,
        .RefillableLootAlias = cart->RefillableLootAlias}, false);
}
void RefillableContainerInteractionController::OnLootingFinish()
{
    mine_trolley_close(_fillPercent - FilledShare());
    ContainerInteractionControllerBase::OnLootingFinish();
    UpdateContainer();
}
// The timer stops while the container is full, and then begins a whole interval.
void RefillableContainerInteractionController::KeepTime()
{
    // Sorting and filling change many cells, and the states in between mustn't stop or start the
    // timer. UpdateContainer calls this once more when it is done.
    if (!_timerRefill || isSorting)
        return;
    if (!HaveSpaceForItems())
        _timerRefill->Drop();
    else if (!_timerRefill->IsRunning() && The<core::TimeManager>().IsSync())
    {
        SetupTimer(true);
        if (_events)
            _events->TimerUpdated.Raise(true);
    }
}

// ---------------------------------------------------------------- refilling it

std::string RefillableContainerInteractionController::TimerName() const { return Format(save::PP::REFILLABLE_LOOT_TIMER, Container()->UUID().ToText()); }
void RefillableContainerInteractionController::RunTimer(bool createTimerIfNull)
{
    core::ITimerManager& timers = The<core::ITimerManager>();
    // Leaves early when the timer is held and still known to the manager, or GenerateResources
    // would be subscribed a second time.
    if (_timerRefill && timers.HasTimer(TimerName()))
        return;
    _timerRefill = createTimerIfNull ? timers.GetOrCreateTimer(TimerName()) : timers.GetTimer(TimerName());
    if (!_timerRefill)
        return;
    _timerRefill->Subscribe({}, {this, &RefillableContainerInteractionController::GenerateResources}, {});
    // A full trolley gets its handler but no interval; KeepTime sets that up when there is room.
    if (HaveSpaceForItems())
        SetupTimer(createTimerIfNull);
}
void RefillableContainerInteractionController::OnTimeSync()
{
    // Makes good a SetupTimer that returned early because the time wasn't known yet, for instance
    // during OnPop.
    if (_timerRefill && HaveSpaceForItems())
        SetupTimer(false);
}
// Waits until a server has told the time: without that nothing is added.
void RefillableContainerInteractionController::SetupTimer(bool force)
{
    if (!The<core::TimeManager>().IsSync())
        return;
    int minutes = The<config::RemoteConfig>().Trolley.Get()->TimeInMinutesToGenerateResource;
    _timerRefill->Setup({.force = force, .loops = -1, .loopSpan = TimeSpan::FromMinutes(minutes)});
}
void RefillableContainerInteractionController::StopTimer()
{
    if (!_timerRefill)
        return;
    _timerRefill->Unsubscribe({}, {this, &RefillableContainerInteractionController::GenerateResources}, {});
    _timerRefill->Drop();
    _timerRefill = nullptr;
}

void RefillableContainerInteractionController::GenerateResources(int loops)
{
    Ref<ContainerModel> container = Container();
    if (!container || !HaveSpaceForItems())
        return;
    // One draw for each loop, but no more draws than pieces are lacking: with a limit of 60, 55
    // pieces inside and 12 loops, there are 5. The check above keeps the upper bound over 0, as
    // std::clamp needs bounds in order.
    InstantiateResources(*container, GetLoot(std::clamp(loops, 0, MostItems() - ItemsAmountInContainer())));
    _wasOpened = false;                                  // there is something new in it
    UpdateContainer();
}
// Draws from the trolley's loot list and merges equal finds: 3 and 2 pieces of one item with the
// same durability become a single entry of 5, while another durability stays apart. Without a cart
// the list is empty.
std::vector<Loot> RefillableContainerInteractionController::GetLoot(int rolls) const
{
    std::vector<Loot> loot;
    auto* cart = Cart();
    for (int i = 0; i < rolls && cart; i++)
        for (const Loot& drawn : core::Game().LootManager().GetLoot(cart->RefillableLootAlias))
        {
            // Items unknown to the database are dropped here, because ShareWithRoom and
            // InstantiateResources look them up with at(), which throws for a missing key.
            if (!The<player::ItemsDatabase>().Items().contains(drawn.ItemId))
                continue;
            auto same = std::ranges::find_if(loot, [&](const Loot& other) { return other.ItemId == drawn.ItemId && other.Durability == drawn.Durability; });
            if (same == loot.end())
                loot.push_back(drawn);
            else
                same->Amount += drawn.Amount;
        }
    return loot;
}

// The share of the loot that finds room in a container that can grow.
static float ShareWithRoom(const ContainerModel& container, int maxSize, const std::vector<Loot>& loot)
{
    const auto& items = The<player::ItemsDatabase>().Items();
    // Counts the cells that may still be filled, including those the container hasn't grown yet.
    int free = maxSize - container.FilledCellsCount();
    auto fits = [&](float share) {
        int cells = 0;
        for (const Loot& each : loot)
        {
            const player::ItemAsset& item = *items.at(each.ItemId);
            // Pieces first top up the stacks that are there, and the rest is rounded up to whole
            // cells. With 50 pieces, stacks of 20 and room for 5 in an old stack, 45 are left and
            // (45 + 19) / 20 makes 3 cells. When the old stacks take everything, the result is 0.
            int left = int(float(each.Amount) * share);
            for (int cell : container.GetSuitableCells(item, player::CellSelectionMode::NotEmptyOnly))
                left -= container[cell]->AmountToFull();
            cells += std::max(0, left + item.GetStackSize() - 1) / item.GetStackSize();
        }
        return cells <= free;
    };
    // Tried by itself because the halving below only comes close to 1; 5 pieces times a share just
    // under 1 would be cut to 4.
    if (fits(1))
        return 1;
    float least = 0, most = 1;
    // Each step moves one bound to the middle: the lower if that share fits, the upper if not. For
    // 40 pieces, stacks of 20 and one free cell, 0.5 fits and 0.75 doesn't, and the search ends
    // just below 0.525, which gives 20 pieces. The lower bound is returned, as it is a share that
    // has passed the test, or 0.
    for (int i = 0; i < 16; i++)
        (fits((least + most) / 2) ? least : most) = (least + most) / 2;
    return least;
}
// When there isn't room for everything, the same share of each item is added.
void RefillableContainerInteractionController::InstantiateResources(ContainerModel& container, const std::vector<Loot>& loot)
{
    SetOpen(container, true);
    auto* cart = Cart();
    float share = ShareWithRoom(container, cart ? cart->ContainerMaxSize : container.Size(), loot);
    for (const Loot& each : loot)
    {
        // Rounded down just as in ShareWithRoom, so that the amounts added are those that were
        // measured. A single piece at a share of 0.5 becomes 0.
        int amount = int(float(each.Amount) * share);
        container.InstantiateItem(*The<player::ItemsDatabase>().Items().at(each.ItemId), amount, each.Durability);
    }
    SetOpen(container, false);
}

// Sorts the container, removes its empty cells, and shows on the outside whether anything is in it.
void RefillableContainerInteractionController::UpdateContainer()
{
    Ref<ContainerModel> container = Container();
    if (!container)
        return;
    SetOpen(*container, true);
    container->Sort();
    int empty = int(container->GetEmptyCells().size());
    if (auto* resizable = dynamic_cast<ResizableContainer*>(container.Get()); resizable && empty > 0)
        resizable->Decrease(empty);
    // OnDead shows the trolley empty, and OnReset shows it with something inside.
    if (InteractionBehaviour())
        container->IsEmpty() ? InteractionBehaviour()->OnDead() : InteractionBehaviour()->OnReset();
    // Must come before KeepTime, which returns at once while isSorting is set.
    SetOpen(*container, false);
    KeepTime();
}

// With true it lifts the restrictions on what may be put in and marks the changes as the
// controller's own; with false it restores both. Calls don't nest: the first false closes the
// container again, so each pair has to end before the next begins.
void RefillableContainerInteractionController::SetOpen(ContainerModel& container, bool value)
{
    isSorting = value;
    container.CanPutItemFromOtherContainerCallback = {};
    container.CanPutItemInCellCallback = {};
    if (value)
        return;
    container.CanPutItemFromOtherContainerCallback = {this, &RefillableContainerInteractionController::RefuseContainer};
    container.CanPutItemInCellCallback = {this, &RefillableContainerInteractionController::CanPutItemInCellCallback};
}
bool RefillableContainerInteractionController::CanPutItemInCellCallback(const player::ItemAsset& item, int cell)
{
    Ref<ContainerModel> container = Container();
    ItemPtr there = container ? (*container)[cell] : nullptr;
    // An empty item passes for any cell. Any other passes only where the same asset lies already,
    // compared by address, so an empty cell refuses it and the player can't bring in a new kind.
    return player::ItemAsset::IsEmpty(item) || (there && &there->ItemAsset() == &item);
}

}
