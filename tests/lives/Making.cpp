#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "game/building/BrickBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/UsableItems.h"
#include "game/quests/QuestsProxy.h"
#include "game/things/BenchInteractionController.h"
#include "tests/lives/Life.h"

// What one makes and builds at home.
namespace lives {

using namespace player;
using config::ConstructionTypes;
using config::CraftPlaceTypes;

static bool HasParts(const BlueprintAsset& recipe)
{
    return std::ranges::all_of(recipe.GetIngredients(), [](const Ingredient& part) { return Amount(Owned(), *part.Item) >= part.Count; });
}
static bool IsMaterial(const ItemAsset& asset) { return dynamic_cast<const ResourceItemAsset*>(&asset); }

// ---------------------------------------------------------------- what is to be built
static ConstructionTypes TypeOf(const BuildBlueprintAsset& plan) { return plan.GetBuilding().GetModel()->constructionType; }
static bool IsFurniture(ConstructionTypes type) { return type >= ConstructionTypes::FurnitureBox; }
template<class F> static int Standing(F counts)
{
    return int(std::ranges::count_if(FindAll<building::BrickBase>(), [&](const auto& piece) { return piece->Model() && counts(piece->ConstructionType()); }));
}
static int Floors() { return Standing([](ConstructionTypes type) { return type == ConstructionTypes::ConstructionFloor; }); }
// What found no place: how many floors there were then, and until when he doesn't try again.
struct Refusal { int floors; double until; };
static std::map<const BuildBlueprintAsset*, Refusal> refused;
static bool IsRefused(const BuildBlueprintAsset& plan)
{
    auto found = refused.find(&plan);
    return found != refused.end() && found->second.floors == Floors() && Time() < found->second.until;
}
// Floors carry all else, and boxes come before there is no room left. One wall is enough: more would stand round somebody's boxes.
static bool IsToBuild(const BuildBlueprintAsset& plan)
{
    const ConstructionTypes type = TypeOf(plan);
    if (!plan.IsShow() || plan.GetLevel() > Level() || plan.GetPlaceType() == config::BuildPlaceTypes::BrokenWall || IsRefused(plan))
        return false;
    switch (type)
    {
    case ConstructionTypes::ConstructionFloor: return Floors() < Standing(IsFurniture) * 3 / 2 + 3;
    case ConstructionTypes::ConstructionWindow: return false;
    case ConstructionTypes::FurnitureBox: return IsShortOfRoom();
    default: return Standing([&](ConstructionTypes each) { return each == type; }) == 0;
    }
}
// Chairs and walls leave enough for the next bench; floors don't, because it may have to stand there.
static bool LeavesEnoughForBench(const BuildBlueprintAsset& plan)
{
    return TypeOf(plan) >= ConstructionTypes::MachineBonfire || TypeOf(plan) == ConstructionTypes::FurnitureBox || TypeOf(plan) == ConstructionTypes::ConstructionFloor ||
           std::ranges::all_of(plan.GetIngredients(), [](const Ingredient& part) { return KeptForBench(*part.Item) == 0 || Amount(Owned(), *part.Item) >= part.Count + KeptForBench(*part.Item); });
}
// Benches come first, then a box that is needed, then what one hasn't built yet, then what one has known for longest. Whoever saves for a box
// builds nothing else.
static const BuildBlueprintAsset* WhatToBuild()
{
    auto rank = [](const BuildBlueprintAsset& plan) {
        const ConstructionTypes type = TypeOf(plan);
        const bool isNew = Standing([&](ConstructionTypes each) { return each == type; }) == 0;
        return std::tuple(type >= ConstructionTypes::MachineBonfire ? 0 : type == ConstructionTypes::FurnitureBox ? 1 : isNew ? 2 : 3, plan.GetLevel());
    };
    const BuildBlueprintAsset* best = nullptr;
    for (const auto& [id, plan] : The<ItemsDatabase>().BlueprintBuildings())
        if (IsToBuild(*plan) && (!best || rank(*plan) < rank(*best)) && (TypeOf(*plan) == ConstructionTypes::FurnitureBox || (HasParts(*plan) && LeavesEnoughForBench(*plan))))
            best = plan;
    return best && HasParts(*best) ? best : nullptr;
}

// ---------------------------------------------------------------- what is to be made
static Ref<things::BenchInteractionController> BenchFor(CraftPlaceTypes place)
{
    for (const auto& bench : FindAll<things::BenchInteractionController>())
        if (bench->CraftPlace() == place && bench->Queue())
            return bench;
    return nullptr;
}
static bool CanMakeThere(const CraftBlueprintAsset& recipe)
{
    if (recipe.GetCraftPlace() == CraftPlaceTypes::Backpack)
        return true;
    Ref<things::BenchInteractionController> bench = BenchFor(recipe.GetCraftPlace());
    return bench && bench->Queue()->QueueSize() < bench->Queue()->QueueMaxSize();
}
// Some bench has it in work, or ready.
static bool IsInMaking(const ItemAsset& asset)
{
    return std::ranges::any_of(FindAll<things::BenchInteractionController>(), [&](const auto& bench) {
        return bench->Queue() && std::ranges::any_of(bench->Queue()->GetAllList(), [&](const auto& order) { return &order->Blueprint.GetTarget() == &asset; });
    });
}
int Wished(const ItemAsset& material)
{
    int most = 0;
    auto look = [&](const BlueprintAsset& recipe) {
        for (const Ingredient& part : recipe.GetIngredients())
            if (part.Item == &material)
                most = std::max(most, part.Count);
    };
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (recipe->IsShow() && recipe->GetLevel() <= Level() && !IsMaterial(recipe->GetTarget()) && IsWanted(recipe->GetTarget(), Lasting()))
            look(*recipe);
    for (const auto& [id, plan] : The<ItemsDatabase>().BlueprintBuildings())
        if (IsToBuild(*plan))
            look(*plan);
    return most;
}
// Of it as it is.
static int NeededItself(const ItemAsset& material)
{
    const int lacks = LiftLacks(material);
    return std::max(Wished(material), lacks > 0 ? lacks + KeptFromLift(material) : 0);
}
int Needed(const ItemAsset& material)
{
    static int depth = 0;                                // things may be made of each other
    int needed = NeededItself(material);
    if (depth > 3)
        return needed;
    depth++;
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems()) // also for the planks that are still to be made
        if (IsMaterial(recipe->GetTarget()) && recipe->GetLevel() <= Level())
            for (const Ingredient& part : recipe->GetIngredients())
                if (part.Item == &material)
                    needed += part.Count * std::clamp(Needed(recipe->GetTarget()) - Amount(Owned(), recipe->GetTarget()), 0, 1000);
    depth--;
    return needed;
}
bool IsLacked(const ItemAsset& material) { return Amount(Owned(), material) < Needed(material); }
// Planks and bars are wanted for what is made of them, and leave enough of what they are made of. What the lift lacks comes first.
static bool IsMaterialWanted(const CraftBlueprintAsset& recipe)
{
    const bool isForLift = LiftLacks(recipe.GetTarget()) > 0;
    return IsLacked(recipe.GetTarget()) && std::ranges::all_of(recipe.GetIngredients(), [&](const Ingredient& part) {
        return Amount(Owned(), *part.Item) >= (isForLift ? LiftLacks(*part.Item) : std::min(NeededItself(*part.Item), 20)) + part.Count;
    });
}
// What the next bench takes isn't spent on clothes.
static const BuildBlueprintAsset* NextBench()
{
    const BuildBlueprintAsset* next = nullptr;
    for (const auto& [id, plan] : The<ItemsDatabase>().BlueprintBuildings())
        if (TypeOf(*plan) >= ConstructionTypes::MachineBonfire && IsToBuild(*plan) && (!next || plan->GetLevel() < next->GetLevel()))
            next = plan;
    return next;
}
int KeptForBench(const ItemAsset& material)
{
    if (const BuildBlueprintAsset* bench = NextBench())
        for (const Ingredient& part : bench->GetIngredients())
            if (part.Item == &material)
                return part.Count;
    return 0;
}
// What one dresses wounds with, wears, wields and carries things in comes before all else; belts and finer pieces can wait.
static bool IsUrgent(const CraftBlueprintAsset& recipe)
{
    const ItemAsset& target = recipe.GetTarget();
    auto* gear = dynamic_cast<const EquipableItemAsset*>(&target);
    const bool isFine = target.GetId() % 10 != 0;
    return recipe.IsShow() && recipe.GetLevel() <= Level() && (IsMedicine(target) || (gear && !isFine && gear->EquipmentSlot() != EquipmentSlot::Belt)) && IsWanted(target, Lasting());
}
// Without a backpack no trip pays: all that the first one takes is kept for it, and looked for before anything else.
static const CraftBlueprintAsset* MissingPack()
{
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (auto* pack = dynamic_cast<const ContainerItemAsset*>(&recipe->GetTarget()); pack && recipe->GetCraftPlace() == CraftPlaceTypes::Backpack && IsUrgent(*recipe))
            return recipe;
    return nullptr;
}
bool IsWithoutPack() { return MissingPack(); }
static bool TakesFromPack(const CraftBlueprintAsset& recipe)
{
    const CraftBlueprintAsset* pack = MissingPack();
    const bool isBandage = IsMedicine(recipe.GetTarget()) && Amount(Owned(), recipe.GetTarget()) == 0;
    return pack && pack != &recipe && !isBandage && std::ranges::any_of(recipe.GetIngredients(), [&](const Ingredient& part) {
        return std::ranges::any_of(pack->GetIngredients(), [&](const Ingredient& kept) { return kept.Item == part.Item && Amount(Owned(), *part.Item) < part.Count + kept.Count; });
    });
}
static bool TakesFromBench(const CraftBlueprintAsset& recipe)
{
    const bool isUseful = dynamic_cast<const ToolItemAsset*>(&recipe.GetTarget()) || dynamic_cast<const ConsumableItemAsset*>(&recipe.GetTarget());
    return !IsUrgent(recipe) && !(isUseful && Amount(Owned(), recipe.GetTarget()) == 0) && std::ranges::any_of(recipe.GetIngredients(), [](const Ingredient& part) {
        const int kept = KeptForBench(*part.Item);
        return kept > 0 && Amount(Owned(), *part.Item) < part.Count + kept;
    });
}
// How much of it is missing where so much of that is taken: of that itself, or of what it is made of, so many times over.
static int Missing(const ItemAsset& material, const ItemAsset& taken, int count, int steps = 3)
{
    const int lacks = count - Amount(Owned(), taken);
    if (lacks <= 0 || &taken == &material || steps == 0)
        return std::max(lacks, 0);
    int missing = 0;
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (&recipe->GetTarget() == &taken && recipe->GetLevel() <= Level())
            for (const Ingredient& part : recipe->GetIngredients())
                missing += Missing(material, *part.Item, part.Count * std::min(lacks, 1000), steps - 1);
    return missing;
}
// Something urgent can't be made for want of it; of what is used up, a few more.
static bool IsUrgent(const ItemAsset& material)
{
    return std::ranges::any_of(The<ItemsDatabase>().BlueprintItems(), [&](const auto& entry) {
        const CraftBlueprintAsset& recipe = *entry.second;
        const int times = recipe.GetTarget().IsStackable() ? 4 : 1;
        return IsUrgent(recipe) && std::ranges::any_of(recipe.GetIngredients(), [&](const Ingredient& part) { return Missing(material, *part.Item, part.Count * times) > 0; });
    });
}
bool IsSought(const ItemAsset& material)
{
    if (const CraftBlueprintAsset* pack = MissingPack(); pack && !HasParts(*pack))
        return std::ranges::any_of(pack->GetIngredients(), [&](const Ingredient& part) { return part.Item == &material && Amount(Owned(), material) < part.Count; });
    if (IsUrgent(material))
        return true;
    if (const BuildBlueprintAsset* bench = NextBench(); bench && !HasParts(*bench))
        return std::ranges::any_of(bench->GetIngredients(), [&](const Ingredient& part) { return Missing(material, *part.Item, part.Count) > 0; });
    return IsLacked(material);
}
std::string Plans()
{
    std::string plans;
    if (const CraftBlueprintAsset* pack = MissingPack())
        plans += pack->GetElementName() + " is missing; ";
    if (const BuildBlueprintAsset* bench = NextBench())
        plans += bench->GetElementName() + " is next; ";
    for (const auto& bench : FindAll<things::BenchInteractionController>())
        if (bench->Queue())
            for (const auto& order : bench->Queue()->GetAllList())
                plans += Format("{0} has {1}/{2} {3}{4}; ", bench.Object().Name(), order->CraftedCount, order->ItemsAmount, order->Blueprint.GetElementName(), bench->Queue()->IsCrafting() ? "" : " (rests)");
    for (const auto& [id, asset] : The<ItemsDatabase>().Items())
        if (IsMaterial(*asset) && IsSought(*asset))
            plans += Format(" {0} {1}/{2}", Amount(Owned(), *asset), Needed(*asset), asset->GetElementName());
    return plans;
}
// Of the qualities of one thing, whose ids stand in a row, the best that there is enough for.
static const CraftBlueprintAsset* Finest(const CraftBlueprintAsset& plain)
{
    const CraftBlueprintAsset* finest = &plain;
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (const int one = recipe->GetTarget().GetId(), other = finest->GetTarget().GetId(); one / 10 == other / 10 && one > other && dynamic_cast<const EquipableItemAsset*>(&recipe->GetTarget()) && recipe->IsShow() &&
            recipe->GetLevel() <= Level() && HasParts(*recipe) && !TakesFromPack(*recipe) && !TakesFromBench(*recipe))
            finest = recipe;
    return finest;
}
// What he reads that he can make now.
static const CraftBlueprintAsset* AskedFor()
{
    const quests::Lack lack = core::Game().Quests ? core::Game().Quests->Lacks() : quests::Lack();
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (lack.Next == quests::Lack::Step::Make && &recipe->GetTarget() == lack.Part.Item && HasParts(*recipe) && CanMakeThere(*recipe) && !IsInMaking(recipe->GetTarget()))
            return recipe;
    return nullptr;
}
static const CraftBlueprintAsset* WhatToMake()
{
    if (const CraftBlueprintAsset* asked = AskedFor())
        return asked;
    auto rank = [](const CraftBlueprintAsset& recipe) { return std::tuple(IsUrgent(recipe), IsMedicine(recipe.GetTarget()), KeptForBench(recipe.GetTarget()), recipe.GetLevel()); };
    const CraftBlueprintAsset* best = nullptr;
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        if (recipe->IsShow() && recipe->GetLevel() <= Level() && HasParts(*recipe) && CanMakeThere(*recipe) && !TakesFromPack(*recipe) && !TakesFromBench(*recipe) &&
            (IsMaterial(recipe->GetTarget()) ? IsMaterialWanted(*recipe) : IsWanted(recipe->GetTarget(), Lasting())) && !IsInMaking(recipe->GetTarget()) && (!best || rank(*recipe) > rank(*best)))
            best = recipe;
    return best ? Finest(*best) : nullptr;
}

