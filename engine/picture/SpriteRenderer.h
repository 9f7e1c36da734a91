#pragma once
#include "engine/picture/Flats.h"

namespace engine {

// Draws a flat picture in the world.
class SpriteRenderer : public ShapeRenderer
{
public:
    Box Bounds() const override;
    void Draw(Flats& to) override;

private:
    bool _facing = true;                 // it always faces the camera; otherwise it lies in the x-y plane of its object
};

}
