#pragma once
#include "engine/physics/Physics.h"
#include "game/Game.h"

namespace engine { class MeshRenderer; }

// What a touch on the world is for: an eye decides it.
namespace actors {

struct IWorkTarget;

// A tree or a rock that gives way to what stands behind it: a touch there isn't for it. One's own furniture keeps it all the same.
bool IsLookedThrough(const SceneObject& body);
// Where the look ends, past whatever gives way to it.
RayHit FindGround(const Ray& sight);
bool IsOnWater(const Ray& sight);
// The bunker round the lift is the lift, too.
bool IsOfBunker(const MeshRenderer& part);
bool IsOfDead(const MeshRenderer& part);
// What one sees under the finger comes first, then what one sees most of close around it. What can't be used takes the touch, as water does, unless something else fills
// most of the thumb: so do the dead who have nothing.
Ref<IWorkTarget> FindUnderFinger(const Ray& sight, std::span<const Ref<IWorkTarget>> things);
// How far along the look one sees it; Far: at most beside that.
float WhereSeen(const Ray& sight, const Ref<IWorkTarget>& thing);
// What one sees there or close beside it, be it of use or not, also somebody dead; none: the ground, or somebody who lives.
Ref<MeshRenderer> FindThingDrawn(const Ray& sight);
// Something stands before it that doesn't give way, such as the crown of a tree.
bool IsCovered(const Ref<IWorkTarget>& thing);

}
