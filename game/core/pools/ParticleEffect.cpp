#include "game/core/pools/ParticleEffect.h"
#include "game/core/tools/SrvLogger.h"

namespace core {

COMPONENT(ParticleEffect, _soundEvent, _particle)

void ParticleEffect::Init(const IPoolIdentifier& newId)
{
    PoolableObject::Init(newId);
    if (!_particle)
        _particle = Object().GetInChildren<Particles>(true);
}
void ParticleEffect::Enabled()
{
    if (!IsPopped())
        return; // it is only being made
    if (_particle)
        Start(Live());
    SrvLogger::PostSoundEvent(_soundEvent, Object());
}
Routine ParticleEffect::Live()
{
    do
        co_await NextFrame();
    while (_particle && _particle->IsAlive());
    Release();
}
void ParticleEffect::OnPush()
{
    StopAllRoutines();
    PoolableObject::OnPush();
}
void ParticleEffect::OnPoolDestroy()
{
    StopAllRoutines();
    Destroy(Object());
}

}
