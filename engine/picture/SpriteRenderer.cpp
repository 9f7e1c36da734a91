#include "engine/picture/SpriteRenderer.h"

namespace engine {

void SpriteRenderer::SetTint(Color value)
{
    _color = value;
    PictureChanged();
}

void SpriteRenderer::SetSize(Vector2 value)
{
    _size = value;
    PictureChanged();
}

void SpriteRenderer::SetShape(std::string name)
{
    _shape = std::move(name);
    PictureChanged();
}

Box SpriteRenderer::Bounds() const
{
    float reach = Length(_size) / 2;
    return {Object().Position(), {reach, reach, reach}};
}

void SpriteRenderer::Draw(Flats& to)
{
    std::shared_ptr<Texture> own = overrides.Has("_MainTex") ? overrides.GetTexture("_MainTex") : GetMaterial()->GetTexture("_MainTex");
    Spot spot = own ? Spot{own.get()} : FindSpot(_shape);
    const Matrix& matrix = Object().WorldMatrix();
    if (_facing) return to.AddFacing(matrix.Position(), _size.x / 2, _size.y / 2, 0, spot, Packed(_color), _glows);
    Vector3 at = matrix.Position(), x = matrix.Direction({_size.x / 2, 0, 0}), y = matrix.Direction({0, _size.y / 2, 0});
    to.Add({at - x + y, at + x + y, at + x - y, at - x - y}, spot, Packed(_color), _glows);
}

COMPONENT(SpriteRenderer, _shape, _size, _color, _glows, _facing)

}
