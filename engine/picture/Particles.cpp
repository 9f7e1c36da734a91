#include "engine/picture/Particles.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Task.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Surroundings.h"

namespace engine {

// A weak phone gets fewer of everything.
static float QualityShare() { return PictureQuality() == Quality::Low ? 0.25f : PictureQuality() == Quality::Middle ? 0.5f : 1; }

float Particles::Age() const { return float(Time() - started); }

float Particles::Chance(float from, float to)
{
    dice = dice * 1664525u + 1013904223u;                // its own row of numbers: worlds are made from the shared one
    return from + (to - from) * float(dice >> 8) / 16777216.0f;
}

void Particles::SetSheet(std::shared_ptr<Texture> value, int newColumns, int newRows, int first, int last)
{
    sheet = std::move(value);
    columns = std::max(newColumns, 1);
    rows = std::max(newRows, 1);
    firstField = first;
    lastField = std::max(first, last);
}

void Particles::SetGround(Ref<MeshRenderer> ground, std::shared_ptr<Texture> newMask, float least)
{
    _ground = ground;
    mask = std::move(newMask);
    _leastMask = least;
}

void Particles::Play()
{
    Clear();
    started = Time();
    dice = _seed * 2654435761u + 1;
    owed = 0;
    playing = true;
    Emit(int(float(_burst) * QualityShare() + 0.5f));
}

void Particles::Stop()
{
    playing = false;
}

void Particles::Clear()
{
    living.clear();
    HideModels();
    PictureChanged();
}

bool Particles::IsAlive(bool withChildren) const
{
    bool comes = playing && _rate > 0 && (_lasts <= 0 || Age() < _lasts);
    if (IsOn() && (comes || !living.empty())) return true;
    if (withChildren)
        for (const Ref<Particles>& below : Object().GetAllInChildren<Particles>())
            if (below.Get() != this && below->IsAlive(false)) return true;
    return false;
}

// On the ground's triangles, larger ones more often; false where the mask says that nothing comes.
bool Particles::FindPlace(One& one)
{
    const Mesh& mesh = *_ground->GetMesh();
    const std::vector<uint32_t>& corners = mesh.parts[0];
    if (areasOf != mesh.Version())
    {
        areasOf = mesh.Version();
        areas.clear();
        float sum = 0;
        for (size_t i = 0; i + 2 < corners.size(); i += 3)
        {
            Vector3 a = mesh.vertices[corners[i]];
            sum += Length(Cross(mesh.vertices[corners[i + 1]] - a, mesh.vertices[corners[i + 2]] - a));
            areas.push_back(sum);
        }
    }
    float wanted = Chance(0, areas.back()), u = Chance(), v = Chance();
    size_t triangle = std::min(size_t(std::lower_bound(areas.begin(), areas.end(), wanted) - areas.begin()), areas.size() - 1);
    if (u + v > 1)
    {
        u = 1 - u;
        v = 1 - v;
    }
    const uint32_t* t = &corners[triangle * 3];
    auto within = [&](const auto& list) { return list[t[0]] + (list[t[1]] - list[t[0]]) * u + (list[t[2]] - list[t[0]]) * v; };
    one.from = _ground->Object().WorldMatrix().Point(within(mesh.vertices));
    if (!mask || mesh.uv2.empty()) return true;
    Vector2 at = within(mesh.uv2);
    Color color = mask->Get(int(at.x * float(mask->Width())), int(at.y * float(mask->Height())));
    one.tint = Packed(color.WithAlpha(1));
    return _leastMask > 0 ? color.a >= _leastMask : Chance() < color.a;
}

void Particles::Emit(int count)
{
    if (!mask && !_mask.empty()) mask = FindTexture(_mask);
    bool onGround = _ground && _ground->GetMesh() && !_ground->GetMesh()->parts[0].empty();
    const Matrix& matrix = Object().WorldMatrix();
    float age = Age();
    for (int i = 0; i < count; i++)
    {
        One one{{}, {}, age, 0, 0, 0, 0, 0xFFFFFFFF, 0};
        float x = Chance(-1, 1), y = Chance(-1, 1), z = Chance(-1, 1);
        one.life = Chance(_life.from, _life.to);
        one.size = Chance(_size.from, _size.to);
        one.phase = Chance(0, 2 * Pi);
        one.turn = Chance(-_turn, _turn);
        one.field = uint16_t(firstField + int(Chance(0, float(lastField - firstField) + 0.999f)));
        float bow = Chance(0, _spread), speed = Chance(_speed.from, _speed.to);
        Vector3 ball = Normalized(Vector3{x, y, z}) * _radius * std::cbrt(Chance());
        if (onGround)
        {
            if (!FindPlace(one)) continue;
            one.way = Vector3{0, speed, 0};
        }
        else
        {
            Vector3 local = Vector3{x * _room.x, y * _room.y, z * _room.z} + ball;
            Vector3 way = RotationAbout({std::cos(one.phase), 0, std::sin(one.phase)}, bow) * Vector3{0, speed, 0};
            one.from = _worldSpace ? matrix.Point(local) : local;
            one.way = _worldSpace ? matrix.Direction(way) : way;
        }
        living.push_back(one);
    }
    if (!_meshes.empty()) ShowModels();
    PictureChanged();
}

void Particles::Enabled()
{
    FlatRenderer::Enabled();
    Play();
}

void Particles::Disabled()
{
    Clear();
    FlatRenderer::Disabled();
}

void Particles::Update()
{
    float age = Age();
    if (playing && _rate > 0 && (_lasts <= 0 || age < _lasts))
    {
        owed += _rate * QualityShare() * DeltaTime();
        int now = int(owed);
        owed -= float(now);
        if (now > 0) Emit(now);
    }
    if (_life.to <= 0) return;
    std::erase_if(living, [age](const One& one) { return age - one.born >= one.life; });
    if (!living.empty()) PictureChanged();
}

Vector3 Particles::Place(const One& one, float age) const
{
    Vector3 at = one.from + one.way * age;
    if (_sway > 0) at += Vector3{std::sin(one.phase + age * 1.7f), 0.3f * std::sin(one.phase * 3 + age * 2.3f), std::cos(one.phase * 2 + age * 1.3f)} * (_sway * std::min(age, 1.0f));
    if (!_worldSpace) at = Object().WorldMatrix().Point(at);
    return at + _pull * (age * age / 2);
}

Box Particles::Bounds() const
{
    if (living.empty()) return {Object().Position(), {}};
    float age = Age(), largest = std::max(_size.from, _size.to) * std::max(_growth, 1.0f);
    Vector3 first = Place(living[0], age - living[0].born), low = first, high = first;
    for (const One& one : living)
    {
        Vector3 at = Place(one, age - one.born);
        low = {std::min(low.x, at.x), std::min(low.y, at.y), std::min(low.z, at.z)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y), std::max(high.z, at.z)};
    }
    Box box = Box::Between(low, high);
    box.extents += Vector3{largest, largest, largest};
    return box;
}

