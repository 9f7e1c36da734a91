#pragma once
#include "engine/physics/Physics.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/items/ItemKinds.h"

namespace actors { class ActorController; struct ICombatTarget; class InfluenceBase; class RigController; }
namespace player { class ActorModelBase; }

// The elements of messages: small records, which are copied when they are read. To change one, add a new one.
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
    Ref<actors::ICombatTarget> SourceActorTarget;           // where he himself can be attacked
    Ref<player::ActorModelBase> ActorModel;
};
struct ItemInfoElement { player::ItemPtr Item; };
// Stands ready: no message has one yet.
struct RigControllerInfoElement { Ref<actors::RigController> RigController; };
// The message comes from an explosion. The distance from its centre is a share of its radius.
struct ExplosionInfoElement { float DistanceNormalized = 0, ArmorDamageFactor = 0; };
// The message is a loss of health by an influence, which is shown at that position.
struct InfluenceInfoElement { Vector3 Position; std::shared_ptr<actors::InfluenceBase> Influence; };

// ---- a blow
// The harm: at first how strong the blow is, in the end how much health it has taken.
struct DamagePowerInfoElement { int Power = 0; };
struct CritInfoElement { float DamageFactor = 0; };
// A critical blow on somebody who hadn't seen the attacker.
struct StealthCritInfoElement { float DamageFactor = 0; };
struct CollisionInfoElement
{
    RayHit HitInfo;
    Vector3 Point, Direction;
};
// How much the armour on that part of the body wears out; All: each piece.
struct ArmorDamageInfoElement { float ArmorDamageFactor = 0; InteractionBodyPart BodyPart{}; };
// The name of its sound, in parts; any may be empty.
struct SoundInfoElement { std::string SoundEventPrefix, SoundEventBody, SoundEventPostfix; };

// ---- anything else
// At first how much is to be healed, in the end how much was.
struct HealingInfoElement { int RestoreAmount = 0; Vector3 Position; };
// Gathering, looting, opening, taking apart.
struct WorkInteractionInfoElement { int WorkPower = 0; player::ToolType ToolType{}; };
// What was opened.
struct ContainerInfoElement { Ref<player::ContainerModel> Container; };
// By how many uses a trap wears out.
struct DeteriorationInfoElement { int Power = 0; };
// What became of a trap.
struct TrapInteractionInfoElement { TrapInteractionType InteractionType{}; };

}
