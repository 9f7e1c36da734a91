#include "engine/picture/Display.h"
#include "engine/script/Script.h"
#include <filesystem>

namespace engine {

// `picture FILE`: what a player sees now. Without a window it opens a surface in memory for this one picture.
static Routine SavePicture(ScriptWords words)
{
    co_await EndOfFrame();                               // when everything stands where this frame wants it
    std::unique_ptr<Display> own;
    if (!Display::Current()) own = std::make_unique<Display>(Display::Wish{.offscreen = true});
    if (std::filesystem::path folder = std::filesystem::path(words[0]).parent_path(); !folder.empty()) std::filesystem::create_directories(folder);
    std::shared_ptr<Texture> picture = Display::Current()->Picture();
    const std::vector<uint32_t>& texels = picture->Texels();
    if (std::all_of(texels.begin(), texels.end(), [&](uint32_t texel) { return texel == texels[0]; })) throw std::runtime_error("there is nothing to see");
    if (!WritePicture(*picture, words[0])) throw std::runtime_error("it can't be written");
}

static const bool added = (AddScriptStep("picture FILE", SavePicture), true);

}
