#pragma once
#include "engine/physics/Physics.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/items/ItemKinds.h"

namespace actors { class ActorController; struct ICombatTarget; class InfluenceBase; class RigController; }
namespace player { class ActorModelBase; }

// What a message can tell, piece by piece: small records, which are copied when read. To change one, add a new one.
namespace interaction {

template<class T> concept IInteractionInfoElement = std::is_aggregate_v<T> && std::is_copy_constructible_v<T>;

enum class ActorType { MainPlayer, FakePvP, Enemy };
enum class InteractionBodyPart { All, Head, Body, Legs, Feet };
enum class TrapInteractionType { UNINSTALLED, DESTROYED, DETERIORATED };

// ---- who did it, and with what
struct ActorTypeInfoElement
{
    ActorType Type{};
    Ref<actors::ActorController> ActorController;
    Ref<actors::ICombatTarget> SourceActorTarget;           // what others see of the one who did it
    Ref<player::ActorModelBase> ActorModel;
};
struct ItemInfoElement { player::ItemPtr Item; };
struct RigControllerInfoElement { Ref<actors::RigController> RigController; };
// It comes from an explosion, so far from its centre: 0…1.
struct ExplosionInfoElement { float DistanceNormalized = 0, ArmorDamageFactor = 0; };
// It is one of the pains that an influence brings. They are shown there.
struct InfluenceInfoElement { Vector3 Position; std::shared_ptr<actors::InfluenceBase> Influence; };

// ---- a blow
// Once it is dealt, as much as it really took.
struct DamagePowerInfoElement { int Power = 0; };
struct CritInfoElement { float DamageFactor = 0; };
// A critical blow on somebody who knew of nothing.
struct StealthCritInfoElement { float DamageFactor = 0; };
struct CollisionInfoElement
{
    RayHit HitInfo;
    Vector3 Point, Direction;
};
// How much the armour there suffers; All: each piece.
struct ArmorDamageInfoElement { float ArmorDamageFactor = 0; InteractionBodyPart BodyPart{}; };
// The name of its sound, in parts; any may be empty.
struct SoundInfoElement { std::string SoundEventPrefix, SoundEventBody, SoundEventPostfix; };

// ---- anything else
// Once it is done, as much as really came back.
struct HealingInfoElement { int RestoreAmount = 0; Vector3 Position; };
// Gathering, looting, opening, taking apart.
struct WorkInteractionInfoElement { int WorkPower = 0; player::ToolType ToolType{}; };
// What was opened.
struct ContainerInfoElement { Ref<player::ContainerModel> Container; };
// How much a trap wears itself out.
struct DeteriorationInfoElement { int Power = 0; };
// What became of a trap.
struct TrapInteractionInfoElement { TrapInteractionType InteractionType{}; };

}