void Particles::Draw(Flats& to)
{
    if (!_meshes.empty()) return;                        // models are in the scenery
    Spot shape = FindSpot(_shape);
    float age = Age();
    for (const One& one : living)
    {
        float now = age - one.born, share = one.life > 0 ? Clamp01(now / one.life) : 0;
        float size = one.size * (1 + (_growth - 1) * share);
        Color color = one.life > 0 ? Lerp(_color, _endColor, share) : _color;
        if (one.life > 0) color.a *= std::min(1.0f, share * 8);                      // none pops up
        if (one.tint != 0xFFFFFFFF)
        {
            color.r *= float(one.tint & 255) / 255;
            color.g *= float(one.tint >> 8 & 255) / 255;
            color.b *= float(one.tint >> 16 & 255) / 255;
        }
        Vector3 at = Place(one, now);
        if (_upright) at += to.up * size;
        to.AddFacing(at, size, size, one.turn * now + (_turn > 0 ? one.phase * ToDegrees : 0), sheet ? SheetField(*sheet, columns, rows, one.field) : shape, Packed(color), _glows);
    }
}

// Adds a small model at a place, coloured by a tint.
static void Plant(Mesh& field, const Mesh& model, const Matrix& matrix, float size, Color tint)
{
    uint32_t first = uint32_t(field.vertices.size());
    for (size_t i = 0; i < model.vertices.size(); i++)
    {
        field.vertices.push_back(matrix.Point(model.vertices[i]));
        field.normals.push_back(matrix.Direction(model.normals[i]) / size);
        Color color = model.colors[i];
        field.colors.push_back({color.r * tint.r, color.g * tint.g, color.b * tint.b, 1});
        field.finish.push_back(model.finish[i]);
    }
    for (uint32_t corner : model.parts[0]) field.parts[0].push_back(first + corner);
}

