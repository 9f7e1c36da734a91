#pragma once
#include "Random.h"
#include "Recipe.h"
#include "Wave.h"

namespace sounds {

// What a layer gets from the sound around it.
struct Place
{
    double ms, pitch, gain, pan;
    uint64_t wander; // layers with the same one drift together
};

// Adds one damped tone, one noise or one voice.
void AddTone(const Line& line, Random random, Place place, double ringBy, Wave& out);

}
