/*
 * Stores meshes in files and finds them again by name. WriteMesh gathers a mesh in one string of
 * bytes, and ReadMesh hands the bytes of a file to Unpack, which takes them in the same order, so
 * both must change together. FindMesh keeps what ReadMesh gave, a null pointer included, until
 * SetMeshFolder empties the map. Threads share the folder and that map; `guard` is held for both,
 * but not while files are read.
 */
#include "engine/base/Log.h"
#include "engine/picture/Mesh.h"
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>

namespace engine {

// The form of a NAME.mesh file: a header, the vertices in the form of the graphics card, indices, and the skeleton.
namespace {

// Unpack refuses a file with another value here, so a change of the layout needs a new one.
constexpr uint32_t Mark = 0x3448534D;                    // "MSH4"

// Goes to the file as it lies in memory, so the order and the types of its fields are part of the
// format.
struct Header
{
    uint32_t mark = Mark, vertices = 0, parts = 0, bones = 0, hasUv = 0, hasUv2 = 0, hasBones = 0, shadowCorners = 0, farCorners = 0;
    Box bounds;
};

std::string folder = "build/made/models";
std::map<std::string, std::shared_ptr<Mesh>> found;
std::mutex guard;

// Reads values from the bytes of a file. At its end, it becomes invalid instead of reading on.
struct Source
{
    const char* at;
    size_t left;
    bool good = true;

