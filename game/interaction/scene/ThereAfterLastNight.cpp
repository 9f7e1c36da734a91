/*
 * Whenever it is enabled, shows or hides `_what` by whether the nights are over.
 */
#include "game/interaction/scene/ThereAfterLastNight.h"
#include "game/player/bunker/BunkerManager.h"

namespace interaction {

COMPONENT(ThereAfterLastNight, _what)

void ThereAfterLastNight::Enabled()
{
    _what->SetActive(player::BunkerManager::AreNightsOver());
}

}
