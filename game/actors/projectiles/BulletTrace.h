#pragma once
#include "game/core/pools/PoolableObject.h"

// What flies from a weapon, or seems to.
namespace actors {

// Only shows the way of a shot: that has hit already.
class BulletTrace : public core::PoolableObject
{
public:
    using PoolableObject::Init;
    // Lets it fly, at that many metres a second. It goes back to its pool soon after it has arrived.
    void Init(Vector3 start, Vector3 end, float speed);

private:
    static constexpr float TimeAtEnd = 0.1f;             // seconds

    void Update() override;

    Vector3 StartPosition, EndPosition;
    float Speed = 0;
    float _currentDistance = 0, _distance = 0;
};

// An arrow that sticks in something. It stays for a minute, or until that goes back to its own pool.
class StuckArrow : public core::PoolableObject
{
    static constexpr float LifeTime = 60;                // seconds

    void Enabled() override;
    Routine Live();
};

}
