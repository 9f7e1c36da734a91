/*
 * Turns the entries of Plan() that can be made at home into taps on the crafting and building
 * windows. Each habit pairs a test with a routine, and the routine looks up its bench, recipe or
 * building plan again instead of receiving it from the test, so it must start while the test still
 * holds. Making and building both find their entry by its shown name through FindInTabs, which
 * throws when no tab has it. Building also shares `life.given` between the test and the routine,
 * so that a plan that failed rests for a while.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "game/building/BrickBase.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/things/BenchInteractionController.h"
#include "game/things/BenchOrders.h"
#include "tests/lives/Life.h"

// Habits of making and building things at home.
namespace lives {

using namespace player;
using config::ConstructionTypes;
using config::CraftPlaceTypes;
using quests::Lack;

// ---------------------------------------------------------------- making things
static std::optional<Vector2> FindInList(const std::string& list, const std::string& text)
{
    const std::string name = Replace(Replace(text, "\u00AD", ""), "\u00A0", " "); // what is seen has no soft hyphens, and only plain spaces
    std::vector<SeenWidget> such = SeenWidgets();
    // The whole text must match, and the widget must lie below the list, so the same name
    // elsewhere on the screen isn't tapped.
    std::erase_if(such, [&](const SeenWidget& widget) { return widget.text != name || widget.path.find(list + "/") == std::string::npos; });
    return such.empty() ? std::nullopt : std::optional(TouchPoint(such.front()));
}
// Drags a list down to its top, since it may have opened in the middle.
static Routine FlingToTop(const char* list)
{
    const Area area = FindWidget(list).area;
    const Vector2 reach{0, area.height * 0.4f};
    // Each drag covers 0.8 of the list's height, from 0.4 above its middle to 0.4 below.
    for (int times = 0; times < 3; times++)
    {
        co_await Slide(area.Middle() - reach, area.Middle() + reach, 4);
        co_await Seconds(0.3f);
    }
}
// Goes through the tabs, and down the list of each, until that name is seen. Next time he knows the tab.
static Routine FindInTabs(const char* tabs, const char* list, const std::string& name)
{
    std::vector<std::string> kinds;
    for (const SeenWidget& widget : SeenWidgets())
        if (widget.kind == "Toggle" && widget.path.find(std::string(tabs) + "/") != std::string::npos)
            kinds.push_back(widget.path);
    // Lasts as long as the program and serves both windows. For a new name `known[name]` is empty,
    // which equals no path, so the tabs keep their order.
    static std::map<std::string, std::string> known;
    std::ranges::stable_partition(kinds, [&](const std::string& kind) { return kind == known[name]; });
    for (const std::string& kind : kinds)
    {
        if (!IsWithinReach(kind))
            continue;
        co_await Tap(kind.c_str());
        // The first look takes the list as it opened; the other 15 start at the top and go down a
        // step at a time.
        for (int page = 0; page < 16; page++)
        {
            if (std::optional<Vector2> place = FindInList(list, name))
            {
                known[name] = kind;
                co_await TapAt(*place);
                co_await Seconds(0.3f);
                co_return;
            }
            Routine scroll = page == 0 ? FlingToTop(list) : Scroll(list);
            co_await scroll;
        }
    }
    throw std::runtime_error("no list has " + name);
}
// Whether the bench takes one more order. Without a bench, the thing is made by hand.
static bool HasRoom(const Ref<SceneObject>& bench)
{
    const Ref<things::BenchInteractionController> queue = bench ? bench->Get<things::BenchInteractionController>() : nullptr;
    return !bench || queue->Queue()->QueueSize() < queue->Queue()->QueueMaxSize();
}
// The first of his plans that he can make now, and how many times.
struct Work { const CraftBlueprintAsset* recipe = nullptr; int times = 0; };
// Rounds the number of orders up: for 5 missing pieces and 2 from each order, (5 - 1) / 2 + 1 = 3,
// unless an order allows fewer. A wish whose bench is full is passed over, so a less pressing one
// can still be made.
static Work WhatToMake()
{
    for (const Lack& lack : Plan())
        if (const CraftBlueprintAsset* recipe = lack.Next == Lack::Step::Make ? RecipeOf(*lack.Part.Item) : nullptr; recipe && HasRoom(things::BenchFor(recipe->GetCraftPlace())))
            return {recipe, std::min((lack.Part.Count - 1) / std::max(recipe->GetAmount(), 1) + 1, recipe->MostInAnOrder())};
    return {};
}
static bool CanMake(Life&) { return IsAtHome() && FreeCells() > 0 && WhatToMake().recipe; }
static Routine Make(Life& life)
{
    // Chosen once, before the first wait, since the plan may change while the windows open.
    const auto [recipe, times] = WhatToMake();
    if (recipe->GetCraftPlace() == CraftPlaceTypes::Backpack)
        co_await Tap("btnCraft");
    else
        co_await Open(*things::BenchFor(recipe->GetCraftPlace()), "frameBlueprintCraft");
    const std::string name = recipe->GetLocalizedName();
    co_await FindInTabs("frameBlueprintList/filters", "frameBlueprintList/scroll", name);
    // The count is taken to start at 1. For 3 of at most 10 he taps "btnIncreaseCount" twice; for
    // 10 of 10 a single tap on "btnMaxCount" is enough.
    const bool isFull = times == recipe->MostInAnOrder();
    const char* more = isFull ? "btnMaxCount" : "btnIncreaseCount";
    for (int count = 1; count < times && IsWithinReach(more); count = isFull ? times : count + 1)
        co_await Tap(more);
    co_await Tap("frameBlueprintCraft/btnCraft");
    co_await Seconds(2);
    life.diary.Note("makes " + recipe->GetElementName());
    co_await CloseWindow();
}

// A bench that has finished something.
static Ref<things::BenchInteractionController> ReadyBench()
{
    for (const auto& bench : FindAll<things::BenchInteractionController>())
        if (bench->Queue() && bench->Queue()->IsDone())
            return bench;
    return nullptr;
}
static bool IsSomethingReady(Life&) { return IsAtHome() && FreeCells() > 0 && ReadyBench(); }
static Routine Fetch(Life&)
{
    co_await Open(ReadyBench().Object(), "frameBlueprintCraft");
    // Both conditions are tested before each tap, so he stops when his bags are full, even if
    // there is more to take.
    while (FreeCells() > 0 && IsWithinReach("btnTake"))
        co_await Tap("btnTake");
    co_await CloseWindow();
}

// ---------------------------------------------------------------- building
// Where he stands when he builds: here, or on any floor of the house. The game offers a free cell near him; if he can't build there, he tries elsewhere later.
static Vector3 WhereToStand()
{
    // With his own position in it, the list is never empty, so there is something to draw from
    // even without a floor.
    std::vector<Vector3> floors = {Here()};
    for (const auto& piece : FindAll<building::BrickBase>())
        if (piece->Model() && piece->ConstructionType() == ConstructionTypes::ConstructionFloor)
            floors.push_back(piece.Object().Position());
    return floors[size_t(SharedRandom().Range(0, int(floors.size())))];
}
// `given` yields 0 for a plan that hasn't failed yet, so only a recent failure holds it back.
static const BuildBlueprintAsset* WhatToBuild(Life& life)
{
    for (const Lack& lack : Plan())
        if (auto* plan = dynamic_cast<const BuildBlueprintAsset*>(lack.Part.Item); plan && lack.Next == Lack::Step::Make && life.given[plan->GetElementName()] < Time())
            return plan;
    return nullptr;
}
static bool CanBuild(Life& life) { return IsAtHome() && WhatToBuild(life); }
static Routine Build(Life& life)
{
    const BuildBlueprintAsset* plan = WhatToBuild(life);
    const ConstructionTypes type = plan->GetBuilding().GetModel()->constructionType;
    // Counted before he builds, because only a higher count afterwards proves that the piece
    // stands; the taps alone don't.
    const int before = Standing(type, type);
    co_await WalkTo(WhereToStand(), 0.7f);
    co_await Tap("btnBuild");
    const std::string name = plan->GetLocalizedName();
    co_await FindInTabs("buildingFilters/filters", "buildingReceipts/scroll", name);
    co_await Seconds(0.5f);
    if (IsWithinReach("buildingControls/btnBuild"))
        co_await Tap("buildingControls/btnBuild");
    co_await Seconds(1);
    // Still within reach when the game goes on placing pieces, or when this one found no place.
    if (IsWithinReach("buildingControls/btnCancel"))
        co_await Tap("buildingControls/btnCancel");
    co_await CloseWindow();
    const bool stands = Standing(type, type) > before;
    // After a failure at 500 seconds, WhatToBuild passes over this plan until 560 and offers the
    // next one. Later WhereToStand draws a spot anew.
    if (!stands)
        life.given[plan->GetElementName()] = Time() + 60;
    life.diary.Note((stands ? "builds " : "finds no place for ") + plan->GetElementName());
}

// The order matters, since the first habit whose time has come wins: finished things are fetched
// before new ones are ordered, and he builds only when there is nothing to fetch or make.
const std::vector<Habit> Making = {
    {"fetches", IsSomethingReady, Fetch},
    {"makes", CanMake, Make},
    {"builds", CanBuild, Build}};

}
