#pragma once
#include "engine/navigation/NavigationMesh.h"
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"

namespace engine {

// Ground that can be walked on: the solid colliders on its object and below it. Agents, obstacles and moving bodies among them
// are no part of it.
class NavigationSurface : public Component
{
public:
    // Builds the mesh anew, over a few frames. It is ready when the routine ends; until then the old one serves.
    Routine Build();
    // The same within this call.
    void BuildNow();

private:
    friend class Crowd;
    void Enabled() override;
    void Disabled() override;
    std::unique_ptr<NavigationMesh> Measure() const;
    void Use(std::unique_ptr<NavigationMesh> built);

    LayerMask _layers;                                   // what counts
    LayerMask _things{0};                                // what of it one doesn't climb, but goes round or steps on
    WalkerSize _walker;
    std::unique_ptr<NavigationMesh> mesh;
};

// Something that can't be walked through while its object is active, but for a gate by those who open gates. It may move.
class NavigationObstacle : public Component
{
public:
    Vector3 Size() const { return _size; }
    void SetSize(Vector3 value);
    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 value);

private:
    friend class Crowd;
    void Enabled() override;
    void Disabled() override;
    Block Space() const;

    Vector3 _center, _size{1, 1, 1};
    bool _isGate = false;
};

}
