#pragma once
#include "engine/navigation/NavigationMesh.h"
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"

namespace engine {

// Makes a navigation mesh of the solid colliders on its object and below it, so that agents can walk there. Agents, obstacles and moving
// bodies among them are left out.
class NavigationSurface : public Component
{
public:
    // Builds the mesh again, over a few frames. It is ready when the routine ends; until then the old one is used.
    Routine Build();
    // Builds the mesh again at once.
    void BuildNow();

private:
    friend class Crowd;
    void Enabled() override;
    void Disabled() override;
    std::unique_ptr<NavigationMesh> Measure() const;
    void Use(std::unique_ptr<NavigationMesh> built);

    LayerMask _layers;                                   // colliders on other layers are left out
    LayerMask _things{0};                                // layers of things that one goes round or steps onto, but doesn't climb
    WalkerSize _walker;
    std::unique_ptr<NavigationMesh> mesh;
};

// A box that nobody can walk through while its object is active; only a gate lets agents through that open gates. It can move.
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
