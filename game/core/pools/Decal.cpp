/*
 * Sizes a projector as base size times scale plus an extra: base 2, scale 1.5 and extra 0.1 give
 * 3.1. OnPop applies the scale, and OnPush restores the base size. The animated kind varies the
 * extra while it is enabled; the directed kind turns a pivot, because Update keeps the root
 * unrotated.
 */
#include "game/core/pools/Decal.h"

namespace core {

COMPONENT(Decal, _projector)
COMPONENT(AnimatedDecal, _animationSpeed, _animationSizeChange)
COMPONENT(DirectedDecal, _projectorPivot)

void Decal::Show(float more) { _projector->SetSize({_baseScale.x * _scale + more, _baseScale.y * _scale + more}); }
void Decal::SetScale(float value)
{
    _scale = value;
    Show(0);
}
void Decal::Init(const IPoolIdentifier& newId)
{
    PoolableObject::Init(newId);
    // Must be read before the first Show, or a scaled size would become the base.
    _baseScale = _projector->Size();
}
void Decal::OnPop()
{
    PoolableObject::OnPop();
    Show(0);
}
void Decal::OnPush()
{
    PoolableObject::OnPush();
    ResetSize();
    Object().SetLocalScale({1, 1, 1});
}
void Decal::Update()
{
    _projector->SetEnabled(ProjectorActive);
    if (Object().Rotation() != Quaternion())
        Object().SetRotation({});
}

void AnimatedDecal::Enabled()
{
    _sequence = Animate(this, &AnimatedDecal::SetPulse, 1, -1, _animationSpeed).SetEase(Ease::InOut).SetRepeats(-1, true);
}
void AnimatedDecal::Disabled()
{
    // Stopped first, or a later pulse would overwrite the size.
    _sequence.Stop();
    ResetSize();
}

void DirectedDecal::SetDirection(Vector3 direction)
{
    direction.y = 0;
    if (SquaredLength(direction) == 0)
        return;
    Object().SetRotation({});                            // drops the rotation that it has got from its parent, as Update does in each frame
    _projectorPivot->SetForward(direction);
}

}
