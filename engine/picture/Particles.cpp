/*
 * Makes particles that are either flat pictures or, if `_meshes` isn't empty, models standing in
 * square fields. Emit draws the values of each with Chance and puts pictures into `living`, from
 * which Update removes the old ones and Draw works out where each is now; models go through Sow
 * into `fields`. ShowModels then joins the models of a field to one mesh for the scenery. Play
 * empties both and starts again from the seed, unless the models already there still fit.
 */
#include "engine/picture/Particles.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Task.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/PictureCost.h"
#include "engine/picture/Surroundings.h"

namespace engine {

float Particles::Age() const { return float(Time() - started); }

float Particles::Chance(float from, float to)
{
    // Each call moves `dice` on, so the order of the calls decides what a seed looks like. The
    // upper 24 bits divided by 2^24 stay below 1 and fit a float exactly.
    dice = dice * 1664525u + 1013904223u;                // its own generator, since the game's SharedRandom() must not depend on the picture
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

// Collects what the positions of the models depend on. A ground that has only changed its colours counts as the same.
Particles::Sowing Particles::WhatIsSown()
{
    bool onGround = _ground && _ground->GetMesh();
    if (onGround) MeasureGround();
    // The total area stands for the shape of the ground. The count below is rounded up: a burst of
    // 10 with a cost factor of 0.25 gives 3.
    float ground = areas.empty() ? 0 : areas.back();
    return {_seed, Packed(_color), int(std::ceil(float(_burst) * CurrentPictureCost().particles)), ground, _size.from, _size.to, (onGround ? _ground->Object() : Object()).Position()};
}

void Particles::Play()
{
    // Plants that would come out the same are kept, and only their looks are checked again, which
    // spares sowing them anew.
    if (!fields.empty() && sowing == WhatIsSown()) return ShowModels();
    Clear();
    sowing = WhatIsSown();
    started = Time();
    dice = _seed * 2654435761u + 1;
    owed = 0;
    playing = true;
    Emit(sowing.count);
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

bool Particles::IsAlive() const
{
    return IsOn() && ((playing && _rate > 0) || Count() > 0);
}

// Keeps a running sum over the triangles of all parts, for the search in FindPlace. The length of
// the cross product is twice a triangle's area, so areas of 1 and 3 give the sums 2 and 8, and
// Emit halves the last one to get the area.
void Particles::MeasureGround()
{
    const Mesh& mesh = *_ground->GetMesh();
    if (areasOf == mesh.Version()) return;
    areasOf = mesh.Version();
    areas.clear();
    float sum = 0;
    for (const std::vector<uint32_t>& corners : mesh.parts)
        for (size_t i = 0; i + 2 < corners.size(); i += 3)
        {
            Vector3 a = mesh.vertices[corners[i]];
            sum += Length(Cross(mesh.vertices[corners[i + 1]] - a, mesh.vertices[corners[i + 2]] - a));
            areas.push_back(sum);
        }
}

// Chooses a place on the ground's triangles, each by its area.
void Particles::FindPlace(Sown& sown)
{
    const Mesh& mesh = *_ground->GetMesh();
    float wanted = Chance(0, areas.back()), u = Chance(), v = Chance();
    // With sums of 2 and 8, a wanted 5 finds the second triangle, which is hit three times out of
    // four. The limit guards against rounding at the upper end.
    size_t triangle = std::min(size_t(std::lower_bound(areas.begin(), areas.end(), wanted) - areas.begin()), areas.size() - 1);
    // u and v cover a parallelogram, whose outer half is folded back onto the triangle: 0.8 and
    // 0.6 become 0.2 and 0.4.
    if (u + v > 1)
    {
        u = 1 - u;
        v = 1 - v;
    }
    auto part = mesh.parts.begin();
    // The number counts through all parts: with parts of 10 and 5 triangles, 12 becomes 2 in the
    // second.
    for (; triangle >= part->size() / 3; ++part) triangle -= part->size() / 3;
    const uint32_t* t = &(*part)[triangle * 3];
    auto within = [&](const auto& list) { return list[t[0]] + (list[t[1]] - list[t[0]]) * u + (list[t[2]] - list[t[0]]) * v; };
    sown.one.from = _ground->Object().WorldMatrix().Point(within(mesh.vertices));
    // `luck` stays -1 here, which Grows takes as yes.
    if (!mask || mesh.uv2.empty()) return;
    sown.at = within(mesh.uv2);
    sown.luck = _leastMask > 0 ? _leastMask : Chance();
}

// Whether the mask allows a model at this place. Also gives it the colour of the mask.
bool Particles::Grows(Sown& sown) const
{
    // `luck` is kept with the plant, so the same mask gives the same answer at each call, and with
    // a changed mask plants come and go at their old places. Without a least value, a luck of 0.3
    // grows where the alpha is 0.5 but not where it is 0.2.
    if (!mask || sown.luck < 0) return true;
    Color color = mask->Get(int(sown.at.x * float(mask->Width())), int(sown.at.y * float(mask->Height())));
    sown.one.tint = Packed(color.WithAlpha(1));
    return _leastMask > 0 ? color.a >= sown.luck : sown.luck < color.a;
}

// Adds a model to its field. The first one reserves memory for as many as a field will probably have.
void Particles::Sow(const Sown& sown, size_t inAField)
{
    // Rounded down, since a mere cast would put -3 and 3 into one field: with a side of 10, x = -3
    // belongs to field -1.
    std::vector<Sown>& here = fields[{int(std::floor(sown.one.from.x / side)), int(std::floor(sown.one.from.z / side))}].sown;
    if (here.empty()) here.reserve(inAField);
    here.push_back(sown);
}

void Particles::Emit(int count)
{
    if (!mask && !_mask.empty()) mask = FindTexture(_mask);
    if (_ground && _ground->GetMesh()) MeasureGround();
    bool onGround = _ground && _ground->GetMesh() && !areas.empty();
    // Fields are larger where few plants grow, so that there are never many of them.
    if (fields.empty() && onGround) side = std::clamp(std::sqrt(areas.back() / 2 * 750 / float(std::max(count, 1))), 9.0f, 30.0f);
    // For an area of 2000 and 3750 models, the side is sqrt(2000 * 750 / 3750) = 20, the share 1.2
    // * 400 / 2000 = 0.24, and a field reserves memory for about 900. The side stays the same as
    // long as there are fields, since their keys depend on it.
    const float crowd = onGround ? 1.2f * side * side / (areas.back() / 2) : 0;          // the share of all models that one field has, and a little more
    const auto inAField = size_t(std::min(crowd, 1.0f) * float(std::max(count, 0)));
    const Matrix& matrix = Object().WorldMatrix();
    float age = Age();
    for (int i = 0; i < count; i++)
    {
        Sown sown{{{}, {}, age, 0, 0, 0, 0, 0xFFFFFFFF, 0}, {}, -1};
        One& one = sown.one;
        float x = Chance(-1, 1), y = Chance(-1, 1), z = Chance(-1, 1);
        one.life = Chance(_life.from, _life.to);
        one.size = Chance(_size.from, _size.to);
        one.phase = Chance(0, 2 * Pi);
        one.turn = Chance(-_turn, _turn);
        one.field = uint16_t(firstField + int(Chance(0, float(lastField - firstField) + 0.999f)));
        float bow = Chance(0, _spread), speed = Chance(_speed.from, _speed.to);
        // The cube root makes up for the greater volume further out; without it, they would crowd
        // in the middle.
        Vector3 ball = Normalized(Vector3{x, y, z}) * _radius * std::cbrt(Chance());
        if (onGround)
        {
            FindPlace(sown);
            one.way = Vector3{0, speed, 0};
        }
        else
        {
            Vector3 local = Vector3{x * _room.x, y * _room.y, z * _room.z} + ball;
            Vector3 way = RotationAbout({std::cos(one.phase), 0, std::sin(one.phase)}, bow) * Vector3{0, speed, 0};
            // Start and way are kept in the world, so particles don't follow the object when it
            // moves later.
            one.from = matrix.Point(local);
            one.way = matrix.Direction(way);
        }
        // Models are kept even where the mask forbids them, since ShowModels asks Grows again at
        // each call.
        if (!_meshes.empty()) Sow(sown, inAField);
        else if (Grows(sown)) living.push_back(one);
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
    if (playing && _rate > 0)
    {
        owed += _rate * CurrentPictureCost().particles * DeltaTime();
        int now = int(owed);
        // The fraction waits for the next frame: at 0.48 a frame, the third reaches 1.44, emits
        // one and leaves 0.44.
        owed -= float(now);
        if (now > 0) Emit(now);
    }
    if (_life.to <= 0) return;
    std::erase_if(living, [age = Age()](const One& one) { return age - one.born >= one.life; });
    if (!living.empty()) PictureChanged();
}

Vector3 Particles::Place(const One& one, float age) const
{
    // Worked out from the age alone, so nothing has to be stored from frame to frame. The sway
    // grows during the first second, so that a particle starts exactly at `from`.
    Vector3 at = one.from + one.way * age;
    if (_sway > 0) at += Vector3{std::sin(one.phase + age * 1.7f), 0.3f * std::sin(one.phase * 3 + age * 2.3f), std::cos(one.phase * 2 + age * 1.3f)} * (_sway * std::min(age, 1.0f));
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
    if (!_meshes.empty()) return;                        // the scenery draws the models
    Spot shape = FindSpot(_shape);
    float age = Age();
    for (const One& one : living)
    {
        float now = age - one.born, share = one.life > 0 ? Clamp01(now / one.life) : 0;
        float size = one.size * (1 + (_growth - 1) * share);
        Color color = one.life > 0 ? Lerp(_color, _endColor, share) : _color;
        // The factor reaches 1 after an eighth of the life: with 4 seconds, after half a second.
        if (one.life > 0) color.a *= std::min(1.0f, share * 8);                      // they fade in, so that none appears suddenly
        if (one.tint != 0xFFFFFFFF)
        {
            color.r *= float(one.tint & 255) / 255;
            color.g *= float(one.tint >> 8 & 255) / 255;
            color.b *= float(one.tint >> 16 & 255) / 255;
        }
        const Vector3 at = Place(one, now);
        const Spot spot = sheet ? SheetField(*sheet, columns, rows, one.field) : shape;
        if (_flat)
            to.Add({at + Vector3{-size, 0, -size}, at + Vector3{size, 0, -size}, at + Vector3{size, 0, size}, at + Vector3{-size, 0, size}}, spot, Packed(color), _glows);
        else
            to.AddFacing(at, size, size, one.turn * now + (_turn > 0 ? one.phase * ToDegrees : 0), spot, Packed(color), _glows);
    }
}

// Joins all models of a field to one mesh round its middle. From afar, only a third of them is drawn.
std::shared_ptr<Mesh> Particles::Grow(const std::vector<const One*>& plants, Vector3 middle) const
{
    auto modelOf = [this](const One& one) -> const Mesh* {
        // The phase also chooses the model: a phase of 3 with three models gives 3 / 2π * 3 =
        // 1.43, so the second. The remainder catches a phase that rounds up to 2π.
        const Mesh* model = _meshes[size_t(one.phase / (2 * Pi) * float(_meshes.size())) % _meshes.size()].get();
        size_t count = model ? model->vertices.size() : 0;   // FindMesh has reported a missing one
        return model && model->normals.size() == count && model->colors.size() == count && model->finish.size() == count ? model : nullptr;
    };
    size_t vertices = 0, corners = 0;
    for (const One* one : plants)
        if (const Mesh* model = modelOf(*one))
        {
            vertices += model->vertices.size();
            corners += model->parts[0].size();
        }
    auto field = std::make_shared<Mesh>();
    field->packed.reserve(vertices);
    std::vector<uint32_t>& part = field->parts[0];
    part.reserve(corners);
    uint32_t next = 0;
    Vector3 low{INFINITY, INFINITY, INFINITY}, high = low * -1;
    for (const One* one : plants)
    {
        // The plants lie in the random order of sowing, so the first third is spread over the
        // field: of 30, the first 10. With fewer than three, `far` stays empty, which stands for
        // all. This comes before `continue`, since this very plant may have no usable model.
        if (one == plants[plants.size() / 3]) field->far = part;
        const Mesh* model = modelOf(*one);
        if (!model) continue;
        // They only turn about the vertical axis, which is faster than with a matrix.
        const float turn = one->phase * 7, c = std::cos(turn), s = std::sin(turn), size = one->size;
        const Vector3 at = one->from - middle;
        const float r = float(one->tint & 255) / 255 * _color.r, g = float(one->tint >> 8 & 255) / 255 * _color.g, b = float(one->tint >> 16 & 255) / 255 * _color.b;
        for (uint32_t corner : model->parts[0]) part.push_back(next + corner);
        for (size_t i = 0; i < model->vertices.size(); i++, next++)
        {
            const Vector3 v = model->vertices[i] * size, n = model->normals[i];
            const Color& color = model->colors[i];
            const Vector3 there{at.x + v.x * c + v.z * s, at.y + v.y, at.z - v.x * s + v.z * c}, up = Vector3{n.x * c + n.z * s, n.y, n.z * c - n.x * s} * 127;
            field->packed.push_back({there, {int8_t(up.x), int8_t(up.y), int8_t(up.z), 0}, Packed({color.r * r, color.g * g, color.b * b, 1}), model->finish[i]});
            low = {std::min(low.x, there.x), std::min(low.y, there.y), std::min(low.z, there.z)};
            high = {std::max(high.x, there.x), std::max(high.y, there.y), std::max(high.z, there.z)};
        }
    }
    field->bounds = Box::Between(low, high);
    return field;
}

// Makes the meshes of all fields that look different now, on the workers, since there are tens of thousands of plants.
void Particles::ShowModels()
{
    struct Growing { Field* field; Vector3 middle; Task<std::shared_ptr<Mesh>> mesh; };
    std::vector<Growing> growing;
    std::vector<std::vector<const One*>> plants;
    // The tasks hold references into `plants`, so its entries must not move while it is filled.
    plants.reserve(fields.size());
    grown = 0;
    for (auto& [place, field] : fields)
    {
        std::vector<const One*> here;
        here.reserve(field.sown.size());
        uint64_t looks = 1;
        for (Sown& sown : field.sown)
        {
            if (!Grows(sown)) continue;
            // Mixes which plants grow, and in what tint, into one number, with the index in the
            // upper half, so that a field is built anew only when that changes.
            looks = (looks ^ sown.one.tint ^ uint64_t(&sown - field.sown.data()) << 32) * 0x9E3779B97F4A7C15u;
            here.push_back(&sown.one);
        }
        grown += int(here.size());
        // `looks` keeps its old value here, so a later call makes the mesh once the picture is
        // seen.
        if (!IsPictureSeen()) continue;
        if (std::exchange(field.looks, looks) == looks) continue;
        if (field.thing >= 0) AllScenery().RemoveThing(std::exchange(field.thing, -1));
        if (here.empty()) continue;
        plants.push_back(std::move(here));
        // Field (2, -1) with a side of 10 has its middle at (25, 0, -5).
        Vector3 middle = Vector3{float(place.first) + 0.5f, 0, float(place.second) + 0.5f} * side;
        growing.push_back({&field, middle, Task<std::shared_ptr<Mesh>>([this, &here = plants.back(), middle] { return Grow(here, middle); })});
    }
    Scenery& scenery = AllScenery();
    for (Growing& each : growing)
    {
        std::shared_ptr<Mesh> mesh = each.mesh.Wait();
        const Matrix where = Pose(each.middle, {});
        each.field->thing = scenery.AddThing(mesh, 0, nullptr);
        Scenery::Thing& thing = scenery.things[size_t(each.field->thing)];
        scenery.instances[size_t(each.field->thing)].Place(where);
        thing.sphere = Around(mesh->bounds, where);
        thing.half = mesh->bounds.extents;
        thing.layers = 1u << Object().Layer();
        thing.castsShadow = false;
    }
}

void Particles::CatchUp()
{
    if (!fields.empty()) ShowModels();
}

void Particles::HideModels()
{
    for (const auto& [place, field] : fields)
        if (field.thing >= 0) AllScenery().RemoveThing(field.thing);
    // The plants go too, so the next Play sows anew.
    fields.clear();
    grown = 0;
}

COMPONENT(Particles, _seed, _burst, _rate, _life, _room, _radius, _speed, _spread, _pull, _sway, _shape, _size, _growth, _turn, _color, _endColor, _glows, _flat,
          _meshes, _ground, _mask, _leastMask)

}
