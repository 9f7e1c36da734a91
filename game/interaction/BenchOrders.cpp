/*
 * Answers what the benches are making, what is ready and which bench is still to be built, at home
 * and elsewhere. At home the answers come from the benches in the scene, elsewhere from the saved
 * tables. The questions about things all go through one list of orders, those about benches
 * through the place where a recipe is crafted.
 */
#include "game/interaction/BenchOrders.h"
#include "game/config/balance/Construction.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/Qualities.h"
#include "game/save/tables/BuildingDb.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/Here.h"

namespace interaction {

static std::vector<Ordered> AllSaved()
{
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    std::vector<Ordered> all;
    // A row whose first parameter is no valid id is passed over, and so is an order whose recipe
    // the database does not have. An order for 5 with 2 made becomes 2 done and 3 left. There is
    // no bench object to point to here, hence the null.
    for (const save::SavedBrick& saved : save::MachineDb().Load())
        if (const std::optional<Guid> uuid = Guid::TryParse(saved.Params.front().ToText()))
            for (const player::QueueItem& order : player::CraftQueue::Known(*uuid))
                if (auto recipe = recipes.find(order.item); recipe != recipes.end())
                    all.push_back({recipe->second, order.count, order.total - order.count, nullptr});
    return all;
}
std::vector<Ordered> AllOrdered()
{
    if (world::IsIn(world::StageType::Home))
    {
        std::vector<Ordered> all;
        // A bench without a queue adds nothing.
        for (const Ref<BenchInteractionController>& bench : FindAll<BenchInteractionController>())
            for (const player::CraftQueue::Order& order : bench->Queue() ? bench->Queue()->GetAllList() : player::CraftQueue::Orders())
                all.push_back({&order->Blueprint, order->CraftedCount, order->ItemsAmount - order->CraftedCount, &bench.Object()});
        return all;
    }
    constexpr double Interval = 5;                       // seconds: reading the house takes a while
    // Shared by all calls away from home, so a change in the saved orders can show up to five
    // seconds late.
    static struct { Ref<world::StageManager> From; double ReadAt; std::vector<Ordered> All; } known;
    const double now = UnscaledTime();
    // Reads again without a stage, on another stage, when the clock is behind the last reading, or
    // when that is too old: a list read at 100 serves until 105.
    if (const Ref<world::StageManager> here = core::Game().StageManager; !here || here != known.From || now < known.ReadAt || now > known.ReadAt + Interval)
        known = {here, now, AllSaved()};
    return known.All;
}
int CountOrdered(const player::ItemAsset& thing)
{
    int amount = 0;
    for (const Ordered& each : AllOrdered())
        if (&each.Recipe->GetTarget() == &thing)
            amount += each.Done + each.Left;
    return amount;
}
bool IsAnyReady(const player::ItemAsset& thing)
{
    // One finished piece is enough, even if the rest of its order is still to be made.
    return std::ranges::any_of(AllOrdered(), [&thing](const Ordered& each) { return each.Done > 0 && &each.Recipe->GetTarget() == &thing; });
}
std::string SpellReady(const player::ItemAsset& thing, int count)
{
    if (count > 1 && thing.IsStackable())
        return ui::SpellAmount(thing.GetNameKey(), count);
    // Single things and those that do not stack show their rank, which is one above the rarity's
    // number: rarity 0 gives rank 1.
    return player::WithRank(ui::SpellInside(thing.GetNameKey(), count), int(thing.GetRarity()) + 1);
}

// ---------------------------------------------------------------- the benches themselves

static std::optional<config::CraftPlaceTypes> PlaceOf(const player::BuildingAsset& building)
{
    // Only machines have a place for crafting. Other buildings give nullopt, which equals no place
    // in the comparisons below.
    auto* machine = dynamic_cast<const config::BaseConstructionModel*>(building.GetModel());
    return machine ? std::optional(machine->craftPlaceType) : std::nullopt;
}
Ref<SceneObject> BenchFor(config::CraftPlaceTypes place)
{
    // The first match counts if several benches share a place.
    for (const Ref<BenchInteractionController>& bench : FindAll<BenchInteractionController>())
        if (bench->CraftPlace() == place)
            return &bench.Object();
    return nullptr;
}
static bool Stands(config::CraftPlaceTypes place)
{
    if (world::IsIn(world::StageType::Home))
        return bool(BenchFor(place));
    const auto& buildings = The<player::ItemsDatabase>().Buildings();
    // The check for the id comes first, so that saved buildings unknown to the database are
    // skipped and not looked up.
    return std::ranges::any_of(save::BuildingDataDb().Load(), [&](const save::SavedBrick& saved) { return buildings.contains(saved.BuildID) && PlaceOf(*buildings.at(saved.BuildID)) == place; });
}
const player::BuildBlueprintAsset* MissingBenchFor(config::CraftPlaceTypes place)
{
    // The first recipe whose building serves the place decides. Null therefore means that the
    // bench stands already, that no recipe builds one, or that the place is the backpack, which
    // needs no bench.
    for (const auto& [id, recipe] : The<player::ItemsDatabase>().BlueprintBuildings())
        if (place != config::CraftPlaceTypes::Backpack && PlaceOf(recipe->GetBuilding()) == place)
            return Stands(place) ? nullptr : recipe;
    return nullptr;
}

}
