// Makes the models: models FOLDER writes one NAME.mesh for each recipe, with its soft shade.
#include "art/models/Kit.h"
#include "engine/picture/Mesh.h"
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <map>
#include <thread>

using namespace art;

// Turns the recipe's right-handed space into the engine's, and shares corners that are alike.
static engine::Mesh Finished(const Shape& shape)
{
    engine::Mesh mesh;
    auto turned = [](vec3 v) { return engine::Vector3{-v.x, v.y, v.z}; };
    auto byte = [](float share) { return uint8_t(glm::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
    std::map<std::array<float, 13>, uint32_t> known;
    for (const Triangle& t : shape.triangles)
        for (int k : {0, 2, 1})
        {
            vec3 p = t.place[k], n = t.normal[k], c = glm::clamp(t.color[k], 0.0f, 1.0f);
            std::array<float, 13> corner{p.x, p.y, p.z, n.x, n.y, n.z, c.r, c.g, c.b, t.shade[k], t.glow, t.leaf, float(t.bone[k])};
            auto [at, isNew] = known.try_emplace(corner, uint32_t(mesh.vertices.size()));
            mesh.parts[0].push_back(at->second);
            if (!isNew) continue;
            mesh.vertices.push_back(turned(p));
            mesh.normals.push_back(turned(n));
            mesh.colors.push_back({c.r, c.g, c.b, 1});
            mesh.finish.push_back({byte(t.shade[k]), byte(t.glow), byte(t.leaf), 0});
            if (!shape.joints.empty()) mesh.bones.push_back(t.bone[k]);
        }
    for (const Joint& joint : shape.joints) mesh.skeleton.push_back({joint.name, joint.parent, engine::Pose(-turned(joint.at), {})});
    mesh.RecalculateBounds();
    return mesh;
}

int main(int count, char** words)
{
    if (count != 2) return std::puts("models FOLDER"), 1;
    std::string folder = words[1];
    std::filesystem::create_directories(folder);
    std::vector<Recipe> recipes;
    for (auto list : {Trees, Plants, Stones, People, Taken, Animals, Furniture, Home, Station})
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
    for (size_t i = 0; i < recipes.size(); i++) std::printf("%-20s %5zu triangles\n", recipes[i].name.c_str(), sizes[i]);
    return failed ? 1 : 0;
}
