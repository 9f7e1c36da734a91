#pragma once
#include "engine/object/SceneObject.h"

namespace engine {

// The light that comes from everywhere, the fog, and how the finished picture is toned. Colours are as they are seen; strengths multiply them.
struct Air
{
    Color sky{0.56f, 0.65f, 0.72f};                      // light from above
    Color ground{0.47f, 0.46f, 0.35f};                   // light thrown back from below
    Color fill{0.33f, 0.37f, 0.43f};                     // a second sun without shadow
    Vector3 fillFrom{-0.5f, 0.35f, -0.8f};               // where it stands
    float rim = 0.9f;                                    // how bright edges against the light are
    Color fog{0.77f, 0.83f, 0.82f}, fogToSun{0.96f, 0.9f, 0.76f};
    float fogStart = 7, fogEnd = 21;                     // metres from the focus
    float fogMost = 0.96f, fogHeight = 15;               // crowns stand out of it
    float exposure = 1.08f, vignette = 0.42f, grade = 0.65f;
};
// A share of the way from one to the other: morning, evening, weather.
Air Lerp(const Air& from, const Air& to, float share);

// Sets the air of a place. The newest one that is on holds.
class Surroundings : public Component
{
public:
    const engine::Air& Air() const { return _air; }
    void SetAir(const engine::Air& value);
    // Fog is measured from here; none: from what the camera looks at.
    Ref<SceneObject> Focus() const { return _focus; }
    void SetFocus(Ref<SceneObject> value) { _focus = value; }
    void Enabled() override;
    void Disabled() override;
    // What holds now; a clear day when no place says otherwise.
    static const engine::Air& Now();
    static Ref<Surroundings> Main();

private:
    engine::Air _air;
    Ref<SceneObject> _focus;
};

// How much the picture may cost.
enum class Quality { Low, Middle, High };
Quality PictureQuality();
// Without a window nobody sees the picture: what only it needs waits until a script has one drawn.
bool IsPictureSeen();
void SetPictureSeen(bool value);
void SetPictureQuality(Quality value);

}
