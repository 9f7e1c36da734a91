/*
 * Keeps one list for each kind of light that is switched on. Enabled puts a light at the end of
 * its list and Disabled takes it out, so Main gives the sun or floodlight that has been on the
 * longest, and the next in line follows when that goes. The lists hold plain pointers and own
 * nothing, so a light must leave its list before it is destroyed.
 */
#include "engine/picture/Light.h"
#include "engine/frame/Clock.h"
#include "engine/picture/Resource.h"

namespace engine {

static std::vector<Sun*> suns;
static std::vector<Floodlight*> floodlights;
static std::vector<Lamp*> lamps;

template<class T> static void Join(std::vector<T*>& list, T* who)
{
    list.push_back(who);
    PictureChanged();
}
template<class T> static void Part(std::vector<T*>& list, T* who)
{
    std::erase(list, who);
    PictureChanged();
}

void Sun::SetTint(Color value) { SetSeen(_color, value); }
void Sun::SetStrength(float value) { SetSeen(_strength, value); }
void Sun::SetShadowStrength(float value) { SetSeen(_shadowStrength, value); }
void Sun::SetShadowReach(float value) { SetSeen(_shadowReach, value); }
void Sun::Enabled() { Object().SetWatched(MoveWatcher::Picture, true); Join(suns, this); }
void Sun::Disabled() { Part(suns, this); }
Ref<Sun> Sun::Main() { return suns.empty() ? nullptr : suns.front(); }

void Floodlight::SetStrength(float value) { SetSeen(_strength, value); }
void Floodlight::Shine(Color color, float strength, float reach, float cone)
{
    SetSeen(_color, color);
    SetSeen(_strength, strength);
    SetSeen(_reach, reach);
    SetSeen(_cone, cone);
}
void Floodlight::Enabled() { Object().SetWatched(MoveWatcher::Picture, true); Join(floodlights, this); }
void Floodlight::Disabled() { Part(floodlights, this); }
Ref<Floodlight> Floodlight::Main() { return floodlights.empty() ? nullptr : floodlights.front(); }

void Lamp::SetTint(Color value) { SetSeen(_color, value); }
void Lamp::SetStrength(float value) { SetSeen(_strength, value); }
void Lamp::SetReach(float metres) { SetSeen(_reach, metres); }
void Lamp::Enabled() { Object().SetWatched(MoveWatcher::Picture, true); Join(lamps, this); }
void Lamp::Disabled() { Part(lamps, this); }
const std::vector<Lamp*>& Lamp::Lit() { return lamps; }

float Lamp::Now() const
{
    // The remainder keeps the number small enough for a float to hold fine steps of time. The x
    // position shifts the phase, so that lamps at different x don't flicker in step.
    float t = float(std::fmod(Time(), 1000.0)) + Object().Position().x;
    // The weights 0.5, 0.3 and 0.2 add up to 1, so this stays between -1 and 1. With _strength 2
    // and _flicker 0.25, the result lies between 1.5 and 2.5.
    float unrest = 0.5f * std::sin(t * 11.3f) * std::sin(t * 3.1f) + 0.3f * std::sin(t * 23.7f + 1) + 0.2f * std::sin(t * 5.9f);
    return _strength * (1 + _flicker * unrest);
}

COMPONENT(Sun, _color, _strength, _shadowStrength, _shadowReach)
COMPONENT(Floodlight, _color, _strength, _reach, _cone)
COMPONENT(Lamp, _color, _strength, _reach, _flicker, _room)

}
