/*
 * Blends the light between the given hours of a day, and moves a figure with the stick. Daylight's
 * Started notes the full strengths of the lamps before it first sets the hour, because SetHour
 * scales those and not the current ones; after that Update only moves the hour on.
 */
#include "game/playground/Clearing.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/picture/Camera.h"
#include "game/world/Grounded.h"

namespace playground {

void Daylight::SetHour(float value)
{
    // Wraps around midnight in both directions: 25 becomes 1, and -1 becomes 23.
    _hour = std::fmod(value + 24, 24.0f);
    if (_hours.empty() || !_sun || !_air)
        return;
    // Finds the first entry later than now; the remainders below join the last hour to the first.
    // With entries at 6 and 18, 20 o'clock lies between 18 and 6: the length is 12, and the share
    // is 2 / 12.
    size_t next = 0;
    while (next < _hours.size() && _hours[next].hour <= _hour)
        next++;
    const playground::Hour &from = _hours[(next + _hours.size() - 1) % _hours.size()], &to = _hours[next % _hours.size()];
    // A single entry is its own neighbour, with a length of 0, so the share stays 0 instead of
    // dividing by it.
    float length = std::fmod(to.hour - from.hour + 24, 24.0f), share = length > 0 ? std::fmod(_hour - from.hour + 24, 24.0f) / length : 0;
    _sun->Object().SetAngles(Lerp(from.sunAngles, to.sunAngles, share));
    _sun->SetTint(Lerp(from.sun, to.sun, share));
    _sun->SetStrength(Lerp(from.sunStrength, to.sunStrength, share));
    _air->SetAir(Lerp(from.air, to.air, share));
    // Goes by `strengths`, which is empty before Started, so an earlier SetHour leaves the lamps
    // alone.
    for (size_t i = 0; i < strengths.size(); i++)
        if (_lamps[i])
            _lamps[i]->SetStrength(strengths[i] * Lerp(from.lamps, to.lamps, share));
}
void Daylight::Started()
{
    for (const Ref<Lamp>& lamp : _lamps)
        strengths.push_back(lamp ? lamp->Strength() : 0);
    SetHour(_hour);
}
void Daylight::Update()
{
    // With a _minutesADay of 2, a day lasts 120 seconds and each second adds 0.2 hours.
    if (_minutesADay > 0)
        SetHour(_hour + DeltaTime() * 24 / (_minutesADay * 60));
}

void Stroller::Update()
{
    const Vector3 way = Camera::FromScreen() * Vector3{Axis("Horizontal"), 0, Axis("Vertical")};
    if (Length(way) < 0.1f)
        return;
    // The clamp keeps diagonals from being faster: (1, 0, 1) is about 1.41 long and is cut to 1,
    // while a stick pushed halfway still gives a slower walk.
    Vector3 step = ClampLength(way, 1) * _speed * DeltaTime(), place = Object().Position() + step;
    if (Ref<NavigationAgent> agent = Object().Get<NavigationAgent>())
        agent->Move(step);
    else
        Object().SetPosition({place.x, world::GroundAt(place), place.z});
    Object().SetRotation(RotateTowards(Object().Rotation(), LookRotation(way), 540 * DeltaTime()));
}

COMPONENT(Daylight, _hour, _minutesADay, _hours, _sun, _air, _lamps)
COMPONENT(Stroller, _speed)

}
