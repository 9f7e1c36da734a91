#pragma once
#include "game/Game.h"

namespace core { enum class StageIDs; }
namespace player { class ContainerModel; }

namespace player {

// The body that the player leaves where he dies, with his items in a container of its own. There is only one at a time. It stays until it is emptied,
// even when its place is generated anew.
struct PlayerCorp
{
    static core::StageIDs Place();
    // The place's name in the player's language.
    static std::string PlaceName();
    static bool LiesIn(core::StageIDs place) { return Place() == place; }
    // None when there is no body, or it was never filled.
    static Ref<ContainerModel> Things();
    // Sends the items by mail, and tells the player. For a place that closes for ever.
    static void SendByMail();
};

}
