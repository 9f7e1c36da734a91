/*
 * Saves which stack lay in which belt cell, and later uses that list to move a recovered item back
 * to its cell. The position in the saved list is the cell number, so Remember must have run while
 * the belt was still filled.
 */
#include "game/player/inventory/BeltPlaces.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PlayerDataDb.h"

namespace player {

static constexpr const char* Key = "belt_places";        // list of text, the stack from each cell

void BeltPlaces::Remember(const Inventory& things)
{
    std::vector<std::string> stacks;
    const Ref<ContainerModel> belt = things.Belt();
    // Empty cells are written down too; leaving them out would shift all later cells. Without a
    // belt an empty list replaces the old one.
    for (int cell = 0; belt && cell < belt->Size(); cell++)
        stacks.push_back((*belt)[cell]->UUID().ToText());
    The<save::PlayerDataDb>().SetObject(Key, stacks);
}
bool BeltPlaces::PutBack(const Inventory& things, ContainerModel& lost, const InventoryItem& item)
{
    const Ref<ContainerModel> belt = things.Belt();
    if (lost.Type() != ContainerType::Corp || !belt)
        return false;
    const auto stacks = The<save::PlayerDataDb>().GetObject<std::vector<std::string>>(Key);
    // An unknown stack gives the length of the list: among 4 saved stacks the third gives cell 2,
    // and one that isn't there gives 4, which the check below refuses.
    const int cell = int(std::ranges::find(stacks, item.UUID().ToText()) - stacks.begin());
    // The range is tested before the cell is touched, and the move comes last, so nothing is moved
    // unless the cell is known and free.
    return cell < int(stacks.size()) && belt->IsCellEmpty(cell) && belt->Swap(cell, lost, lost.GetCell(item), false) > 0;
}

}
