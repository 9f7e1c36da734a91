#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/orders/ICollectable.h"
#include "game/player/PlayerManager.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/run/GameEngine.h"
#include "tests/lives/Life.h"

// The lift: one brings what it asks for, begins the night, and guards it.
namespace lives {

using namespace player;
using home::BunkerManager;

static BunkerManager& Lift() { return *The<run::GameEngine>().BunkerManager(); }
orders::ICollectable& LiftsOrder() { return *Lift().BunkerModel()->GetElement<home::BunkerCollectableInteractionModelElement>()->Collectable(); }
int LiftLacks(const ItemAsset& asset)
{
    const std::vector<Ingredient>& lines = LiftsOrder().GetModel().GetReceipt();
    for (size_t line = 0; line < lines.size() && !Lift().HasArrived(); line++)
        if (lines[line].Item == &asset)
            return std::max(lines[line].Count - LiftsOrder().GetContainer().GetContainer()[int(line)]->Amount(), 0);
    return 0;
}

// Whoever has waited long enough for the next night lets new clothes wait.
static double lastNight = 0;                             // by the clock on the wall
static bool IsImpatient() { return UnscaledTime() > lastNight + 1200; }
int KeptFromLift(const ItemAsset& asset) { return IsImpatient() ? 0 : std::max(std::min(Wished(asset), 20), KeptForBench(asset)); }
bool IsGift(const ItemAsset& asset)
{
    const int lacks = LiftLacks(asset);
    return lacks > 0 && Amount(Owned(), asset) >= KeptFromLift(asset) + (IsShortOfRoom() || IsImpatient() ? std::min(lacks, 10) : lacks);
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
    co_await Open(*Lift().ElevatorObject(), "btnStart");
    for (ItemPtr gift = Gift(); gift; gift = Gift())
    {
        const int lacked = LiftLacks(gift->ItemAsset());
        co_await TapCell(gift, 2);
        if (LiftLacks(gift->ItemAsset()) == lacked)
            throw std::runtime_error("the lift doesn't take " + gift->ToString());
        life.diary.Note("hands " + gift->ItemAsset().GetElementName() + " in");
    }
    if (LiftsOrder().GetContainer().IsComplete())
        life.diary.Note(Format("has all for night {0}", Lift().LevelAttribute().CurrentValue()));
    co_await CloseWindow();
}

static int Count(bool (*isSuch)(const ItemAsset&))
{
    int all = 0;
    for (const ItemPtr& item : Carried())
        all += isSuch(item->ItemAsset()) ? item->Amount() : 0;
    return all;
}
// What he wears and holds, as far as it lasts.
static float Strength()
{
    float all = 0;
    for (const ItemPtr& item : The<PlayerManager>().Inventory().Equipment().GetItems())
        if (auto* armour = dynamic_cast<const EquipmentItemAsset*>(&item->ItemAsset()); armour && IsLasting(*item))
            all += armour->Armor();
        else if (auto* weapon = dynamic_cast<const WeaponItemAsset*>(&item->ItemAsset()); weapon && IsLasting(*item))
            all += weapon->Power();
    return all;
}
static bool IsNightNear(const Life& life) { return IsAtHome() && Time() >= life.nextNight && LiftsOrder().GetContainer().IsComplete() && !Lift().IsNeededMoreElevatorHP(); }
static bool IsHasty(const Life& life) { return (life.character.forgets > 0 && life.lostWith == 0) || (life.character.fleesAt == 0 && life.nextNight == 0); }

// Who is careful, or has been beaten last time, dresses his wounds, clothes himself from head to foot, and takes bandages enough.
// After a lost night he takes his time, and comes back stronger. Nobody waits for ever: after twenty minutes he goes as he is, but not with empty hands.
static float ReadyAt(const Life& life) { return IsHasty(life) ? life.character.healsAt : 0.85f; }
static bool IsOnGuard(Life&) { return IsAtEase() && PlaceHere() == "night"; }
// Between two waves, too.
static bool HasWounds(Life& life)
{
    return (IsNightNear(life) || IsOnGuard(life)) && The<PlayerManager>().HealthAttribute().NormalizedValue() <= ReadyAt(life) && Count(IsMedicine) > 0;
}
// With an axe or bare hands nobody goes there: he makes a weapon first.
static bool IsArmed()
{
    const ItemPtr weapon = The<PlayerManager>().Inventory().Equipment()[EquipmentSlot::Weapon];
    return !weapon->IsEmpty() && IsLasting(*weapon) && !dynamic_cast<const ToolItemAsset*>(&weapon->ItemAsset());
}
static bool DaresNight(Life& life)
{
    constexpr double Patience = 1200;                    // seconds
    if (!IsNightNear(life) || !IsArmed() || The<PlayerManager>().HealthAttribute().NormalizedValue() <= ReadyAt(life))
        return false;
    if (IsHasty(life) || (UnscaledTime() > lastNight + Patience && Strength() > 0.7f * life.lostWith))
        return true;
    const bool isFirst = Lift().LevelAttribute().CurrentValue() == 1;
    const auto worn = The<PlayerManager>().Inventory().Equipment().GetItems();
    const auto pieces = std::ranges::count_if(worn, [](const ItemPtr& item) { return dynamic_cast<const EquipmentItemAsset*>(&item->ItemAsset()) && IsLasting(*item); });
    return pieces >= (isFirst ? 1 : 4) && Count(IsMedicine) >= (isFirst ? 1 : 5) && Strength() > life.lostWith;
}
static Routine BeginNight(Life& life)
{
    life.nextNight = Time() + 120;
    lastNight = UnscaledTime();
    const float strength = Strength();
    co_await Open(*Lift().ElevatorObject(), "btnStart");
    co_await Tap("btnStart");
    life.diary.Note("begins a night");
    const std::string weapon = The<PlayerManager>().Inventory().Equipment().WeaponAsset().GetElementName();
    life.diary.Note(Format("begins night {0} with {1}, {2:0} strong", Lift().LevelAttribute().CurrentValue(), weapon, strength));
    if (const std::string night = Format("sees night {0}", Lift().LevelAttribute().CurrentValue()); !life.diary.Times(night))
        life.diary.Note(night);
    life.lostWith = std::max(strength, life.lostWith);   // unless he wins
    co_await Seconds(3);
}

// ---------------------------------------------------------------- by night
// Between two waves: back to the lift, where they will come.
static Routine KeepWatch(Life&)
{
    const Vector3 post{0, 0, -1};
    co_await WalkTo(post, 1);
    co_await Seconds(1);
}

const std::vector<Habit> Nights = {
    {"dresses his wounds", HasWounds, Heal},
    {"keeps watch", IsOnGuard, KeepWatch},
    {"hands in", HasGift, HandIn},
    {"begins a night", DaresNight, BeginNight}};

}
