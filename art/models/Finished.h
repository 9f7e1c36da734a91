#pragma once
#include "art/models/Kit.h"
#include "engine/picture/Mesh.h"

namespace art {

// Turns a shape into the engine's mesh: mirrors it, since the engine's x runs the other way, and joins corners that are alike.
engine::Mesh Finished(const Shape& shape);

}
