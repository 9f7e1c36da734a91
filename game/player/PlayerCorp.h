#pragma once
#include "game/Game.h"

namespace core { enum class StageIDs; }
namespace player { class ContainerModel; }

namespace player {

// What the player has left where he fell: his body, with his things in a container of its own. There is one at a time, and it waits until it
// is emptied, also when the place around it grows anew.
struct PlayerCorp
{
    static core::StageIDs Place();
    // What that is called.
    static std::string PlaceName();
    static bool LiesIn(core::StageIDs place) { return Place() == place; }
    // None when the body is gone, or was never filled.
    static Ref<ContainerModel> Things();
    // The place is closed for good: what was there comes by mail, and the player hears of it.
    static void SendByMail();
};

}
