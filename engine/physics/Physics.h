#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/LayerMask.h"
#include <functional>
#include <limits>
#include <span>
#include <vector>

// Finds colliders in the world.
//     if (RayHit hit = Raycast({eye, forward}, 10)) Mark(hit.point);
// Changes earlier in the same frame already count, and colliders that are being destroyed aren't found. Distances are in metres.
namespace engine {

inline constexpr float Far = std::numeric_limits<float>::infinity();
enum class Triggers { Ignored, Seen };

// Where something hits a collider. It converts to false, with zeros everywhere, when nothing was hit.
struct RayHit
{
    Vector3 point, normal;
    float distance = 0;
    Ref<Collider> collider;
    explicit operator bool() const { return bool(collider); }
};

// The nearest hit of a ray. Colliders in which it starts aren't found. Its direction can have any length.
RayHit Raycast(Ray ray, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
// The nearest hit for which `counts` returns true.
RayHit Raycast(Ray ray, float distance, LayerMask layers, const std::function<bool(const RayHit&)>& counts);
// All hits, one for each collider, the nearest first.
std::vector<RayHit> RaycastAll(Ray ray, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);

// The same for a ball that moves along the ray. Colliders that it touches at the start are found, too, with a distance of 0.
RayHit SphereCast(Ray ray, float radius, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
std::vector<RayHit> SphereCastAll(Ray ray, float radius, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
// All hits of a box that moves along the ray. `extents` is half its size.
std::vector<RayHit> BoxCastAll(Ray ray, Vector3 extents, Quaternion rotation, float distance = Far, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);

// All colliders that touch a ball, in the order in which they were made.
std::vector<Ref<Collider>> OverlapSphere(Vector3 center, float radius, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);
// Writes them into the caller's list, as many as fit, and returns their number. It allocates no memory.
int OverlapSphere(Vector3 center, float radius, std::span<Ref<Collider>> into, LayerMask layers = AllLayers, Triggers triggers = Triggers::Ignored);

// Whether bodies and triggers on two layers react to each other. By default all do. This doesn't concern rays, which have their own masks.
bool LayersMeet(int a, int b);
void SetLayersMeet(int a, int b, bool value);
// Sets the layers that rigid bodies collide with; by default all. Triggers notice them on the other layers, too.
void SetLayersThatHold(LayerMask layers);

}
