#pragma once
#include "game/core/pools/BatchablePool.h"
#include "game/core/pools/CompositeObjectPool.h"

// The game's pools, the components that mark their templates, and the lists of templates. The pools of creatures, plants and projectiles are in their own folders.
namespace core {

// Pieces of houses.
class ConstructionPool : public BatchablePool {};
// Marks on the ground.
class DecalsPool : public ObjectPoolBase {};
// Particles, projectiles, traces of bullets.
class EffectsPool : public ObjectPoolBase {};
class EnemyPool : public ObjectPoolBase {};
// Trees, grass, shacks.
class EnviropmentPool : public BatchablePool {};
// Models that the preview of an item shows.
class PreviewPool : public ObjectPoolBase {};
// Things that people carry and wear.
class PropsPool : public ObjectPoolBase {};
// Parts of the interface that stand in the world. UIManager fills it.
class CommonUIPool : public LaterPool {};

class PoolableProp : public PoolableObject {};
class PreviewObject : public PoolableObject {};
// A person's body, and the looks that make it a man's or a woman's.
class CharacterMainPoolObject : public CompositeMainPoolObject {};
class CharacterGenderViewPoolObject : public CompositeSubPoolObject {};

struct DecalsPoolObjectList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };
struct PreviewPoolObjectList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };
struct PropsPoolObjetList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };
struct PoolableCharacterList : PoolableObjectList { bool AssetFilter(const PoolableObject& model) const override; };

}
