#pragma once
#include "engine/picture/Mesh.h"
#include "game/world/land/Cell.h"

namespace world {

// A ground out of squares, row by row. Each has four vertices of its own: left near, left far, right near, right far.
struct Land : Mesh
{
    Cell quads;
    float quad = 1;                                      // metres
    Vector2 size;
    int border = 0;                                      // squares
    std::vector<float> light;                            // for each corner of the squares, the share of light that shade leaves there

    size_t Quad(int x, int y) const { return 4 * (size_t(y) * size_t(quads.x) + size_t(x)); }
    size_t Corner(int x, int y) const { return size_t(y) * size_t(quads.x + 1) + size_t(x); }
    bool IsBorder(int x, int y) const { return x < border || y < border || x > quads.x - border - 1 || y > quads.y - border - 1; }
    float Height(Vector2 place) const;
};

// Makes the mesh that is drawn: triangles in which the colours of neighbouring squares run into each other.
void DrawGround(const Land& land, Mesh& to);
// Makes the water's surface wherever the ground lies below `level`. Its vertices tell how deep the water is.
void DrawWater(const Land& land, float level, Mesh& to);

}
