#pragma once

namespace save {

// The places that the save remembers.
enum class DatabaseLocation
{
    Home = 100,
    GasStation = 200, AbandonedCamp = 210, Cargo = 220,
    Forest1 = 310, Forest2 = 320, Forest3 = 330, Forest4 = 340,
    Settlement = 400, OldMine = 500, StoneWastland = 600, Marshland = 700
};
constexpr int LargestValue(DatabaseLocation) { return 700; }

}
