#pragma once
#include "art/models/creatures/Bloom.h"

namespace art {

// A creature in every tier from its first one on. Its recipes are called NAME-TIER, as the balance data calls them.
std::vector<Recipe> InTiers(const std::string& name, int from, const std::function<Shape(int tier)>& make);

// How far a tier has come from a creature's first one to the last: 0 to 1.
inline float Way(int tier, int from) { return float(tier - from) / float(5 - from); }

// Hide and cloth lose their light from tier to tier.
inline vec3 Dim(vec3 color, int tier) { return color * (1.16f - 0.1f * float(tier)); }
// The Bloom creeps down over what was added since `first`: a share of 1 covers all of it.
void Creep(Shape& m, size_t first, float share);
// A thorn that stands at a place and points some way.
void AddThorn(Shape& m, vec3 foot, vec3 way, float width, const Paint& paint);
inline const Paint ivory = Paint(Hex(0xE2D6C0), Hex(0x9A7F8E)).Soft(0.1f), darkThorn = Paint(tint::bloom * 1.15f, tint::bloom * 0.6f).Soft(0.1f);
// All of it, with its joints.
void Enlarge(Shape& m, float by);
// Whoever lives is lighter than the shade that he stands in: one sees him under trees and at night. The dead go dark.
constexpr float living = 0.05f;
void Enliven(Shape& m);
// The same creature as one that leads the others: it towers above them, and its Bloom burns.
Shape Lead(Shape m);

}
