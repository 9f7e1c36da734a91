/*
 * Keeps the lists of things, instances, batches and bones from which pictures are made. A thing's
 * id is its index in two lists, and it counts as a user of one batch. Entries are never erased but
 * emptied and used again, so indices held elsewhere stay right.
 */
#include "engine/picture/Scenery.h"

namespace engine {

Scenery& AllScenery()
{
    static Scenery all;
    return all;
}

void Instance::Place(const Matrix& matrix)
{
    // The matrix is stored by columns, so its translation, m[12] to m[14], ends up in the last
    // column of the rows.
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 4; column++) rows[row][column] = matrix.m[column * 4 + row];
}

Sphere Around(const Box& box, const Matrix& matrix)
{
    float longest = 0;
    for (Vector3 axis : {Vector3{1, 0, 0}, Vector3{0, 1, 0}, Vector3{0, 0, 1}}) longest = std::max(longest, SquaredLength(matrix.Direction(axis)));
    // The longest axis counts for all directions: extents of 1, 2, 2 have length 3, so a scale of
    // 2 gives radius 6.
    return {matrix.Point(box.center), Length(box.extents) * std::sqrt(longest)};
}

// The share of a tree's width that hides what is behind it; 0 for other meshes. A tree mostly consists of leaves, unlike a house with vines. A bare tree is slim,
// higher than houses and mostly air, unlike a rock.
static float CrownOf(const Mesh& mesh)
{
    constexpr float Most = 0.67f, Slim = 1.5f, Air = 0.8f, High = 2; // Most, Air: shares; Slim: height divided by width; High: half the height in metres
    if (!mesh.bones.empty() || mesh.finish.empty()) return 0;
    float all = 0, leaves = 0, filled = 0;
    for (size_t i = 0; i + 2 < mesh.parts[0].size(); i += 3)
    {
        const uint32_t* t = &mesh.parts[0][i];
        const Vector3 a = mesh.vertices[t[0]], b = mesh.vertices[t[1]], c = mesh.vertices[t[2]];
        const float area = Length(Cross(b - a, c - a));
        // Adds the signed volume between the triangle and the origin. Over a closed mesh this sums
        // to the volume inside; its sign depends on the winding, hence the abs below.
        filled += Dot(a, Cross(b, c)) / 6;
        all += area;
        if (mesh.finish[t[0]].leaf > 0) leaves += area;
    }
    const Vector3 half = mesh.bounds.extents;
    // With half sizes of 1, 4, 1 the box holds 32 cubic metres, so the mesh is bare if it fills
    // less than 6.4.
    const bool isBare = half.y > High && half.y > Slim * std::max(half.x, half.z) && std::abs(filled) < (1 - Air) * 8 * half.x * half.y * half.z;
    return leaves > all * Most ? 1 : isBare ? 0.5f : 0;
}

int Scenery::FindBatch(const std::shared_ptr<Mesh>& mesh, int part, const std::shared_ptr<Material>& material)
{
    // Other materials are left out of the comparison, so things that differ only in these share a
    // batch.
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
    batches[size_t(free)] = {mesh, own, part, !mesh->bones.empty(), CrownOf(*mesh), 1};
    return free;
}

void Scenery::Leave(int batch)
{
    // The last user empties the batch, which lets go of its mesh and makes the entry free for
    // FindBatch.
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

// Call it once for each id. A second call would list the id as free twice, and two later things
// would share it.
void Scenery::RemoveThing(int id)
{
    Leave(things[size_t(id)].batch);
    things[size_t(id)] = {};
    freeThings.push_back(id);
    PictureChanged();
}

// Only a free block of exactly this size is reused; blocks are neither split nor joined. New ones
// start at 64 or later, so a first bone of 0 can mean that nothing animates the thing.
int Scenery::AddBones(size_t count)
{
    for (size_t i = 0; i < freeBones.size(); i++)
        if (freeBones[i].second == count)
        {
            int first = freeBones[i].first;
            freeBones.erase(freeBones.begin() + long(i));
            // The block still holds the last pose of its former owner.
            std::fill_n(bones.begin() + first, count, Matrix{});
            return first;
        }
    int first = int(bones.size());
    bones.resize(bones.size() + count);
    return first;
}

void Scenery::RemoveBones(int first, size_t count) { freeBones.push_back({first, count}); }

}
