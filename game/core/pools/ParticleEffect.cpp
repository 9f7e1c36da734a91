/*
 * Plays an effect once for each time it is taken. Enabled starts a routine that checks the
 * particles in each frame and releases the copy when none is alive.
 */
#include "game/core/pools/ParticleEffect.h"
#include "game/core/tools/SrvLogger.h"

namespace core {

COMPONENT(ParticleEffect, _soundEvent)

void ParticleEffect::Init(const IPoolIdentifier& newId)
{
    PoolableObject::Init(newId);
    particles = Object().GetAllInChildren<Particles>(true);
}
void ParticleEffect::Enabled()
{
    if (!IsPopped())
        return; // the pool is only making this copy
    // Without particles no routine runs, and the effect stays until somebody releases it.
    if (!particles.empty())
        Start(Live());
    SrvLogger::PostSoundEvent(_soundEvent, Object());
}
Routine ParticleEffect::Live()
{
    do
        co_await NextFrame();
    while (std::ranges::any_of(particles, [](const Ref<Particles>& each) { return each && each->IsAlive(); }));
    Release();
}
void ParticleEffect::OnPush()
{
    // After an early release the old routine would otherwise end the copy's next use.
    StopAllRoutines();
    PoolableObject::OnPush();
}
void ParticleEffect::OnPoolDestroy()
{
    StopAllRoutines();
    Destroy(Object());
}

}
