#pragma once
#include "engine/object/SceneObject.h"
#include "engine/picture/Texture.h"
#include <array>

namespace engine {

// The space that a camera shows, as six planes round it.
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
    // More exact than with a sphere, above all for flat and slim boxes. With `way`, whether the box is visible anywhere while it moves that far.
    bool Sees(const Box& box, Vector3 way = {}) const
    {
        for (const Plane& p : planes)
            if (Dot(p.normal, box.center) + std::max(Dot(p.normal, way), 0.0f) + p.distance < -(std::abs(p.normal.x) * box.extents.x + std::abs(p.normal.y) * box.extents.y + std::abs(p.normal.z) * box.extents.z)) return false;
        return true;
    }
};

// Looks along its object's forward direction. The window shows what the main camera sees: of those without a Target, the one with the greatest depth.
// Screen points are in pixels, viewport points from 0 to 1, both from the upper left corner of the picture. Their z is the distance from the camera in metres.
class Camera : public Component
{
public:
    float Lens() const { return _lens; }                 // the angle of view from the lower to the upper edge, in degrees
    void SetLens(float degrees) { SetSeen(_lens, degrees); }
    // For a view without perspective: half the height that it shows, in metres. 0: with perspective.
    float Flat() const { return _flat; }
    void SetFlat(float halfHeight) { SetSeen(_flat, halfHeight); }
    float Near() const { return _near; }
    // The greatest distance that is drawn. Set it to 0 to let it end where the fog hides everything.
    float Far() const;
    void SetRange(float near, float far) { SetSeen(_near, near), SetSeen(_far, far); }
    int Depth() const { return _depth; }
    void SetDepth(int value) { SetSeen(_depth, value); }
    // The layers that it sees, one bit for each.
    uint32_t Layers() const { return _layers; }
    void SetLayers(uint32_t bits) { SetSeen(_layers, bits); }
    // The colour behind everything. A transparent one means the colour of the fog.
    Color Background() const { return _background; }
    void SetBackground(Color value) { SetSeen(_background, value); }
    // The texture that it draws into; a null pointer: the window.
    const std::shared_ptr<Texture>& Target() const { return target; }
    void SetTarget(std::shared_ptr<Texture> value) { SetSeen(target, std::move(value)); }

    // For previews of objects: the light is always the same and comes from the upper left, with that of the lamps that it sees, and there is no fog.
    bool IsStudio() const { return _isStudio; }

    // Things between the camera and the focus (Surroundings::Focus) become transparent, so many metres around it; 0: none do.
    float Sight() const { return _sight; }
    void SetSight(float radius) { SetSeen(_sight, radius); }
    // Whether ground and grass become transparent, too. This is slow, so only set it while a hill hides the focus.
    bool DoesGroundGiveWay() const { return doesGroundGiveWay; }
    void SetGroundGivesWay(bool value) { SetSeen(doesGroundGiveWay, value); }

    // The size of its picture in pixels.
    Vector2 Size() const;
    Matrix View() const { return Object().FromWorld(); }
    // The projection for a picture with that ratio of width to height.
    Matrix Projection(float aspect) const;
    Vector3 ScreenFrom(Vector3 world) const;
    Vector3 ViewportFrom(Vector3 world) const;
    Vector3 WorldFromScreen(Vector3 point) const;
    Vector3 WorldFromViewport(Vector3 point) const;
    Ray RayThrough(Vector2 screenPoint) const;
    bool Sees(const Box& box) const;
    // Whether any camera that is switched on sees the box.
    static bool DoesAnySee(const Box& box);

    void Enabled() override;
    void Disabled() override;
    // The camera whose picture the window shows, or none.
    static Ref<Camera> Main();
    // The rotation from a direction on the screen (x to the right, z up) to the direction over the ground that looks like it. For walking with the stick.
    static Quaternion FromScreen();
    // All cameras that are switched on, the one with the lowest depth first.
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
