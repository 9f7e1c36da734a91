#pragma once
#include "engine/picture/Camera.h"
#include "engine/picture/Flats.h"
#include "engine/picture/Scenery.h"
#include "engine/picture/Surroundings.h"

namespace engine {

// Colours are chosen as they are seen; light is reckoned with their squares.
inline Vector3 Linear(Color c, float strength = 1) { return Vector3{c.r * c.r, c.g * c.g, c.b * c.b} * strength; }

struct LampLight { Vector3 place; float reach; Vector3 color; float low[2], high[2]; };

// What one picture needs, chosen and put in order. It knows nothing of the graphics library, so it can be tested and timed alone.
class Shot
{
public:
    // How much of a mesh is drawn. On their way from near to far things have both forms for a few steps: one dissolves into the other.
    enum Form : uint8_t { Near, Far, Leaving, Coming, Forms };
    // Instances of one batch, drawn by one call.
    struct Run { int batch; uint32_t first, count; bool givesWay = false; Form form = Near; float left = 1; bool isFocus = false; float foot = 0; };

    Matrix view, projection, shadow;
    Vector3 eye, focus;
    Vector3 middle;                      // what fog is measured from: the focus, unless the camera stays behind it at an edge
    float sight = 0;                     // how much around the focus nothing may hide
    float seenFrom = 0, low = 0;         // metres over the ground from where it is to be seen; what is so low hides it hardly
    Camera::Others alsoSeen;
    std::optional<Vector3> atHand;       // where the thing stands that one is about to use
    bool keepsTrunk = false;             // of a tree there
    bool doesGroundGiveWay = false;
    float farFrom = 0;                   // metres from the middle where meshes begin to take their far form: in the fog
    static constexpr float Dissolving = 2;               // metres until they have it
    Air air;
    Vector3 keyWay, keyColor, keyPlace;  // the light with the shadow: towards it; where a floodlight stands
    float keyReach = 0;                  // of a floodlight; 0: it is the sun
    float shadowStrength = 1;
    std::vector<Instance> instances;
    std::vector<Run> seen, casters;
    // What gives way as a whole, one thing each, farthest first: `left` tells how much of it is seen, and `foot` below which height there is more. All of the focus is one.
    std::vector<Run> veils;
    std::vector<LampLight> lamps;        // those that matter most first
    Flats flats;
    bool moves = false;                  // something in it changes by itself: water, flames

    void Build(const Scenery& scenery, const Camera& camera, int shadowSize);
    // How much of a thing a camera comes to show where the whole of it gives way; 1: all of it.
    float LeftOf(const Scenery& scenery, const Camera& camera, uint32_t thing);
    // And how much of a point of it, where it is opened point by point.
    float LeftAt(const Scenery& scenery, const Camera& camera, uint32_t thing, Vector3 point);

    static constexpr size_t MostLamps = 16;

private:
    // From where it looks at whom.
    void Aim(const Camera& camera);
    void Collect(const Scenery& scenery, const Matrix& matrix, uint32_t layers, bool casting, std::vector<Run>& runs);
    bool Hides(const Scenery& scenery, uint32_t thing) const;
    bool IsOfFocus(const Scenery& scenery, uint32_t thing) const;
    bool IsAtHand(const Scenery& scenery, uint32_t thing) const;
    bool IsBeingFelled(const Scenery& scenery, uint32_t thing) const;
    bool DoesFocusHide(const Scenery& scenery) const;
    // What is to be seen: from the middle of its lower edge up, and so many metres to each side.
    struct Body
    {
        Vector3 foot, up, way;                           // the latter from the eye to its middle
        float wide = 0, reach = 0, squaredWay = 1;       // the second one around its middle
    };
    Body BodyOf(Vector3 foot, Vector3 head, float wide) const;
    void FindBodies();
    bool MayHide(const Scenery::Thing& thing, float reach, const Body& body) const;
    uint32_t HiddenBy(const Scenery& scenery, uint32_t thing, const Body& body) const;
    float CoverOf(const Scenery& scenery, uint32_t whole, const Body& body) const;
    bool Covers(const Scenery& scenery, uint32_t thing, float much) const;
    bool IsSomebodyBefore(const Scenery::Thing& somebody) const;
    float RestOf(const Scenery& scenery, uint32_t whole) const;
    bool IsFromBelow() const;
    float FootOf(const Scenery& scenery, uint32_t thing) const;
    float AwayFromEye(const Scenery::Thing& thing) const;
    bool IsPost(const Scenery& scenery, uint32_t whole) const;
    static bool GivesWayWhole(const Scenery& scenery, uint32_t thing);
    static uint32_t WholeOf(const Scenery& scenery, uint32_t thing);
    float OpenTo(Vector3 place, float room, Vector3 point) const;
    float WantedOf(const Scenery& scenery, uint32_t whole, bool isFocus, bool hasGivenWay) const;
    bool GiveWay(const Scenery& scenery, uint32_t thing, uint32_t whole, bool isFocus);
    void ClearVeils(const Scenery& scenery);
    void AddVeils(const Scenery& scenery);
    bool StandsBefore(const Scenery::Thing& thing, Vector3 place, float radius) const;
    void Choose(const Scenery& scenery, uint32_t thing, bool casting);
    void FindKeyLight(int shadowSize);
    void LightStudio(const Camera& camera);
    void FindLamps(const Matrix& matrix);
    Body whole, face, groundBefore, groundAround;        // of the focus
    std::array<Body, std::tuple_size_v<Camera::Others>> others;
    float farthest = 0;                  // metres from the eye: what is beyond hides none of them
    struct Chosen { uint32_t thing, run; };
    std::vector<Chosen> chosen;
    std::vector<uint32_t> hiding, starts;
    struct Veil { uint32_t thing; float left = 1, waits = 0; bool isFocus = false; };    // seconds until it comes back
    std::vector<Veil> veiled, before;    // in the order of the scenery; before: in the last picture
    float clearer = 1;                   // what gives way is taken to this power
    bool doesFocusHide = false;          // somebody else, who is to be seen
    size_t known = 0;                    // how far one has looked through the latter
    double builtAt = -1;
    float passed = 0;                    // seconds since then
};

}
