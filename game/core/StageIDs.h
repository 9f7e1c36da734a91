#pragma once
#include <string>

namespace core {

// The game's scenes by their numbers, which saves and remote settings use.
enum class StageIDs
{
    Main, Start, Map, Home, Night, Forest1, Forest2, Forest3, Forest4, GasStation, AbandonedCamp, Cargo, Settlement, OldMine, StoneWastland, Marshland
};

// What a place is called in all that belongs to it: its scene "places/gas-station", its texts "place.gas-station.name", its mark on the map.
std::string PlaceName(StageIDs stage);
// What is heard there: "Global_Scene_GasStation".
std::string PlaceSound(StageIDs stage);

}
