/*
 * Stores place, destination and the stage last shown as numbers in PlayerDataDb, and keeps nothing
 * itself, so that each question reads the present values.
 */
#include "game/save/Whereabouts.h"
#include "game/save/PlayerDataDb.h"

namespace save {

using core::StageIDs;

static StageIDs Read(const char* key, StageIDs otherwise) { return StageIDs(The<PlayerDataDb>().GetInt(key, int(otherwise))); }
static bool IsHome(StageIDs place) { return place == StageIDs::Home || place == StageIDs::Night; }

StageIDs Whereabouts::Place() const { return Read(PP::STAGE_CURRENT, StageIDs::Home); }
StageIDs Whereabouts::Destination() const { return Read(PP::STAGE_NEXT, StageIDs::Home); }
void Whereabouts::Set(StageIDs place, StageIDs destination)
{
    The<PlayerDataDb>().SetInt(PP::STAGE_CURRENT, int(place));
    The<PlayerDataDb>().SetInt(PP::STAGE_NEXT, int(destination));
}
void Whereabouts::Remember(StageIDs shown) { The<PlayerDataDb>().SetInt(PP::STAGE_LAST_LOADED, int(shown)); }

void Whereabouts::WakeAtHome()
{
    GoInto(StageIDs::Home);
    Remember(StageIDs::Home);
}
// A night that was cut off doesn't go on: the player is at home then, or on the map beside it.
StageIDs Whereabouts::Resume()
{
    // Without a stage last shown, the place counts instead. Both conditions must hold: if Home was
    // shown last but the destination is already the map, the run begins on the map.
    bool isAtHome = IsHome(Read(PP::STAGE_LAST_LOADED, Place())) && IsHome(Destination());
    if (isAtHome)
        GoInto(StageIDs::Home);
    else if (Place() == StageIDs::Night)
        StandBeside(StageIDs::Home);
    return isAtHome ? StageIDs::Home : StageIDs::Map;
}

}
