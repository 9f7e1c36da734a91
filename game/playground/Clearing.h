#pragma once
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "game/Game.h"

// What lives in the clearing: a light that wanders from morning to night, and somebody who walks.
namespace playground {

// The light of one hour.
struct Hour
{
    float hour = 12;
    Vector3 sunAngles{38, 60, 0};
    Color sun;
    float sunStrength = 3, lamps = 1;                    // of the lamps, a share of their own strength
    Air air;
};

// Turns the hours of a day into light, one flowing into the next.
class Daylight : public Component
{
public:
    float Hour() const { return _hour; }
    void SetHour(float value);
private:
    float _hour = 10, _minutesADay = 0;                  // 0: the sun stands still
    std::vector<playground::Hour> _hours;                // in order
    Ref<Sun> _sun;
    Ref<Surroundings> _air;
    std::vector<Ref<Lamp>> _lamps;                       // they are lit when it gets dark
    std::vector<float> strengths;                        // of each at its brightest
    void Enabled() override;
    void Update() override;
};

// Walks where the stick points, seen from the camera.
class Stroller : public Component
{
    float _speed = 2.6f;
    void Update() override;
};

}
