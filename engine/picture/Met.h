#pragma once
#include "engine/base/Vector.h"

namespace engine {

class MeshRenderer;

// How far along a look it meets a mesh as it is drawn now; infinite: it passes by.
float WhereMet(const Ray& look, const MeshRenderer& drawn);

}
