#pragma once
#include "engine/picture/Flats.h"
#include "engine/picture/Scenery.h"
#include <map>

namespace engine {

class MeshRenderer;

// Many small things that appear, fly and fade, such as smoke, sparks and leaves, or that stay, such as grass.
// Each particle's position is calculated from its seed and its age, so the same seed always gives the same picture.
class Particles : public FlatRenderer
{
public:
    struct Range { float from = 0, to = 0; };

    // Adds so many particles at once.
    void Emit(int count);
    // Starts from the beginning, with a new burst. Models that stay, such as grass, are only changed where the texture of their ground has changed.
    void Play();
    // Adds no more particles. Those that exist fly on.
    void Stop();
    void Clear();
    bool IsPlaying() const { return playing; }
    // Shows models whose making was put off because no picture is drawn (see IsPictureSeen).
    void CatchUp();
    // Whether there are particles, or more will come.
    bool IsAlive() const;
    int Count() const { return int(living.size()) + grown; }

    void SetSeed(uint32_t value) { _seed = value; }
    void SetBurst(int count) { _burst = count; }
    Color Tint() const { return _color; }
    void SetTint(Color value) { SetSeen(_color, value); }
    void SetSize(Range value) { _size = value; }
    // Gives each particle one of several pictures: the fields `first` to `last` of a texture that is divided into equal fields, numbered from 0.
    void SetSheet(std::shared_ptr<Texture> sheet, int columns, int rows, int first, int last);
    // Lets particles appear on the triangles of this renderer's mesh. Where the mask is less opaque than `least`, there are none; elsewhere they get its colour. The
    // mask lies on the mesh by `uv2`.
    void SetGround(Ref<MeshRenderer> ground, std::shared_ptr<Texture> mask = nullptr, float least = 0.998f);

    Box Bounds() const override;
    void Draw(Flats& to) override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    // ---- how many
    uint32_t _seed = 1;
    int _burst = 0;                      // how many appear at the start
    float _rate = 0;                     // how many appear per second
    Range _life{1, 1};                   // seconds that each one exists; 0: for ever
    // ---- where from, and how they fly
    Vector3 _room;                       // half the size of the box in which they appear
    float _radius = 0;                   // or the radius of a ball
    Range _speed;                        // metres per second, in the object's up direction
    float _spread = 0;                   // degrees by which they may fly in other directions
    Vector3 _pull;                       // acceleration in metres per second², in the world
    float _sway = 0;                     // metres that they move to and fro
    // ---- how they look
    std::string _shape = "puff";
    Range _size{0.1f, 0.1f};
    float _growth = 1;                   // its size at the end of its life, as a multiple of that at the start
    float _turn = 0;                     // greatest rotation in degrees per second, to either side
    Color _color, _endColor{1, 1, 1, 0};
    bool _glows = false;
    bool _flat = false;                  // it lies flat, like a ripple on water
    std::vector<std::shared_ptr<Mesh>> _meshes;          // models instead of flat shapes, for particles that stay
    Ref<MeshRenderer> _ground;
    std::string _mask;                   // the name of a texture, see SetGround
    float _leastMask = 0.998f;           // the least opacity of the mask where they appear; 0: the opacity is the chance that they do

    struct One { Vector3 from, way; float born, life, size, phase, turn; uint32_t tint; uint16_t field; };
    std::vector<One> living;
    std::shared_ptr<Texture> sheet, mask;
    int columns = 1, rows = 1, firstField = 0, lastField = 0;
    uint32_t dice = 1;
    double started = 0;
    float owed = 0;
    bool playing = false;
    std::vector<float> areas;            // twice the areas of the ground's triangles, each added to those before
    uint32_t areasOf = 0;

    // Models that stay are joined to one mesh for each field of some metres, since graphics cards are slow with many small meshes.
    struct Sown { One one; Vector2 at; float luck; };    // at: place in the mask; luck: the opacity that the mask needs there
    struct Field { std::vector<Sown> sown; int thing = -1; uint64_t looks = 0; };
    struct Sowing { uint32_t seed = 0, color = 0; int count = 0; float ground = 0, small = 0, large = 0; Vector3 where; bool operator==(const Sowing&) const = default; };
    std::map<std::pair<int, int>, Field> fields;
    Sowing sowing;                       // all that the present models depend on
    float side = 9;                      // length of a field's sides in metres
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
