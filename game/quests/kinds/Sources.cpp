/*
 * Works out where the player can get the things he lacks, and puts it into words together with a
 * place or bench to go to. SourceOf drives this: GatheredForEach breaks each thing down into raw
 * parts, less the parts that he owns or has on order, BestPlaceFor or NextWith finds a place for
 * them, and the Say functions write the sentences. AllWith and its callers answer the nearer
 * question of what he can go for where he is. Lookups about places that he has left are kept in
 * Remembered. StageIDs::Main stands for having no place to name.
 */
#include "game/quests/kinds/Sources.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/config/balance/DataBase.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/times/Age.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ResourceInteractionController.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/OnFoot.h"
#include "game/quests/kinds/Prey.h"
#include "game/quests/kinds/Remembered.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/LocationsDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/Here.h"
#include "game/world/LocationStageManagers.h"
#include "game/world/map/StageSettings.h"

namespace quests {

using core::StageIDs;
using player::Ingredient;
using ui::Localization;
using Things = std::vector<Ingredient>;

static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }

// ---------------------------------------------------------------- places

// What lies everywhere or is hunted has a text of its own.
bool HasCertainPlace(const player::ItemAsset& item) { return Localization::Get(item.GetElementName() + ".from").starts_with('['); }
// Resources and Amounts are read as parallel lists. An item that isn't listed gets an index past
// the end and so 0, as does one whose amount is missing: with Resources {4, 7} and Amounts {10},
// item 4 has 10 and item 7 has 0.
static int AmountIn(const Place& place, const player::ItemAsset& item)
{
    const size_t at = size_t(std::ranges::find(place.Resources, item.GetId()) - place.Resources.begin());
    return at < std::min(place.Resources.size(), place.Amounts.size()) ? place.Amounts[at] : 0;
}
static bool Has(const Place& place, const player::ItemAsset& item) { return AmountIn(place, item) > 0; }
const player::ItemAsset* KnownFor(StageIDs stage)
{
    const Place* place = world::BaseStageSettings::EntryOf(stage);
    const player::ItemAsset* best = nullptr;
    // The comparison is strict, so of equal amounts the first listed wins. A stage without an
    // entry gives an empty list and null, as does one that has nothing with a certain place.
    for (int id : place ? place->Resources : std::vector<int>())
        if (const player::ItemAsset& item = *The<player::ItemsDatabase>().Items().at(id); HasCertainPlace(item) && (!best || AmountIn(*place, item) > AmountIn(*place, *best)))
            best = &item;
    return best;
}
static bool IsHere(const Place& place)
{
    const Ref<world::StageManager> here = core::Game().StageManager;
    return here && here->StageID() == place.StageId;
}
// Standing before home isn't enough here, since BestPlaceFor lets home count as near only for
// small needs.
static bool IsHereOrBefore(const Place& place) { return IsHere(place) || (StageIDs(place.StageId) != StageIDs::Home && IsBefore(StageIDs(place.StageId))); }
// To whoever works on it, and not only to whoever builds in its place.
static bool Gives(const interaction::ResourceInteractionController& node, const player::ItemAsset& item)
{
    // The item is compared by the address of its asset. Callers rely on the check of
    // DamageableElement: they ask it for IsDead right after this has said yes.
    const auto* gives = node.ModelContainer() ? node.ModelContainer()->GetElement<interaction::ItemAssetProviderInteractionModelElement>() : nullptr;
    return gives && &gives->ItemAsset == &item && node.DamageableElement() && node.Object().GetInChildren<actors::PlayerTargetResource>(true);
}
static bool IsAnyHere(const player::ItemAsset& item)
{
    return std::ranges::any_of(FindAll<interaction::ResourceInteractionController>(), [&](const auto& each) { return Gives(*each, item) && !each->DamageableElement()->IsDead(); });
}
static bool IsSeen(const Place& place) { return IsHere(place) || IsAsItWas(StageIDs(place.StageId)); }
// Where he is; on the map, in the place that he would find as he left it.
template<class Thing> static std::vector<Ref<Thing>> AllSeen()
{
    // Off the map, or when no place was left, this is a plain search of the current scene.
    const Ref<world::StageManager> left = world::IsIn(world::StageType::Map) ? core::Game().Runner->Left() : nullptr;
    if (!left)
        return FindAll<Thing>();
    auto& seen = std::get<Remembered::Left<Thing>>(Remembered::Now().Seen);
    // The map's stage manager marks the age of the list: a different one means another visit to
    // the map, so the list is built again. An empty mark counts as never filled.
    if (!seen.Map || seen.Map != core::Game().StageManager)
    {
        seen.Map = core::Game().StageManager;
        seen.All = left.Object().GetAllInChildren<Thing>(true);
        std::erase_if(seen.All, [](const Ref<Thing>& each) { return !each.Object().ActiveSelf(); });
    }
    return seen.All;
}
static bool IsLeftIn(const Place& place, const player::ItemAsset& item)
{
    // One living node decides for yes. If there are nodes but all are dead, the item counts as
    // gathered and the boxes aren't asked. Only when no node of it is seen at all, though the
    // place lists the item, does a box that is left decide.
    bool isGathered = false;
    for (const Ref<interaction::ResourceInteractionController>& each : AllSeen<interaction::ResourceInteractionController>())
    {
        if (!Gives(*each, item))
            continue;
        if (!each->DamageableElement()->IsDead())
            return true;
        isGathered = true;
    }
    return !isGathered && Has(place, item) && std::ranges::any_of(AllSeen<interaction::LootContainerInteractionController>(), [](const auto& box) { return box->IsLeft(); });
}
static bool IsBody(const interaction::LootContainerInteractionController& box) { return bool(box.Object().Get<actors::PlayerTargetEnemyCorp>()); }
static bool HasAnyOf(const interaction::LootContainerInteractionController& box, const Things& things)
{
    // A box without a container counts as having nothing. Only the kinds of things matter here,
    // not their counts.
    return box.Container() && std::ranges::any_of(box.Container()->GetItems(), [&](const player::ItemPtr& item) { return std::ranges::find(things, &item->ItemAsset(), &Ingredient::Item) != things.end(); });
}
static std::vector<Ref<SceneObject>> FallenWith(const Things& things)
{
    std::vector<Ref<SceneObject>> bodies;
    for (const Ref<interaction::LootContainerInteractionController>& box : FindAll<interaction::LootContainerInteractionController>())
        if (IsBody(*box) && box->IsNew() && HasAnyOf(*box, things))
            bodies.push_back(box.Object());
    return bodies;
}
// Those that have some; or else any that may have some.
static std::vector<Ref<SceneObject>> BoxesFor(const Things& things)
{
    std::vector<Ref<SceneObject>> having, others;
    for (const Ref<interaction::LootContainerInteractionController>& box : FindAll<interaction::LootContainerInteractionController>())
        if (box->IsNew() && !box->IsEmptied())
        {
            // A body without any of the things is dropped altogether, while a plain box without
            // any goes to the second list, which is used only if the first stays empty.
            if (HasAnyOf(*box, things))
                having.push_back(box.Object());
            else if (!IsBody(*box))
                others.push_back(box.Object());
        }
    return having.empty() ? others : having;
}
// Whoever lives here or has fallen here has some.
static bool IsCarriedHere(const Place& place, const player::ItemAsset& item) { return Has(place, item) && (!AllOf(WhoHas(item)).empty() || !FallenWith({{&item, 1}}).empty()); }
// Main means that no journey is needed, because he is at home already.
StageIDs AtHome() { return world::IsIn(world::StageType::Home) ? StageIDs::Main : StageIDs::Home; }
static Ref<SceneObject> BenchOf(config::CraftPlaceTypes place)
{
    for (const Ref<interaction::BenchInteractionController>& bench : FindAll<interaction::BenchInteractionController>())
        if (bench->CraftPlace() == place)
            return &bench.Object();
    return nullptr;
}
bool HasRoomFor(const player::ItemAsset& item)
{
    const player::Inventory& things = *core::Game().Inventory;
    // Even a full inventory can take the item if the cell that suits it has a container.
    return !things.IsFull() || things.GetSuitableCell(item).Container;
}
static bool CanWorkOn(const interaction::ResourceInteractionController& node)
{
    // If no target is found, no tool is asked for and the answer is yes.
    const Ref<actors::PlayerTargetResource> target = node.Object().GetInChildren<actors::PlayerTargetResource>();
    return !target || actors::HasToolFor(*target);
}
// Something with a certain place isn't hunted, even if somebody carries it; AllWith falls back on
// its carriers at the end.
static bool IsHunted(const Ingredient& thing) { return !HasCertainPlace(*thing.Item) && HasRoomFor(*thing.Item) && !WhoHas(*thing.Item).empty(); }
Creatures HuntedFor(const Things& things)
{
    // A creature that leaves two of the things is entered twice.
    Creatures hunted;
    for (const Ingredient& thing : things)
        if (IsHunted(thing))
            std::ranges::move(WhoHas(*thing.Item), std::back_inserter(hunted));
    return hunted;
}
// Also whom he has brought down and not searched yet.
static std::vector<Ref<SceneObject>> AllHunted(Things things)
{
    // The list is a copy because it is cut down here. HuntedFor filters for itself, but FallenWith
    // would otherwise also return bodies that only have things with a certain place.
    std::vector<Ref<SceneObject>> all = AllOf(HuntedFor(things));
    std::erase_if(things, [](const Ingredient& thing) { return !IsHunted(thing); });
    std::ranges::move(FallenWith(things), std::back_inserter(all));
    return all;
}
std::vector<Ref<SceneObject>> AllWith(Things things)
{
    // Things without room are dropped first, so that he isn't led to what he couldn't take along.
    std::erase_if(things, [](const Ingredient& thing) { return !HasRoomFor(*thing.Item); });
    if (things.empty() || !actors::PlayerController::Current())
        return {};
    // Creatures, bodies and the living nodes that he can work on are collected together, without
    // an order among them; the nearest is picked later. The two steps further down are tried only
    // while this has found nothing.
    std::vector<Ref<SceneObject>> all = AllHunted(things);
    for (const Ref<interaction::ResourceInteractionController>& each : FindAll<interaction::ResourceInteractionController>())
        if (std::ranges::any_of(things, [&](const Ingredient& thing) { return Gives(*each, *thing.Item); }) && !each->DamageableElement()->IsDead() && CanWorkOn(*each))
            all.push_back(each.Object());
    const Ref<world::StageManager> here = core::Game().StageManager;
    const Place* place = here ? world::BaseStageSettings::EntryOf(StageIDs(here->StageID())) : nullptr;
    // Boxes come into question only if the entry of this place lists one of the things; otherwise
    // any box would be suggested for things that the place doesn't have.
    if (all.empty() && place && std::ranges::any_of(things, [&](const Ingredient& thing) { return AmountIn(*place, *thing.Item) > 0; }))
        all = BoxesFor(things);
    // Last come the creatures that carry things with a certain place, which IsHunted has ruled
    // out.
    if (all.empty())
        for (const Ingredient& thing : things)
            std::ranges::move(AllOf(WhoHas(*thing.Item)), std::back_inserter(all));
    return all;
}
Ref<SceneObject> PreyFor(const Things& things, const Ref<SceneObject>& former) { return NearestOnFoot(AllHunted(things), former); }
Ref<SceneObject> NearestOf(const Things& things, const Ref<SceneObject>& former) { return NearestOnFoot(AllWith(things), former); }
Ref<SceneObject> NearestToGather(const Ref<SceneObject>& former)
{
    std::vector<Ref<SceneObject>> all;
    for (const Ref<actors::PlayerTargetResource>& each : FindAll<actors::PlayerTargetResource>())
        if (actors::CanHarvest(*each))
            all.push_back(each->Transform());
    return NearestOnFoot(std::move(all), former);
}
// Until it has something again; none: never, or not for long.
static std::optional<int> MinutesUntilNew(const Place& place)
{
    // Rounded up, so that 10.2 minutes are told as 11 and he doesn't come too early.
    if (StageIDs(place.StageId) == StageIDs::GasStation)
        return int(std::ceil(world::GasStationStageManager::UntilNew().TotalMinutes()));
    // Once the save has a record of it, there is no time to tell, and BestPlaceFor passes it over
    // unless it can see something left there.
    if (StageIDs(place.StageId) == StageIDs::OldMine && save::LocationsDb::HasRecord(int(save::DatabaseLocation::OldMine)))
        return std::nullopt;
    // Zero means now. Home and places with a timer give no answer, so they are chosen only for
    // what is seen there.
    return place.OpenTimer > 0 || StageIDs(place.StageId) == StageIDs::Home ? std::nullopt : std::optional(0);
}
// A candidate of BestPlaceFor. Its first four members are filled by position there, so their order
// matters. Where stays null when no place was found.
struct Choice
{
    const Place* Where = nullptr;
    bool IsOpen = false;
    int Minutes = 0;
    Things Found;                                        // of what is looked for
    bool IsEmptied = false;                              // it has some again when he has been elsewhere
    bool IsCarried = false;                              // only by those who are here

