#pragma once
#include "game/core/pools/BatchablePool.h"
#include "game/core/pools/CompositeObjectPool.h"

// The game's pools, the components that mark their templates, and the lists of templates. Where the components of a pool aren't here, they are beside the
// class of what it holds: BrickBase, Projectile, Spawn, EnviropmentObject.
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
// What appears over the world for a while, such as bubbles and the cards of items. UIManager fills it.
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
