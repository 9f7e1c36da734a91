#pragma once
#include "art/models/Kit.h"
#include "engine/picture/Mesh.h"

namespace art {

// Turns the recipe's right-handed space into the engine's, and shares corners that are alike.
engine::Mesh Finished(const Shape& shape);

}
