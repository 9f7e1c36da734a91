#pragma once
#include "engine/object/SceneObject.h"
#include "engine/picture/Texture.h"
#include <array>

namespace engine {

// Six planes round what a matrix shows.
struct Frustum
{
    struct Plane { Vector3 normal; float distance; };
    std::array<Plane, 6> planes;
    explicit Frustum(const Matrix& projection);
    bool Sees(Vector3 center, float radius) const
    {
        for (const Plane& p : planes)
            if (Dot(p.normal, center) + p.distance < -radius) return false;
        return true;
    }
    // Closer than its sphere: what is flat or slim is left out sooner. With a way: wherever the box is on it.
    bool Sees(const Box& box, Vector3 way = {}) const
    {
        for (const Plane& p : planes)
            if (Dot(p.normal, box.center) + std::max(Dot(p.normal, way), 0.0f) + p.distance < -(std::abs(p.normal.x) * box.extents.x + std::abs(p.normal.y) * box.extents.y + std::abs(p.normal.z) * box.extents.z)) return false;
        return true;
    }
};

// Looks along its object's forward direction. Of all that are on, the one of the greatest depth without a texture of its own shows the world.
// Screen points are pixels, viewport points 0…1; both count from the upper left corner. Their z is the distance ahead of the camera.
class Camera : public Component
{
public:
    float Lens() const { return _lens; }                 // degrees from the lower to the upper edge
    void SetLens(float degrees) { SetSeen(_lens, degrees); }
    // Half the height of what is seen, without perspective; 0: with it.
    float Flat() const { return _flat; }
    void SetFlat(float halfHeight) { SetSeen(_flat, halfHeight); }
    float Near() const { return _near; }
    // 0 is where the fog hides everything.
    float Far() const;
    void SetRange(float near, float far) { SetSeen(_near, near), SetSeen(_far, far); }
    int Depth() const { return _depth; }
    void SetDepth(int value) { SetSeen(_depth, value); }
    // Which layers it sees, a bit each.
    uint32_t Layers() const { return _layers; }
    void SetLayers(uint32_t bits) { SetSeen(_layers, bits); }
    // Behind everything; without opacity, it is the fog's colour.
    Color Background() const { return _background; }
    void SetBackground(Color value) { SetSeen(_background, value); }
    // Draws into this texture instead of the screen; none: the screen.
    const std::shared_ptr<Texture>& Target() const { return target; }
    void SetTarget(std::shared_ptr<Texture> value) { SetSeen(target, std::move(value)); }

    // What it sees stands in a studio: in even light from the upper left, and that of its own lamps, without fog, whatever the place is like.
    bool IsStudio() const { return _isStudio; }

    // What stands between it and the place's focus gives way, so many metres around; 0: nothing does.
    float Sight() const { return _sight; }
    void SetSight(float radius) { SetSeen(_sight, radius); }
    // Ground and grass give way, too. That costs more than the rest, so it is meant for the moments when a hill hides the focus.
    bool DoesGroundGiveWay() const { return doesGroundGiveWay; }
    void SetGroundGivesWay(bool value) { SetSeen(doesGroundGiveWay, value); }

    // Pixels that it fills.
    Vector2 Size() const;
    Matrix View() const { return Object().FromWorld(); }
    // Of the view, for a picture that is so many times as wide as high.
    Matrix Projection(float aspect) const;
    Vector3 ScreenFrom(Vector3 world) const;
    Vector3 ViewportFrom(Vector3 world) const;
    Vector3 WorldFromScreen(Vector3 point) const;
    Vector3 WorldFromViewport(Vector3 point) const;
    Ray RayThrough(Vector2 screenPoint) const;
    bool Sees(const Box& box) const;
    // Whether one of those that are on does.
    static bool DoesAnySee(const Box& box);

    void Enabled() override;
    void Disabled() override;
    // The one that shows the world on the screen.
    static Ref<Camera> Main();
    // Turns a way on the screen (x to the right, z up) into the one over the ground that looks like it.
    static Quaternion FromScreen();
    // All that are on, lowest depth first.
    static std::vector<Camera*> All();

private:
    bool doesGroundGiveWay = false;
    float _lens = 31, _flat = 0, _near = 1, _far = 0, _sight = 0;
    int _depth = 0;
    uint32_t _layers = 0xFFFFFFFF;
    Color _background{0, 0, 0, 0};
    bool _isStudio = false;
    std::shared_ptr<Texture> target;
};

}
