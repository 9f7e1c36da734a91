#include "engine/picture/Scenery.h"

namespace engine {

Scenery& AllScenery()
{
    static Scenery all;
    return all;
}

void Instance::Place(const Matrix& matrix)
{
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 4; column++) rows[row][column] = matrix.m[column * 4 + row];
}

Matrix Instance::Placed() const
{
    Matrix matrix;
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 4; column++) matrix.m[column * 4 + row] = rows[row][column];
    return matrix;
}

Sphere Around(const Box& box, const Matrix& matrix)
{
    float longest = 0;
    for (Vector3 axis : {Vector3{1, 0, 0}, Vector3{0, 1, 0}, Vector3{0, 0, 1}}) longest = std::max(longest, SquaredLength(matrix.Direction(axis)));
    return {matrix.Point(box.center), Length(box.extents) * std::sqrt(longest)};
}

bool IsOverhead(const Mesh& mesh)
{
    constexpr float Waist = 1;                           // metres over where its object stands
    return mesh.bounds.center.y - mesh.bounds.extents.y > Waist;
}
static std::array<float, 8> GirthOf(const Mesh& mesh)
{
    constexpr float Widest = 5, WidestFoot = 2, Foot = 0.25f; // metres from the middle, and from below
    constexpr float Man = 2.1f, WidestLow = 3.2f, Wall = 0.4f; // what is no higher than he is, and broad both ways, isn't a house, but a tent
    std::array<float, 8> girth{};
    const Vector3 half = mesh.bounds.extents, low = mesh.bounds.center - half;
    if (!mesh.bones.empty() || half.y <= 0 || std::max(half.x, half.z) > Widest) return girth;
    const float layer = 2 * half.y / float(girth.size());
    std::array<float, 8> surface{};                      // square metres
    float foot = 0, above = 0, below = 0;                // square metres in either half
    auto add = [&](Vector3 a, Vector3 b) {
        if (a.y > b.y) std::swap(a, b);
        auto reach = [&](float height) {
            const Vector3 way = Lerp(a, b, (height - a.y) / std::max(b.y - a.y, 0.001f)) - mesh.bounds.center;
            return Length(Vector2{way.x, way.z});
        };
        if (a.y < low.y + Foot) foot = std::max({foot, reach(a.y), reach(low.y + Foot)});
        for (size_t i = size_t(std::max((a.y - low.y) / layer, 0.0f)); i < girth.size() && low.y + layer * float(i) <= b.y; i++)
            girth[i] = std::max({girth[i], reach(low.y + layer * float(i)), reach(low.y + layer * float(i + 1))});
    };
    for (const auto& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
        {
            const Vector3 a = mesh.vertices[part[i]], b = mesh.vertices[part[i + 1]], c = mesh.vertices[part[i + 2]];
            add(a, b), add(b, c), add(c, a);
            const float area = Length(Cross(b - a, c - a)) / 2, from = std::min({a.y, b.y, c.y}) - low.y, to = std::max({a.y, b.y, c.y, from + low.y + 0.001f}) - low.y;
            ((a.y + b.y + c.y) / 3 > mesh.bounds.center.y ? above : below) += area;
            for (size_t layerAt = 0; layerAt < surface.size(); layerAt++)
                surface[layerAt] += area * std::max(std::min(to, layer * float(layerAt + 1)) - std::max(from, layer * float(layerAt)), 0.0f) / (to - from);
        }
    for (size_t i = 0; i < girth.size(); i++) girth[i] = std::min(girth[i], surface[i] / (4 * layer));    // poles and twigs hide no more than if they stood side by side
    const bool isRoof = below < above / 2 || IsOverhead(mesh); // on posts, or on walls of their own
    const bool isTent = 2 * half.y < Man && std::min(half.x, half.z) > Wall;
    return foot < (isTent ? WidestLow : WidestFoot) || isRoof ? girth : std::array<float, 8>{};
}

static float FootOf(const Mesh& mesh)
{
    constexpr float Foot = 0.7f;                         // metres from below; rocks taper there
    float foot = 0;
    for (Vector3 point : mesh.vertices)
        if (const Vector3 way = point - mesh.bounds.center; way.y < Foot - mesh.bounds.extents.y) foot = std::max(foot, Length(Vector2{way.x, way.z}));
    return foot;
}

int Scenery::FindBatch(const std::shared_ptr<Mesh>& mesh, int part, const std::shared_ptr<Material>& material)
{
    const std::shared_ptr<Material>& own = material && material->surface == Surface::Water ? material : nullptr;
    int free = -1;
    for (size_t i = 0; i < batches.size(); i++)
    {
        Batch& batch = batches[i];
        if (batch.users > 0 && batch.mesh == mesh && batch.part == part && batch.material == own)
        {
            batch.users++;
            return int(i);
        }
        if (batch.users == 0 && free < 0) free = int(i);
    }
    if (free < 0)
    {
        free = int(batches.size());
        batches.emplace_back();
    }
    const auto like = std::ranges::find_if(batches, [&](const Batch& batch) { return batch.users > 0 && batch.mesh == mesh; });
    Batch made = like != batches.end() ? *like : Batch{.mesh = mesh, .skinned = !mesh->bones.empty(), .girth = GirthOf(*mesh), .foot = FootOf(*mesh)};
    if (!made.facets && made.girth != std::array<float, 8>{}) made.facets = std::make_shared<Facets>(*mesh);
    made.material = own, made.part = part, made.users = 1;
    batches[size_t(free)] = std::move(made);
    return free;
}

void Scenery::Leave(int batch)
{
    if (batch >= 0 && --batches[size_t(batch)].users == 0) batches[size_t(batch)] = {};
}

int Scenery::AddThing(const std::shared_ptr<Mesh>& mesh, int part, const std::shared_ptr<Material>& material)
{
    int id = int(things.size());
    if (freeThings.empty())
    {
        things.emplace_back();
        instances.emplace_back();
    }
    else
    {
        id = freeThings.back();
        freeThings.pop_back();
    }
    things[size_t(id)] = {.batch = FindBatch(mesh, part, material)};
    instances[size_t(id)] = {};
    PictureChanged();
    return id;
}

void Scenery::RemoveThing(int id)
{
    Leave(things[size_t(id)].batch);
    things[size_t(id)] = {};
    freeThings.push_back(id);
    PictureChanged();
}

int Scenery::AddBones(size_t count)
{
    for (size_t i = 0; i < freeBones.size(); i++)
        if (freeBones[i].second == count)
        {
            int first = freeBones[i].first;
            freeBones.erase(freeBones.begin() + long(i));
            std::fill_n(bones.begin() + first, count, Matrix{});
            return first;
        }
    int first = int(bones.size());
    bones.resize(bones.size() + count);
    return first;
}

void Scenery::RemoveBones(int first, size_t count) { freeBones.push_back({first, count}); }

}
