#pragma once
#include "engine/picture/Camera.h"
#include "engine/picture/Flats.h"
#include "engine/picture/Scenery.h"
#include "engine/picture/Surroundings.h"

namespace engine {

// Colours are chosen as they are seen; light is reckoned with their squares.
inline Vector3 Linear(Color c, float strength = 1) { return Vector3{c.r * c.r, c.g * c.g, c.b * c.b} * strength; }

struct LampLight { Vector3 place; float reach; Vector3 color; float low[2], high[2]; };
// Somebody alive or dead, at his feet, and how far he reaches from there.
struct Figure { Vector3 place; float wide; };

// What one picture needs, chosen and put in order. It knows nothing of the graphics library, so it can be tested and timed alone.
class Shot
{
public:
    // How much of a mesh is drawn. On their way from near to far things have both forms for a few steps: one dissolves into the other.
    enum Form : uint8_t { Near, Far, Leaving, Coming, Forms };
    // Instances of one batch, drawn by one call.
    struct Run { int batch; uint32_t first, count; bool givesWay = false; Form form = Near; };

    Matrix view, projection, shadow;
    Vector3 eye, focus;
    Vector3 middle;                      // what fog is measured from: the focus, unless the camera stays behind it at an edge
    float sight = 0;                     // how much around the focus nothing may hide
    bool doesGroundGiveWay = false;
    float farFrom = 0;                   // metres from the middle where meshes begin to take their far form: in the fog
    static constexpr float Dissolving = 2;               // metres until they have it
    Air air;
    Vector3 keyWay, keyColor, keyPlace;  // the light with the shadow: towards it; where a floodlight stands
    float keyReach = 0;                  // of a floodlight; 0: it is the sun
    float shadowStrength = 1;
    std::vector<Instance> instances;
    std::vector<Run> seen, casters;
    std::vector<LampLight> lamps;        // those that matter most first
    std::vector<Figure> wading;          // likewise
    Flats flats;
    bool moves = false;                  // something in it changes by itself: water, flames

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
    std::vector<Figure> figures;         // all who are seen
    std::vector<float> open;             // how far each crown gives way, by its thing
    double built = -1;                   // seconds, when something could give way last: in the first picture all has done so
    float lowest = 0, waterLine = 0;     // of all that is seen: no shadow falls deeper; the highest water
};

}
