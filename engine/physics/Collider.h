#pragma once
#include "engine/object/Component.h"
#include "engine/physics/Shape.h"
#include <memory>
#include <string>

struct btDbvtNode;

namespace engine {

class Rigidbody;
struct MovingBody;

// The shape of an object for the physics: rays hit it, bodies fall onto it, and triggers notice it. It follows its object, whose pose
// and layer can change at any time, as can the collider's size.
class Collider : public Component
{
public:
    // A trigger lets everything through, and reports what enters and leaves it (see ITriggerListener).
    bool IsTrigger() const { return _isTrigger; }
    void SetTrigger(bool value);
    // The box round it in the world; empty while it is switched off.
    Box Bounds() const;
    // The point of the collider that is nearest to a point, or the point itself when it is inside.
    Vector3 ClosestPoint(Vector3 point) const;
    // The body that it belongs to: on its own object, or on the nearest one above. None for something that doesn't move by physics.
    Ref<Rigidbody> Body() const;

    // Its state in the physics. Only for the files in this folder.
    struct Placement
    {
        Shape shape;
        btDbvtNode* leaf = nullptr;                      // its entry in the Space; a null pointer while it is switched off
        uint32_t number = 0;                             // rises in the order in which colliders were made
        int layer = 0;
        bool inTriggers = false;
        uint32_t lookedAt = 0;                           // the last step in which its contacts were searched
        int contacts = 0, changedAt = -1;
        MovingBody* carrier = nullptr;                   // the body that moves it; a null pointer when none does
    };
    Placement& Placed() const { return placed; }

protected:
    // To call after a change of its size.
    void Reshape();
    // Its shape relative to its object.
    virtual Shape LocalShape() const = 0;
    // False for a mesh without triangles, which can't be hit.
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
    // The whole height, with both round ends.
    float Height() const { return _height; }
    void SetHeight(float value) { _height = value; Reshape(); }
    // The axis of its object along which its height is measured.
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

// The surface of a mesh, for ground and rocks. It can be hit from both sides, and has no inside.
class MeshCollider : public Collider
{
public:
    // Copies the triangles of the mesh. Call it again after a change of them.
    void SetMesh(const Mesh& mesh);
    void SetMesh(std::shared_ptr<const TriangleMesh> mesh);

private:
    void Created() override;
    Shape LocalShape() const override;
    bool HasShape() const override;
    std::string _mesh;                                   // the name of a model
    std::shared_ptr<const TriangleMesh> triangles;
};

}
