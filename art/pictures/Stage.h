#pragma once
#include "art/models/land/Land.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/Surroundings.h"

// All that stands before the camera in one picture. Its axes are those of the models, seen from the front: x to the right, y up, z towards
// the viewer; metres and degrees.
namespace art {

using Model = std::shared_ptr<engine::Mesh>;
// A shape as the game draws it.
Model Make(const Shape& shape);
// A finished model of the game, turned as it was made. Family loads several: "fir", "fir-2", "fir-3".
Model Ready(const std::string& name);
std::vector<Model> Family(const std::string& name, int count);

inline engine::Color Seen(uint32_t color) { vec3 c = Hex(color); return {c.r, c.g, c.b, 1}; }
// The colour at that height. Each pair names the height up to which its colour reaches.
vec3 Ramp(float height, const std::vector<std::pair<float, vec3>>& colors);

// How a thing stands. `lift`: metres above the ground. `shade`: how far round it the ground is darker, in metres.
struct How { float yaw = 0, scale = 1; vec3 tint{1}; float lift = 0, shade = 0; };

class Stage
{
public:
    using Field = std::function<float(float x, float z)>;
    using Tone = std::function<vec3(float x, float z)>;
    Stage() = default;
    ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    Dice dice;
    // A random point in a circle, evenly spread.
    vec2 InCircle(float radius);
    Field height = [](float, float) { return 0.0f; };
    Tone tone = [](float, float) { return tint::grass; };

    // ---- camera and light: to be called in this order, and before Lamp, Halo and the like
    void Look(vec3 from, vec3 at, float lens);
    void Sun(vec3 from, vec3 color, float strength, float shadowReach);
    // A lamp that throws the shadows, instead of the sun.
    void Floodlight(vec3 from, vec3 at, vec3 color, float strength, float reach, float cone);
    // The fog gets thicker with the distance from `focus`.
    void Breathe(engine::Air air, vec3 focus);
    // `color` gives the sky's colour in each direction. `fog` is the fog's colour there, with which land and sky run into each other.
    void Sky(const std::function<vec3(vec3 way, vec3 fog)>& color);
    void Lamp(vec3 place, float reach, vec3 color, float strength);
    vec3 ToSun() const { return toSun; }

    // ---- things
    // Puts a thing on the ground.
    void Put(const Model& model, vec2 at, const How& how = {});
    // Puts one of these models there, which is drawn by chance, as are its rotation and its size between the two values of `size`.
    void PutAny(const std::vector<Model>& models, vec2 at, vec2 size, float shade = 0, vec3 tint = vec3(1));
    void Place(const Model& model, const mat4& where, vec3 tint = vec3(1), bool castsShadow = true, const char* material = nullptr);
    // The ground, to be called after the things that darken it. `lower`: metres by which it lies lower, so that coarse ground can lie under fine ground.
    void Ground(vec2 fromX, vec2 fromZ, float step, float lower = 0);
    void Water(vec2 fromX, vec2 fromZ, float step, vec3 bed);
    struct Growth { std::vector<Model> models; int count; vec4 area; vec2 size; Field chance; Tone tint; bool shadow = false; };       // area: from x, to x, from z, to z
    void Plant(const Growth& growth);
    bool IsFree(float x, float z, float gap) const { return art::IsFree(spots, {x, z}, gap); }
    std::vector<Spot> spots, stones;     // places where the ground is darker; stones round which the water foams

    // ---- visible light and mist; `strength` is 0…1
    void Halo(vec3 at, float radius, vec3 color, float strength);
    void Mist(vec3 at, float radius, vec3 color, float strength);
    void Beam(vec3 from, vec3 to, float width, vec3 color, float strength, bool glows = true);
    // A soft disc of light that lies flat. `half`: half of its width and depth.
    void Pool(vec3 at, vec2 half, vec3 color, float strength, bool glows = true);

private:
    engine::SceneObject& Add(const std::string& name, vec3 at);
    class Haze& Haze();
    Land TheLand(vec2 fromX, vec2 fromZ, float lower) const;
    std::vector<int> things;
    std::vector<engine::SceneObject*> objects;
    class Haze* haze = nullptr;
    engine::Air air;
    vec3 eye{0}, focus{0}, toSun{0, 1, 0};
};

}
