#pragma once
#include "engine/base/Vector.h"
#include <cstdint>
#include <limits>

namespace engine {

class Reader;

// How the parts of a place stand: over each other, beside each other, below each other, or in rows of equal cells.
enum class Flow : uint8_t { Free, Row, Column, Grid };
// Where something stands in the room that it gets. Content says left, center, right; top, middle, bottom.
enum class Edge : uint8_t { Fill, Start, Middle, End };
struct Sides { float left = 0, top = 0, right = 0, bottom = 0; };

// Where a part of a canvas stands, and how its own parts do. Everything gets a room from what it lies in, and fills it unless it says `at`.
struct Place
{
    Flow flow = Flow::Free;
    Edge x = Edge::Fill, y = Edge::Fill;
    // Cuts off what lies outside. Its size is then never that of its parts.
    bool clips = false;
    // Placed by code alone: a list's cells, a dragged thing.
    bool outside = false;
    int columns = 0;                             // of a grid; 0: as many as fit
    float gap = -1, widestGap = 0;               // between parts: 16, grids 8, unless it is said; wide screens stretch it up to the second
    Sides pad, out;                              // the room inside its edges; how far it stands out of its room
    float width = 0, height = 0;                 // 0: what its content needs. They hold until not even small letters fit
    float widest = std::numeric_limits<float>::infinity(); // its content stays together on wide screens
    float grow = 0;                              // its share of what is left of a row or column
    Vector2 move;                                // a nudge

    float Gap() const { return gap >= 0 ? gap : flow == Flow::Grid ? 8.f : 16.f; }
    float Across() const { return pad.left + pad.right; }
    float Down() const { return pad.top + pad.bottom; }
};
void ReadContent(Reader& from, Place& to);
void ReadContent(Reader& from, Edge& to);
// One word of an object on a canvas.
void ReadPlaceWord(Place& to, std::string_view word, Reader& value);

}
