/*
 * Keeps a list of the places that are switched on and answers which light and fog count now. It
 * also mixes two sets of air, and holds the global settings for picture quality and for whether a
 * picture is seen.
 */
#include "engine/picture/Surroundings.h"
#include "engine/picture/Resource.h"

namespace engine {

// In the order in which they were switched on; the last one counts. Disabled may take one out of
// the middle, which leaves the present one in force.
static std::vector<Surroundings*> places;

Air Lerp(const Air& from, const Air& to, float share)
{
    // A field without a line here would keep its default from the struct instead of being mixed.
    Air air;
    auto mix = [share](auto a, auto b) { return Lerp(a, b, share); };
    air.sky = mix(from.sky, to.sky);
    air.ground = mix(from.ground, to.ground);
    air.fill = mix(from.fill, to.fill);
    air.fillFrom = mix(from.fillFrom, to.fillFrom);
    air.rim = mix(from.rim, to.rim);
    air.fog = mix(from.fog, to.fog);
    air.fogToSun = mix(from.fogToSun, to.fogToSun);
    air.fogStart = mix(from.fogStart, to.fogStart);
    air.fogEnd = mix(from.fogEnd, to.fogEnd);
    air.fogMost = mix(from.fogMost, to.fogMost);
    air.fogHeight = mix(from.fogHeight, to.fogHeight);
    air.exposure = mix(from.exposure, to.exposure);
    air.vignette = mix(from.vignette, to.vignette);
    air.grade = mix(from.grade, to.grade);
    return air;
}

void Surroundings::SetAir(const engine::Air& value)
{
    _air = value;
    PictureChanged();
}

void Surroundings::Enabled()
{
    places.push_back(this);
    PictureChanged();
}

void Surroundings::Disabled()
{
    std::erase(places, this);
    PictureChanged();
}

const Air& Surroundings::Now()
{
    static const engine::Air clear;
    return places.empty() ? clear : places.back()->_air;
}

Ref<Surroundings> Surroundings::Main() { return places.empty() ? nullptr : places.back(); }

static Quality quality = Quality::High;
Quality PictureQuality() { return quality; }
void SetPictureQuality(Quality value) { SetSeen(quality, value); }
static bool isSeen = true;
bool IsPictureSeen() { return isSeen; }
void SetPictureSeen(bool value) { isSeen = value; }

COMPONENT(Surroundings, _air, _focus)

}
