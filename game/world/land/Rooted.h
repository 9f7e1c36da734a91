#pragma once
#include "game/core/pools/PoolableObject.h"

namespace engine { class Mesh; struct RayHit; }

// What grows in a place, and how it differs from spot to spot. All of it follows from where it stands, so that it looks the same when it comes back.
namespace world {

class TerrainGenerator;

// Gives its object a model, a size and a rotation, puts it on the generated ground, and darkens the ground there.
class Rooted : public Component, public core::IPoolable
{
public:
    void OnPop(core::PoolableObject& po) override;
    // Whether the player can aim and shoot through it: true for trees and bushes, but not for rocks and fallen trunks.
    bool GivesWay() const { return !_isBroad && !_lies; }
    // Does this for the position that the object has now.
    void Root();

private:
    void Widen();
    void Lie(const RayHit& middle, float turn);
    std::vector<std::shared_ptr<Mesh>> _meshes;          // one of these is chosen; without them, the object keeps its own
    Vector2 _size{1, 1};                                 // from the smallest to the largest
    float _shade = 0;                                    // how far it darkens the ground
    float _sink = 0;                                     // how many metres deep it stands in the ground
    bool _lies = false;                                  // lies along the slope of the ground
    bool _isBroad = false;                               // its collider is as wide as its mesh, so that nobody walks into it
};

// Darkens the ground beneath all that stands below it: what people have built, for example.
class GroundShade : public Component
{
public:
    void Fall(TerrainGenerator& ground) const;
};

// Some things of one kind in a Grove.
struct GroveMember
{
    Ref<SceneObject> Thing;
    int Count = 1;
    float From = 0, Within = 4;                          // metres from the middle of the grove
    float Apart = 2;                                     // to others in it
};

// A few things that stand together as if they had come up there: trees, the young among them, and what lies beneath.
class Grove : public Component, public core::IPoolable
{
public:
    void OnPop(core::PoolableObject& po) override;

private:
    void Grow();
    std::vector<GroveMember> _members;
};

}
