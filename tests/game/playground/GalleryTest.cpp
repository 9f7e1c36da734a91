/*
 * Lays out three gallery windows for every phone screen in English, German and an artificially
 * lengthened English, and keeps a picture of each. Misfits count as failures in the two real
 * languages only.
 */
#include "engine/object/ContentDocuments.h"
#include "tests/engine/canvas/CanvasFixture.h"
#include "tests/game/ui/Phones.h"
using namespace engine;

class Gallery : public CanvasFixture {};

// Some languages need half as much room again.
static void MakeTextsLonger()
{
    std::unordered_map<std::string, std::string> longer;
    for (auto& [key, text] : ContentDocuments::Get("/playground/texts/en").items())
    {
        std::string value = text;
        // Finds how much of the beginning to add: up to the first space from a third of the text
        // onwards, or half the text if there is none, so that Settings becomes Settings Sett.
        size_t half = value.find(' ', value.size() / 3);
        longer[key] = value.size() < 5 ? value : value + (half == value.npos ? " " + value.substr(0, value.size() / 2) : value.substr(0, half));
    }
    // The function keeps its own copy of the map, as the local one is gone on return; an unknown
    // key gives itself.
    SetTexts([longer](const std::string& key) { auto found = longer.find(key); return found == longer.end() ? key : found->second; });
}
TEST_F(Gallery, WindowsFitEveryPhoneAndLanguage)
{
    for (std::string language : {"en", "de", "long"})
        for (auto [width, height] : ui::Phones::Screens)
        {
            if (language == "long") MakeTextsLonger();
            else ReadTexts("/playground/texts/" + language);
            Canvas::SetScreen(width, height);
            for (const char* file : {"/playground/gallery/widgets", "/playground/gallery/play", "/playground/gallery/list"})
            {
                SceneObject& window = CopyTree(*LoadTemplate(file), root, nullptr, nullptr);
                Step();
                // Skips the 20 characters of the folder, which leaves widgets, play or list.
                std::string name = std::string(file + 20) + "-" + language + "-" + std::to_string(width) + "x" + std::to_string(height);
                if (language != "long") // some words of the kit stand in cells of a fixed size
                    for (const std::string& misfit : canvas->Misfits()) ADD_FAILURE() << name << ": " << misfit;
                KeepPicture(*canvas, name, {0.373f, 0.451f, 0.314f, 1});
                DestroyNow(window);
            }
        }
}
