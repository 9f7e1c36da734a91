/*
 * Opens the gallery windows in each listed language and screen size and fails for every text or
 * widget that the canvas reports as a misfit. Show sets the size and the language before it loads,
 * runs one frame for the layout, and destroys the canvas at its end.
 */
#include "engine/Engine.h"
#include "engine/canvas/letters/Texts.h"
#include "engine/canvas/widgets/Button.h"
#include "tests/engine/canvas/Drawn.h"
#include <gtest/gtest.h>
using namespace engine;

static void Show(const char* file, int width, int height, const char* language, Color ground = {0, 0, 0, 1})
{
    Canvas::SetScreen(width, height);
    ReadTexts(std::string("/texts/") + language);
    SceneObject* root = LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "Canvas": {} })", "canvas");
    ASSERT_TRUE(LoadObjects(file, root));
    Canvas& canvas = *Part<Canvas>(*root);
    RunFrame(1 / 60.f);
    // Skipping the slash gives names such as gallery-en-1280x720, which also serve as file names.
    std::string name = std::string(file + 1) + "-" + language + "-" + std::to_string(width) + "x" + std::to_string(height);
    for (const std::string& misfit : canvas.Misfits()) ADD_FAILURE() << name << ": " << misfit;
    KeepPicture(canvas, name, ground);
    DestroyNow(*root);
}
TEST(Gallery, FitsEveryPhoneAndLanguage)
{
    for (const char* language : {"en", "de"})
        for (auto [width, height] : {std::pair{1280, 720}, {1600, 720}, {1024, 768}, {1920, 1080}})
        {
            Show("/gallery", width, height, language);
            Show("/gallery-play", width, height, language, {0.373f, 0.451f, 0.314f, 1});
        }
}
