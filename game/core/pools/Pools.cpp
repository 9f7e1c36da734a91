/*
 * Declares the pools, the marks on their templates and the lists to the engine, and decides which
 * templates each list accepts. A filter checks the component's class first, then FillInPool, and
 * for decals and props also whether the component is enabled.
 */
#include "game/core/pools/Pools.h"
#include "game/core/pools/Decal.h"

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
ASSET(PreviewPoolObjectList)
ASSET(PropsPoolObjetList)
ASSET(PoolableCharacterList)

bool DecalsPoolObjectList::AssetFilter(const PoolableObject& model) const { return IsReady<Decal>(model); }
bool PreviewPoolObjectList::AssetFilter(const PoolableObject& model) const { return Fills<PreviewObject>(model); }
bool PropsPoolObjetList::AssetFilter(const PoolableObject& model) const { return IsReady<PoolableProp>(model); }
bool PoolableCharacterList::AssetFilter(const PoolableObject& model) const
{
    // The body passes even with FillInPool off, whereas the looks need it on.
    return Is<CharacterMainPoolObject>(model) || Fills<CharacterGenderViewPoolObject>(model);
}

}
