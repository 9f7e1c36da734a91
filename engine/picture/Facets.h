#pragma once
#include "engine/base/Vector.h"
#include <vector>

namespace engine {

class Mesh;

// The triangles of a mesh that nobody changes, sorted by where they are: one quickly learns whether it stops a look.
class Facets
{
public:
    explicit Facets(const Mesh& mesh);
    // Between two points, as the mesh has them.
    bool Stop(Vector3 from, Vector3 to) const;

private:
    static constexpr int Cells = 8;                      // of its box, in each direction
    struct Facet { Vector3 corner, ab, ac; };
    std::vector<Facet> facets;
    std::vector<uint32_t> starts, sorted;                // of each cell, and one more: where its facets begin
    Vector3 low, scale;                                  // into cells
};

}
