#pragma once
#include <string>
#include <vector>

namespace player {

class ContainerModel;
class ItemAsset;

// An item and its number: a line of a recipe, of a reward, or of what is taken away.
struct Ingredient
{
    const ItemAsset* Item = nullptr;
    int Count = 0;
    bool operator==(const Ingredient&) const = default;
};

// The items with their numbers, for ui::SpellList: "12 logs", "4 bones".
std::vector<std::string> SpellEach(const std::vector<Ingredient>& things);

// Where a stack lies.
struct ItemLocation
{
    ContainerModel* Container = nullptr;
    int CellId = 0;
    bool operator==(const ItemLocation&) const = default;
};

}
