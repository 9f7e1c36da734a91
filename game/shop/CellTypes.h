#pragma once

namespace shop {

// What a cell of the shop sells (tens), and how it looks (ones).
enum class CellTypes
{
    FixedSingle = 10, FixedDouble, FixedOffer, FixedAds,    // a pack whose things are known
    RandomSingle = 20, RandomDouble, RandomOffer, RandomAds, // a box
    MoneySingle = 30, MoneyDouble, MoneyOffer, MoneyAds      // coins
};

}