    // Only such a place may become the goal in SourceOf; others are just told about.
    bool IsNow() const { return IsOpen && Minutes == 0 && !IsEmptied; }
};
// Where he is, or stands before on the map; else the one that can be entered, or can be first, has something now, and most of what is looked for. Passing
// places may be gone when one gets there, and home has no more than a tree or two: whoever has just left it goes back for a few pieces, and not for more.
static constexpr int OneTree = 6;                        // pieces
static Choice BestPlaceFor(const Things& things)
{
    Choice best;
    // Each count is measured by itself, not their sum: 6 and 6 are still few, but a single 7
    // isn't.
    const bool areFew = std::ranges::all_of(things, [](const Ingredient& thing) { return thing.Count <= OneTree; });
    auto isNear = [areFew](const Place& place) { return IsHereOrBefore(place) || (areFew && StageIDs(place.StageId) == StageIDs::Home && IsBefore(StageIDs::Home)); };
    // Compared from left to right, so a value matters only when all before it are equal. Open
    // beats closed, and among closed places the lowest level wins, as -5 is greater than -8. With
    // equal waiting, an emptied place where he stands loses to a full one elsewhere, but a near
    // one beats a farther one that has more. front() is valid, since candidates with an empty
    // Found are skipped before they are compared.
    auto worth = [&](const Choice& each) { return std::tuple(each.IsOpen, each.IsOpen ? 0 : -each.Where->Level, -each.Minutes, !each.IsEmptied, isNear(*each.Where), each.Found.size(), AmountIn(*each.Where, *each.Found.front().Item)); };
    for (const Place& place : The<config::RemoteConfig>().Map.Get()->Locations)
    {
        // Being near overrides the whole filter: a disabled place, one with a timer, or home is
        // considered only when isNear says so.
        if (!isNear(place) && (place.Disabled || place.OpenTimer > 0 || StageIDs(place.StageId) == StageIDs::Home))
            continue;
        Choice each{&place, PlayerLevel() >= place.Level, 0, {}};
        // Adds to Found and tells whether it holds anything. The calls below are chained so that
        // the next runs only if the former found nothing; otherwise a thing could be in Found
        // twice. Things without a certain place never get in, so a list of only these leaves Where
        // null.
        auto find = [&](bool (*has)(const Place&, const player::ItemAsset&)) {
            std::ranges::copy_if(things, std::back_inserter(each.Found), [&](const Ingredient& thing) { return HasCertainPlace(*thing.Item) && has(place, *thing.Item); });
            return !each.Found.empty();
        };
        bool isLeft = IsSeen(place) && find(IsLeftIn);
        each.IsCarried = !isLeft && IsHere(place) && find(IsCarriedHere);
        isLeft = isLeft || each.IsCarried;
        if (!isLeft && !find(Has))
            continue;
        // What is left there can be had at once, whatever the timer says.
        const std::optional<int> minutes = isLeft ? 0 : MinutesUntilNew(place);
        each.Minutes = minutes.value_or(0);
        // The place lists the thing, but he has seen that none of it is left.
        each.IsEmptied = !isLeft && IsSeen(place);
        // Without minutes it is no candidate. With equal worth the earlier place of the list
        // stays.
        if (minutes && (!best.Where || worth(each) > worth(best)))
            best = each;
    }
    return best;
}

