#include "game/interaction/scene/ThereAfterLastNight.h"
#include "game/core/Dependency.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/run/GameEngine.h"

namespace interaction {

COMPONENT(ThereAfterLastNight, _what)

void ThereAfterLastNight::Enabled()
{
    Ref<run::GameEngine> game = core::Dependency::Get<run::GameEngine>();
    Ref<player::BunkerManager> lift = game ? game->BunkerManager() : nullptr;
    _what->SetActive(lift && lift->HasArrived());
}

}
