#pragma once
#include "Random.h"
#include "Recipe.h"
#include "Wave.h"

namespace sounds {

// What a layer gets from the sound to which it belongs.
struct Place
{
    double ms, pitch, gain, pan;
    uint64_t wander; // seed of the drift; layers with the same seed drift together
};

// Adds a damped tone, a noise or a voice, as the line says.
void AddTone(const Line& line, Random random, Place place, double ringBy, Wave& out);

}
