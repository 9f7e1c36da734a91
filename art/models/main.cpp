// Makes the models: models FOLDER writes one NAME.mesh for each recipe, with its soft shade.
#include "art/models/Finished.h"
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <set>
#include <thread>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

using namespace art;

static bool Write(const Painting& painting, const std::string& folder)
{
    std::vector<uint8_t> texels;
    for (int y = 0; y < painting.height; y++)
        for (int x = 0; x < painting.width; x++)
        {
            // Half a texel in, colours are taken at texel centres: with a width of 160, u runs
            // from 0.003 to 0.997.
            vec4 color = painting.color((float(x) + 0.5f) / float(painting.width), (float(y) + 0.5f) / float(painting.height));
            // Clamped first, since a value outside 0 to 1 wouldn't fit a byte; adding 0.5 rounds,
            // so 0.5 becomes 128.
            for (int i = 0; i < 4; i++) texels.push_back(uint8_t(glm::clamp(color[i], 0.0f, 1.0f) * 255 + 0.5f));
        }
    std::filesystem::create_directories(folder);
    return stbi_write_png((folder + "/" + painting.name + ".png").c_str(), painting.width, painting.height, 4, texels.data(), painting.width * 4);
}

// Deletes the models of older recipes: the game reads all files there, and these may have an older format.
static void RemoveOthers(const std::string& folder, const std::vector<std::string>& names)
{
    const std::set<std::string> ours(names.begin(), names.end());
    // Collected first: whether a running directory iterator notices a removal is left open by the
    // standard.
    std::vector<std::filesystem::path> left;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".mesh" && !ours.contains(entry.path().stem()))
            left.push_back(entry.path());
    for (const std::filesystem::path& file : left) std::filesystem::remove(file);
}

int main(int count, char** words)
{
    if (count != 2) return std::puts("models FOLDER"), 1;
    std::string folder = words[1];
    std::filesystem::create_directories(folder);
    const std::vector<std::string> names = AllModels();
    RemoveOthers(folder, names);

    std::atomic<size_t> next = 0;
    std::atomic<int> failed = 0;
    // Has its full size before the threads start, so each can write its own element without a
    // lock. A recipe that throws while being made keeps 0.
    std::vector<size_t> sizes(names.size());
    auto work = [&] {
        // next++ hands each index to one thread only.
        for (size_t i; (i = next++) < names.size();)
            try
            {
                engine::Mesh mesh = Finished(Made(names[i]));
                sizes[i] = mesh.TriangleCount();
                if (!engine::WriteMesh(mesh, folder + "/" + names[i] + ".mesh")) failed++;
            }
            catch (const std::exception& problem)
            {
                // An exception that left a thread would end the program; caught here, it costs one
                // model.
                std::fprintf(stderr, "%s: %s\n", names[i].c_str(), problem.what());
                failed++;
            }
    };
    std::vector<std::jthread> threads;
    // hardware_concurrency may return 0, hence at least 2.
    for (unsigned i = 0; i < std::max(2u, std::thread::hardware_concurrency()); i++) threads.emplace_back(work);
    // Destroying the jthreads waits for them, so the sizes printed below are complete.
    threads.clear();
    // Textures go beside the models' folder; a failure there counts like one of a model.
    for (const Painting& painting : AllPaintings()) failed += !Write(painting, folder + "/../textures");
    for (size_t i = 0; i < names.size(); i++) std::printf("%-20s %5zu triangles\n", names[i].c_str(), sizes[i]);
    return failed ? 1 : 0;
}
