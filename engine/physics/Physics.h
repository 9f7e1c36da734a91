#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/LayerMask.h"
#include <functional>
#include <limits>
#include <span>
#include <vector>

// Questions to the world of colliders. They see what was moved, made or switched earlier in the same frame, and no longer what
// is being destroyed. Lists have the same order in every run.
namespace engine {

inline constexpr float Far = std::numeric_limits<float>::infinity();
enum class Triggers { Ignored, Seen };

// Where something met a collider; all zero, and false, when nothing did.
struct RayHit
{
    Vector3 point, normal;
    float distance = 0;
    Ref<Collider> collider;
    explicit operator bool() const { return bool(collider); }
};

// The nearest hit. A collider that the ray starts in is not seen. The direction need not have length 1.
RayHit Raycast(Ray ray, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
// The nearest of those that count.
RayHit Raycast(Ray ray, float distance, LayerMask layers, const std::function<bool(const RayHit&)>& counts);
// All hits, one a collider, nearest first.
std::vector<RayHit> RaycastAll(Ray ray, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);

// The same for a ball that moves along the ray. What it touches at the start counts, with a distance of 0.
RayHit SphereCast(Ray ray, float radius, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
std::vector<RayHit> SphereCastAll(Ray ray, float radius, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
// The same for a box that moves without turning. `extents` is half its size.
RayHit BoxCast(Ray ray, Vector3 extents, Quaternion rotation, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
std::vector<RayHit> BoxCastAll(Ray ray, Vector3 extents, Quaternion rotation, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);

// What a ball touches, in the order of creation.
std::vector<Ref<Collider>> OverlapSphere(Vector3 center, float radius, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
// Into the caller's own list, as far as it reaches; gives the number written. Allocates nothing.
int OverlapSphere(Vector3 center, float radius, std::span<Ref<Collider>> into, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);

// Whether things on two layers push and notice each other. At first all do. Rays have masks of their own.
bool LayersMeet(int a, int b);
void SetLayersMeet(int a, int b, bool value);
// What falls is held by these alone; it is still noticed by the others. At first by all.
void SetLayersThatHold(LayerMask layers);

}