// All that grow in one field, as one model round its middle. From afar, in the fog, every third will do.
std::shared_ptr<Mesh> Particles::Grow(const std::vector<const One*>& plants, Vector3 middle) const
{
    auto field = std::make_shared<Mesh>();
    for (const One* one : plants)
    {
        if (one == plants[plants.size() / 3]) field->far = field->parts[0];
        const Mesh& model = *_meshes[size_t(one->phase / (2 * Pi) * float(_meshes.size())) % _meshes.size()];
        Color tint{float(one->tint & 255) / 255 * _color.r, float(one->tint >> 8 & 255) / 255 * _color.g, float(one->tint >> 16 & 255) / 255 * _color.b, 1};
        if (model.normals.size() == model.vertices.size() && model.colors.size() == model.vertices.size() && model.finish.size() == model.vertices.size())
            Plant(*field, model, Pose(one->from - middle, Rotation(0, one->phase * 7 * ToDegrees, 0), Vector3{1, 1, 1} * one->size), one->size, tint);
    }
    field->RecalculateBounds();
    return field;
}

// Models that stay grow together into fields of a few metres: small ones drawn one by one keep a graphics card waiting.
// There are tens of thousands: the workers help.
void Particles::ShowModels()
{
    HideModels();
    constexpr float Side = 9;
    std::map<std::pair<int, int>, std::vector<const One*>> plants;
    for (const One& one : living)
        plants[{int(std::floor(one.from.x / Side)), int(std::floor(one.from.z / Side))}].push_back(&one);
    std::vector<Task<std::shared_ptr<Mesh>>> grown;
    auto middleOf = [](std::pair<int, int> place) { return Vector3{(float(place.first) + 0.5f) * Side, 0, (float(place.second) + 0.5f) * Side}; };
    for (const auto& [place, here] : plants) grown.emplace_back([this, &here = here, middle = middleOf(place)] { return Grow(here, middle); });
    Scenery& scenery = AllScenery();
    auto task = grown.begin();
    for (const auto& [place, here] : plants)
    {
        std::shared_ptr<Mesh> field = (task++)->Wait();
        const Matrix where = Pose(middleOf(place), {});
        fields.push_back(scenery.AddThing(field, 0, nullptr));
        Scenery::Thing& thing = scenery.things[size_t(fields.back())];
        scenery.instances[size_t(fields.back())].Place(where);
        thing.sphere = Around(field->bounds, where);
        thing.half = field->bounds.extents;
        thing.layers = 1u << Object().Layer();
        thing.castsShadow = false;
    }
}

void Particles::HideModels()
{
    for (int field : fields) AllScenery().RemoveThing(field);
    fields.clear();
}

COMPONENT(Particles, _seed, _burst, _rate, _lasts, _life, _room, _radius, _speed, _spread, _pull, _sway, _worldSpace, _shape, _size, _growth, _turn, _color, _endColor, _glows, _upright,
          _meshes, _ground, _mask, _leastMask)

}
