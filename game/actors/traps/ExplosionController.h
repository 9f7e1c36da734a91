#pragma once
#include "engine/physics/LayerMask.h"
#include "game/Game.h"

namespace interaction { class BaseInteractionInfo; struct IInteractionController; }

namespace actors {

// Stands on an effect: strikes all around it, once each time it comes out of its pool. Whoever takes it from there tells it how, before its first frame:
//     auto blast = effects->Pop<ExplosionController>(StringPoolIdentifier("blast"), place, {});
//     blast->Radius = 4; blast->Power = 40; blast->SourceName = "mine";
class ExplosionController : public Component
{
public:
    float Radius = 3;
    int Power = 0;
    Ref<Component> Source;                               // who brought it; messages name the explosion itself
    std::string SourceName;                              // for analytics
    // What is left of the power, by the share of the radius; straight between those points. The next one has the effect's own again.
    std::vector<Vector2> DistanceInterpolation{{0, 1}, {1, 0}};
    // Spared this time.
    std::vector<Ref<interaction::IInteractionController>> ExcludeInteractionControllers;
    // More that each message tells, this time.
    Handler<interaction::BaseInteractionInfo&> AdditionalInteractionInfo;

protected:
    virtual void PostSoundEvent();

private:
    void Created() override { usualInterpolation = DistanceInterpolation; }
    void Enabled() override { _isExploded = false; }
    void Disabled() override;
    void Update() override;
    float ShareAt(float distanceNormalized) const;

    engine::LayerMask LayerMask;
    std::string SoundEventName;
    float ArmorDamageFactor = 0;
    bool _isExploded = false;
    std::vector<Vector2> usualInterpolation;
};

}
