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
// What one sees under the finger comes first, then what one sees most of close around it. What can't be used takes the touch, as water does, unless something else fills
// most of the thumb. Where one sees nothing it is for what lies beside it.
Ref<IWorkTarget> FindUnderFinger(const Ray& sight, std::span<const Ref<IWorkTarget>> things, const Ref<IWorkTarget>& beside);
// How far along the look one sees it; Far: at most beside that.
float WhereSeen(const Ray& sight, const Ref<IWorkTarget>& thing);
// The thing that one sees there; none: the ground, a wall or somebody.
Ref<MeshRenderer> FindThingDrawn(const Ray& sight);
// Something stands before it that doesn't give way, such as the crown of a tree.
bool IsCovered(const Ref<IWorkTarget>& thing);

}
