/*
 * When it starts, calls Land on each Lander that GetAllInChildren finds for its object.
 */
#include "game/world/land/EnviropmentSet.h"
#include "game/world/placing/Lander.h"

namespace world {

COMPONENT(EnviropmentSet, _enemySpawnAreas, _prefabScatterAreas)

void EnviropmentSet::Started()
{
    for (const Ref<Lander>& lander : Object().GetAllInChildren<Lander>())
        lander->Land();
}

}
