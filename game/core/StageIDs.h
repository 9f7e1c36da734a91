#pragma once

namespace core {

// The game's scenes by their numbers, which saves and remote settings use.
enum class StageIDs
{
    Main, Start, Map, Home, Night, Forest1, Forest2, Forest3, Forest4, GasStation, AbandonedCamp, Cargo, Settlement, OldMine, StoneWastland, Marshland
};

}
