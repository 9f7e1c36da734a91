#include "game/player/PlayerManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"

namespace player {

COMPONENT(PlayerManager)

void PlayerManager::InitPlayerData()
{
    level = The<save::PlayerDataDb>().GetInt(save::PP::PLAYER_LEVEL, core::Game().Settings().Get<int>("PlayerStartLevel"));
}

}