    // After a failure each later call fails too, so a caller can check once after several. A size
    // of 0 skips the copy, as an empty vector can give a null pointer.
    bool Take(void* to, size_t size)
    {
        good = good && size <= left;
        if (!good) return false;
        if (size) std::memcpy(to, at, size);
        at += size;
        left -= size;
        return true;
    }
    template<class T> bool TakeList(std::vector<T>& to, size_t count)
    {
        // Dividing what is left can't overflow, as count * sizeof(T) could, and a wrong count
        // fails before memory is taken for it: with 10 bytes left and values of 4, 10 / 4 is 2, so
        // a count of 3 is refused.
        good = good && count <= left / sizeof(T);
        if (good) to.resize(count);
        return good && Take(to.data(), count * sizeof(T));
    }
};

bool Unpack(Source& from, Mesh& mesh)
{
    Header header;
    if (!from.Take(&header, sizeof header) || header.mark != Mark || header.parts < 1 || header.parts > 64 || header.bones > 255) return false;
    // As all vertices are now known to fit, the loop below needn't look at what Take returns.
    if (header.vertices > from.left / sizeof(PackedVertex)) return false;
    mesh.bounds = header.bounds;
    mesh.vertices.resize(header.vertices);
    mesh.normals.resize(header.vertices);
    mesh.colors.resize(header.vertices);
    mesh.finish.resize(header.vertices);
    for (uint32_t i = 0; i < header.vertices; i++)
    {
        PackedVertex v;
        from.Take(&v, sizeof v);
        mesh.vertices[i] = v.position;
        mesh.normals[i] = Vector3{float(v.normal[0]), float(v.normal[1]), float(v.normal[2])} / 127;
        // Red is the lowest byte: 0x80FF0000 gives red 0, green 0, blue 1 and alpha 128 / 255,
        // about 0.5.
        mesh.colors[i] = {float(v.color & 255) / 255, float(v.color >> 8 & 255) / 255, float(v.color >> 16 & 255) / 255, float(v.color >> 24) / 255};
        mesh.finish[i] = v.finish;
    }
    if (header.hasUv && !from.TakeList(mesh.uv, header.vertices)) return false;
    if (header.hasUv2 && !from.TakeList(mesh.uv2, header.vertices)) return false;
    if (header.hasBones && !from.TakeList(mesh.bones, header.vertices)) return false;
    mesh.parts.resize(header.parts);
    for (auto& part : mesh.parts)
    {
        uint32_t count = 0;
        if (!from.Take(&count, sizeof count) || !from.TakeList(part, count)) return false;
        // An index past the vertices ends the reading, since WhereMet and Particles::Grow use the
        // indices without a check.
        for (uint32_t corner : part)
            if (corner >= header.vertices) return false;
    }
    if (!from.TakeList(mesh.shadow, header.shadowCorners) || !from.TakeList(mesh.far, header.farCorners)) return false;
    for (const auto* list : {&mesh.shadow, &mesh.far})
        for (uint32_t corner : *list)
            if (corner >= header.vertices) return false;
    for (uint32_t i = 0; i < header.bones; i++)
    {
        Bone bone;
        char name[32] = "";
        if (!from.Take(name, sizeof name) || !from.Take(&bone.parent, sizeof bone.parent) || !from.Take(&bone.bind, sizeof bone.bind)) return false;
        // Ends the name even if the file has 32 bytes without a 0.
        name[31] = 0;
        bone.name = name;
        mesh.skeleton.push_back(bone);
    }
    // Only possible now, since the joints come last in the file. Bones without a skeleton fail
    // here too.
    for (uint8_t bone : mesh.bones)
        if (bone >= mesh.skeleton.size()) return false;
    return true;
}

}

// The lists uv, uv2 and bones must be empty or as long as the vertices: the header says only
// whether they are there, and Unpack takes one entry for each vertex.
bool WriteMesh(const Mesh& mesh, const std::string& file)
{
    std::string bytes;
    auto put = [&](const void* data, size_t size) { bytes.append(static_cast<const char*>(data), size); };
    Header header;
    header.vertices = uint32_t(mesh.vertices.size());
    header.parts = uint32_t(mesh.parts.size());
    header.bones = uint32_t(mesh.skeleton.size());
    header.hasUv = !mesh.uv.empty();
    header.hasUv2 = !mesh.uv2.empty();
    header.hasBones = !mesh.bones.empty();
    header.shadowCorners = uint32_t(mesh.shadow.size());
    header.farCorners = uint32_t(mesh.far.size());
    header.bounds = mesh.bounds;
    put(&header, sizeof header);
    std::vector<PackedVertex> vertices = PackVertices(mesh);
    put(vertices.data(), vertices.size() * sizeof(PackedVertex));
    put(mesh.uv.data(), mesh.uv.size() * sizeof(Vector2));
    put(mesh.uv2.data(), mesh.uv2.size() * sizeof(Vector2));
    put(mesh.bones.data(), mesh.bones.size());
    for (const auto& part : mesh.parts)
    {
        uint32_t count = uint32_t(part.size());
        put(&count, sizeof count);
        put(part.data(), part.size() * sizeof(uint32_t));
    }
    put(mesh.shadow.data(), mesh.shadow.size() * sizeof(uint32_t));
    put(mesh.far.data(), mesh.far.size() * sizeof(uint32_t));
    for (const Bone& bone : mesh.skeleton)
    {
        char name[32] = "";
        // Longer names are cut to 31 bytes; the 0 that remains ends them.
        bone.name.copy(name, 31);
        put(name, sizeof name);
        put(&bone.parent, sizeof bone.parent);
        put(&bone.bind, sizeof bone.bind);
    }
    std::ofstream out(file, std::ios::binary);
    out.write(bytes.data(), std::streamsize(bytes.size()));
    return bool(out);
}

std::shared_ptr<Mesh> ReadMesh(const std::string& file)
{
    std::ifstream in(file, std::ios::binary | std::ios::ate);
    if (!in) return nullptr;
    static thread_local std::string bytes;               // static, since new memory for each file would take as long as reading it
    bytes.resize(size_t(in.tellg()));
    in.seekg(0);
    in.read(bytes.data(), std::streamsize(bytes.size()));
    auto mesh = std::make_shared<Mesh>();
    Source from{bytes.data(), bytes.size()};
    if (!in || !Unpack(from, *mesh))
    {
        LogError(file + " is no complete model");
        return nullptr;
    }
    mesh->name = std::filesystem::path(file).stem().string();
    return mesh;
}

void SetMeshFolder(const std::string& value)
{
    std::lock_guard lock(guard);
    folder = value;
    found.clear();
}

// The file is read without the lock, so that the main thread needn't wait while a worker reads another model.
std::shared_ptr<Mesh> FindMesh(const std::string& name)
{
    std::unique_lock lock(guard);
    if (auto known = found.find(name); known != found.end()) return known->second;
    std::string from = folder;
    lock.unlock();
    std::shared_ptr<Mesh> mesh = name.find("..") == name.npos ? ReadMesh(from + "/" + name + ".mesh") : nullptr;
    if (!mesh) LogError("there is no model \"" + name + "\"");
    lock.lock();
    // If SetMeshFolder was called during the reading, the mesh is returned but not kept, since the
    // map now belongs to the new folder.
    return from == folder ? found.try_emplace(name, mesh).first->second : mesh;      // when two threads have read it, both get the first one
}

std::vector<std::string> MeshNames()
{
    std::unique_lock lock(guard);
    const std::string from = folder;
    lock.unlock();
    std::vector<std::string> names;
    // With an error code, a folder that can't be opened gives an empty list instead of an
    // exception.
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(from, none))
        if (entry.path().extension() == ".mesh") names.push_back(entry.path().stem().string());
    std::sort(names.begin(), names.end());
    return names;
}

}
