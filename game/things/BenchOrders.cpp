/*
 * Tells what is being made and which benches stand, wherever the player is. At home the benches in
 * the scene are asked; elsewhere the answers come from the save, through a copy that Saved keeps
 * for a short time. AllOrdered lists the orders, and MissingBenchFor and IsMadeAnywhere combine
 * the standing benches with the recipes for building them.
 */
#include "game/things/BenchOrders.h"
#include "game/config/balance/Construction.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/tables/BuildingDb.h"
#include "game/things/BenchInteractionController.h"
#include "game/world/Here.h"
#include <set>

namespace things {

// Empty when the building is unknown or isn't a construction, which differs from a construction
// whose place is None.
static std::optional<config::CraftPlaceTypes> PlaceOf(int buildingId)
{
    const auto& buildings = The<player::ItemsDatabase>().Buildings();
    auto* machine = buildings.contains(buildingId) ? dynamic_cast<const config::BaseConstructionModel*>(buildings.at(buildingId)->GetModel()) : nullptr;
    return machine ? std::optional(machine->craftPlaceType) : std::nullopt;
}

// The benches as they were saved, for the time when the player isn't at home.
namespace {
struct House
{
    std::vector<Ordered> Orders;
    std::set<config::CraftPlaceTypes> Benches;
};
}
static House Read()
{
    House house;
    for (const save::SavedBrick& saved : save::BuildingDataDb().Load())
        if (const auto place = PlaceOf(saved.BuildID))
            house.Benches.insert(*place);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    // The first parameter of a machine is read as the Guid of its queue; a machine where it isn't
    // a Guid is passed over. An order with 4 of 10 made is kept as 4 and 6, without a bench
    // object, and one with an unknown recipe is dropped.
    for (const save::SavedBrick& saved : save::MachineDb().Load())
        if (const std::optional<Guid> uuid = Guid::TryParse(saved.Params.front().ToText()))
            for (const player::QueueItem& order : player::CraftQueue::Known(*uuid))
                if (auto recipe = recipes.find(order.item); recipe != recipes.end())
                    house.Orders.push_back({recipe->second, order.count, order.total - order.count, nullptr});
    return house;
}
// The reference shows the kept copy, which a later call may replace, so take what you need from it
// at once.
static const House& Saved()
{
    constexpr double Interval = 5;                       // seconds: reading it takes a while
    static struct { Ref<world::StageManager> From; double ReadAt; House As; } known;
    const double now = UnscaledTime();
    // Read at 100, the copy serves until 105 on the same stage. It is read anew at 105.1, at 99
    // because the clock is behind it, after a change of stage, and each time there is no stage.
    if (const Ref<world::StageManager> here = core::Game().StageManager; !here || here != known.From || now < known.ReadAt || now > known.ReadAt + Interval)
        known = {here, now, Read()};
    return known.As;
}
static std::vector<Ordered> Here()
{
    std::vector<Ordered> all;
    for (const Ref<BenchInteractionController>& bench : FindAll<BenchInteractionController>())
        for (const player::CraftQueue::Order& order : bench->Queue() ? bench->Queue()->GetAllList() : player::CraftQueue::Orders())
            all.push_back({&order->Blueprint, order->CraftedCount, order->ItemsAmount - order->CraftedCount, &bench.Object()});
    return all;
}
std::vector<Ordered> AllOrdered()
{
    std::vector<Ordered> all = world::IsIn(world::StageType::Home) ? Here() : Saved().Orders;
    // Orders with finished pieces come first, and both groups keep their order: 0, 3, 0, 1 done
    // becomes 3, 1, 0, 0.
    std::ranges::stable_partition(all, [](const Ordered& each) { return each.Done > 0; });
    return all;
}
Ref<SceneObject> BenchFor(config::CraftPlaceTypes place)
{
    for (const Ref<BenchInteractionController>& bench : FindAll<BenchInteractionController>())
        if (bench->CraftPlace() == place)
            return &bench.Object();
    return nullptr;
}
static bool Stands(config::CraftPlaceTypes place) { return world::IsIn(world::StageType::Home) ? bool(BenchFor(place)) : Saved().Benches.contains(place); }
static bool TakesBench(config::CraftPlaceTypes place) { return place != config::CraftPlaceTypes::None && place != config::CraftPlaceTypes::Backpack; }
static const player::BuildBlueprintAsset* RecipeFor(config::CraftPlaceTypes place)
{
    const auto& recipes = The<player::ItemsDatabase>().BlueprintBuildings();
    // Takes the first recipe that is shown. A building without a place gives an empty optional,
    // which equals no place, so it drops out here.
    const auto bench = std::ranges::find_if(recipes, [place](const auto& each) { return each.second->IsShow() && PlaceOf(each.second->GetBuilding().GetId()) == place; });
    return bench == recipes.end() ? nullptr : bench->second;
}
// None can mean that no bench is needed, that one stands, or that no shown recipe builds one.
// IsMadeAnywhere is false only in the last case.
const player::BuildBlueprintAsset* MissingBenchFor(config::CraftPlaceTypes place) { return !TakesBench(place) || Stands(place) ? nullptr : RecipeFor(place); }
// A bench that already stands is enough, even when its recipe isn't shown.
bool IsMadeAnywhere(config::CraftPlaceTypes place) { return !TakesBench(place) || RecipeFor(place) || Stands(place); }

}
