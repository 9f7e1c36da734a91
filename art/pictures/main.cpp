// Draws the pictures of the story and of the loading screen: pictures FOLDER [NAME…]
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "engine/picture/Camera.h"
#include "engine/window/Display.h"
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <stb/stb_image_write.h>

using namespace art;

struct Picture { std::string name; void (*build)(Stage& stage); };
// A name serves both as the argument that selects a picture and as its file name without the
// ending.
static const std::vector<Picture> Pictures{
    {"story-1", Rain}, {"story-2", Deer}, {"story-3", Hatch}, {"story-4", Days}, {"story-5", Meadow},
    {"loading-1", Road}, {"loading-2", Lake}, {"loading-dead", LeftBehind}, {"loading-lost", LostNight},
};
// Large enough for phones that are 2400 pixels wide, which enlarge it a little.
static constexpr int Width = 1600, Height = 900, JpegQuality = 88;

// Darkens the lower part, on which the game writes text.
static bool Write(const engine::Texture& picture, const std::string& file)
{
    std::vector<uint8_t> bytes;
    for (size_t i = 0; i < picture.Texels().size(); i++)
    {
        // The index divided by the count is the way down the picture, since texels are stored row
        // by row. At a height of 900 the light is full down to row 594, then falls to 0.4 by row
        // 792 and stays there.
        float light = 1 - 0.6f * smoothstep(0.66f, 0.88f, float(i) / float(picture.Texels().size()));
        // Takes the three lowest bytes in turn and drops the highest, as the JPEG has three
        // channels. light is at most 1, so no byte overflows.
        for (int shift : {0, 8, 16}) bytes.push_back(uint8_t(float(picture.Texels()[i] >> shift & 255) * light));
    }
    return stbi_write_jpg(file.c_str(), picture.Width(), picture.Height(), 3, bytes.data(), JpegQuality);
}

static void Draw(const Picture& picture, engine::Display& display, const std::string& folder)
{
    using namespace std::chrono;
    auto start = steady_clock::now();
    Stage stage;
    picture.build(stage);
    std::string file = folder + "/" + picture.name + ".jpg";
    // The exception ends the whole run: main catches it outside its loop, so later pictures aren't
    // drawn.
    if (!Write(*display.Picture(*engine::Camera::Main(), Width, Height), file)) throw std::runtime_error(file + " can't be written");
    std::printf("%-16s %7d triangles %5d ms\n", picture.name.c_str(), display.Triangles(), int(duration_cast<milliseconds>(steady_clock::now() - start).count()));
}

int main(int count, char** words)
{
    if (count < 2) return std::puts("pictures FOLDER [NAME…]"), 1;
    const std::string folder = words[1];
    const std::vector<std::string> wanted(words + 2, words + count);
    try
    {
        std::filesystem::create_directories(folder);
        engine::Display display({.width = 64, .height = 36, .offscreen = true, .shadows = 2048});
        // Without names all pictures are drawn. The order is that of the table and not of the
        // arguments, and a name given twice is still drawn once.
        for (const Picture& picture : Pictures)
            if (wanted.empty() || std::count(wanted.begin(), wanted.end(), picture.name)) Draw(picture, display, folder);
    }
    catch (const std::exception& problem)
    {
        std::fprintf(stderr, "pictures: %s\n", problem.what());
        return 1;
    }
}
