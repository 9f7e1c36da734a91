/*
 * Converts positions between the world, a viewport that runs from 0 to 1 with y downwards, and
 * pixels, and keeps the list of enabled cameras. The way into the picture goes through View and
 * Projection; the way back inverts no matrix but multiplies by HalfHeight, which Projection
 * divides by, so the two must stay in step. The z of a viewport or screen point is the distance
 * ahead of the camera, not a depth buffer value.
 */
#include "engine/picture/Camera.h"
#include "engine/input/Device.h"
#include "engine/picture/Surroundings.h"

namespace engine {

// In the order in which they were enabled. The pointers aren't owned; Disabled takes them out.
static std::vector<Camera*> cameras;

Frustum::Frustum(const Matrix& p)
{
    const float* m = p.m;
    auto plane = [&](int row, float sign) {
        // A point is in the picture while each of x, y and z lies between -w and w, so each plane
        // is the fourth row of the matrix plus or minus another row. Dividing by the length turns
        // the result into true distances.
        Vector3 normal{m[3] + sign * m[row], m[7] + sign * m[4 + row], m[11] + sign * m[8 + row]};
        float length = std::max(Length(normal), 1e-9f);
        return Plane{normal / length, (m[15] + sign * m[12 + row]) / length};
    };
    planes = {plane(0, 1), plane(0, -1), plane(1, 1), plane(1, -1), plane(2, 1), plane(2, -1)};
}

float Camera::Far() const
{
    if (_far > 0) return _far;
    // Farther than the fog's end, since fog is thinner higher up and is measured from the focus: treetops can be seen beyond it.
    const Air& air = Surroundings::Now();
    // A fog end of 100 gives 190. The limit of one more than the near distance keeps Projection
    // from dividing by zero.
    return air.fogMost > 0 ? std::max(_near + 1, air.fogEnd * 1.6f + 30) : 300;
}

Vector2 Camera::Size() const
{
    if (target) return {float(target->Width()), float(target->Height())};
    return {float(ThisDevice().width), float(ThisDevice().height)};
}

// Half the height that a camera shows: a metre ahead of it, or everywhere without perspective. Pictures narrower than 16:9
// show the same width as those, and more above and below.
static float HalfHeight(const Camera& camera, float aspect)
{
    constexpr float least = 16 / 9.f;
    float half = camera.Flat() > 0 ? camera.Flat() : std::tan(camera.Lens() * ToRadians / 2);
    // At 4:3 the factor is 4/3: the half width is then 4/3 * 4/3 = 16/9 of the lens's half height,
    // as on a 16:9 screen. Cameras that draw into a target keep their height at any aspect.
    return camera.Target() ? half : half * std::max(1.f, least / aspect);
}

Matrix Camera::Projection(float aspect) const
{
    float far = Far(), near = _near, scale = 1 / HalfHeight(*this, aspect);
    Matrix p;
    if (_flat > 0)
    {
        p.m[0] = scale / aspect;
        p.m[5] = scale;
        // Maps the near distance to -1 and the far one to 1.
        p.m[10] = 2 / (far - near);
        p.m[14] = -(far + near) / (far - near);
        return p;
    }
    p.m[0] = scale / aspect;
    p.m[5] = scale;
    p.m[10] = (far + near) / (far - near);
    // Puts the distance ahead into w, by which the position is later divided. With near 1 and far
    // 100, depth 1 gives -1 / 1 and depth 100 gives 100 / 100.
    p.m[11] = 1;
    p.m[14] = -2 * far * near / (far - near);
    p.m[15] = 0;
    return p;
}

Vector3 Camera::ViewportFrom(Vector3 world) const
{
    Vector2 size = Size();
    Vector3 seen = View().Point(world), at = Project(Projection(size.x / size.y), seen);
    return {at.x * 0.5f + 0.5f, 0.5f - at.y * 0.5f, seen.z};
}

Vector3 Camera::ScreenFrom(Vector3 world) const
{
    Vector2 size = Size();
    Vector3 at = ViewportFrom(world);
    return {at.x * size.x, at.y * size.y, at.z};
}

Vector3 Camera::WorldFromViewport(Vector3 point) const
{
    Vector2 size = Size();
    // With perspective the visible height grows with distance: a lens of 90 degrees on a 16:9
    // screen shows 10 metres up and down at z = 10. Without it, z only moves the point forwards.
    float height = HalfHeight(*this, size.x / size.y) * (_flat > 0 ? 1 : point.z);
    Vector3 seen{(point.x * 2 - 1) * height * size.x / size.y, (1 - point.y * 2) * height, point.z};
    return Object().WorldMatrix().Point(seen);
}

Vector3 Camera::WorldFromScreen(Vector3 point) const
{
    Vector2 size = Size();
    return WorldFromViewport({point.x / size.x, point.y / size.y, point.z});
}

Ray Camera::RayThrough(Vector2 p) const
{
    // Two points under the same pixel, one metre apart in depth, give the direction with and
    // without perspective. The ray starts at the near distance, not at the camera.
    Vector3 from = WorldFromScreen({p.x, p.y, _near});
    return {from, Normalized(WorldFromScreen({p.x, p.y, _near + 1}) - from)};
}

bool Camera::Sees(const Box& box) const
{
    Vector2 size = Size();
    // The box is tested as the ball around it: half sizes of 1, 2 and 2 give a radius of 3.
    return Frustum(Projection(size.x / size.y) * View()).Sees(box.center, Length(box.extents));
}

bool Camera::DoesAnySee(const Box& box)
{
    return std::ranges::any_of(cameras, [&](const Camera* camera) { return camera->Sees(box); });
}

void Camera::Enabled()
{
    Object().SetWatched(MoveWatcher::Picture, true);
    cameras.push_back(this);
    PictureChanged();
}

void Camera::Disabled()
{
    std::erase(cameras, this);
    PictureChanged();
}

std::vector<Camera*> Camera::All()
{
    std::vector<Camera*> sorted = cameras;
    // A stable sort, so cameras of equal depth stay in the order in which they were enabled.
    std::stable_sort(sorted.begin(), sorted.end(), [](const Camera* a, const Camera* b) { return a->_depth < b->_depth; });
    return sorted;
}

Ref<Camera> Camera::Main()
{
    // Among equal depths the camera enabled first wins. The result is null when every enabled
    // camera has a target or there is none.
    Camera* main = nullptr;
    for (Camera* camera : cameras)
        if (!camera->target && (!main || camera->_depth > main->_depth)) main = camera;
    return main;
}
Quaternion Camera::FromScreen()
{
    // Takes only the turn about the vertical axis, so level directions stay level however far the
    // camera tilts. Without a main camera nothing is turned.
    const Ref<Camera> camera = Main();
    return Rotation(0, camera ? camera->Object().Angles().y : 0, 0);
}

COMPONENT(Camera, _lens, _flat, _near, _far, _sight, _depth, _layers, _background, _isStudio)

}
