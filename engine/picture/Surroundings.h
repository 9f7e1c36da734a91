#pragma once
#include "engine/object/SceneObject.h"

namespace engine {

// The light that comes from all sides, the fog, and the colours of the finished picture.
struct Air
{
    Color sky{0.56f, 0.65f, 0.72f};                      // light from above
    Color ground{0.47f, 0.46f, 0.35f};                   // light that is reflected from the ground
    Color fill{0.33f, 0.37f, 0.43f};                     // a second sun without shadows
    Vector3 fillFrom{-0.5f, 0.35f, -0.8f};               // the direction from which `fill` comes
    float rim = 0.9f;                                    // the brightness of edges that are seen against the light
    Color fog{0.77f, 0.83f, 0.82f}, fogToSun{0.96f, 0.9f, 0.76f};
    float fogStart = 7, fogEnd = 21;                     // metres from the focus
    float fogMost = 0.96f, fogHeight = 15;               // the most fog at any distance, 0…1, and the height in metres where it gets thinner
    float exposure = 1.08f, vignette = 0.42f, grade = 0.65f;
};
// A mixture of two, for changes of the time of day and the weather.
Air Lerp(const Air& from, const Air& to, float share);

// Sets light and fog of a place. When several are switched on, the newest one counts.
class Surroundings : public Component
{
public:
    const engine::Air& Air() const { return _air; }
    void SetAir(const engine::Air& value);
    // What the picture is about, mostly the player: fog is measured from here, and nothing may hide it. None: the point that the camera looks at.
    Ref<SceneObject> Focus() const { return _focus; }
    void SetFocus(Ref<SceneObject> value) { _focus = value; }
    void Enabled() override;
    void Disabled() override;
    // The present light and fog; those of a clear day when no place sets any.
    static const engine::Air& Now();
    static Ref<Surroundings> Main();

private:
    engine::Air _air;
    Ref<SceneObject> _focus;
};

// The quality of the picture, which decides what it may cost (see PictureCost).
enum class Quality { Low, Middle, High };
Quality PictureQuality();
// False while there is no window: then work that only a picture needs is put off until a script takes one.
bool IsPictureSeen();
void SetPictureSeen(bool value);
void SetPictureQuality(Quality value);

}
