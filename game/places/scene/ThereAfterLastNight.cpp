/*
 * Shows or hides an object at each enabling, by whether the nights are over.
 */
#include "game/places/scene/ThereAfterLastNight.h"
#include "game/places/bunker/BunkerManager.h"

namespace places {

COMPONENT(ThereAfterLastNight, _what)

void ThereAfterLastNight::Enabled()
{
    _what->SetActive(BunkerManager::AreNightsOver());
}

}