static bool GrowsAtHome(const player::ItemAsset& item)
{
    const Place* home = world::BaseStageSettings::EntryOf(StageIDs::Home);
    // Being listed is enough here; the amount isn't looked at.
    return home && (std::ranges::find(home->Resources, item.GetId()) != home->Resources.end() || std::ranges::find(home->Items, item.GetId()) != home->Items.end());
}
// What lies there as he left it; with a new day it has grown again.
static bool IsAnyAtHome(const player::ItemAsset& item)
{
    const DateTime today = DeviceTime().ToLocal().Date();
    // If it last grew before today, everything counts as there again and the save needn't be read.
    // Without a stored time today is the default, so the records below decide.
    if (today > core::GetPast(The<save::PlayerDataDb>(), save::PP::LAST_RESOURSES_RESP_TIME, {}, today).Date())
        return GrowsAtHome(item);
    auto& known = Remembered::Now().Home;
    // Read again only under another stage manager than at the last reading, or when there is none.
    if (const Ref<world::StageManager> here = core::Game().StageManager; !here || here != known.From)
    {
        known.From = here;
        known.Things.clear();
        save::EnvironmentDb::GetRecords([&known](const std::string& name, int, Vector3, Vector3, const Value::List&) { known.Things.push_back(name); }, int(save::DatabaseLocation::Home));
    }
    return std::ranges::any_of(known.Things, [&](const std::string& name) { return name.starts_with(item.GetElementName()); }); // "stones" give stone
}
// How much of what he needs a visit there brings: 1 is enough.
static float ShareIn(const Place& place, const Ingredient& thing)
{
    // Items have no amounts, so being listed counts as enough.
    if (std::ranges::find(place.Items, thing.Item->GetId()) != place.Items.end())
        return 1;
    // With 3 lying there and 1.5 carried on average, a need of 6 gives 4.5 / 6 = 0.75. A count of
    // 0 is raised to 1, so that nothing is divided by zero.
    return (float(AmountIn(place, *thing.Item)) + CountCarriedIn(place, *thing.Item)) / float(std::max(thing.Count, 1));
}
// For what lies nearly everywhere or is hunted, but isn't here. On the map it stays the place that he was told, unless he stands before another one, or now needs more than it has. Main: some is.
static StageIDs NextWith(const Ingredient& thing)
{
    const player::ItemAsset& item = *thing.Item;
    if (!AllWith({{&item, 1}}).empty())
        return StageIDs::Main;
    auto share = [&thing](const Place& place) { return ShareIn(place, thing); };
    const Place* left = world::BaseStageSettings::EntryOf(The<save::Whereabouts>().Left());
    if (left && IsAsItWas(StageIDs(left->StageId)) && CountCarriedIn(*left, item) >= float(thing.Count))
        return StageIDs(left->StageId);                  // those whom he has just left there have enough
    std::map<int, StageIDs>& told = Remembered::Now().Told;
    // Off the map he isn't held to what he was told before. On it, the former place is kept only
    // if it covers the whole need: 4 there for a need of 5 is a share of 0.8, and BestPlace
    // chooses afresh.
    const Place* former = world::IsIn(world::StageType::Map) ? world::BaseStageSettings::EntryOf(told[item.GetId()]) : nullptr;
    const StageIDs place = BestPlace(share, former && share(*former) >= 1 ? StageIDs(former->StageId) : StageIDs::Main);
    // A place that he merely stands before isn't written down, so the former one can be named
    // again when he walks on.
    if (!IsBefore(place))
        told[item.GetId()] = place;
    // Home goes before the place that was found if some still lies there. It doesn't when he is at
    // home, or has just left it and has another place to go to: he would be sent straight back.
    const bool comesFromHome = AtHome() == StageIDs::Main || (IsJustLeft(StageIDs::Home) && place != StageIDs::Main);
    return !comesFromHome && IsAnyAtHome(item) ? StageIDs::Home : place;
}

