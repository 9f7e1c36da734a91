/*
 * Adds a growing shift to the cloud's own box, and draws a new start, speed and pause at random
 * once the cloud lies fully outside its parent.
 */
#include "game/windows/map/CloudMover.h"
#include "engine/base/Random.h"
#include "engine/canvas/layout/Rect.h"

namespace windows {

COMPONENT(CloudMover, _startPositionOffset, _moveDirection, _speedMin, _speedMax, _randomDelay)

void CloudMover::Restart()
{
    _pause = Time() + double(SharedRandom().Range(0.0f, _randomDelay));
    moved = {SharedRandom().Range(-_startPositionOffset, _startPositionOffset), 0};
    _currentSpeed = SharedRandom().Range(_speedMin, _speedMax);
}
void CloudMover::Update()
{
    if (_pause > Time())
        return;
    Rect& cloud = *Part<Rect>(Object());
    Area sky = cloud.Above()->Box(), own = cloud.Box();
    own.x += moved.x;
    own.y += moved.y;
    // In a parent 1000 wide, a cloud placed at 900 restarts when its shift reaches 100.
    if (own.x >= sky.width || own.Right() <= 0 || own.y >= sky.height || own.Bottom() <= 0)
        Restart();
    moved += Normalized(_moveDirection) * (DeltaTime() * _currentSpeed);
    cloud.SetShift(moved);
}

}
