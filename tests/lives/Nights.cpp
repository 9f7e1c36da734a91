#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/quests/orders/ICollectable.h"
#include "game/run/GameEngine.h"
#include "tests/lives/Life.h"

// The lift: one brings what it asks for, begins the night, and guards it.
namespace lives {

using namespace player;

static BunkerManager& Lift() { return *The<run::GameEngine>().BunkerManager(); }
quests::ICollectable& LiftsOrder() { return *Lift().BunkerModel()->GetElement<interaction::BunkerCollectableInteractionModelElement>()->Collectable(); }
int LiftLacks(const ItemAsset& asset)
{
    const std::vector<Ingredient>& lines = LiftsOrder().GetModel().GetReceipt();
    for (size_t line = 0; line < lines.size(); line++)
        if (lines[line].Item == &asset)
            return std::max(lines[line].Count - LiftsOrder().GetContainer().GetContainer()[int(line)]->Amount(), 0);
    return 0;
}

bool IsGift(const ItemAsset& asset)
{
    const int lacks = LiftLacks(asset);
    return lacks > 0 && Amount(Owned(), asset) >= std::max(std::min(Wished(asset), 20), KeptForBench(asset)) + (IsShortOfRoom() ? std::min(lacks, 20) : lacks);
}

// ---------------------------------------------------------------- by day
static ItemPtr Gift()
{
    for (const ItemPtr& item : Carried())
        if (IsGift(item->ItemAsset()))
            return item;
    return nullptr;
}
static bool HasGift(Life&) { return IsAtHome() && Gift(); }
static Routine HandIn(Life& life)
{
    Routine open = Open(*Lift().ElevatorObject(), "btnStart");
    co_await open;
    for (ItemPtr gift = Gift(); gift; gift = Gift())
    {
        const int lacked = LiftLacks(gift->ItemAsset());
        Routine give = TapCell(gift, 2);
        co_await give;
        if (LiftLacks(gift->ItemAsset()) == lacked)
            throw std::runtime_error("the lift doesn't take " + gift->ToString());
        life.diary.Note("hands " + gift->ItemAsset().GetElementName() + " in");
    }
    Routine close = CloseWindow();
    co_await close;
}

// Who is careful, or has been beaten once and remembers it, takes armour and something to dress wounds. After a lost night one takes his time.
static bool DaresNight(Life& life)
{
    if (!IsAtHome() || Time() < life.nextNight || !LiftsOrder().GetContainer().IsComplete() || Lift().IsNeededMoreElevatorHP())
        return false;
    const std::vector<ItemPtr> carried = Carried();
    const bool hasMedicine = std::ranges::any_of(carried, [](const ItemPtr& item) { return IsMedicine(item->ItemAsset()); });
    const bool hasArmour = std::ranges::any_of(carried, [](const ItemPtr& item) { return dynamic_cast<const EquipmentItemAsset*>(&item->ItemAsset()); });
    const bool isHasty = life.character.forgets > 0 || (life.character.fleesAt == 0 && life.nextNight == 0);
    return The<PlayerManager>().HealthAttribute().NormalizedValue() > life.character.healsAt && (isHasty || (hasMedicine && hasArmour));
}
static Routine BeginNight(Life& life)
{
    life.nextNight = Time() + 120;
    Routine open = Open(*Lift().ElevatorObject(), "btnStart");
    co_await open;
    Routine begin = Tap("btnStart");
    co_await begin;
    life.diary.Note("begins a night");
    co_await Seconds(3);
}

// ---------------------------------------------------------------- by night
// Between two waves: back to the lift, where they will come.
static bool IsOnGuard(Life&) { return IsAtEase() && PlaceHere() == "night"; }
static Routine KeepWatch(Life&)
{
    const Vector3 post{0, 0, -1};
    Routine walk = WalkTo(post, 1);
    co_await walk;
    co_await Seconds(1);
}

const std::vector<Habit> Nights = {
    {"keeps watch", IsOnGuard, KeepWatch},
    {"hands in", HasGift, HandIn},
    {"begins a night", DaresNight, BeginNight}};

}
