#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <string>
#include <vector>

// What models are made of: rings lofted into limbs and trunks, lumps, boxes, petals, and leaves laid like shingles.
// Recipes reckon with x left, y up, z ahead, in metres and degrees; finished meshes are turned over to the engine's x right.
namespace art {

using glm::ivec3, glm::mat4, glm::mix, glm::smoothstep, glm::vec2, glm::vec3, glm::vec4;

// A row of numbers that is the same for the same seed, on every machine.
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

// Smooth hills between -1 and 1, and the same with finer ones on them.
float Noise(float x, float z);
float Clouds(float x, float z);

inline vec3 Hex(uint32_t color) { return vec3(float(color >> 16 & 255), float(color >> 8 & 255), float(color & 255)) / 255.0f; }
inline mat4 Move(vec3 by) { return glm::translate(mat4(1), by); }
inline mat4 Move(float x, float y, float z) { return Move(vec3(x, y, z)); }
inline mat4 Grow(float x, float y, float z) { return glm::scale(mat4(1), vec3(x, y, z)); }
inline mat4 Grow(float by) { return Grow(by, by, by); }
// About y, then x, then z, from the outside in.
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
    vec3 low{-1};                        // at its lower end, if given
    float jitter = 0.05f;                // brightness from face to face
    float soft = 0.35f;                  // 0 hard facets, 1 round
    float glow = 0, leaf = 0;            // shines; lets light through

    Paint(vec3 color) : color(color) {}
    Paint(vec3 color, vec3 low) : color(color), low(low) {}
    Paint Jitter(float value) const { Paint p = *this; p.jitter = value; return p; }
    Paint Soft(float value) const { Paint p = *this; p.soft = value; return p; }
    Paint Glow(float value) const { Paint p = *this; p.glow = value; return p; }
    Paint Leaf(float value) const { Paint p = *this; p.leaf = value; return p; }
};

struct Ring { vec3 center; float width, depth; };        // half of each
struct Ball { vec3 center; float radius; };

// From where a triangle is seen: far trees are simpler, and so are those that throw the shadows.
enum class Seen : uint8_t { Always, Near, Far };

struct Triangle
{
    vec3 place[3], normal[3], color[3];
    float shade[3] = {1, 1, 1};
    float depth[3] = {0, 0, 0};          // of water
    float glow = 0, leaf = 0;
    uint8_t bone[3] = {0, 0, 0};
    bool thin = false;                   // throws no soft shade
    bool leafy = false;                  // lies on something that throws the shadow for it
    bool loose = false;                  // hair that shows where nothing worn needs its room: a part of the mesh by itself
    Seen seen = Seen::Always;
    vec3 Middle() const { return (place[0] + place[1] + place[2]) / 3.0f; }
};

// A joint of the skeleton that a model stands on; `at` from the ground, at rest.
struct Joint { std::string name; int parent = -1; vec3 at; };

// A model in the making. Its parts are added one after another; each call gives the number of the first new triangle.
class Shape
{
public:
    std::vector<Triangle> triangles;
    std::vector<Joint> joints;
    mat4 at{1};                          // where new parts go
    uint8_t bone = 0;                    // what they hang on
    Dice dice;
    // Low x and z, width and depth of the land that it covers: its second texture coordinates run over it. In the engine's space.
    vec4 land{0};

    size_t Add(const std::vector<vec3>& corners, const std::vector<ivec3>& faces, const Paint& paint, bool thin = false);
    // A skin over rings that follow one another; `up` is no way in which they run.
    size_t Loft(const std::vector<Ring>& rings, int sides, const Paint& paint, vec3 up = {0, 0, 1}, bool caps = true, float phase = 0.5f);
    size_t Lump(vec3 center, vec3 radius, int detail, const Paint& paint, float lumps = 0.1f);
    size_t Block(vec3 center, vec3 half, const Paint& paint, float bevel = 0, vec2 top = {1, 1});
    // Grows along y and curls towards z.
    size_t Petal(float length, float width, float curl, const Paint& paint, float fold = 0.25f);
    // A star-shaped skirt of a conifer.
    size_t Skirt(float y, float height, float radius, int tips, const Paint& paint, float droop = 0.2f);
    // Pointed leaves lying over each other on what was added since `first`, but not inside the balls.
    void Leaves(size_t first, int count, float size, const Paint& paint, float stand = 0.42f, float hang = 1, const std::vector<Ball>& balls = {});
    // A heap of leaves, and leaves hanging from an edge.
    void LeafHeap(vec3 center, vec3 radius, int count);
    void Vines(vec3 from, vec3 to, int count, float drop, float size = 0.17f);
    // What was added since `first` is seen only from near, or only from afar.
    void Show(size_t first, Seen seen);
    // Moss, snow or dust on what looks up.
    void Cover(size_t first, vec3 color, float from, float most = 1);
    void Add(const Shape& other, const mat4& where, vec3 tint = vec3(1));
    // Soft shade: how much of the sky each corner sees within `reach` metres.
    void Bake(bool ground = true, float reach = 1.1f, float strength = 0.85f);
    // Puts it on the ground.
    void Settle();

    template<class F> void In(const mat4& where, F add)
    {
        mat4 before = at;
        at = at * where;
        add();
        at = before;
    }
    // Parts added meanwhile hang on the joint of that name, with its place as their origin.
    template<class F> void On(const std::string& joint, F add)
    {
        uint8_t boneBefore = bone;
        bone = uint8_t(JointNumber(joint));
        In(Move(joints[bone].at), add);
        bone = boneBefore;
    }
    int JointNumber(const std::string& name) const;
    // Triangles since `first` hang on whatever joint `choose` names for a corner's place.
    void Hang(size_t first, const std::function<std::string(vec3)>& choose);
};

// An empty shape with a row of chances of its own.
Shape Begun(int seed);

struct Recipe { std::string name; std::function<Shape()> make; };
// Whoever makes one of these has added its recipes to the game's models; a new model is one new function:
//     const Recipes anvil("anvil", [] { Shape m; m.Block(…); return m; });
class Recipes
{
public:
    Recipes(const std::string& name, std::function<Shape()> make);
    // The same kind grown from each number: "fern", "fern-2", "fern-3".
    Recipes(const std::string& name, int count, const std::function<Shape(int)>& make);
    Recipes(const std::vector<Recipe>& several);
};
// Their names, in the order of the alphabet.
std::vector<std::string> AllModels();
// The shape of that name, made once however many ask for it.
const Shape& Made(const std::string& name);

// A texture: red, green, blue and opacity for each place between 0 and 1.
struct Painting { std::string name; int width, height; std::function<vec4(float x, float y)> color; };
// As with recipes; they are asked for when all models can be.
struct Paintings { Paintings(std::vector<Painting> (*list)()); };
std::vector<Painting> AllPaintings();

}
