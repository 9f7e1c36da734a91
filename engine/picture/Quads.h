#pragma once
#include "engine/picture/Texture.h"

namespace engine {

// A corner of a flat piece of the interface.
struct QuadVertex
{
    float x = 0, y = 0;                  // pixels from the upper left corner of the window
    uint16_t u = 0, v = 0;               // in the atlas, 65536 its whole side
    uint32_t color = 0xFFFFFFFF;         // r, g, b, a bytes, already multiplied by the opacity; so are the atlas' texels
};

// The flat pieces of one canvas: four corners a piece, going round, drawn in that order over the world with one texture.
// As long as an object of this class lives, every picture shows it.
class Quads
{
public:
    Quads();
    ~Quads();
    Quads(const Quads&) = delete;
    Quads& operator=(const Quads&) = delete;

    std::vector<QuadVertex> vertices;
    std::shared_ptr<Texture> atlas;
    // Lower ones are drawn first.
    int order = 0;
    // Among those of that order; Behind is drawn first.
    enum class Depth { Behind, Within, InFront } depth = Depth::Within;
    bool visible = true;
    // It hides the world completely: then the world isn't drawn.
    bool coversWorld = false;

    // Call one of them after writing to the above; the next picture shows it. The first sends only those vertices.
    void Changed(size_t from, size_t to);
    void Changed() { Changed(0, vertices.size()); }

    // What changed since the last picture; the graphics side takes it.
    size_t changedFrom = 0, changedTo = 0;

    // All living ones, lowest order first; as long as nobody asks again.
    static const std::vector<Quads*>& All();
};

}