// ---------------------------------------------------------------- what is made

// None for what is rather found, or can't be made yet.
static const player::CraftBlueprintAsset* RecipeOf(const player::ItemAsset& item)
{
    constexpr int WorthAJourney = 30;                    // pieces
    for (const auto& [id, recipe] : The<player::ItemsDatabase>().BlueprintItems())
        if (&recipe->GetTarget() == &item)
        {
            // Asked for a single piece, so the rule for small needs applies and home counts as
            // near when he stands before it.
            const Choice found = BestPlaceFor({{&item, 1}});
            const bool isPlenty = found.Where && found.IsNow() && AmountIn(*found.Where, item) >= WorthAJourney;
            // With 30 pieces to be had now, the item is gathered and not made; with 29 the recipe
            // wins, if he has its level. When no place is found, the recipe is returned even above
            // his level, because there is nothing else to name.
            return isPlenty || (found.Where && recipe->GetLevel() > PlayerLevel()) ? nullptr : recipe;
        }
    return nullptr;
}
// Rounds up to whole runs of the recipe: 5 pieces at 2 a run are (5 + 1) / 2 = 3 runs. GetAmount
// has to be above 0.
static int TimesFor(const player::CraftBlueprintAsset& recipe, int amount) { return (amount + recipe.GetAmount() - 1) / recipe.GetAmount(); }
// Those that he doesn't own yet.
static Things PartsFor(const player::CraftBlueprintAsset& recipe, int amount)
{
    // With 3 of a part per run, 3 runs and 4 owned, 5 are left to get. Parts that are fully
    // covered don't appear in the list.
    const int times = TimesFor(recipe, amount);
    Things parts;
    for (const Ingredient& part : recipe.GetIngredients())
        if (const int left = part.Count * times - player::CountOwned(part.Item->GetId()); left > 0)
            parts.push_back({part.Item, left});
    return parts;
}
// What he owns and what benches make for him: each piece of it goes into one thing only.
class Stock
{
public:
    // How much of a part is left to come by.
    int TakeFrom(const player::ItemAsset& part, int count)
    {
        // The first request for a part loads the spare amount, later ones draw on the rest. With 4
        // owned and 2 ordered, a request for 5 returns 0 and leaves 1; the next one for 3 takes
        // that 1 and returns 2.
        const auto [spare, isNew] = left.try_emplace(&part, 0);
        if (isNew)
            spare->second = player::CountOwned(part.GetId()) + CountOrdered(part);
        const int taken = std::min(spare->second, count);
        spare->second -= taken;
        return count - taken;
    }

private:
    // Keyed by the address of the asset, so it only lasts as long as one calculation and isn't
    // kept.
    std::map<const player::ItemAsset*, int> left;
};
static void AddGathered(Things& to, const Ingredient& thing, Stock& stock)
{
    // thing.Count is what is still lacking, so the thing itself isn't taken from the stock, only
    // its parts are. The way down ends at things without a recipe, which requires that recipes
    // don't lead back to themselves.
    if (const player::CraftBlueprintAsset* recipe = RecipeOf(*thing.Item))
    {
        const int times = TimesFor(*recipe, thing.Count);
        for (const Ingredient& part : recipe->GetIngredients())
            if (const int left = stock.TakeFrom(*part.Item, part.Count * times); left > 0)
                AddGathered(to, {part.Item, left}, stock);
        return;
    }
    // The same raw part is summed over all branches: 4 for one and 3 for another become a single
    // entry of 7.
    auto same = std::ranges::find(to, thing.Item, &Ingredient::Item);
    same != to.end() ? void(same->Count += thing.Count) : to.push_back(thing);
}
std::vector<Ingredient> NeededFor(const Ingredient& thing)
{
    // Unlike GatheredFor this keeps the steps between: first the thing, then each lacking part
    // followed by its own parts. An item that two parts need appears twice.
    Things needed{thing};
    if (const player::CraftBlueprintAsset* recipe = RecipeOf(*thing.Item))
        for (const Ingredient& part : PartsFor(*recipe, thing.Count))
            std::ranges::move(NeededFor(part), std::back_inserter(needed));
    return needed;
}
int UsedUp(const player::ItemAsset& part, const Ingredient& made)
{
    // A count of 0 or less ends the recursion; it comes up when he owns or has ordered enough of
    // an ingredient.
    const player::CraftBlueprintAsset* recipe = made.Count > 0 ? RecipeOf(*made.Item) : nullptr;
    int used = 0;
    for (const Ingredient& each : recipe ? recipe->GetIngredients() : Things())
    {
        const int count = each.Count * TimesFor(*recipe, made.Count);
        // The part itself counts in full. Of another ingredient only those still to be made use up
        // more of it: if 3 are needed, 1 is owned and none is ordered, the parts for 2 are
        // counted.
        used += each.Item == &part ? count : UsedUp(part, {each.Item, count - player::CountOwned(each.Item->GetId()) - CountOrdered(*each.Item)});
    }
    return used;
}
std::vector<Ingredient> StillNeeded(const std::vector<Ingredient>& needed, const std::function<int(const player::ItemAsset&)>& count)
{
    Things missing;
    for (const Ingredient& thing : needed)
    {
        // What the other needs will use up isn't free for this one. Say 10 logs and 2 planks are
        // needed, a plank takes 3 logs, and he has 12 logs and no planks: 6 logs go into planks, 6
        // remain, and 4 are still missing.
        int used = 0;
        for (const Ingredient& other : needed)
            if (const int lacking = other.Count - count(*other.Item); &other != &thing && lacking > 0)
                used += UsedUp(*thing.Item, {other.Item, lacking - CountOrdered(*other.Item)});
        if (const int left = thing.Count - std::max(count(*thing.Item) - used, 0); left > 0)
            missing.push_back({thing.Item, left});
    }
    return missing;
}
Ref<SceneObject> OwnBox(const std::function<bool(const player::ContainerModel&)>& isWanted)
{
    // Takes the first box that fits, not the nearest one.
    for (const Ref<interaction::StorageInteractionController>& box : FindAll<interaction::StorageInteractionController>())
        if (const Ref<player::ContainerModel> things = box->Container(); things && isWanted(*things))
            return box.Object();
    return nullptr;
}
// Rarity is read from the item's level. The sort is stable, so callers can put things of equal
// level in an order of their own beforehand.
static void PutRarestFirst(std::span<Ingredient> things) { std::ranges::stable_sort(things, std::greater(), [](const Ingredient& thing) { return thing.Item->GetLevel(); }); }
std::vector<Ingredient> GatheredFor(const Ingredient& thing)
{
    return GatheredForEach({thing}).front();
}
std::vector<Things> GatheredForEach(const Things& things)
{
    // Entry i of the result belongs to things[i], which SourceOf relies on. One stock serves them
    // in this order, so earlier things get what he owns first.
    std::vector<Things> all;
    Stock stock;
    for (const Ingredient& thing : things)
    {
        AddGathered(all.emplace_back(), thing, stock);
        PutRarestFirst(all.back());
    }
    return all;
}

