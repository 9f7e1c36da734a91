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
    std::vector<Ref<Particles>> particles;               // on it and below it: it lasts as long as any of them
    Routine Live();
};

}
