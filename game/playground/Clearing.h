#pragma once
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "game/Game.h"

// Two components of the clearing: a light that changes from morning to night, and somebody who walks.
namespace playground {

// The light of one hour.
struct Hour
{
    float hour = 12;
    Vector3 sunAngles{38, 60, 0};
    Color sun;
    float sunStrength = 3, lamps = 1;                    // lamps: a factor for their own strengths
    Air air;
};

// Changes the light with the hour, smoothly from one of the given hours to the next.
class Daylight : public Component
{
public:
    float Hour() const { return _hour; }
    void SetHour(float value);
private:
    float _hour = 10, _minutesADay = 0;                  // _minutesADay: 0 stops the time
    std::vector<playground::Hour> _hours;                // in order
    Ref<Sun> _sun;
    Ref<Surroundings> _air;
    std::vector<Ref<Lamp>> _lamps;                       // they are lit when it gets dark
    std::vector<float> strengths;                        // of each lamp, at its brightest
    void Started() override;
    void Update() override;
};

// Walks in the direction of the stick, as the camera sees it.
class Stroller : public Component
{
    float _speed = 2.6f;
    void Update() override;
};

}
