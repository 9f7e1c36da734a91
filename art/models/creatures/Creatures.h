#pragma once
#include "art/models/creatures/Bloom.h"

namespace art {

// A creature in every tier from its lowest one on. Its recipes are called NAME-TIER, as in art/balance.
std::vector<Recipe> InTiers(const std::string& name, int from, const std::function<Shape(int tier)>& make);

// 0 for a creature's lowest tier, 1 for the highest.
inline float Way(int tier, int from) { return float(tier - from) / float(5 - from); }

// The colour of hide or cloth, which gets darker from tier to tier.
inline vec3 Dim(vec3 color, int tier) { return color * (1.16f - 0.1f * float(tier)); }
// Colours the triangles since `first` as if the Bloom grew over them from above. With a share of 1, it covers them all.
void Creep(Shape& m, size_t first, float share);
// Adds a thorn at a place, which points in that direction.
void AddThorn(Shape& m, vec3 foot, vec3 way, float width, const Paint& paint);
inline const Paint ivory = Paint(Hex(0xE2D6C0), Hex(0x9A7F8E)).Soft(0.1f), darkThorn = Paint(tint::bloom * 1.15f, tint::bloom * 0.6f).Soft(0.1f);
// Enlarges the model and its skeleton.
void Enlarge(Shape& m, float by);
// How much living creatures shine, so that one sees them under trees and at night. Dead ones don't.
constexpr float living = 0.05f;
void Enliven(Shape& m);
// The same creature as one that leads the others: it towers above them, and its Bloom burns.
Shape Lead(Shape m);

}
