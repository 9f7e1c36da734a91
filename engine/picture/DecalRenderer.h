#pragma once
#include "engine/picture/Flats.h"

namespace engine {

// Lays a mark on the ground: a shape that is projected down from the object onto every mesh below that takes marks.
class DecalRenderer : public FlatRenderer
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value);
    // Along x and z.
    Vector2 Size() const { return _size; }
    void SetSize(Vector2 value);
    void SetShape(std::string name);

    Box Bounds() const override;
    void Draw(Flats& to) override;
    void Refresh() override { known = false; }

private:
    std::string _shape = "ring";
    Vector2 _size{1, 1};
    float _depth = 2;                    // how far down, and up, it reaches
    Color _color;
    bool _glows = false;

    struct Piece { std::array<Vector3, 4> corners; std::array<Vector2, 4> uv; };
    std::vector<Piece> pieces;           // of the ground, cut to the mark's size
    bool known = false;
    uint32_t groundVersion = 0;
    void Cut();
};

}
