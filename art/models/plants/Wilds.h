#pragma once
#include "art/models/Kit.h"

// Models of the wild places. Each place has its own trees, stones and plants; one must see at a glance that one can't gather from them.
namespace art {

// A tower of layered rock.
Shape Crag(int seed, float wide, float high);
// Adds a limb that hangs down a little in its middle, and is thinner towards its end.
void AddLimb(Shape& m, vec3 from, vec3 to, float thick, const Paint& bark, int sides = 5);
// Lumps under one coat of leaves.
void AddCrown(Shape& m, const std::vector<Ball>& balls, vec3 light, vec3 dark, int leaves, float size, float flat = 0.82f);
// Blades that stand in a ring and lean outwards.
void AddBlades(Shape& m, int count, float spread, float height, float width, vec3 tip, vec3 root);

}
