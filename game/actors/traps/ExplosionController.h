#pragma once
#include "engine/physics/LayerMask.h"
#include "game/core/pools/PoolableObject.h"

namespace interaction { class BaseInteractionInfo; struct IInteractionController; }

namespace actors {

// Stands on an effect, and strikes everybody around it once when that comes out of its pool. Set its fields right after taking it from there:
//     auto blast = effects->Pop<ExplosionController>(StringPoolIdentifier("blast"), place, {});
//     blast->Radius = 4; blast->Power = 40; blast->SourceName = "mine";
class ExplosionController : public Component, public core::IPoolable
{
public:
    float Radius = 3;
    int Power = 0;
    Ref<Component> Source;                               // what has exploded. The messages' own source is this component
    std::string SourceName;                              // for analytics
    // The share of the power by the share of the radius, with straight lines between the points. Like the two below, it counts for this explosion alone.
    std::vector<Vector2> DistanceInterpolation{{0, 1}, {1, 0}};
    // Who isn't struck.
    std::vector<Ref<interaction::IInteractionController>> ExcludeInteractionControllers;
    // Called for each message, to add more to it.
    Handler<interaction::BaseInteractionInfo&> AdditionalInteractionInfo;

    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    virtual void PostSoundEvent();

private:
    void Created() override { usualInterpolation = DistanceInterpolation; }
    void Update() override;
    float ShareAt(float distanceNormalized) const;

    engine::LayerMask LayerMask;
    std::string SoundEventName;
    float ArmorDamageFactor = 0;
    bool _isExploded = false;
    std::vector<Vector2> usualInterpolation;
};

}
