#pragma once
#include "engine/picture/Flats.h"

namespace engine {

// A flat picture in the world: one of the soft shapes, or a texture of its own ("_MainTex" of its material or overrides).
class SpriteRenderer : public FlatRenderer
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value);
    Vector2 Size() const { return _size; }
    void SetSize(Vector2 value);
    void SetShape(std::string name);

    Box Bounds() const override;
    void Draw(Flats& to) override;

private:
    std::string _shape = "disc";
    Vector2 _size{1, 1};                 // metres
    Color _color;
    bool _glows = false;
    bool _facing = true;                 // turns to the camera; else it stands in the object's own plane of x and y
};

}
