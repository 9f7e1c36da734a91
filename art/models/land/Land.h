#pragma once
#include "art/models/Kit.h"

// The ground of a place, given by its height and colour at each point. Which things stand there is read from the place's scene, since
// the ground is darker beneath them. The axes are the engine's: x runs to the right, z ahead.
namespace art {

namespace tint { inline const vec3 earth = Hex(0x8C775E), sand = Hex(0xCDB98A); }

// The colour of a meadow, which is greener in some places and drier in others.
vec3 Meadow(float x, float z, vec3 green = tint::grass * 0.95f, vec3 dry = mix(tint::grass, tint::dryGrass, 0.55f));
// A meadow's colour, made darker in the wood, which begins `wide` metres from the middle.
vec3 UnderWood(vec3 meadow, float x, float z, float wide);
// How much a point belongs to a path: 1 within about `half` metres of its middle. `aside` is how far the point is from that. The edge isn't straight.
float Way(float x, float z, float aside, float half);

// The shade below a thing: how far it reaches, and how dark it is. Or a stone, with its radius.
struct Spot { vec2 at; float radius, strength; };
// Whether the point is farther than `gap` from all spots.
bool IsFree(const std::vector<Spot>& spots, vec2 at, float gap);

class Land
{
public:
    using Field = std::function<float(float x, float z)>;
    Land(float left, float right, float front, float back, Field height, std::function<vec3(float x, float z)> tone);
    Land(const std::string& scene, float left, float right, float front, float back, Field height, std::function<vec3(float x, float z)> tone);

    Shape Ground(float step = 0.52f) const;
    // The water, wherever the ground is lower than `level`.
    Shape Water(float level, float fromX, float toX, float fromZ, float toZ, float step, vec3 bed) const;
    // A texture that tells where plants grow: its opacity is the chance, its colour tints them. They keep `gap` metres away from things.
    Painting Growth(const std::string& name, float gap, Field chance) const;
    // A net of triangles, seen from above. `corner` sets what the triangle over three places looks like, and returns whether there is one.
    Shape Grid(float fromX, float toX, float fromZ, float toZ, float step, float waver,
               const std::function<bool(Shape& shape, const std::array<vec2, 3>& places, Triangle& triangle)>& corner) const;

    // The lowest x and z, the width and the depth of the land.
    vec4 Covers() const { return {left, front, right - left, back - front}; }
    // How much light reaches the ground there: 1 where no thing is near.
    float Shade(vec2 at) const;

    std::vector<Spot> spots, stones;

private:
    float left, right, front, back;
    Field height;
    std::function<vec3(float x, float z)> tone;
};

}
