// Makes the models: models FOLDER writes one NAME.mesh for each recipe, with its soft shade.
#include "art/models/Kit.h"
#include "engine/picture/Mesh.h"
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <map>
#include <thread>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

using namespace art;

// Turns the recipe's right-handed space into the engine's, and shares corners that are alike.
static engine::Mesh Finished(const Shape& shape)
{
    engine::Mesh mesh;
    auto turned = [](vec3 v) { return engine::Vector3{-v.x, v.y, v.z}; };
    auto byte = [](float share) { return uint8_t(glm::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
    std::map<std::array<float, 14>, uint32_t> known;
    for (const Triangle& t : shape.triangles)
        for (int k : {0, 2, 1})
        {
            vec3 p = t.place[k], n = t.normal[k], c = glm::clamp(t.color[k], 0.0f, 1.0f);
            std::array<float, 14> corner{p.x, p.y, p.z, n.x, n.y, n.z, c.r, c.g, c.b, t.shade[k], t.glow, t.leaf, float(t.bone[k]), t.depth[k]};
            auto [at, isNew] = known.try_emplace(corner, uint32_t(mesh.vertices.size()));
            mesh.parts[0].push_back(at->second);
            if (!t.leafy) mesh.shadow.push_back(at->second);
            if (!isNew) continue;
            mesh.vertices.push_back(turned(p));
            mesh.normals.push_back(turned(n));
            mesh.colors.push_back({c.r, c.g, c.b, 1});
            mesh.finish.push_back({byte(t.shade[k]), byte(t.glow), byte(t.leaf), byte(t.depth[k])});
            if (shape.land.z > 0) mesh.uv2.push_back({(-p.x - shape.land.x) / shape.land.z, (p.z - shape.land.y) / shape.land.w});
            if (!shape.joints.empty()) mesh.bones.push_back(t.bone[k]);
        }
    if (mesh.shadow.size() == mesh.parts[0].size()) mesh.shadow.clear();
    for (const Joint& joint : shape.joints) mesh.skeleton.push_back({joint.name, joint.parent, engine::Pose(-turned(joint.at), {})});
    mesh.RecalculateBounds();
    return mesh;
}

static bool Write(const Painting& painting, const std::string& folder)
{
    std::vector<uint8_t> texels;
    for (int y = 0; y < painting.height; y++)
        for (int x = 0; x < painting.width; x++)
        {
            vec4 color = painting.color((float(x) + 0.5f) / float(painting.width), (float(y) + 0.5f) / float(painting.height));
            for (int i = 0; i < 4; i++) texels.push_back(uint8_t(glm::clamp(color[i], 0.0f, 1.0f) * 255 + 0.5f));
        }
    std::filesystem::create_directories(folder);
    return stbi_write_png((folder + "/" + painting.name + ".png").c_str(), painting.width, painting.height, 4, texels.data(), painting.width * 4);
}

int main(int count, char** words)
{
    if (count != 2) return std::puts("models FOLDER"), 1;
    std::string folder = words[1];
    std::filesystem::create_directories(folder);
    std::vector<Recipe> recipes;
    for (auto list : {Trees, Plants, Stones, People, Taken, Animals, Furniture, Home, Station, Clearing, Places})
        for (Recipe& recipe : list()) recipes.push_back(std::move(recipe));

    std::atomic<size_t> next = 0;
    std::atomic<int> failed = 0;
    std::vector<size_t> sizes(recipes.size());
    auto work = [&] {
        for (size_t i; (i = next++) < recipes.size();)
            try
            {
                engine::Mesh mesh = Finished(recipes[i].make());
                sizes[i] = mesh.TriangleCount();
                if (!engine::WriteMesh(mesh, folder + "/" + recipes[i].name + ".mesh")) failed++;
            }
            catch (const std::exception& problem)
            {
                std::fprintf(stderr, "%s: %s\n", recipes[i].name.c_str(), problem.what());
                failed++;
            }
    };
    std::vector<std::jthread> threads;
    for (int i = 0; i < 4; i++) threads.emplace_back(work);
    threads.clear();
    for (auto list : {ClearingPaintings, PlacePaintings})
        for (const Painting& painting : list()) failed += !Write(painting, folder + "/../textures");
    for (size_t i = 0; i < recipes.size(); i++) std::printf("%-20s %5zu triangles\n", recipes[i].name.c_str(), sizes[i]);
    return failed ? 1 : 0;
}
