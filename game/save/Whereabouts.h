#pragma once
#include "game/core/Singleton.h"
#include "game/core/StageIDs.h"

namespace save {

// Where the player is and where he goes, as the save keeps it: inside a place, at rest on the map beside one, or on the way between two.
// Whatever moves the player reports it here first, so that the game can go on from there, whenever it ends.
//     The<Whereabouts>().GoInto(StageIDs::Forest1);
//     The<run::Runner>().ExitStage();
class Whereabouts : public core::Singleton<Whereabouts>
{
public:
    using StageIDs = core::StageIDs;

    // The place that the player is in; on the map, the one that he stands beside or has left.
    StageIDs Place() const;
    // The place that the player goes to or is in; the map when he rests there, or is about to.
    StageIDs Destination() const;

    // ---- what the player does
    void GoInto(StageIDs place) { Set(place, place); }
    void GoToMap() { Set(Place(), StageIDs::Map); }
    void StandBeside(StageIDs place) { Set(place, StageIDs::Map); }
    void Walk(StageIDs from, StageIDs to) { Set(from, to); }
    void WakeAtHome();

    // ---- the runs of the game
    // Stores that this place, or the map, is shown now: the next run of the game begins there.
    void Remember(StageIDs shown);
    // Chooses where a run begins: at home when the last one ended there, by day or by night, otherwise on the map.
    StageIDs Resume();

private:
    void Set(StageIDs place, StageIDs destination);
};

}
