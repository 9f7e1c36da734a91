#pragma once
#include "engine/picture/Flats.h"

namespace engine {

// Lays a mark on the ground: a picture that is projected down from the object onto every mesh below that takes marks.
class DecalRenderer : public ShapeRenderer
{
public:
    DecalRenderer() { _shape = "ring"; }
    Box Bounds() const override;
    void Draw(Flats& to) override;
    void Refresh() override { known = false; }

private:
    float _depth = 2;                    // how far down, and up, it reaches
    float _rise = 2;                     // no higher than that: what stands on a floor has no mark on the hill behind it
    float _through = 0;                  // how much of it is seen through whatever stands before it

    struct Piece { std::array<Vector3, 4> corners; std::array<Vector2, 4> uv; };
    std::vector<Piece> pieces;           // of the ground, cut to the mark's size
    bool known = false;
    uint32_t groundVersion = 0;
    void Cut();
};

}
