#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <string>
#include <vector>

// The tools with which models are made: skins over rings (limbs, trunks), lumps, boxes, petals, and leaves that lie like shingles.
// In recipes x runs to the left, y up and z ahead, in metres and degrees. Finished meshes are mirrored, since the engine's x runs to the right.
namespace art {

using glm::ivec3, glm::mat4, glm::mix, glm::smoothstep, glm::vec2, glm::vec3, glm::vec4;

// Random numbers that are the same for the same seed on every machine.
class Dice
{
public:
    void Seed(uint32_t value) { state = value; }
    float operator()(float from = 0, float to = 1)
    {
        state = state * 1664525u + 1013904223u;
        return from + (to - from) * float(state >> 8) / 16777216.0f;
    }

private:
    uint32_t state = 1;
};

// Smooth noise between -1 and 1; Clouds has finer noise added to it.
float Noise(float x, float z);
float Clouds(float x, float z);

inline vec3 Hex(uint32_t color) { return vec3(float(color >> 16 & 255), float(color >> 8 & 255), float(color & 255)) / 255.0f; }
inline mat4 Move(vec3 by) { return glm::translate(mat4(1), by); }
inline mat4 Move(float x, float y, float z) { return Move(vec3(x, y, z)); }
inline mat4 Grow(float x, float y, float z) { return glm::scale(mat4(1), vec3(x, y, z)); }
inline mat4 Grow(float by) { return Grow(by, by, by); }
// Degrees about each axis. A point is turned about z first, then x, then y.
mat4 Turn(float x, float y = 0, float z = 0);

// The colours of the world.
namespace tint {
inline const vec3 grass = Hex(0x6E8B4E), dryGrass = Hex(0xA9A15B), leaf = Hex(0x4E7042), darkLeaf = Hex(0x3F5D3A), autumn = Hex(0xB5652F),
                  soil = Hex(0x7A5C43), stone = Hex(0x8C8F93), wood = Hex(0x8A6242), concrete = Hex(0xA7A59C), metal = Hex(0x6C7780),
                  rust = Hex(0xA4512E), bloom = Hex(0x7B3F8C), bud = Hex(0xC0487A);
}

// How a part is coloured and lit. Each call of a setter gives a changed copy.
struct Paint
{
    vec3 color;
    vec3 low{-1};                        // the colour of its lower end; below 0: the same
    float jitter = 0.05f;                // how much the brightness differs from face to face
    float soft = 0.35f;                  // 0: flat faces, 1: round
    float glow = 0, leaf = 0;            // 0…1: shines by itself; lets light through

    Paint(vec3 color) : color(color) {}
    Paint(vec3 color, vec3 low) : color(color), low(low) {}
    Paint Jitter(float value) const { Paint p = *this; p.jitter = value; return p; }
    Paint Soft(float value) const { Paint p = *this; p.soft = value; return p; }
    Paint Glow(float value) const { Paint p = *this; p.glow = value; return p; }
    Paint Leaf(float value) const { Paint p = *this; p.leaf = value; return p; }
};

struct Ring { vec3 center; float width, depth; };        // half of its width and depth
struct Ball { vec3 center; float radius; };

// From which distance a triangle is drawn: far trees are simpler. Shadows are thrown by those that aren't Near.
enum class Seen : uint8_t { Always, Near, Far };

struct Triangle
{
    vec3 place[3], normal[3], color[3];
    float shade[3] = {1, 1, 1};
    float depth[3] = {0, 0, 0};          // of the water there, in metres
    float glow = 0, leaf = 0;
    uint8_t bone[3] = {0, 0, 0};
    bool thin = false;                   // doesn't count for the soft shade of Bake
    bool leafy = false;                  // throws no shadow, since what it lies on does
    bool loose = false;                  // hair that is hidden under a cap; it is a part of the mesh by itself
    Seen seen = Seen::Always;
    vec3 Middle() const { return (place[0] + place[1] + place[2]) / 3.0f; }
};

// A joint of a model's skeleton. `at` is its place when the body is at rest, seen from the origin of the model.
struct Joint { std::string name; int parent = -1; vec3 at; };

// A model while it is made. Parts are added one after another; each call returns the index of the first new triangle.
class Shape
{
public:
    std::vector<Triangle> triangles;
    std::vector<Joint> joints;
    mat4 at{1};                          // the place of new parts
    uint8_t bone = 0;                    // the joint that moves them
    Dice dice;
    // Lowest x and z, width and depth of the land over which the second texture coordinates run, in the engine's space.
    vec4 land{0};

