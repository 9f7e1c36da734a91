#include "game/player/PlayerManager.h"
#include "game/core/CurrentGame.h"
#include "game/save/PlayerDataDb.h"

namespace player {

COMPONENT(PlayerManager)

void PlayerManager::InitPlayerData()
{
    level = save::PlayerDataDb::Instance().GetInt(save::PP::PLAYER_LEVEL, core::Game().Settings().Get<int>("PlayerStartLevel"));
}

}
