#pragma once
#include "engine/picture/Camera.h"
#include "engine/picture/Flats.h"
#include "engine/picture/Scenery.h"
#include "engine/picture/Surroundings.h"

namespace engine {

// Converts a colour to one that can be multiplied and added like light.
inline Vector3 Linear(Color c, float strength = 1) { return Vector3{c.r * c.r, c.g * c.g, c.b * c.b} * strength; }

struct LampLight { Vector3 place; float reach; Vector3 color; float low[2], high[2]; };
// A person or an animal, alive or dead: the position of its feet, and its radius.
struct Figure { Vector3 place; float wide; };

// Chooses and sorts everything that is drawn in one picture. It doesn't use the graphics library, so it can be tested and measured alone.
class Shot
{
public:
    // Which triangles of a mesh are drawn. Where near changes to far, both are drawn: Leaving is the near form that disappears, Coming the far one that appears.
    enum Form : uint8_t { Near, Far, Leaving, Coming, Forms };
    // Instances of one batch, drawn by one call.
    struct Run { int batch; uint32_t first, count; bool givesWay = false; Form form = Near; };

    Matrix view, projection, shadow;
    Vector3 eye, focus;
    Vector3 middle;                      // the point from which fog is measured: the focus, but at most 2 m from where the camera looks
    float sight = 0;                     // metres round the focus that nothing may hide
    bool doesGroundGiveWay = false;
    float farFrom = 0;                   // metres from the middle where meshes begin to change to their far form, in the fog
    static constexpr float Dissolving = 2;               // metres in which they change
    Air air;
    Vector3 keyWay, keyColor, keyPlace;  // the light that casts shadows: keyWay: direction towards it; keyPlace: position of a floodlight
    float keyReach = 0;                  // reach of a floodlight in metres; 0: the light is the sun
    float shadowStrength = 1;
    std::vector<Instance> instances;
    std::vector<Run> seen, casters;
    std::vector<LampLight> lamps;        // the most important ones first
    std::vector<Figure> wading;          // those who stand in water, the most important ones first
    Flats flats;
    bool moves = false;                  // whether something in it moves by itself, such as water and flames, so that the next picture is different

    void Build(const Scenery& scenery, const Camera& camera, int shadowSize);
    static constexpr size_t MostLamps = 16, MostWading = 8;

private:
    void Collect(const Scenery& scenery, const Matrix& matrix, uint32_t layers, bool casting, std::vector<Run>& runs);
    bool IsShadowSeen(const Frustum& seen, const Scenery::Thing& thing) const;
    bool MayHide(const Scenery::Thing& thing) const;
    bool Hides(const Scenery& scenery, uint32_t thing) const;
    float Open(const Scenery& scenery, uint32_t tree, float passed);
    void Meet(const Scenery& scenery, uint32_t thing);
    void FindWading();
    void Choose(const Scenery& scenery, uint32_t thing, bool casting);
    void FindKeyLight(int shadowSize);
    void LightStudio(const Camera& camera);
    void FindLamps(const Matrix& matrix);
    struct Chosen { uint32_t thing, run; };
    std::vector<Chosen> chosen;
    std::vector<uint32_t> hiding, crowns, starts;
    std::vector<Figure> figures;         // all that are visible
    std::vector<float> open;             // how transparent each tree is, by the index of its thing
    double built = -1;                   // the time of the last picture with trees that may hide somebody; in the first one, they become transparent at once
    float lowest = 0, waterLine = 0;     // lowest: the lowest point of all that is visible, where shadows end; waterLine: height of the highest water
};

}
