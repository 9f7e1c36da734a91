#pragma once

namespace player {

class Inventory;
class InventoryItem;

// Whoever carries that goes out as well without it: he wears something in its place, or has a better tool of its kind with him, or two better weapons.
bool IsSurplus(const Inventory& things, const InventoryItem& item);

}
