#pragma once
#include "engine/base/Vector.h"
#include <cstdint>
#include <limits>

namespace engine {

class Reader;

// How the children of a widget are arranged: over each other, side by side, below each other, or in rows of equal cells.
enum class Flow : uint8_t { Free, Row, Column, Grid };
// Where a widget stands in the room that it gets. Content writes left, center, right; top, middle, bottom.
enum class Edge : uint8_t { Fill, Start, Middle, End };
struct Sides { float left = 0, top = 0, right = 0, bottom = 0; };

// Where a widget stands, and how its children are arranged. Its parent gives it some room, which it fills unless content says `at`. All lengths are in units.
struct Place
{
    Flow flow = Flow::Free;
    Edge x = Edge::Fill, y = Edge::Fill;
    // Hides what lies outside of it. The size of its content then doesn't count for its own.
    bool clips = false;
    // Placed by code (Rect::PlaceAt) and not by its parent: the cells of a list, a dragged item.
    bool outside = false;
    int columns = 0;                             // of a grid; 0: as many as fit
    float gap = -1, widestGap = 0;               // between children; -1: 16, in grids 8. In a row with room, it grows up to `widestGap`
    Sides pad, out;                              // empty space inside its edges; how far it goes beyond the room that it gets
    float width = 0, height = 0;                 // 0: what its content needs. Otherwise it gets wider or higher only when its content doesn't fit
    float widest = std::numeric_limits<float>::infinity(); // the width of its content at most, so that it stays together on wide screens
    float grow = 0;                              // its share of the room that is left over in a row or column
    Vector2 move;                                // moves it from where it would stand

    float Gap() const { return gap >= 0 ? gap : flow == Flow::Grid ? 8.f : 16.f; }
    float Across() const { return pad.left + pad.right; }
    float Down() const { return pad.top + pad.bottom; }
};
void ReadContent(Reader& from, Place& to);
void ReadContent(Reader& from, Edge& to);
// Reads one word that content writes about a widget, such as "pad" or "width".
void ReadPlaceWord(Place& to, std::string_view word, Reader& value);

}
