#pragma once
#include "Recipe.h"
#include "Wave.h"

namespace sounds {

// Whether a recipe places its layers left and right. Only music does: everything else has a place in the world.
bool IsStereo(const Recipe& recipe);
int Copies(const Recipe& recipe);
// One finished copy, 0…Copies - 1. Copies differ in pitch, decay, levels and noise, not in what they are.
Wave Render(const Recipes& recipes, const Recipe& recipe, int copy);

}
