#pragma once
#include "engine/object/Component.h"
#include "engine/physics/Shape.h"
#include <memory>
#include <string>

struct btDbvtNode;

namespace engine {

class Rigidbody;
struct MovingBody;

// The solid form of an object: rays meet it, bodies fall on it, triggers notice it. It follows its object, which may move,
// turn and scale at any time; size, layer and the trigger flag can change at any time, too.
class Collider : public Component
{
public:
    // A trigger lets everything through and tells who comes and goes.
    bool IsTrigger() const { return _isTrigger; }
    void SetTrigger(bool value);
    // The box around it in the world, as it is now; empty while it is switched off.
    Box Bounds() const;
    // Of its surface or inside; the point itself when it lies inside.
    Vector3 ClosestPoint(Vector3 point) const;
    // The body that carries it: on its own object, or above.
    Ref<Rigidbody> Body() const;

    // How it stands in the world. For the physics' own files.
    struct Placement
    {
        Shape shape;
        btDbvtNode* leaf = nullptr;                      // in the space; none while it is switched off
        uint32_t number = 0;                             // in the order of creation
        int layer = 0;
        bool inTriggers = false;
        uint32_t lookedAt = 0;                           // the step that last looked for its contacts
        int contacts = 0, changedAt = -1;
        MovingBody* carrier = nullptr;                   // the body that moves it, while one does
    };
    Placement& Placed() const { return placed; }

protected:
    // Takes the size anew.
    void Reshape();
    // Its form under its object, in the object's own measure.
    virtual Shape LocalShape() const = 0;
    // A mesh without triangles is nowhere.
    virtual bool HasShape() const { return true; }

private:
    friend class Space;
    void Enabled() override;
    void Disabled() override;

    bool _isTrigger = false;
    mutable Placement placed;
};

class BoxCollider : public Collider
{
public:
    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 value) { _center = value; Reshape(); }
    Vector3 Size() const { return _size; }
    void SetSize(Vector3 value) { _size = value; Reshape(); }

private:
    Shape LocalShape() const override;
    Vector3 _center, _size{1, 1, 1};
};

class SphereCollider : public Collider
{
public:
    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 value) { _center = value; Reshape(); }
    float Radius() const { return _radius; }
    void SetRadius(float value) { _radius = value; Reshape(); }

private:
    Shape LocalShape() const override;
    Vector3 _center;
    float _radius = 0.5f;
};

class CapsuleCollider : public Collider
{
public:
    enum class Axis { X, Y, Z };

    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 value) { _center = value; Reshape(); }
    float Radius() const { return _radius; }
    void SetRadius(float value) { _radius = value; Reshape(); }
    // From tip to tip.
    float Height() const { return _height; }
    void SetHeight(float value) { _height = value; Reshape(); }
    // Along which of its object's axes it lies.
    Axis Along() const { return _axis; }
    void SetAxis(Axis value) { _axis = value; Reshape(); }

private:
    Shape LocalShape() const override;
    Vector3 _center;
    float _radius = 0.5f, _height = 2;
    Axis _axis = Axis::Y;
};

class Mesh;
class TriangleMesh;

// The surface of a mesh: a ground, a rock. It can be hit from both sides, and has no inside.
class MeshCollider : public Collider
{
public:
    // As it is now: call it again after changing the mesh.
    void SetMesh(const Mesh& mesh);
    void SetMesh(std::shared_ptr<const TriangleMesh> mesh);

private:
    void Created() override;
    Shape LocalShape() const override;
    bool HasShape() const override;
    std::string _mesh;                                   // a finished model
    std::shared_ptr<const TriangleMesh> triangles;
};

}
