#pragma once
#include "engine/picture/Flats.h"
#include "engine/picture/Scenery.h"
#include <map>

namespace engine {

class MeshRenderer;

// Many small things that come, fly and fade: smoke, sparks, dust, leaves; or that stay, such as grass.
// Where each one is follows from its seed and its age, so the same seed always gives the same picture, with and without a screen.
class Particles : public FlatRenderer
{
public:
    struct Range { float from = 0, to = 0; };

    // Lets that many come at once.
    void Emit(int count);
    // From the beginning; also what is told to come at once comes again. Models that stay are only changed where their ground's texture was.
    void Play();
    // No more of them come; those that live fly on.
    void Stop();
    void Clear();
    bool IsPlaying() const { return playing; }
    // Shows what waited until the picture is seen.
    void CatchUp();
    // Whether any is left or still to come.
    bool IsAlive() const;
    int Count() const { return int(living.size()) + grown; }

    void SetSeed(uint32_t value) { _seed = value; }
    void SetBurst(int count) { _burst = count; }
    Color Tint() const { return _color; }
    void SetTint(Color value) { SetSeen(_color, value); }
    void SetSize(Range value) { _size = value; }
    // Pictures of which each particle shows one, on a sheet of fields; first and last count from 0.
    void SetSheet(std::shared_ptr<Texture> sheet, int columns, int rows, int first, int last);
    // They come from the triangles of this renderer's mesh. Where the texture is less opaque than `least` at the mesh's second
    // coordinates, none come; its colour tints them.
    void SetGround(Ref<MeshRenderer> ground, std::shared_ptr<Texture> mask = nullptr, float least = 0.998f);

    Box Bounds() const override;
    void Draw(Flats& to) override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    // ---- what comes
    uint32_t _seed = 1;
    int _burst = 0;                      // at once, when it starts
    float _rate = 0;                     // a second
    float _lasts = 0;                    // seconds of coming; 0: for ever
    Range _life{1, 1};                   // seconds; 0: they stay
    // ---- where from, and how they fly
    Vector3 _room;                       // half the size of the box they come from
    float _radius = 0;                   // or of the ball
    Range _speed;                        // along the object's up direction
    float _spread = 0;                   // degrees off it
    Vector3 _pull;                       // metres a second², in the world
    float _sway = 0;                     // metres to and fro
    bool _worldSpace = true;             // those that fly don't follow the object
    // ---- how they look
    std::string _shape = "puff";
    Range _size{0.1f, 0.1f};
    float _growth = 1;                   // times its size at the end of its life
    float _turn = 0;                     // degrees a second, to either side
    Color _color, _endColor{1, 1, 1, 0};
    bool _glows = false;
    bool _upright = false;               // stands on its lower edge
    bool _flat = false;                  // lies as a ripple does on water
    std::vector<std::shared_ptr<Mesh>> _meshes;          // models instead of flat shapes, for things that stay
    Ref<MeshRenderer> _ground;
    std::string _mask;                   // a texture's name
    float _leastMask = 0.998f;           // below it, nothing comes; 0: the opacity is the chance

    struct One { Vector3 from, way; float born, life, size, phase, turn; uint32_t tint; uint16_t field; };
    std::vector<One> living;
    std::shared_ptr<Texture> sheet, mask;
    int columns = 1, rows = 1, firstField = 0, lastField = 0;
    uint32_t dice = 1;
    double started = 0;
    float owed = 0;
    bool playing = false;
    std::vector<float> areas;            // of the ground's triangles, added up
    uint32_t areasOf = 0;

    // Models that stay grow together into fields of some metres: small ones drawn one by one keep a graphics card waiting.
    struct Sown { One one; Vector2 at; float luck; };    // `at` in the mask, and what its opacity must reach
    struct Field { std::vector<Sown> sown; int thing = -1; uint64_t looks = 0; };
    struct Sowing { uint32_t seed = 0, color = 0; int count = 0; float ground = 0, small = 0, large = 0; Vector3 where; bool operator==(const Sowing&) const = default; };
    std::map<std::pair<int, int>, Field> fields;
    Sowing sowing;                       // what they came from
    float side = 9;                      // metres of a field
    int grown = 0;

    float Age() const;
    float Chance(float from = 0, float to = 1);
    void MeasureGround();
    void FindPlace(Sown& sown);
    bool Grows(Sown& sown) const;
    Vector3 Place(const One& one, float age) const;
    void Sow(const Sown& sown, size_t inAField);
    Sowing WhatIsSown();
    std::shared_ptr<Mesh> Grow(const std::vector<const One*>& plants, Vector3 middle) const;
    void ShowModels();
    void HideModels();
};

}
