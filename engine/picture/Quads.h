#pragma once
#include "engine/picture/Texture.h"

namespace engine {

// A corner of a quad of the interface.
struct QuadVertex
{
    float x = 0, y = 0;                  // pixels from the upper left corner of the window
    uint16_t u = 0, v = 0;               // position in the atlas, where 65536 is its whole width or height
    uint32_t color = 0xFFFFFFFF;         // bytes r, g, b, a, multiplied by the opacity, as the texels of the atlas are
};

// The quads of one canvas: four vertices for each, in the order round its edge. They are drawn over the world in this order, with one texture.
// Every picture shows all objects of this class that exist.
class Quads
{
public:
    Quads();
    ~Quads();
    Quads(const Quads&) = delete;
    Quads& operator=(const Quads&) = delete;

    std::vector<QuadVertex> vertices;
    std::shared_ptr<Texture> atlas;
    // Canvases with a lower order are drawn first.
    int order = 0;
    // Decides between quads of the same order. Behind is drawn first.
    enum class Depth { Behind, Within, InFront } depth = Depth::Within;
    bool visible = true;
    // Set when it hides the whole world, which isn't drawn then.
    bool coversWorld = false;

    // Call one of these after a change of the members above. The first one only sends the vertices from `from` to `to` to the graphics card.
    void Changed(size_t from, size_t to);
    void Changed() { Changed(0, vertices.size()); }

    // The vertices that have changed since the last picture. The Drawer resets them.
    size_t changedFrom = 0, changedTo = 0;

    // All that exist, in the order in which they are drawn. The list is valid until the next call.
    static const std::vector<Quads*>& All();
};

}
