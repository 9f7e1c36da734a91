#pragma once
#include "engine/picture/Flats.h"

namespace engine {

// Draws a mark on the ground, such as a ring round a target: a picture that is projected down onto all meshes that take marks (see MeshRenderer::TakesMarks).
class DecalRenderer : public ShapeRenderer
{
public:
    DecalRenderer() { _shape = "ring"; }
    Box Bounds() const override;
    void Draw(Flats& to) override;
    void Refresh() override { known = false; }

private:
    float _depth = 2;                    // metres that it reaches down and up
    float _rise = 2;                     // metres that it reaches up at most, so that a mark on the floor isn't drawn on a hill behind it
    float _through = 0;                  // its opacity where something hides it; 0: it can't be seen there

    struct Piece { std::array<Vector3, 4> corners; std::array<Vector2, 4> uv; };
    std::vector<Piece> pieces;           // parts of the ground, cut to the size of the mark
    bool known = false;
    uint32_t groundVersion = 0;
    void Cut();
};

}
