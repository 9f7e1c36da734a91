#pragma once
#include <string>

namespace core {

// The game's scenes by their numbers, which saves and remote settings use.
enum class StageIDs
{
    Main, Start, Map, Home, Night, Forest1, Forest2, Forest3, Forest4, GasStation, AbandonedCamp, Cargo, Settlement, OldMine, StoneWastland, Marshland
};

// The place's name in content, such as "gas-station": in its scene "places/gas-station", its text "place.gas-station.name" and its mark on the map.
std::string PlaceName(StageIDs stage);
// The sound event that begins when the player arrives there: "Global_Scene_GasStation".
std::string PlaceSound(StageIDs stage);

}
