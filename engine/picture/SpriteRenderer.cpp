/*
 * Draws one soft shape as a quad, turned to the camera or lying in the plane of its object.
 */
#include "engine/picture/SpriteRenderer.h"

namespace engine {

Box SpriteRenderer::Bounds() const
{
    // Half the diagonal, so that the box doesn't depend on how the quad is turned.
    float reach = Length(_size) / 2;
    return {Object().Position(), {reach, reach, reach}};
}

void SpriteRenderer::Draw(Flats& to)
{
    const Matrix& matrix = Object().WorldMatrix();
    if (_facing) return to.AddFacing(matrix.Position(), _size.x / 2, _size.y / 2, 0, FindSpot(_shape), Packed(_color), _glows);
    Vector3 at = matrix.Position(), x = matrix.Direction({_size.x / 2, 0, 0}), y = matrix.Direction({0, _size.y / 2, 0});
    to.Add({at - x + y, at + x + y, at + x - y, at - x - y}, FindSpot(_shape), Packed(_color), _glows);
}

COMPONENT(SpriteRenderer, _facing)

}