// ---------------------------------------------------------------- the words

// "alloy ore (6 more)"
static std::string SayLeft(const std::string& what, int count) { return Format(Localization::Get("quest.part"), what, count); }
// "boxes, walker and crawler". Empty: it can be gathered, or nobody is known to have any.
static std::string SayWhoHas(const Things& things)
{
    constexpr size_t Most = 3;
    if (std::ranges::any_of(things, [](const Ingredient& thing) { return IsAnyHere(*thing.Item); }))
        return "";
    std::vector<std::string> names;
    auto isBoxWithSome = [&](const auto& box) { return box->IsNew() && !IsBody(*box) && HasAnyOf(*box, things); };
    // Boxes and bodies use up two of the three names, so that with both of them at most one
    // creature is told.
    if (std::ranges::any_of(FindAll<interaction::LootContainerInteractionController>(), isBoxWithSome))
        names.push_back(Localization::Get("quest.has_here.boxes"));
    if (!FallenWith(things).empty())
        names.push_back(Localization::Get("quest.has_here.dead"));
    Creatures having;
    for (const Ingredient& thing : things)
        std::ranges::move(WhoHas(*thing.Item), std::back_inserter(having));
    // The names follow the order of the game's data. Kinds with the same spelled name are told
    // once, and those with nobody alive here are left out.
    for (const config::EnemyModel& each : The<player::ItemsDatabase>().Source().Enemies)
    {
        const core::StringPoolIdentifier kind(each.prefabId);
        const std::string name = ui::SpellInside(each.getNameKey(), 1);
        if (names.size() < Most && std::ranges::find(having, kind) != having.end() && std::ranges::find(names, name) == names.end() && !AllOf({kind}).empty())
            names.push_back(name);
    }
    return ui::SpellList(names);
}
// "The stone waste has alloy ore (6 more) and coal (2 more) for that"
static std::string SayPlace(const Choice& place, const std::string& purpose, bool areParts)
{
    std::vector<std::string> names;
    for (const Ingredient& part : place.Found)
    {
        const std::string name = ui::SpellInside(part.Item->GetNameKey(), 2);
        names.push_back(areParts ? SayLeft(name, part.Count) : name);
    }
    std::string what = ui::SpellList(names);
    // Carriers are named only for a plain thing in the place where he is. An empty answer falls
    // through to the text about the place.
    const std::string who = purpose.empty() && !areParts && IsHere(*place.Where) ? SayWhoHas(place.Found) : "";
    if (!who.empty())
        return Format(Localization::Get("quest.has_here"), what, who);
    if (!purpose.empty())
        what += " " + purpose;
    const std::string line = Format(Localization::Get(place.IsCarried ? "quest.has_carried" : "place." + core::PlaceName(StageIDs(place.Where->StageId)) + ".has"), what);
    // At most one addition is made: a missing level hides the waiting time, and that hides that
    // the place is emptied.
    if (!place.IsOpen)
        return Format(Localization::Get("quest.has_from"), line, place.Where->Level);
    if (place.Minutes > 0)
        return Format(Localization::Get("quest.has_again"), line, place.Minutes);
    return place.IsEmptied ? Format(Localization::Get("quest.has_later"), line) : line;
}
// At home it grows again with the new day: whoever reads that shortly before needn't go far.
static std::string SayNoneHere(const player::ItemAsset& item, const std::string& things)
{
    constexpr double Soon = 15;                          // minutes
    // Local time, as in IsAnyAtHome, so both see the same midnight. At 23:50 ten minutes are left,
    // which is less than 15, and 9.2 minutes are told as 10.
    const DateTime now = DeviceTime().ToLocal();
    const double left = (now.Date() + TimeSpan::FromDays(1) - now).TotalMinutes();
    const bool growsSoon = AtHome() == StageIDs::Main && left < Soon && GrowsAtHome(item);
    return growsSoon ? Format(Localization::Get("quest.grows_soon"), things, int(std::ceil(left))) : Format(Localization::Get("quest.none_here"), things);
}
// "Boars and deer have bones (6 more). On the map: Quiet forest"; without a count nothing is left to say of it.
static std::string SayWhere(const player::ItemAsset& item, StageIDs next, int count)
{
    auto sayCounted = [count](const std::string& text) { return count > 0 ? SayLeft(text, count) : text; };
    const std::string from = sayCounted(Localization::Get(item.GetElementName() + ".from"));
    if (next == StageIDs::Main)
        return from;
    // For what creatures leave, the text on who has it stays in front, because the place alone
    // wouldn't tell him whom to look for.
    if (!WhoHas(item).empty())
        return from + ". " + SayPlace(next);
    const std::string things = ui::SpellInside(item.GetNameKey(), 2);
    if (world::IsIn(world::StageType::Map))              // nothing is here
        return next == StageIDs::Home || IsAsItWas(next) ? SayPlace(next) : Format(Localization::Get("place." + core::PlaceName(next) + ".has"), sayCounted(things));
    const Place* place = world::BaseStageSettings::EntryOf(next);
    const bool isAnyHere = IsAnyHere(item), isNextHere = place && IsHere(*place);
    if (isAnyHere && isNextHere)                         // he only lacks the tool for it
        return from;
    // That there is none here is said only if no node of it stands here and the next place isn't
    // this one; otherwise the sentence would contradict what he sees.
    return (isAnyHere || isNextHere ? "" : SayNoneHere(item, things) + ". ") + SayPlace(next);
}
// Each part is told, since whoever hears of one throws the others away.
static Source SourceOf(const Ingredient& thing, Things parts, bool isOnlyOne)
{
    // No parts means that all material is covered. RecipeOf isn't null then, because a thing
    // without a recipe is listed as its own part.
    if (parts.empty())
    {
        const config::CraftPlaceTypes place = RecipeOf(*thing.Item)->GetCraftPlace();
        const std::string bench = Localization::Get(Format("window.craft.at.{0}", place));
        // What is made in the backpack needs no journey. For the rest the bench is null where none
        // stands, and the place has to lead him.
        const StageIDs where = place == config::CraftPlaceTypes::Backpack ? StageIDs::Main : AtHome();
        const std::string line = isOnlyOne ? Format(Localization::Get(thing.Count == 1 ? "quest.make_that" : "quest.make_those"), bench) : Format(Localization::Get("quest.make"), bench, ui::SpellAmount(thing.Item->GetNameKey(), thing.Count));
        return {line, true, true, where, BenchOf(place)};
    }
    std::string purpose;
    // A thing without a recipe comes as its own single part; then neither a purpose nor a count is
    // told.
    const bool areParts = parts.front().Item != thing.Item;
    if (areParts)
        purpose = isOnlyOne ? Localization::Get("quest.for_that") : Format(Localization::Get("quest.for"), ui::SpellInside(thing.Item->GetNameKey(), 2));
    Source source{"", true};
    // Each turn removes at least one part, either the front one or those that the place has, so
    // the loop ends. The line grows with each turn, while the goal is set once, by the first turn
    // that has one.
    while (!parts.empty())
    {
        const Choice place = BestPlaceFor(parts);
        if (!source.Line.empty())
            source.Line += ". ";
        if (!place.Where)                                // they lie everywhere, or are hunted
        {
            const player::ItemAsset& item = *parts.front().Item;
            const StageIDs next = source.Place == StageIDs() && !source.Bench ? NextWith(parts.front()) : StageIDs::Main;
            source.Line += SayWhere(item, next, areParts ? parts.front().Count : 0);
            if (next != StageIDs::Main)
                source.Place = next;
            parts.erase(parts.begin());
            continue;
        }
        // ToolFor is asked only when NewToolFor has nothing to say.
        const Advice spare = NewToolFor(place.Found.front()), tool = spare.Line.empty() ? ToolFor(*place.Found.front().Item) : spare;
        if (!tool.Line.empty())                          // first he needs that, and the arrow leads there
            source.Line += tool.Line.substr(2) + ". ";
        // The purpose is told with the first place only; exchange leaves it empty for the
        // following ones.
        source.Line += SayPlace(place, std::exchange(purpose, ""), areParts);
        const bool isNow = place.IsNow();
        // A single place that is closed, waiting or emptied makes the whole source one for later,
        // and the caller goes on to the next thing.
        source.IsNow = source.IsNow && isNow;
        // The tool's goal goes before the place, which he could not make use of without it. If the
        // tool names neither place nor bench, the place itself becomes the goal below.
        if (isNow && source.Place == StageIDs() && !source.Bench)
            source.Place = tool.Place, source.Bench = tool.Bench;
        if (isNow && source.Place == StageIDs() && !source.Bench)
            source.Place = StageIDs(place.Where->StageId);
        std::erase_if(parts, [&](const Ingredient& part) { return std::ranges::find(place.Found, part) != place.Found.end(); });
    }
    return source;
}
Source SourceOf(std::vector<Ingredient> things, bool areOthersTold)
{
    const bool isOnlyOne = things.size() == 1 && !areOthersTold;
    // Broken down before anything is erased or sorted, so that the indices still match below.
    // things mustn't be empty, since its front is used at the end.
    const std::vector<Things> gathered = GatheredForEach(things);
    std::map<const player::ItemAsset*, Things> parts;
    for (size_t i = 0; i < things.size(); i++)
        parts[things[i].Item] = gathered[i];
    // He reads how many logs he needs in all, also those for the bars.
    auto isToldItself = [&parts](const Ingredient& part) { return parts.contains(part.Item); };
    // Takes out of each made thing the parts that are on the list themselves, and drops the thing
    // if nothing else remains. With logs on the list, bars made of logs alone vanish, while bars
    // of logs and ore stay with the ore.
    std::erase_if(things, [&](const Ingredient& thing) {
        Things& own = parts[thing.Item];
        const bool isMade = own != Things{thing} && !own.empty();
        return isMade && std::erase_if(own, isToldItself) > 0 && own.empty();
    });
    auto isSomeHere = [&parts](const Ingredient& thing) { return !AllWith(parts[thing.Item]).empty(); };
    // This is a view into things, so nothing may be added or erased from here on. A thing that
    // only has to be made has no parts and counts as elsewhere.
    const std::span<Ingredient> elsewhere(std::ranges::stable_partition(things, isSomeHere)); // what is as rare as others is taken where it stands
    // At home and on the map rarity decides first, and what is here goes first only among things
    // of equal level.
    if (world::IsIn(world::StageType::Home) || world::IsIn(world::StageType::Map))
        PutRarestFirst(things);
    else                                                 // and out there all of it, before he goes further
        PutRarestFirst(std::span(things).first(things.size() - elsewhere.size())), PutRarestFirst(elsewhere);
    // The first thing that can be had now wins over a rarer one that has to wait. If none can, the
    // first is told with its level or waiting time.
    for (const Ingredient& thing : things)
        if (Source source = SourceOf(thing, parts[thing.Item], isOnlyOne); source.IsNow)
            return source;
    return SourceOf(things.front(), parts[things.front().Item], isOnlyOne);
}
std::string SayUnknown(const Things& things, const std::string& said)
{
    std::string line;
    for (const Ingredient& thing : things)
    {
        const bool isTold = said.find(ui::SpellInside(thing.Item->GetNameKey(), 2)) != std::string::npos;
        // Passes over what was named already, what he owns at least one of, and what is to be
        // made, for which GatheredFor returns something other than the thing itself.
        if (isTold || player::CountOwned(thing.Item->GetId()) > 0 || GatheredFor(thing) != Things{thing})
            continue;
        const Choice place = HasCertainPlace(*thing.Item) ? BestPlaceFor({thing}) : Choice();
        const std::string from = place.Where ? SayPlace(place, "", false) : Localization::Get(thing.Item->GetElementName() + ".from");
        // Each addition starts with a full stop and a space, so the result can be appended
        // directly; it is empty when there is nothing new.
        if (said.find(from) == std::string::npos)
            line += ". " + from;
    }
    return line;
}
static void AddMaterials(std::vector<const player::ItemAsset*>& to, const player::ItemAsset& item)
{
    // Neither amounts nor the stock matter here, so materials that he owns are listed too. Each is
    // entered once, however many recipes need it.
    if (const player::CraftBlueprintAsset* recipe = RecipeOf(item))
        for (const Ingredient& part : recipe->GetIngredients())
            AddMaterials(to, *part.Item);
    else if (std::ranges::find(to, &item) == to.end())
        to.push_back(&item);
}
std::vector<const player::ItemAsset*> MaterialsOf(const Things& things)
{
    std::vector<const player::ItemAsset*> materials;
    for (const Ingredient& thing : things)
        AddMaterials(materials, *thing.Item);
    // Highest level first; equals stay in the order in which the recipes named them.
    std::ranges::stable_sort(materials, std::greater(), &player::ItemAsset::GetLevel);
    return materials;
}

}
