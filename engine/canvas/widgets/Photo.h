#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/frame/Task.h"

namespace engine {

class Camera;

// Reads a texture by its name on a worker. It isn't kept anywhere, since such pictures are large: it is freed when nothing shows it any more.
using PhotoTask = Task<std::shared_ptr<Texture>>;
PhotoTask ReadPhoto(const std::string& name);

// Shows a large picture, such as that of a loading screen, or what a camera sees. It is drawn behind everything on its canvas, with `_isInFront` in front of it.
// It fills its place, and what is too long or too wide is cut off.
class Photo : public Component
{
public:
    static constexpr bool UpdatesLast = true;

    // With a null pointer, nothing is shown.
    void SetPicture(std::shared_ptr<Texture> value);
    // Shows the texture of that name, as soon as it has been read.
    void SetPictureNamed(std::string name);
    // Shows what the camera sees, in the resolution of its place on the screen.
    void SetCamera(Ref<Camera> value);
    // The picture's colours are multiplied by this one.
    Color Tint() const { return tint; }
    void SetTint(Color value) { tint = value; }
    // Moves the picture from its place, in units.
    void SetShift(Vector2 value) { shift = value; }
    // Scales the picture from the middle of its place.
    float Zoom() const { return zoom; }
    void SetZoom(float value) { zoom = value; }
    // While the game runs without a window, pictures with a name aren't read (see IsPictureSeen). This reads and shows the last one at once.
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
    std::string waiting;                         // the name of the picture to read when IsPictureSeen()
    Ref<Camera> camera;
    Vector2 seen;                                // size in pixels of what the camera draws
    Color tint{1, 1, 1, 1};
    Vector2 shift;
    float zoom = 1;
};

}
