// Stands ready: nothing in the game uses it yet.
#include "game/Game.h"

namespace actors {

// Turns its object all the time, as fans and radar dishes do.
class AxisRotatorAnimation : public Component
{
    void Update() override { Object().SetLocalRotation(Object().LocalRotation() * Rotation(axisToRotate.x * DeltaTime(), axisToRotate.y * DeltaTime(), axisToRotate.z * DeltaTime())); }
    Vector3 axisToRotate;                                // degrees a second around each of its own axes
};
COMPONENT(AxisRotatorAnimation, axisToRotate)

}
