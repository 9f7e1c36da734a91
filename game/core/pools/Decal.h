#pragma once
#include "engine/picture/DecalRenderer.h"
#include "game/core/pools/PoolableObject.h"

namespace core {

// A mark on the ground.
class Decal : public PoolableObject
{
public:
    // Whether marks are shown at all.
    static inline bool ProjectorActive = true;

    const Ref<DecalRenderer>& Projector() const { return _projector; }
    // Against its authored size. It stays for the next user.
    float Scale() const { return _scale; }
    void SetScale(float value);

    void Init(const IPoolIdentifier& newId) override;
    void OnPop() override;
    void OnPush() override;

protected:
    void Update() override;
    // Its size at its scale, and so much more.
    void Show(float more);
    // As authored.
    void ResetSize() { _projector->SetSize(_baseScale); }

private:
    Ref<DecalRenderer> _projector;
    Vector2 _baseScale;
    float _scale = 1;
};

// One that grows and shrinks without end.
class AnimatedDecal : public Decal
{
protected:
    void Enabled() override;
    void Disabled() override;

private:
    float _animationSpeed = 0.5f;                        // seconds from the largest to the smallest
    float _animationSizeChange = 0.1f;
    Tween _sequence;
    void SetPulse(float value) { Show(_animationSizeChange * value); }
};

// One that points somewhere.
class DirectedDecal : public Decal
{
public:
    // Along the ground; without one it stays as it is.
    void SetDirection(Vector3 direction);
    // From the middle of what it lies under.
    void SetDistance(float value) { Projector().Object().SetLocalPosition({0, 0, value}); }

private:
    Ref<SceneObject> _projectorPivot;
};

}
