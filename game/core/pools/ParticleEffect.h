#pragma once
#include "engine/picture/Particles.h"
#include "game/core/pools/PoolableObject.h"

namespace core {

// An effect such as smoke or sparks. It plays a sound when it appears, and returns to its pool when its last particle has gone.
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
    std::vector<Ref<Particles>> particles;               // of its object and all below it: it lasts until the last of them has ended
    Routine Live();
};

}
