#pragma once
#include "art/models/land/Land.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/Surroundings.h"

// What stands before the camera in one picture. It counts as models do, seen from their front: x to the right, y up, z towards the one
// who looks; metres and degrees.
namespace art {

using Model = std::shared_ptr<engine::Mesh>;
// A shape as the game draws it.
Model Make(const Shape& shape);
// A finished model of the game, standing as it was made; and several: "fir", "fir-2", "fir-3".
Model Ready(const std::string& name);
std::vector<Model> Family(const std::string& name, int count);

inline engine::Color Seen(uint32_t color) { vec3 c = Hex(color); return {c.r, c.g, c.b, 1}; }
// The colour at a height, where each colour holds up to its own.
vec3 Ramp(float height, const std::vector<std::pair<float, vec3>>& colors);

// How a thing stands; `shade` tells how far it darkens the ground.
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
    // Anywhere in a circle, as often at its edge as in its middle.
    vec2 InCircle(float radius);
    Field height = [](float, float) { return 0.0f; };
    Tone tone = [](float, float) { return tint::grass; };

    // ---- eye and light; in this order, and before anything that shines
    void Look(vec3 from, vec3 at, float lens);
    void Sun(vec3 from, vec3 color, float strength, float shadowReach);
    // The light with the shadow, instead of a sun.
    void Floodlight(vec3 from, vec3 at, vec3 color, float strength, float reach, float cone);
    // Fog counts from the focus.
    void Breathe(engine::Air air, vec3 focus);
    // Its colour in each direction; `fog` is what the fog has there, so that land and sky meet.
    void Sky(const std::function<vec3(vec3 way, vec3 fog)>& color);
    void Lamp(vec3 place, float reach, vec3 color, float strength);
    vec3 ToSun() const { return toSun; }

    // ---- things
    // On the ground.
    void Put(const Model& model, vec2 at, const How& how = {});
    // Any of them, turned any way; `size` from and to.
    void PutAny(const std::vector<Model>& models, vec2 at, vec2 size, float shade = 0, vec3 tint = vec3(1));
    void Place(const Model& model, const mat4& where, vec3 tint = vec3(1), bool castsShadow = true, const char* material = nullptr);
    // After the things that darken it. `lower` lets a coarse one lie under a fine one.
    void Ground(vec2 fromX, vec2 fromZ, float step, float lower = 0);
    void Water(vec2 fromX, vec2 fromZ, float step, vec3 bed);
    struct Growth { std::vector<Model> models; int count; vec4 area; vec2 size; Field chance; Tone tint; bool shadow = false; };       // area: low and high x, low and high z
    void Plant(const Growth& growth);
    bool IsFree(float x, float z, float gap) const { return art::IsFree(spots, {x, z}, gap); }
    std::vector<Spot> spots, stones;     // darker ground; what the water foams round

    // ---- air and light that is seen; `strength` 0…1
    void Halo(vec3 at, float radius, vec3 color, float strength);
    void Mist(vec3 at, float radius, vec3 color, float strength);
    void Beam(vec3 from, vec3 to, float width, vec3 color, float strength, bool glows = true);
    // A soft disc that lies flat, half as wide and deep as told.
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