// ---------------------------------------------------------------- making things
static std::optional<Vector2> FindInList(const std::string& list, const std::string& text)
{
    const std::string name = Replace(Replace(text, "\u00AD", ""), "\u00A0", " "); // where a line may break, and where not
    std::vector<SeenWidget> such = SeenWidgets();
    std::erase_if(such, [&](const SeenWidget& widget) { return widget.text != name || widget.path.find(list + "/") == std::string::npos; });
    return such.empty() ? std::nullopt : std::optional(TouchPoint(such.front()));
}
// It may have opened somewhere in its middle.
static Routine FlingToTop(const char* list)
{
    const Area area = FindWidget(list).area;
    const Vector2 reach{0, area.height * 0.4f};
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
    static std::map<std::string, std::string> known;
    std::ranges::stable_partition(kinds, [&](const std::string& kind) { return kind == known[name]; });
    for (const std::string& kind : kinds)
    {
        if (!IsWithinReach(kind))
            continue;
        co_await Tap(kind.c_str());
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
static bool CanMake(Life&) { return IsAtHome() && FreeCells() > 0 && WhatToMake(); }
static Routine Make(Life& life)
{
    const CraftBlueprintAsset* recipe = WhatToMake();
    if (recipe->GetCraftPlace() == CraftPlaceTypes::Backpack)
    {
        co_await Tap("btnCraft");
    }
    else
        co_await Open(BenchFor(recipe->GetCraftPlace()).Object(), "frameBlueprintCraft");
    const std::string name = recipe->GetLocalizedName();
    co_await FindInTabs("frameBlueprintList/filters", "frameBlueprintList/scroll", name);
    if (IsWithinReach("btnMaxCount") && dynamic_cast<const ResourceItemAsset*>(&recipe->GetTarget()))
        co_await Tap("btnMaxCount");
    co_await Tap("frameBlueprintCraft/btnCraft");
    co_await Seconds(2);
    life.diary.Note("makes " + recipe->GetElementName());
    co_await CloseWindow();
}

// What a bench has ready.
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
    while (FreeCells() > 0 && IsWithinReach("btnTake"))
        co_await Tap("btnTake");
    co_await CloseWindow();
}

// ---------------------------------------------------------------- building
// What is built comes where he stands, and mustn't shut in anything. Furniture gets the floor with the most room round it; for a wall he
// stands before the outermost floor, not behind it.
static std::set<std::pair<int, int>> unfit;              // spots where no floor could be laid
static std::pair<int, int> Spot(Vector3 place) { return {RoundToInt(place.x), RoundToInt(place.z)}; }
// Beside those that lie there already.
static Vector3 WhereToLayFloor()
{
    constexpr float Width = 2.5f;
    std::vector<Vector3> floors;
    for (const auto& piece : FindAll<building::BrickBase>())
        if (piece->Model() && piece->ConstructionType() == ConstructionTypes::ConstructionFloor)
            floors.push_back(piece.Object().Position());
    std::optional<Vector3> nearest;
    for (Vector3 floor : floors)
        for (Vector3 aside : {Vector3{Width, 0, 0}, {-Width, 0, 0}, {0, 0, Width}, {0, 0, -Width}})
            if (const Vector3 place = floor + aside; !unfit.contains(Spot(place)) && (!nearest || Distance(place, Here()) < Distance(*nearest, Here())) &&
                std::ranges::none_of(floors, [&](Vector3 other) { return Distance(other, place) < Width / 2; }))
                nearest = place;
    return nearest.value_or(Here());
}
static Vector3 WhereToStand(ConstructionTypes type)
{
    if (type == ConstructionTypes::ConstructionFloor)
        return WhereToLayFloor();
    const auto pieces = FindAll<building::BrickBase>();
    Vector3 best = Here();
    float most = 0.5f;
    for (const auto& floor : pieces)
    {
        if (!floor->Model() || floor->ConstructionType() != ConstructionTypes::ConstructionFloor)
            continue;
        Vector3 place = floor.Object().Position();
        float room = Length(place);                      // from the lift
        if (!IsFurniture(type))
            place += Normalized(place) * 3.f;
        else
            for (const auto& piece : pieces)
                if (piece->Model() && IsFurniture(piece->ConstructionType()))
                    room = std::min(room, Distance(place, piece.Object().Position()));
        if (room > most)
            most = room, best = place;
    }
    return best;
}
static bool CanBuild(Life&) { return IsAtHome() && WhatToBuild(); }
static Routine Build(Life& life)
{
    const BuildBlueprintAsset* plan = WhatToBuild();
    const Vector3 place = WhereToStand(TypeOf(*plan));
    co_await WalkTo(place, 0.7f);
    co_await Tap("btnBuild");
    const std::string name = plan->GetLocalizedName();
    co_await FindInTabs("buildingFilters/filters", "buildingReceipts/scroll", name);
    co_await Seconds(0.5f);
    auto count = [type = TypeOf(*plan)] { return Standing([&](ConstructionTypes each) { return each == type; }); };
    const int before = count();
    if (IsWithinReach("buildingControls/btnBuild"))
        co_await Tap("buildingControls/btnBuild");
    for (double end = Time() + 2; count() <= before && Time() < end;)
        co_await NextFrame();
    const bool stands = count() > before;
    if (IsWithinReach("buildingControls/btnCancel"))
        co_await Tap("buildingControls/btnCancel");
    co_await CloseWindow();
    if (!stands)
        refused[plan] = {Floors(), Time() + (TypeOf(*plan) == ConstructionTypes::ConstructionFloor ? 60 : 600)};
    if (!stands && TypeOf(*plan) == ConstructionTypes::ConstructionFloor)
        unfit.insert(Spot(place));
    life.diary.Note((stands ? "builds " : "finds no place for ") + plan->GetElementName());
}

const std::vector<Habit> Making = {
    {"fetches", IsSomethingReady, Fetch},
    {"makes", CanMake, Make},
    {"builds", CanBuild, Build}};

}
