#pragma once
#include "engine/object/SceneObject.h"

namespace engine {

// Light from far away, such as that of the sun or the moon, in the object's forward direction, with soft shadows. Only the first one that is switched on counts.
class Sun : public Component
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value);
    float Strength() const { return _strength; }
    void SetStrength(float value);
    // How dark shadows are: 0: there are none; 1: no sunlight is left in them.
    float ShadowStrength() const { return _shadowStrength; }
    void SetShadowStrength(float value);
    // How many metres round the focus there are shadows. With a smaller value they are sharper.
    float ShadowReach() const { return _shadowReach; }
    void SetShadowReach(float value);
    void Enabled() override;
    void Disabled() override;
    static Ref<Sun> Main();

private:
    Color _color{1, 0.87f, 0.68f};
    float _strength = 3, _shadowStrength = 1, _shadowReach = 16;
};

// A strong lamp with a cone of light in the object's forward direction, and shadows. While one is on, it replaces the sun.
class Floodlight : public Component
{
public:
    Color Tint() const { return _color; }
    float Strength() const { return _strength; }
    float Reach() const { return _reach; }               // metres
    float Cone() const { return _cone; }                 // the whole angle of the cone in degrees
    void SetStrength(float value);
    void Shine(Color color, float strength, float reach, float cone);
    void Enabled() override;
    void Disabled() override;
    static Ref<Floodlight> Main();

private:
    Color _color{1, 0.93f, 0.81f};
    float _strength = 3, _reach = 25, _cone = 66;
};

// A lamp or a fire. It shines in all directions, and casts no shadows.
class Lamp : public Component
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value);
    float Strength() const { return _strength; }
    void SetStrength(float value);
    float Reach() const { return _reach; }
    void SetReach(float metres);
    // The strength at this moment. It goes up and down when the lamp flickers.
    float Now() const;
    bool Flickers() const { return _flicker > 0; }
    // For a lamp in a room: half the size of that, in metres along x and z, with its parent in the middle. Only a fifth of the light gets out. Zero: no walls.
    Vector2 Room() const { return _room; }
    void Enabled() override;
    void Disabled() override;
    // All lamps that are switched on.
    static const std::vector<Lamp*>& Lit();

private:
    Color _color{1, 0.7f, 0.36f};
    float _strength = 2, _reach = 5, _flicker = 0;
    Vector2 _room;
};

}
