#include "game/core/pools/Pools.h"
#include "game/actors/projectiles/BulletTrace.h"
#include "game/actors/projectiles/Projectile.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/enemies/Spawn.h"

namespace core {

COMPONENT(ConstructionPool)
COMPONENT(DecalsPool)
COMPONENT(EffectsPool)
COMPONENT(EnemyPool)
COMPONENT(EnviropmentPool)
COMPONENT(PreviewPool)
COMPONENT(PropsPool)
COMPONENT(CommonUIPool)
COMPONENT(PoolableProp)
COMPONENT(PreviewObject)
COMPONENT(CharacterMainPoolObject)
COMPONENT(CharacterGenderViewPoolObject)

ASSET(PoolableObjectList, _objectMap)
ASSET(DecalsPoolObjectList)
ASSET(EffectsPoolObjectList)
ASSET(EnemyPoolObjectList)
ASSET(EnviropmentPoolObjectList)
ASSET(PreviewPoolObjectList)
ASSET(PropsPoolObjetList)
ASSET(PoolableCharacterList)

bool DecalsPoolObjectList::AssetFilter(const PoolableObject& model) const { return IsReady<Decal>(model); }
bool EffectsPoolObjectList::AssetFilter(const PoolableObject& model) const
{
    return IsReady<ParticleEffect>(model) || IsReady<actors::BulletTrace>(model) || IsReady<actors::StuckArrow>(model) || IsReady<actors::Projectile>(model);
}
bool EnemyPoolObjectList::AssetFilter(const PoolableObject& model) const { return IsReady<world::Spawn>(model); }
bool EnviropmentPoolObjectList::AssetFilter(const PoolableObject& model) const { return IsReady<world::EnviropmentObject>(model); }
bool PreviewPoolObjectList::AssetFilter(const PoolableObject& model) const { return Fills<PreviewObject>(model); }
bool PropsPoolObjetList::AssetFilter(const PoolableObject& model) const { return IsReady<PoolableProp>(model); }
bool PoolableCharacterList::AssetFilter(const PoolableObject& model) const
{
    return Is<CharacterMainPoolObject>(model) || Fills<CharacterGenderViewPoolObject>(model);
}

}
