#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/frame/Task.h"

namespace engine {

class Camera;

// A worker reads a texture by name. Large as it is, nobody keeps it once it is no longer shown.
using PhotoTask = Task<std::shared_ptr<Texture>>;
PhotoTask ReadPhoto(const std::string& name);

// A picture of its own, such as that of a loading screen, or what a camera sees. It lies behind everything else of its canvas, or before it,
// and fills its place: what is too long or too wide is cut off.
class Photo : public Component
{
public:
    static constexpr bool UpdatesLast = true;

    // None: nothing is seen.
    void SetPicture(std::shared_ptr<Texture> value);
    // The texture of that name, as soon as it has been read.
    void SetPictureNamed(std::string name);
    // What that camera sees from now on, as sharp as its place on the screen.
    void SetCamera(Ref<Camera> value);
    // What is white in it gets this colour; black hides it.
    Color Tint() const { return tint; }
    void SetTint(Color value) { tint = value; }
    // Moves it out of its place, in units.
    Vector2 Shift() const { return shift; }
    void SetShift(Vector2 value) { shift = value; }
    // About the middle of its place.
    float Zoom() const { return zoom; }
    void SetZoom(float value) { zoom = value; }
    // Shows what waited until somebody sees the picture.
    void CatchUp();

private:
    void Created() override;
    void Disabled() override;
    void LateUpdate() override;

    std::string _picture;                        // the name of a texture
    bool _isInFront = false;
    std::unique_ptr<Quads> quads;
    std::shared_ptr<Texture> picture;
    std::optional<PhotoTask> coming;
    std::string waiting;                         // the name of what is read once somebody sees it
    Ref<Camera> camera;
    Vector2 seen;                                // pixels of what the camera draws
    Color tint{1, 1, 1, 1};
    Vector2 shift;
    float zoom = 1;
};

}
