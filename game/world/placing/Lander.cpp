/*
 * Casts a ray down from 10 above the object, 50 long, so ground is found up to 40 below it; the
 * object moves there.
 */
#include "game/world/placing/Lander.h"
#include "engine/physics/Physics.h"

namespace world {

COMPONENT(Lander, _terrainMask, _isLandOnStart)

void Lander::Enabled()
{
    if (_isLandOnStart)
        Land();
}

void Lander::Land()
{
    RayHit hit = Raycast({Object().Position() + Vector3{0, 10, 0}, {0, -1, 0}}, 50, _terrainMask);
    if (!hit)
        return;
    Object().SetPosition(hit.point);
    Object().SetActive(true);
}

}
