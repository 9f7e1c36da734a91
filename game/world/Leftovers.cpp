/*
 * Goes through the records kept for a place and sums them up in three flags. The flags only ever
 * go from false to true, so the order of the records doesn't matter.
 */
#include "game/world/Leftovers.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/SpawnDb.h"

namespace world {

// Of boxes their containers are kept, of what is gathered how much is left; of mere scenery nothing.
static void Count(Leftovers& left, const Value::List& kept)
{
    // The first value that reads as a Guid makes the record a box, and nothing else in it is
    // looked at. A container that isn't found counts as empty.
    for (const Value& each : kept)
        if (const std::optional<Guid> uuid = Guid::TryParse(each.ToText()))
        {
            const Ref<player::ContainerModel> box = core::Game().Inventory->GetContainer(*uuid);
            left.InBoxes = left.InBoxes || (box && !box->IsEmpty());
            return;
        }
    // Without a Guid, {"", "3"} means there is something to gather, and {""} or an empty list
    // means nothing.
    left.ToGather = left.ToGather || std::ranges::any_of(kept, [](const Value& each) { return !each.ToText().empty(); });
}
Leftovers LeftoversIn(save::DatabaseLocation place)
{
    const bool hasTrolley = place == save::DatabaseLocation::OldMine; // which fills again
    Leftovers left{.InBoxes = hasTrolley, .ToGather = hasTrolley};
    save::EnvironmentDb::GetRecords([&left](const std::string&, int, Vector3, Vector3, const Value::List& kept) { Count(left, kept); }, int(place));
    // One spawn record is enough, whatever it holds.
    save::SpawnDb::GetRecords([&left](const std::string&, int, Vector3, Vector3, const Value::List&) { left.Creatures = true; }, int(place));
    return left;
}

}
