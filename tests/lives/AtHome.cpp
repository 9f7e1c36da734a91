/*
 * Gives a simulated player his habits at home, played through the real windows by walking, holding
 * buttons and tapping. Each habit is a test that says whether there is something to do, and a
 * routine that does it. The tests share a few questions: what is carried, what is owned in all
 * storages, what is wanted and what is spare. The routines look up the same box, bench or recipe
 * again, open its window, act and close it. What goes wrong is thrown as an exception that says
 * what was the matter.
 */
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/BrickBase.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/UsableItems.h"
#include "tests/lives/Life.h"

// What one does at home: put things away, make what is useful, and build.
namespace lives {

using namespace player;
using config::CraftPlaceTypes;

static bool IsAtHome() { return IsAtEase() && PlaceHere() == "home"; }
static int Level() { return The<PlayerManager>().LevelAttribute().CurrentValue(); }
static std::vector<ItemPtr> Owned()
{
    // Covers the storages too, unlike Carried, which is used where only the things at hand count.
    return The<PlayerManager>().Inventory().FindItemsInAllStorages([](const InventoryItem&) { return true; });
}
static int Amount(const std::vector<ItemPtr>& there, const ItemAsset& asset)
{
    // Kinds are told apart by the address of their asset, so several stacks of one kind add up.
    int amount = 0;
    for (const ItemPtr& item : there)
        if (&item->ItemAsset() == &asset)
            amount += item->Amount();
    return amount;
}
// Goes to something and uses it, until its window shows that.
static Routine Open(SceneObject& thing, const char* widget)
{
    Routine walk = WalkTo(thing.Position(), 1.2f);
    co_await walk;
    // The button works on whatever is selected, so first make sure that this is the thing meant.
    // Either may be the parent of the other.
    Ref<actors::IWorkTarget> near = actors::PlayerController::Current()->WorkSelection();
    if (!near || !near->Transform() || !(near->Transform()->IsPartOf(thing) || thing.IsPartOf(*near->Transform())))
        throw std::runtime_error("something else is at hand than the " + thing.Name());
    HoldButton("Use", true);
    // Holds on for six seconds at most, and lets go before looking at the result, so that the
    // button isn't still down when this throws.
    for (double end = Time() + 6; Time() < end && !IsWithinReach(widget);)
        co_await NextFrame();
    HoldButton("Use", false);
    if (!IsWithinReach(widget))
        throw std::runtime_error("the " + thing.Name() + " doesn't open");
}
static Routine CloseWindow()
{
    Routine close = Tap("btnClose");
    co_await close;
}

// ---------------------------------------------------------------- wishes
// Whether one would like to have it, seeing what there is.
static bool IsWanted(const ItemAsset& asset, const std::vector<ItemPtr>& there)
{
    // True when nothing unbroken of the same class is worth as much. A broken tool therefore
    // doesn't keep one from wanting a new one, and an equal one isn't wanted.
    auto isBetter = [&](auto* kind, auto worth) {
        return std::ranges::none_of(there, [&](const ItemPtr& item) {
            auto* other = dynamic_cast<decltype(kind)>(&item->ItemAsset());
            return other && !item->IsBroken() && worth(*other) >= worth(*kind);
        });
    };
    // Another type of tool counts as 0, so one of tier 2 is still wanted beside a different tool
    // of tier 3. Armour and packs are compared by slot in the same way.
    if (auto* tool = dynamic_cast<const ToolItemAsset*>(&asset))
        return isBetter(tool, [&](const ToolItemAsset& each) { return each.ToolType() == tool->ToolType() ? each.GetTier() : 0; });
    // Weapons have no such division: the strongest one settles it for all.
    if (auto* weapon = dynamic_cast<const WeaponItemAsset*>(&asset))
        return isBetter(weapon, [](const WeaponItemAsset& each) { return each.Power(); });
    if (auto* armour = dynamic_cast<const EquipmentItemAsset*>(&asset))
        return isBetter(armour, [&](const EquipmentItemAsset& each) { return each.EquipmentSlot() == armour->EquipmentSlot() ? each.Armor() : 0; });
    if (auto* pack = dynamic_cast<const ContainerItemAsset*>(&asset))
        return isBetter(pack, [&](const ContainerItemAsset& each) { return each.EquipmentSlot() == pack->EquipmentSlot() ? each.CellsCount() : 0; });
    // What can't be compared is wanted up to a number: with two of a food a third is wanted, with
    // three no more. Resources are never wanted for themselves; IsMaterialWanted decides about
    // them.
    const int enough = dynamic_cast<const AmmoItemAsset*>(&asset) ? 12 : 3;
    return !dynamic_cast<const ResourceItemAsset*>(&asset) && Amount(there, asset) < enough;
}
bool IsMissed(const ItemAsset& asset) { return IsWanted(asset, Carried()); }

// ---------------------------------------------------------------- putting things away
static bool IsMaterial(const InventoryItem& item) { return dynamic_cast<const ResourceItemAsset*>(&item.ItemAsset()); }
static Ref<interaction::StorageInteractionController> OwnBox()
{
    // More than two empty cells, so that a box which is nearly full isn't chosen.
    for (const auto& box : FindAll<interaction::StorageInteractionController>())
        if (Ref<ContainerModel> cells = box->Container(); cells && cells->GetEmptyCells().size() > 2)
            return box;
    return nullptr;
}
// One stack of each food and medicine stays at hand, and the best tools.
static bool IsSpare(const ItemPtr& item)
{
    // Comes first, so materials and broken things are spare whatever else is carried.
    if (IsMaterial(*item) || item->IsBroken())
        return true;
    if (std::ranges::count(The<PlayerManager>().Inventory().Equipment().GetItems(), item))
        return false;
    // The item itself must not be among the others, or it would always find its equal and be
    // spare.
    std::vector<ItemPtr> others = Carried();
    std::erase(others, item);
    if (dynamic_cast<const EquipableItemAsset*>(&item->ItemAsset()))
        return !IsWanted(item->ItemAsset(), others);
    // Of stacks of 5 and 3 only the smaller is spare. Of two equal stacks both are, until one has
    // gone.
    return std::ranges::any_of(others, [&](const ItemPtr& each) { return &each->ItemAsset() == &item->ItemAsset() && each->Amount() >= item->Amount(); });
}
static bool HasTooMuch(Life&)
{
    // Four spare things are reason enough, or a single one when fewer than four cells are free.
    // OwnBox is asked too, because PutAway uses the box without checking it.
    return IsAtHome() && (std::ranges::count_if(Carried(), IsSpare) >= 4 || (FreeCells() < 4 && std::ranges::any_of(Carried(), IsSpare))) && OwnBox();
}
static Routine PutAway(Life& life)
{
    Ref<interaction::StorageInteractionController> box = OwnBox();
    Routine open = Open(box.Object(), "btnGiveAll");
    co_await open;
    // A copy, since what is carried changes with each thing put away. IsSpare is asked anew every
    // time: two equal tools are both spare at first, but once one lies in the box the other has to
    // stay.
    const std::vector<ItemPtr> things = Carried();
    for (const ItemPtr& item : things)
        if (IsSpare(item) && box->Container()->GetEmptyCell() >= 0)
        {
            Routine put = TapCell(item, 2);
            co_await put;
        }
    life.diary.Note("puts things away");
    Routine close = CloseWindow();
    co_await close;
}

// Of what there is most: when no box has room either.
static ItemPtr Ballast()
{
    // Amounts are taken from all storages, but only what is carried can be chosen. With equal
    // amounts the first one stays.
    const std::vector<ItemPtr> all = Owned();
    ItemPtr most;
    for (const ItemPtr& item : Carried())
        if (IsSpare(item) && (!most || Amount(all, item->ItemAsset()) > Amount(all, most->ItemAsset())))
            most = item;
    return most;
}
// Only when OwnBox finds none, so this and putting things away are never both called for.
static bool IsHouseFull(Life&) { return IsAtHome() && FreeCells() < 4 && !OwnBox() && Ballast(); }
static Routine ThrowAway(Life& life)
{
    Routine open = Tap("btnInventory");
    co_await open;
    ItemPtr item = Ballast();
    // One tap only selects the item, which the delete button then acts on; two taps are used where
    // an item should move.
    Routine choose = TapCell(item, 1);
    co_await choose;
    Routine drop = Tap("btnDelete");
    co_await drop;
    Routine sure = Tap("btnYes");
    co_await sure;
    life.diary.Note("throws " + item->ItemAsset().GetElementName() + " away");
    Routine back = ScriptLine("press Back");
    co_await back;
    co_await Seconds(0.3f);
}

// ---------------------------------------------------------------- what can be made
static bool HasParts(const BlueprintAsset& recipe)
{
    // Parts lying in boxes count as well as those in the bag.
    return std::ranges::all_of(recipe.GetIngredients(), [](const Ingredient& part) { return Amount(Owned(), *part.Item) >= part.Count; });
}
static bool StandsHere(config::ConstructionTypes type, int least = 1)
{
    // Pieces without a model are not counted.
    return std::ranges::count_if(FindAll<interaction::BrickBase>(), [&](const auto& piece) { return piece->Model() && piece->ConstructionType() == type; }) >= least;
}

static Ref<interaction::BenchInteractionController> BenchFor(CraftPlaceTypes place)
{
    for (const auto& bench : FindAll<interaction::BenchInteractionController>())
        if (bench->CraftPlace() == place && bench->Queue())
            return bench;
    return nullptr;
}
static bool CanMakeThere(const CraftBlueprintAsset& recipe)
{
    // What is made in the backpack needs no bench.
    if (recipe.GetCraftPlace() == CraftPlaceTypes::Backpack)
        return true;
    Ref<interaction::BenchInteractionController> bench = BenchFor(recipe.GetCraftPlace());
    // A bench whose queue is full can't take another order.
    return bench && bench->Queue()->QueueSize() < bench->Queue()->QueueMaxSize();
}
// Planks and bars are wanted for what is made of them.
static bool IsMaterialWanted(const ItemAsset& asset)
{
    // If a recipe needs 5 and 3 are owned, the material is wanted; with 5 it no longer is.
    auto needs = [&](const BlueprintAsset& recipe) {
        return recipe.GetLevel() <= Level() && std::ranges::any_of(recipe.GetIngredients(), [&](const Ingredient& part) { return part.Item == &asset && Amount(Owned(), asset) < part.Count; });
    };
    // IsWanted refuses resources, so a material that only serves to make another material isn't
    // wanted through this loop.
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (needs(*recipe) && IsWanted(recipe->GetTarget(), Owned()))
            return true;
    // Buildings count only until the first of their type stands.
    return std::ranges::any_of(The<ItemsDatabase>().BlueprintBuildings(), [&](const auto& entry) {
        return needs(*entry.second) && !StandsHere(entry.second->GetBuilding().GetModel()->constructionType);
    });
}
static const CraftBlueprintAsset* WhatToMake()
{
    const CraftBlueprintAsset* best = nullptr;
    // Takes the highest level, and the first found among equals. A resource passes only if
    // something else needs it.
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (recipe->IsShow() && recipe->GetLevel() <= Level() && CanMakeThere(*recipe) && HasParts(*recipe) && (!best || recipe->GetLevel() > best->GetLevel()) &&
            (IsWanted(recipe->GetTarget(), Owned()) || (dynamic_cast<const ResourceItemAsset*>(&recipe->GetTarget()) && IsMaterialWanted(recipe->GetTarget()))))
            best = recipe;
    return best;
}

// ---------------------------------------------------------------- taking things along
static ItemPtr WhatToTake(const interaction::StorageInteractionController& box)
{
    if (box.Container())
        for (const ItemPtr& item : box.Container()->GetItems())
            if (!item->IsBroken() && IsMissed(item->ItemAsset()))
                return item;
    return nullptr;
}
static Ref<interaction::StorageInteractionController> BoxWithGear()
{
    for (const auto& box : FindAll<interaction::StorageInteractionController>())
        if (WhatToTake(*box))
            return box;
    return nullptr;
}
static bool MissesSomething(Life&) { return IsAtHome() && BoxWithGear(); }
static Routine TakeAlong(Life&)
{
    Ref<interaction::StorageInteractionController> box = BoxWithGear();
    Routine open = Open(box.Object(), "btnTakeAll");
    co_await open;
    // Looks again after each item, because each one taken changes what is still missed.
    for (ItemPtr item = WhatToTake(*box); item; item = WhatToTake(*box))
    {
        // Still in the box with the same amount means that nothing moved, and asking again would
        // give the same item forever. A stack that moved in part has a smaller amount and may go
        // on.
        const int before = item->Amount();
        Routine take = TapCell(item, 2);
        co_await take;
        if (box->Container()->GetCell(*item) >= 0 && item->Amount() == before)
            break;                                       // there is no room
    }
    Routine close = CloseWindow();
    co_await close;
}

// ---------------------------------------------------------------- making things
// Better qualities of a thing come behind it.
static std::optional<Vector2> FirstInList(const std::string& list, const std::string& name)
{
    const SeenWidget* first = nullptr;
    // Kept in a variable because first points into it until the end.
    const std::vector<SeenWidget> widgets = SeenWidgets();
    // Picks the topmost match, and the leftmost within a row. The slash makes sure that the widget
    // lies inside the list.
    for (const SeenWidget& widget : widgets)
        if (widget.text == name && widget.path.find(list + "/") != std::string::npos && (!first || std::tuple(widget.area.y, widget.area.x) < std::tuple(first->area.y, first->area.x)))
            first = &widget;
    return first ? std::optional(TouchPoint(*first)) : std::nullopt;
}
// Goes through the tabs, and down the list of each, until that name is seen.
static Routine FindInTabs(std::string tabs, std::string list, std::string name)
{
    // The paths are gathered before any tab is tapped, as the widgets seen change with the tab.
    // The arguments are taken by value because callers pass literals: the strings made from them
    // would be gone by the time the routine is awaited.
    std::vector<std::string> kinds;
    for (const SeenWidget& widget : SeenWidgets())
        if (widget.kind == "Toggle" && widget.path.find(tabs + "/") != std::string::npos)
            kinds.push_back(widget.path);
    for (const std::string& kind : kinds)
    {
        if (!IsWithinReach(kind))
            continue;
        Routine choose = Tap(kind);
        co_await choose;
        // Looks before it scrolls, so what is on the first page is found without moving the list.
        // After six pages the next tab has its turn.
        for (int page = 0; page < 6; page++)
        {
            if (std::optional<Vector2> place = FirstInList(list, name))
            {
                FingerDown(0, *place);
                // The finger stays down for a frame, so that the press is seen before the release.
                co_await NextFrame();
                FingerUp(0);
                co_await Seconds(0.3f);
                co_return;
            }
            Routine scroll = Scroll(list);
            co_await scroll;
        }
    }
    throw std::runtime_error("no list has " + name);
}
static bool CanMake(Life&) { return IsAtHome() && FreeCells() > 0 && WhatToMake(); }
static Routine Make(Life& life)
{
    // CanMake has just found this recipe, and with it a bench that has room, so neither is checked
    // again here.
    const CraftBlueprintAsset* recipe = WhatToMake();
    if (recipe->GetCraftPlace() == CraftPlaceTypes::Backpack)
    {
        Routine open = Tap("btnCraft");
        co_await open;
    }
    else
    {
        Routine open = Open(BenchFor(recipe->GetCraftPlace()).Object(), "frameBlueprintCraft");
        co_await open;
    }
    Routine find = FindInTabs("frameBlueprintList/filters", "frameBlueprintList/scroll", recipe->GetLocalizedName());
    co_await find;
    // Materials are made in the greatest number possible, other things one at a time.
    if (IsWithinReach("btnMaxCount") && dynamic_cast<const ResourceItemAsset*>(&recipe->GetTarget()))
    {
        Routine many = Tap("btnMaxCount");
        co_await many;
    }
    // The path tells this button from the btnCraft that opened the window for the backpack.
    Routine make = Tap("frameBlueprintCraft/btnCraft");
    co_await make;
    co_await Seconds(2);
    life.diary.Note("makes " + recipe->GetElementName());
    Routine close = CloseWindow();
    co_await close;
}

// What a bench has ready.
static Ref<interaction::BenchInteractionController> ReadyBench()
{
    for (const auto& bench : FindAll<interaction::BenchInteractionController>())
        if (bench->Queue() && bench->Queue()->IsDone())
            return bench;
    return nullptr;
}
static bool IsSomethingReady(Life&) { return IsAtHome() && FreeCells() > 0 && ReadyBench(); }
static Routine Fetch(Life&)
{
    Routine open = Open(ReadyBench().Object(), "frameBlueprintCraft");
    co_await open;
    // Stops when the bag is full or nothing is left to take. The rest stays for another time, as
    // ReadyBench will find it again.
    while (FreeCells() > 0 && IsWithinReach("btnTake"))
    {
        Routine take = Tap("btnTake");
        co_await take;
    }
    Routine close = CloseWindow();
    co_await close;
}

// ---------------------------------------------------------------- building
static const BuildBlueprintAsset* WhatToBuild()
{
    using config::ConstructionTypes;
    const BuildBlueprintAsset* best = nullptr;
    for (const auto& [id, plan] : The<ItemsDatabase>().BlueprintBuildings())
    {
        // The number that is enough depends on the type: with seven floors an eighth is still
        // built, with eight no more.
        const config::BaseConstructModel& model = *plan->GetBuilding().GetModel();
        // Floors carry all else; one more chest is always of use.
        int enough = model.constructionType == ConstructionTypes::ConstructionFloor ? 8 : model.constructionType == ConstructionTypes::FurnitureBox ? 5 : 1;
        // Takes the lowest level first, the other way round than WhatToMake. Plans for broken
        // walls are left out.
        if (plan->GetLevel() <= Level() && HasParts(*plan) && plan->GetPlaceType() != config::BuildPlaceTypes::BrokenWall && !StandsHere(model.constructionType, enough) &&
            (!best || plan->GetLevel() < best->GetLevel()))
            best = plan;
    }
    return best;
}
static bool CanBuild(Life&) { return IsAtHome() && WhatToBuild(); }
static Routine Build(Life& life)
{
    const BuildBlueprintAsset* plan = WhatToBuild();
    Routine open = Tap("btnBuild");
    co_await open;
    Routine find = FindInTabs("buildingFilters/filters", "buildingReceipts/scroll", plan->GetLocalizedName());
    co_await find;
    co_await Seconds(0.5f);
    // C++ allows no co_await inside a catch block, so the message is kept until the controls and
    // the window are closed, and thrown only then. Otherwise the open window would be in the way
    // of whatever comes next.
    std::string problem;
    try
    {
        Routine build = Tap("buildingControls/btnBuild");
        co_await build;
        life.diary.Note("builds " + plan->GetElementName());
    }
    catch (const std::exception& e) { problem = e.what(); }
    // The controls may still be there after a success as well as after a failure, so this is asked
    // in both cases.
    if (IsWithinReach("buildingControls/btnCancel"))
    {
        Routine cancel = Tap("buildingControls/btnCancel");
        co_await cancel;
    }
    Routine close = CloseWindow();
    co_await close;
    if (!problem.empty())
        throw std::runtime_error(plan->GetElementName() + ": " + problem);
}

// The tests guard the routines: a routine uses the box, bench, recipe or item that it looks up
// without asking whether there is one. It must therefore start right after its test has said yes.
const std::vector<Habit> AtHome = {
    {"fetches", IsSomethingReady, Fetch},
    {"puts away", HasTooMuch, PutAway},
    {"takes along", MissesSomething, TakeAlong},
    {"makes", CanMake, Make},
    {"builds", CanBuild, Build},
    {"throws away", IsHouseFull, ThrowAway}};

}
