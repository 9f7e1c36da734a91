/*
 * Moves a visible shot along a line that is already decided, and lets a stuck arrow go after a
 * time or together with its parent.
 */
#include "game/actors/projectiles/BulletTrace.h"

namespace actors {

COMPONENT(BulletTrace)
COMPONENT(StuckArrow)
static const bool added = (AddKit("/impacts"), true);

void BulletTrace::Init(Vector3 start, Vector3 end, float speed)
{
    StartPosition = start;
    EndPosition = end;
    Speed = speed;
    _currentDistance = 0;
    _distance = Distance(start, end);
    Object().SetPosition(start);
}
void BulletTrace::Update()
{
    if (!IsPopped())
        return;
    // The distance keeps growing after arrival: 50 metres at speed 100 end at 50 + 100 * 0.1 = 60.
    if (_currentDistance >= _distance + Speed * TimeAtEnd)
        return Release();
    // A way of no length counts as arrived, which avoids a division by zero.
    float share = _distance > 0 ? std::min(_currentDistance / _distance, 1.f) : 1;
    Object().SetPosition(StartPosition + (EndPosition - StartPosition) * share);
    _currentDistance += Speed * DeltaTime();
}

void StuckArrow::Enabled()
{
    if (!IsPopped())
        return;
    if (const SceneObject* struck = Object().Parent())
        ReleaseWith(*struck);
    Start(Live());
}
Routine StuckArrow::Live()
{
    co_await Seconds(LifeTime);
    Release();
}

}