    size_t Add(const std::vector<vec3>& corners, const std::vector<ivec3>& faces, const Paint& paint, bool thin = false);
    // A skin over rings in a row. `up` can be any direction but that in which the row runs.
    size_t Loft(const std::vector<Ring>& rings, int sides, const Paint& paint, vec3 up = {0, 0, 1}, bool caps = true, float phase = 0.5f);
    size_t Lump(vec3 center, vec3 radius, int detail, const Paint& paint, float lumps = 0.1f);
    size_t Block(vec3 center, vec3 half, const Paint& paint, float bevel = 0, vec2 top = {1, 1});
    // A petal along y that curls towards z.
    size_t Petal(float length, float width, float curl, const Paint& paint, float fold = 0.25f);
    // A skirt of a conifer's branches, which looks like a star from above.
    size_t Skirt(float y, float height, float radius, int tips, const Paint& paint, float droop = 0.2f);
    // Covers all triangles since `first` with pointed leaves that lie over each other, but not inside the balls.
    void Leaves(size_t first, int count, float size, const Paint& paint, float stand = 0.42f, float hang = 1, const std::vector<Ball>& balls = {});
    // A heap of leaves, and leaves hanging from an edge.
    void LeafHeap(vec3 center, vec3 radius, int count);
    void Vines(vec3 from, vec3 to, int count, float drop, float size = 0.17f);
    // Sets from which distance the triangles since `first` are drawn.
    void Show(size_t first, Seen seen);
    // Colours faces that look up, as moss, snow or dust do.
    void Cover(size_t first, vec3 color, float from, float most = 1);
    void Add(const Shape& other, const mat4& where, vec3 tint = vec3(1));
    // Adds soft shade: the less of the sky a corner sees within `reach` metres, the darker it is.
    void Bake(bool ground = true, float reach = 1.1f, float strength = 0.85f);
    // Moves the model up or down until it stands on the ground.
    void Settle();

    template<class F> void In(const mat4& where, F add)
    {
        mat4 before = at;
        at = at * where;
        add();
        at = before;
    }
    // The parts that `add` adds are moved by that joint; their origin is its place.
    template<class F> void On(const std::string& joint, F add)
    {
        uint8_t boneBefore = bone;
        bone = uint8_t(JointNumber(joint));
        In(Move(joints[bone].at), add);
        bone = boneBefore;
    }
    int JointNumber(const std::string& name) const;
    // Each corner of the triangles since `first` is moved by the joint that `choose` names for its place.
    void Hang(size_t first, const std::function<std::string(vec3)>& choose);
};

// An empty shape whose dice have that seed.
Shape Begun(int seed);

struct Recipe { std::string name; std::function<Shape()> make; };
// A constant of this type adds its recipes to the game's models, so a new model is one new function:
//     const Recipes anvil("anvil", [] { Shape m; m.Block(…); return m; });
class Recipes
{
public:
    Recipes(const std::string& name, std::function<Shape()> make);
    // Several models of one kind, made from the numbers 0, 1, 2…: "fern", "fern-2", "fern-3".
    Recipes(const std::string& name, int count, const std::function<Shape(int)>& make);
    Recipes(const std::vector<Recipe>& several);
};
// All names, in alphabetical order.
std::vector<std::string> AllModels();
// The shape of that name. It is made at the first call.
const Shape& Made(const std::string& name);

// A texture that is computed: x and y run from 0 to 1, the colour is red, green, blue and opacity.
struct Painting { std::string name; int width, height; std::function<vec4(float x, float y)> color; };
// Adds paintings as Recipes adds models. The list is called only when all recipes are known.
struct Paintings { Paintings(std::vector<Painting> (*list)()); };
std::vector<Painting> AllPaintings();

}
