#pragma once
#include "art/models/land/Land.h"

namespace art {

// Trees simple enough for thousands: skirts without an underside, two lumps for a crown, a bare pole.
Shape SmallFir(int seed, vec3 low, vec3 high), SmallTree(int seed, vec3 light, vec3 dark), SmallPole(int seed, vec3 color);

}
