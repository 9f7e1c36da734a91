// Makes the game's sounds from recipes: sounds OUT-FOLDER RECIPE.txt…
// The same recipe gives the same samples on every machine. What the words mean stands in sounds.md.
#include "Render.h"
#include <cstdio>
#include <future>
#include <iostream>
#include <stdexcept>

using namespace sounds;

static void Pack(const Wave& wave, bool stereo, const std::string& file)
{
    // -D -R: without them sox adds other noise at every build. Vorbis smears a blow's start at low quality, so only loops get it.
    std::string call = "sox -D -R -t f32 -r 48000 -c " + std::string(stereo ? "2" : "1") + " - -C " + (wave.loop ? "0 --comment LOOP=1" : "4 --comment ''") + " '" + file + "'";
    FILE* pipe = popen(call.c_str(), "w");
    if (!pipe) throw std::runtime_error("sox can't be started");
    for (size_t i = 0; i < wave.left.size(); i++)
    {
        float both[2] = {float(wave.left[i]), float(wave.right[i])};
        fwrite(both, sizeof(float), stereo ? 2 : 1, pipe);
    }
    if (pclose(pipe) != 0) throw std::runtime_error(file + " can't be written");
}

int main(int count, char** arguments)
try
{
    if (count < 3) throw std::runtime_error("sounds OUT-FOLDER RECIPE.txt…");
    Recipes recipes;
    for (int i = 2; i < count; i++) Read(arguments[i], recipes);
    std::vector<std::future<void>> work;
    for (auto& [name, recipe] : recipes)
        if (!recipe.head.Has("part"))
            work.push_back(std::async(std::launch::async, [&recipes, &recipe, folder = std::string(arguments[1])] {
                for (int copy = 0; copy < Copies(recipe); copy++)
                    Pack(Render(recipes, recipe, copy), IsStereo(recipe), folder + "/" + recipe.head.name + "-" + std::to_string(copy + 1) + ".ogg");
            }));
    for (std::future<void>& each : work) each.get();
}
catch (const std::exception& error)
{
    std::cerr << error.what() << "\n";
    return 1;
}
