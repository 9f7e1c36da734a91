#pragma once
#include "art/models/Kit.h"

// The ground of a place: what is told by its height and colour at each point. What stands there is read from the place's scene, so
// that the ground lies darker beneath it. Places count as in the engine: x to the right, z ahead.
namespace art {

namespace tint { inline const vec3 earth = Hex(0x8C775E), sand = Hex(0xCDB98A); }

// Grass, greener in some places and drier in others.
vec3 Meadow(float x, float z, vec3 green = tint::grass * 0.95f, vec3 dry = mix(tint::grass, tint::dryGrass, 0.55f));
// The same darker beneath the wood, which begins `wide` metres from the middle.
vec3 UnderWood(vec3 meadow, float x, float z, float wide);
// 1 within `half` metres of a line, `aside` of which the point lies; the edge wanders.
float Way(float x, float z, float aside, float half);

// How far the shade of a thing reaches, and how dark it is; or how broad a stone is.
struct Spot { vec2 at; float radius, strength; };
// Whether nothing stands there; `gap` keeps away from what does.
bool IsFree(const std::vector<Spot>& spots, vec2 at, float gap);

class Land
{
public:
    using Field = std::function<float(float x, float z)>;
    Land(float left, float right, float front, float back, Field height, std::function<vec3(float x, float z)> tone);
    Land(const std::string& scene, float left, float right, float front, float back, Field height, std::function<vec3(float x, float z)> tone);

    Shape Ground(float step = 0.52f) const;
    // Wherever the ground lies below the level.
    Shape Water(float level, float fromX, float toX, float fromZ, float toZ, float step, vec3 bed) const;
    // Where something grows: the texture's opacity is the chance, its colour the tint. `gap` keeps it away from what stands there.
    Painting Growth(const std::string& name, float gap, Field chance) const;
    // A net seen from above; `corner` fills in what a triangle over three places is like, and says whether there is one.
    Shape Grid(float fromX, float toX, float fromZ, float toZ, float step, float waver,
               const std::function<bool(Shape& shape, const std::array<vec2, 3>& places, Triangle& triangle)>& corner) const;

    // Low x and z, width and depth.
    vec4 Covers() const { return {left, front, right - left, back - front}; }
    // How much light what stands there leaves to the ground.
    float Shade(vec2 at) const;

    std::vector<Spot> spots, stones;

private:
    float left, right, front, back;
    Field height;
    std::function<vec3(float x, float z)> tone;
};

}
