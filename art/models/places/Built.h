#pragma once
#include "art/models/Kit.h"

// What the built places share. Fronts look towards z; placed at 180 degrees they face the camera.
namespace art {

// Both sides of a wall, and what shows where it has broken.
struct WallPaint { Paint front, back, core; };
// A wall along x. `top` follows its upper edge from left to right; a hole is left, low, right, high.
void AddWall(Shape& m, const std::vector<vec2>& top, const std::vector<vec4>& holes, const WallPaint& paint, float thick = 0.24f);
// Round, with as many sides as told; each ring is its middle and its radius.
size_t AddTube(Shape& m, const std::vector<vec4>& rings, int sides, const Paint& paint, bool caps = true);
// A squared timber, pipe or rope from one point to another.
void AddBeam(Shape& m, vec3 from, vec3 to, float half, const Paint& paint, int sides = 4);
// Cloth or sheet metal over rows of points, each row as long as the others.
size_t AddSheet(Shape& m, const std::vector<std::vector<vec3>>& rows, const Paint& paint);
// Broken pieces of a wall, lying about within `spread`.
void AddRubble(Shape& m, vec3 center, vec2 spread, int count, float size, vec3 color);
// A root of the Bloom along points, thinner at its end, with buds on it.
void AddRoot(Shape& m, const std::vector<vec3>& way, float thick);

}
