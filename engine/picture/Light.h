#pragma once
#include "engine/object/SceneObject.h"

namespace engine {

// Light from far away, along the object's forward direction. The first one that shines throws the soft shadow.
class Sun : public Component
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value);
    float Strength() const { return _strength; }
    void SetStrength(float value);
    // 0 no shadow, 1 a full one.
    float ShadowStrength() const { return _shadowStrength; }
    void SetShadowStrength(float value);
    // How far round the focus it throws a shadow, in metres; a nearer end makes it finer.
    float ShadowReach() const { return _shadowReach; }
    void SetShadowReach(float value);
    void Enabled() override;
    void Disabled() override;
    static Ref<Sun> Main();

private:
    Color _color{1, 0.87f, 0.68f};
    float _strength = 3, _shadowStrength = 1, _shadowReach = 16;
};

// A strong lamp with a cone, along the object's forward direction. While one shines, the shadow is its own instead of the sun's.
class Floodlight : public Component
{
public:
    Color Tint() const { return _color; }
    float Strength() const { return _strength; }
    float Reach() const { return _reach; }               // metres
    float Cone() const { return _cone; }                 // degrees from edge to edge
    void SetStrength(float value);
    void Shine(Color color, float strength, float reach, float cone);
    void Enabled() override;
    void Disabled() override;
    static Ref<Floodlight> Main();

private:
    Color _color{1, 0.93f, 0.81f};
    float _strength = 3, _reach = 25, _cone = 66;
};

// A light that shines all round and throws no shadow.
class Lamp : public Component
{
public:
    Color Tint() const { return _color; }
    void SetTint(Color value);
    float Strength() const { return _strength; }
    void SetStrength(float value);
    float Reach() const { return _reach; }
    void SetReach(float metres);
    // Flames shine unsteadily: what is left of the strength now.
    float Now() const;
    bool Flickers() const { return _flicker > 0; }
    // Half the size of the room round its parent, along x and z; beyond it only a fifth gets through. Zero: there are no walls.
    Vector2 Room() const { return _room; }
    void Enabled() override;
    void Disabled() override;
    // All that shine.
    static const std::vector<Lamp*>& Lit();

private:
    Color _color{1, 0.7f, 0.36f};
    float _strength = 2, _reach = 5, _flicker = 0;
    Vector2 _room;
};

}
