#pragma once

namespace save {

// The places, by the numbers that the save has for them.
enum class DatabaseLocation
{
    Home = 100,
    GasStation = 200, AbandonedCamp = 210, Cargo = 220,
    Forest1 = 310, Forest2 = 320, Forest3 = 330, Forest4 = 340,
    Settlement = 400, OldMine = 500, StoneWastland = 600, Marshland = 700
};
constexpr int LargestValue(DatabaseLocation) { return 700; }

}
