#pragma once
#include "engine/canvas/Canvas.h"

namespace engine {

// A picture of its own, such as that of a loading screen. It lies behind everything else of its canvas and fills its place: what is
// too long or too wide is cut off.
class Photo : public Component
{
public:
    static constexpr bool UpdatesLast = true;

    // None: nothing is seen.
    void SetPicture(std::shared_ptr<Texture> value) { picture = std::move(value); }
    // What is white in it gets this colour; black hides it.
    Color Tint() const { return tint; }
    void SetTint(Color value) { tint = value; }
    // Moves it out of its place, in units.
    Vector2 Shift() const { return shift; }
    void SetShift(Vector2 value) { shift = value; }
    // About the middle of its place.
    float Zoom() const { return zoom; }
    void SetZoom(float value) { zoom = value; }

private:
    void Created() override;
    void Disabled() override;
    void LateUpdate() override;

    std::string _picture;                        // the name of a texture
    std::unique_ptr<Quads> quads;
    std::shared_ptr<Texture> picture;
    Color tint{1, 1, 1, 1};
    Vector2 shift;
    float zoom = 1;
};

}
