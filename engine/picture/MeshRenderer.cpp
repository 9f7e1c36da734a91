/*
 * Keeps one thing in the scenery for each part of a renderer's mesh. Enabled and the setters lead
 * to Refresh, which makes new things if the mesh or a batch no longer fits, and then writes place,
 * bounds and colours into them; Disabled takes them out through Leave. `things` holds their
 * numbers in the order of the parts. While a renderer is off, the setters only store the value.
 */
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Scenery.h"

namespace engine {

static std::vector<MeshRenderer*> shown;
const std::vector<MeshRenderer*>& MeshRenderer::Shown() { return shown; }

void MeshRenderer::SetMesh(std::shared_ptr<Mesh> value)
{
    _mesh = std::move(value);
    ownsMesh = false;
    if (IsOn()) Refresh();
}

// SetMesh clears `ownsMesh`, so the flag is set after it. Without a mesh, the renderer gets an
// empty one.
Mesh& MeshRenderer::OwnMesh()
{
    if (!ownsMesh || !_mesh)
    {
        SetMesh(_mesh ? std::make_shared<Mesh>(*_mesh) : std::make_shared<Mesh>());
        ownsMesh = true;
    }
    return *_mesh;
}

void MeshRenderer::SetTint(Color value)
{
    _tint = value;
    if (IsOn()) Refresh();
}

void MeshRenderer::SetGlow(float value)
{
    if (value == std::exchange(_glow, value)) return;
    if (IsOn()) Refresh();
}

void MeshRenderer::SetCastsShadow(bool value)
{
    _castsShadow = value;
    if (IsOn()) Refresh();
}

Box MeshRenderer::Bounds() const
{
    if (!_mesh) return {Object().Position(), {}};
    const Matrix& matrix = Object().WorldMatrix();
    Vector3 e = _mesh->bounds.extents * Room();
    // Each axis of the world adds up how far the three turned half sides reach along it: extents
    // of (1, 2, 3), turned by 90° about the vertical axis, become (3, 2, 1).
    auto reach = [&](int row) { return std::abs(matrix.m[row]) * e.x + std::abs(matrix.m[4 + row]) * e.y + std::abs(matrix.m[8 + row]) * e.z; };
    return {matrix.Point(_mesh->bounds.center), {reach(0), reach(1), reach(2)}};
}

void MeshRenderer::Enabled()
{
    Object().SetWatched(MoveWatcher::Picture, true);
    shown.push_back(this);
    Refresh();
}

void MeshRenderer::Disabled()
{
    Leave();
    std::erase(shown, this);
}

void MeshRenderer::Leave()
{
    for (int thing : things) AllScenery().RemoveThing(thing);
    things.clear();
}

// A random number from 0 to 1 that is always the same for the same place, so that a saved world looks the same again.
static float Chance(Vector3 place)
{
    // Places in the same sixteenth count as one: x = 2.03 and 2.05 both give 32, 2.07 gives 33.
    // The height has no influence.
    uint32_t bits = uint32_t(int(std::floor(place.x * 16))) * 374761393u + uint32_t(int(std::floor(place.z * 16))) * 668265263u;
    bits = (bits ^ (bits >> 13)) * 1274126177u;
    return float((bits ^ (bits >> 16)) & 0xFFFF) / 65535;
}

void MeshRenderer::Refresh()
{
    Scenery& scenery = AllScenery();
    size_t parts = _mesh ? _mesh->parts.size() : 0;
    bool sameBatches = things.size() == parts;
    for (size_t i = 0; i < parts && sameBatches; i++)
    {
        const Scenery::Batch& batch = scenery.batches[size_t(scenery.things[size_t(things[i])].batch)];
        std::shared_ptr<Material> material = GetMaterial(int(i));
        // The batch holds a material only for water, so a change between two materials of other
        // surfaces keeps the thing.
        sameBatches = batch.mesh == _mesh && batch.material == (material->surface == Surface::Water ? material : nullptr);
    }
    if (!sameBatches)
    {
        Leave();
        for (size_t i = 0; i < parts; i++) things.push_back(scenery.AddThing(_mesh, int(i), GetMaterial(int(i))));
    }
    if (!_mesh) return;
    meshVersion = _mesh->Version();

    const Matrix& matrix = Object().WorldMatrix();
    Sphere sphere = Around(_mesh->bounds, matrix);
    sphere.radius *= Room();
    Vector3 half = Bounds().extents;
    // Lies between 1 - 2 * _vary and 1: with _vary 0.1 and a chance of 0.5, it is 0.9.
    float brightness = _vary > 0 ? 1 - _vary * 2 * Chance(matrix.Position()) : 1;
    for (size_t i = 0; i < parts; i++)
    {
        Scenery::Thing& thing = scenery.things[size_t(things[i])];
        thing.sphere = sphere;
        thing.half = half;
        thing.layers = 1u << Object().Layer();
        thing.castsShadow = _castsShadow;
        thing.staysWhole = _staysWhole;
        Instance& instance = scenery.instances[size_t(things[i])];
        instance.Place(matrix);
        Color color = Wanted("_MainColor", int(i), Color{});
        // The fourth value carries the glow, not an opacity.
        instance.tint = Packed({color.r * _tint.r * brightness, color.g * _tint.g * brightness, color.b * _tint.b * brightness, _glow});
        instance.leastShade = uint8_t(Clamp01(Wanted("_AOLightClamp", int(i), 0.0f)) * 255);
        instance.flat = uint8_t(Clamp01(Wanted("_Flat", int(i), 0.0f)) * 255);
        instance.firstBone = uint16_t(firstBone);
    }
    PictureChanged();
}

void ReadContent(Reader& from, std::shared_ptr<Mesh>& to)
{
    std::string name = from.Text();
    to = FindMesh(name);
    if (to) return;
    // The names are listed only after a failure, since MeshNames goes through the whole folder.
    std::vector<std::string> names = MeshNames();
    from.FailUnknown(name, {names.begin(), names.end()});
}

COMPONENT(MeshRenderer, _mesh, _materials, _tint, _glow, _vary, _castsShadow, _takesMarks, _floor, _staysWhole)

}
