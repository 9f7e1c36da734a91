#pragma once
#include "game/core/pools/BatchablePool.h"
#include "game/core/pools/CompositeObjectPool.h"

// The game's pools, what marks their templates, and the lists that these stand in. Those of creatures, plants and projectiles stand with them.
namespace core {

// Building bricks.
class ConstructionPool : public BatchablePool {};
// Marks on the ground.
class DecalsPool : public ObjectPoolBase {};
// Particles, projectiles, traces of bullets.
class EffectsPool : public ObjectPoolBase {};
class EnemyPool : public ObjectPoolBase {};
// Trees, grass, shacks.
class EnviropmentPool : public BatchablePool {};
// What the preview of an item shows.
class PreviewPool : public ObjectPoolBase {};
// What people carry and wear.
class PropsPool : public ObjectPoolBase {};
// Interface pieces that stand in the world. Whoever rules the interface starts it.
class CommonUIPool : public LaterPool {};

class PoolableProp : public PoolableObject {};
class PreviewObject : public PoolableObject {};
// A body, and what makes it a man's or a woman's.
class CharacterMainPoolObject : public CompositeMainPoolObject {};
class CharacterGenderViewPoolObject : public CompositeSubPoolObject {};

struct DecalsPoolObjectList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };
struct PreviewPoolObjectList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };
struct PropsPoolObjetList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };
struct PoolableCharacterList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };

}
