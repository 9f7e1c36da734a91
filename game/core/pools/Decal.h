#pragma once
#include "engine/picture/DecalRenderer.h"
#include "game/core/pools/PoolableObject.h"

namespace core {

// A mark on the ground, such as a ring under a target.
class Decal : public PoolableObject
{
public:
    // Off: no marks are drawn at all.
    static inline bool ProjectorActive = true;

    const Ref<DecalRenderer>& Projector() const { return _projector; }
    // Factor on the size that content gives it. It is kept when the mark goes back to its pool.
    float Scale() const { return _scale; }
    void SetScale(float value);

    void Init(const IPoolIdentifier& newId) override;
    void OnPop() override;
    void OnPush() override;

protected:
    void Update() override;
    // Draws it in its size at its scale, enlarged by `more` metres.
    void Show(float more);
    // Draws it in the size that content gives it.
    void ResetSize() { _projector->SetSize(_baseScale); }

private:
    Ref<DecalRenderer> _projector;
    Vector2 _baseScale;
    float _scale = 1;
};

// A mark that grows and shrinks without end.
class AnimatedDecal : public Decal
{
protected:
    void Enabled() override;
    void Disabled() override;

private:
    float _animationSpeed = 0.5f;                        // seconds from the largest size to the smallest
    float _animationSizeChange = 0.1f;
    Tween _sequence;
    void SetPulse(float value) { Show(_animationSizeChange * value); }
};

// A mark that points in a direction.
class DirectedDecal : public Decal
{
public:
    // Points along the ground. A vertical direction changes nothing.
    void SetDirection(Vector3 direction);
    // Moves the mark away from the object under which it lies, in metres.
    void SetDistance(float value) { Projector().Object().SetLocalPosition({0, 0, value}); }

private:
    Ref<SceneObject> _projectorPivot;
};

}
