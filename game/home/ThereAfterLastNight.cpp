/*
 * Each time it is enabled, switches one object on or off by whether the nights are over.
 */
#include "game/home/ThereAfterLastNight.h"
#include "game/home/BunkerManager.h"

namespace home {

COMPONENT(ThereAfterLastNight, _what)

void ThereAfterLastNight::Enabled()
{
    _what->SetActive(BunkerManager::AreNightsOver());
}

}
