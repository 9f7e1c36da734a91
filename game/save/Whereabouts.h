#pragma once
#include "game/core/Singleton.h"
#include "game/core/StageIDs.h"

namespace save {

// Where the player is and where he goes, as the save keeps it: inside a place, at rest on the map beside one, or on the way between two.
// Whatever moves him says so here, so that a game that ends at any moment goes on from somewhere.
//     The<Whereabouts>().GoInto(StageIDs::Forest1);
//     The<run::Runner>().ExitStage();
class Whereabouts : public core::Singleton<Whereabouts>
{
public:
    using StageIDs = core::StageIDs;

    // What he is in; on the map, what he stands beside or has set out from.
    StageIDs Place() const;
    // Where he goes, or the place that he is in; the map: he rests there, or is about to.
    StageIDs Destination() const;

    // ---- what he does
    void GoInto(StageIDs place) { Set(place, place); }
    void GoToMap() { Set(Place(), StageIDs::Map); }
    void StandBeside(StageIDs place) { Set(place, StageIDs::Map); }
    void Walk(StageIDs from, StageIDs to) { Set(from, to); }
    void WakeAtHome();

    // ---- the runs of the game
    // He sees that place, or the map: a later run begins there.
    void Remember(StageIDs shown);
    // Where a run begins: at home when it was last there, by day or by night, and else on the map.
    StageIDs Resume();

private:
    void Set(StageIDs place, StageIDs destination);
};

}
