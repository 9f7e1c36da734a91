#include "engine/canvas/Canvas.h"
#include "engine/input/Device.h"
#include "engine/picture/Display.h"
#include "engine/script/Script.h"
#include <filesystem>

namespace engine {

// `picture FILE`: what a player sees now. Without a window it opens a surface in memory for this one picture.
static Routine SavePicture(ScriptWords words)
{
    co_await EndOfFrame();                               // when everything stands where this frame wants it
    std::unique_ptr<Display> own;
    if (!Display::Current()) own = std::make_unique<Display>(Display::Wish{.width = ThisDevice().width, .height = ThisDevice().height, .offscreen = true});
    if (std::filesystem::path folder = std::filesystem::path(words[0]).parent_path(); !folder.empty()) std::filesystem::create_directories(folder);
    std::shared_ptr<Texture> picture = Display::Current()->Picture();
    const std::vector<uint32_t>& texels = picture->Texels();
    if (std::all_of(texels.begin(), texels.end(), [&](uint32_t texel) { return texel == texels[0]; })) throw std::runtime_error("there is nothing to see");
    if (!WritePicture(*picture, words[0])) throw std::runtime_error("it can't be written");
}

// `screen WIDTH HEIGHT`: goes on with a screen of so many pixels.
static Routine ChangeScreen(ScriptWords words)
{
    int width = int(ScriptNumber(words[0])), height = int(ScriptNumber(words[1]));
    if (width < 1 || height < 1) throw std::runtime_error("a screen has more pixels");
    if (Display* display = Display::Current()) display->SetSize(width, height);
    else
    {
        ThisDevice().width = width;
        ThisDevice().height = height;
        Canvas::SetScreen(width, height);
    }
    co_await NextFrame();
}

static const bool added = (AddScriptStep("picture FILE", SavePicture), AddScriptStep("screen WIDTH HEIGHT", ChangeScreen), true);

}
