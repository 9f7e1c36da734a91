#pragma once
#include "engine/picture/Particles.h"
#include "game/core/pools/PoolableObject.h"

namespace core {

// Smoke, sparks and the like: sounds when it appears, and goes back to its pool when its last particle has gone.
class ParticleEffect : public PoolableObject
{
public:
    void Init(const IPoolIdentifier& newId) override;
    void OnPush() override;
    void OnPoolDestroy() override;

protected:
    void Enabled() override;

private:
    std::string _soundEvent;
    Ref<Particles> _particle;                            // it lasts as long as this one; none: as all on it and below it
    std::vector<Ref<Particles>> particles;
    Routine Live();
};

}
