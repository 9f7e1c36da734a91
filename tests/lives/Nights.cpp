#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/core/Dependency.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/orders/ICollectable.h"
#include "game/player/PlayerCorp.h"
#include "game/player/PlayerManager.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/run/GameEngine.h"
#include "tests/lives/Life.h"

// Habits about the lift: he brings what it asks for, begins the night, and defends it.
namespace lives {

using namespace player;
using home::BunkerManager;

static BunkerManager& Lift() { return *The<run::GameEngine>().BunkerManager(); }
std::vector<Ingredient> LiftLacks() { return Lift().HasArrived() ? std::vector<Ingredient>() : orders::MissingItems(home::OrderOf(Lift())); }

// ---------------------------------------------------------------- by day
// His body, which lies at home when he fell in the night. What he wore is worth more than all that he could make now, so he fetches it first.
static Ref<actors::ContainerInteractionControllerBase> Body()
{
    const Ref<ContainerModel> things = PlayerCorp::Things();
    return Nearest<actors::ContainerInteractionControllerBase>(100, [&](actors::ContainerInteractionControllerBase& box) { return things && box.IsSelectable() && box.Container() == things; });
}
static bool HasFallen(Life&) { return IsAtHome() && FreeCells() > 0 && Body(); }
static Routine FetchThings(Life& life)
{
    co_await Open(Body().Object(), "btnTakeAll");
    co_await Tap("btnTakeAll");
    life.diary.Note("takes his things back");
    if (IsWithinReach("loot/title-bar/btnClose"))
        co_await Tap("loot/title-bar/btnClose");
}

static bool CanLoad(Life&) { return IsAtHome() && HasAllForLift(); }
static Routine Load(Life& life)
{
    co_await Open(*Lift().ElevatorObject(), "btnStart");
    co_await Tap("btnPutIn");                            // from his boxes, too
    if (!LiftLacks().empty())
        throw std::runtime_error("the lift doesn't take it");
    life.diary.Note(Format("has all for night {0}", Lift().LevelAttribute().CurrentValue()));
    co_await CloseWindow();
}

static int Medicine()
{
    int all = 0;
    for (const ItemPtr& item : Carried())
        all += IsMedicine(item->ItemAsset()) ? item->Amount() : 0;
    return all;
}
static bool IsNightNear(const Life& life) { return IsAtHome() && UnscaledTime() > life.lastNight + 120 && LiftLacks().empty() && !Lift().HasArrived() && !Lift().IsNeededMoreElevatorHP(); }
static bool IsHasty(const Life& life) { return (life.character.forgets > 0 && life.lostAt == 0) || (life.character.fleesAt == 0 && life.lastNight == 0); }

// The share of health above which he begins a night.
static float ReadyAt(const Life& life) { return IsHasty(life) ? life.character.healsAt : 0.85f; }
static bool IsOnGuard(Life&) { return IsAtEase() && PlaceHere() == "night"; }
// Whether he should heal himself: before a night, or between two waves.
static bool HasWounds(Life& life)
{
    return (IsNightNear(life) || IsOnGuard(life)) && The<PlayerManager>().HealthAttribute().NormalizedValue() <= ReadyAt(life) && Medicine() > 0;
}
static bool IsArmed()
{
    const ItemPtr weapon = The<PlayerManager>().Inventory().Equipment()[EquipmentSlot::Weapon];
    return !weapon->IsEmpty() && Lasts(*weapon) == 1 && !dynamic_cast<const ToolItemAsset*>(&weapon->ItemAsset());
}
// Whether he begins a night now. He never goes without a real weapon. Unless IsHasty, he also wants the best gear that he can make, medicine, and a higher
// level than when he lost the last night; but he doesn't wait for ever.
static bool DaresNight(Life& life)
{
    constexpr double Patience = 1200;                    // seconds
    if (!IsNightNear(life) || !IsArmed() || The<PlayerManager>().HealthAttribute().NormalizedValue() <= ReadyAt(life))
        return false;
    return IsHasty(life) || (IsWellArmed() && Medicine() >= 3 && Level() > life.lostAt) || UnscaledTime() > life.lastNight + (life.lostAt ? 3 : 1) * Patience;
}
static Routine BeginNight(Life& life)
{
    life.lastNight = UnscaledTime();
    co_await Open(*Lift().ElevatorObject(), "btnStart");
    co_await Tap("btnStart");
    life.diary.Note("begins a night");
    std::string gear;
    for (const ItemPtr& item : The<PlayerManager>().Inventory().Equipment().GetItems())
        gear += " " + item->ItemAsset().GetElementName();
    life.diary.Note(Format("begins night {0} with{1}", Lift().LevelAttribute().CurrentValue(), gear));
    if (const std::string night = Format("sees night {0}", Lift().LevelAttribute().CurrentValue()); !life.diary.Times(night))
        life.diary.Note(night);
    co_await Seconds(3);
}

// ---------------------------------------------------------------- by night
// Between two waves he goes back to the lift.
static Routine KeepWatch(Life&)
{
    const Vector3 post{0, 0, -1};
    co_await WalkTo(post, 1);
    co_await Seconds(1);
}

const std::vector<Habit> Nights = {
    {"dresses his wounds", HasWounds, Heal},
    {"keeps watch", IsOnGuard, KeepWatch},
    {"takes his things back", HasFallen, FetchThings},
    {"loads the lift", CanLoad, Load},
    {"begins a night", DaresNight, BeginNight}};

}
