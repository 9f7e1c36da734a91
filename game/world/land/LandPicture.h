#pragma once
#include "engine/picture/Mesh.h"
#include "game/world/land/Cell.h"

namespace world {

// A ground out of squares, each with four corners of its own: left and right near, then far; so are its vertices, row by row.
struct Land : Mesh
{
    Cell quads;
    float quad = 1;                                      // metres
    Vector2 size;
    int border = 0;                                      // squares
    std::vector<float> light;                            // for each corner of the squares, what soft shade leaves of the sky

    size_t Quad(int x, int y) const { return 4 * (size_t(y) * size_t(quads.x) + size_t(x)); }
    size_t Corner(int x, int y) const { return size_t(y) * size_t(quads.x + 1) + size_t(x); }
    bool IsBorder(int x, int y) const { return x < border || y < border || x > quads.x - border - 1 || y > quads.y - border - 1; }
    float Height(Vector2 place) const;
};

// How the land is seen. Squares of one colour become facets, in which colours flow into each other.
void DrawGround(const Land& land, Mesh& to);
// Where the ground lies below the level. The water knows how deep it is.
void DrawWater(const Land& land, float level, Mesh& to);

}
