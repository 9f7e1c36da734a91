#pragma once
#include "game/Game.h"

namespace engine { class Mesh; class Texture; }

// Wild places that are new at every visit. WildLand says how the land lies, Wilderness what stands on it.
namespace world {

// How a kind of place lies. Metres, unless it says otherwise.
struct Lay
{
    float half = 40;                                     // from its middle to its edge
    float hills = 0.5f, rim = 2.5f;                      // how high; and how much higher at the edge
    float wood = 0.6f;                                   // the share of the land that is no glade, 0…1
    float groves = 13;                                   // from one thick part to the next
    Vector2 glades{4, 7};                                // the smallest and the largest radius; the largest lies in the middle, where one enters
    float path = 0.7f, brook = 0;                        // half as wide as they are; 0: none
    float pools = 0;                                     // the share of the land that is under water, 0…1
    float depth = 0.45f;                                 // of the water: one wades through it
    Color open{0.43f, 0.55f, 0.31f}, dry{0.66f, 0.63f, 0.36f}, deep{0.3f, 0.36f, 0.24f}, trodden{0.55f, 0.47f, 0.37f}, shore{0.8f, 0.73f, 0.54f}, bed{0.64f, 0.56f, 0.4f};
    float patches = 0.5f;                                // how much of the open ground is dry, 0…1
};

// What a place is like at one point.
struct Site
{
    float wood = 0;                                      // 0 in a glade, 1 in the thick of it
    float path = 99, water = 99;                         // metres to the middle of a path; to the shore, below 0 in the water
};

// The land that grows from one seed.
class WildLand
{
public:
    static constexpr float WaterLevel = -0.35f;

    WildLand(const Lay& lay, int seed);
    Site At(Vector2 place) const;
    float Height(Vector2 place) const;
    // Which way the ground faces; `reach` metres around count.
    Vector3 Slope(Vector2 place, float reach = 0.6f) const;
    // Something stands there: the ground lies darker round it.
    void Darken(Vector2 place, float radius, float strength);

    void BuildGround(Mesh& mesh) const;
    void BuildWater(Mesh& mesh) const;
    // Where plants may come: opacity is their chance, colour the tint that the ground gives them.
    std::shared_ptr<Texture> Mask(const std::function<float(const Site& site, Vector2 place)>& chance) const;

private:
    struct Way { float turn, bend, phase, aside; };      // a line through the place that winds to and fro
    struct Open { Vector2 at; float radius; };
    float Aside(const Way& way, Vector2 place) const;
    float Noise(Vector2 place, float size, float row) const;
    Color Tone(Vector2 place, const Site& site) const;
    size_t ShadeCell(Vector2 place) const;

    Lay lay;
    Vector2 start;                                       // in the endless plane of noise
    std::vector<Way> paths;
    Way brook;
    std::vector<Open> glades;
    int shadeCells;                                      // in a row, half a metre each
    std::vector<float> shade;
};

}
