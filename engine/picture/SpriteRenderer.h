#pragma once
#include "engine/picture/Flats.h"

namespace engine {

// A flat picture in the world.
class SpriteRenderer : public ShapeRenderer
{
public:
    Box Bounds() const override;
    void Draw(Flats& to) override;

private:
    bool _facing = true;                 // turns to the camera; else it stands in the object's own plane of x and y
};

}
