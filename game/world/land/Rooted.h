#pragma once
#include "game/core/pools/PoolableObject.h"

namespace engine { class Mesh; struct RayHit; }

// What grows in a place, and how it differs from spot to spot. All of it follows from where it stands, so that it looks the same when it comes back.
namespace world {

class TerrainGenerator;

// Stands on the ground that has grown under it, and darkens it.
class Rooted : public Component, public core::IPoolable
{
public:
    void OnPop(core::PoolableObject& po) override;
    // Trees and bushes, but nothing that lies there: one looks through them at what he aims at, and shoots through them, too.
    bool GivesWay() const { return !_isBroad && !_lies; }
    // Where it is now.
    void Root();

private:
    void Widen();
    void Lie(const RayHit& middle, float turn);
    std::vector<std::shared_ptr<Mesh>> _meshes;          // one of them; none: its own
    Vector2 _size{1, 1};                                 // from the smallest to the largest
    float _shade = 0;                                    // how far it darkens the ground
    float _sink = 0;                                     // metres into it
    bool _lies = false;                                  // along its slope
    bool _isBroad = false;                               // nobody walks into it anywhere
};

// Darkens the ground beneath all that stands below it: what people have built, for example.
class GroundShade : public Component
{
public:
    void Fall(TerrainGenerator& ground) const;
};

// So many things of one kind.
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
