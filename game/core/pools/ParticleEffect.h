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
    Ref<Particles> _particle;                            // else the first on it or below it
    Routine Live();
};

}
