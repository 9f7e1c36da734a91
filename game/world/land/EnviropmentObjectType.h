#pragma once

namespace world {

// Kinds of things that grow or lie about. A place is filled with them in this order.
enum class EnviropmentObjectType
{
    Unknown = -1,
    Brunch, Stone, Tree, Berry, Mushroom, DepositeStone, DepositeIron, DepositeSulfurus, GrassDecor, StoneDecor, Fiber, Lily, Chest, Clay, Crystal, Trash, TreeDecor
};

}
