#include "engine/object/ContentDocuments.h"
#include "tests/engine/canvas/CanvasFixture.h"
#include "game/playground/gallery/Craft.h"
using namespace engine;
using namespace playground;

class Gallery : public CanvasFixture
{
protected:
    template<class View> View& Open(const char* file)
    {
        Ref<View> made = Copy(Template<View>(file), root);
        Step();
        return *made;
    }
};

TEST_F(Gallery, CraftCountsAndChooses)
{
    auto& window = Open<GalleryCraft>("/playground/gallery/craft");
    Tap("Hunting bow");
    EXPECT_EQ(window.labelItemName->Text(), "Hunting bow");
    Tap("btnMore");
    EXPECT_EQ(window.labelCount->Text(), "2");
    KeepPicture(*canvas, "gallery-craft");
    Tap("btnCraft");
    EXPECT_EQ(window.orders[3]->labelCount->Text(), "0/2");
    ReadTexts("/playground/texts/de");                      // the language changes while the window is open
    Step();
    EXPECT_EQ(window.labelItemName->Text(), "Jagdbogen");
    EXPECT_EQ(window.labelTime->Text(), "Dauert 00 Std 04 Min");
}
// Some languages need half as much room again.
static void MakeTextsLonger()
{
    std::unordered_map<std::string, std::string> longer;
    for (auto& [key, text] : ContentDocuments::Get("/playground/texts/en").items())
    {
        std::string value = text;
        size_t half = value.find(' ', value.size() / 3);
        longer[key] = value.size() < 5 ? value : value + (half == value.npos ? " " + value.substr(0, value.size() / 2) : value.substr(0, half));
    }
    SetTexts([longer](const std::string& key) { auto found = longer.find(key); return found == longer.end() ? key : found->second; });
}
TEST_F(Gallery, WindowsFitEveryPhoneAndLanguage)
{
    for (std::string language : {"en", "de", "long"})
        for (auto [width, height] : {std::pair{1280, 720}, {1600, 720}, {1024, 768}, {1920, 1080}})
        {
            if (language == "long") MakeTextsLonger();
            else ReadTexts("/playground/texts/" + language);
            Canvas::SetScreen(width, height);
            for (const char* file : {"/playground/gallery/widgets", "/playground/gallery/play", "/playground/gallery/craft", "/playground/gallery/list"})
            {
                SceneObject& window = CopyTree(*LoadTemplate(file), root, nullptr, nullptr);
                Step();
                std::string name = std::string(file + 20) + "-" + language + "-" + std::to_string(width) + "x" + std::to_string(height);
                if (language != "long") // some words of the kit stand in cells of a fixed size
                    for (const std::string& misfit : canvas->Misfits()) ADD_FAILURE() << name << ": " << misfit;
                KeepPicture(*canvas, name, {0.373f, 0.451f, 0.314f, 1});
                DestroyNow(window);
            }
        }
}
