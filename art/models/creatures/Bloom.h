#pragma once
#include "art/models/Kit.h"

namespace art {

// The Bloom: petals that open around a glowing bud, along y from where the shape stands; and a handful of buds.
void AddBloom(Shape& m, float size, int petals, int seed);
void AddBuds(Shape& m, float spread, float size, int count);
// A root of the Bloom along points, thinner at its end, with buds on it.
void AddRoot(Shape& m, const std::vector<vec3>& way, float thick);

}
