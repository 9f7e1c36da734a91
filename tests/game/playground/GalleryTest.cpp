#include "engine/object/ContentDocuments.h"
#include "tests/engine/canvas/CanvasFixture.h"
#include "game/playground/gallery/Craft.h"
#include "game/playground/gallery/Inventory.h"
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

TEST_F(Gallery, InventoryMovesThings)
{
    auto& window = Open<GalleryInventory>("/playground/gallery/inventory");
    auto& pockets = window.pockets->cells;
    auto middle = [](auto& cell) { return cell.Object().template Get<Rect>()->OnCanvas().Middle(); };
    EXPECT_TRUE(canvas->Picture().coversWorld);  // the world behind a full window isn't drawn
    KeepPicture(*canvas, "gallery-inventory");
    Drag(middle(pockets[0]), middle(pockets[9]));
    EXPECT_TRUE(pockets[0]->thing.IsEmpty() && pockets[9]->thing.amount == 20);
    Drag(middle(pockets[1]), middle(window.backpack->cells[6]));           // onto the same kind
    EXPECT_EQ(window.backpack->cells[6]->thing.amount, 20);
    Drag(middle(pockets[2]), middle(window.backpack->cells[20]));          // onto a locked one
    EXPECT_EQ(pockets[2]->thing.amount, 12);
    FingerDown(0, middle(pockets[2]));
    for (int i = 0; i < 5; i++) FingerMoved(0, middle(pockets[2]) + Vector2{30, 25} * float(i));
    Step();
    KeepPicture(*canvas, "gallery-dragged");
    FingerUp(0);
    Step();
    Tap(middle(pockets[2]));
    EXPECT_TRUE(GalleryInventory::selected == pockets[2] && window.btnSplit->IsInteractable());
    KeepPicture(*canvas, "gallery-selected");
    Tap("btnDelete");
    EXPECT_TRUE(pockets[2]->thing.IsEmpty() && !GalleryInventory::selected);
    Tap("btnName");
    TypeText("!");
    EXPECT_EQ(window.playerName->Text(), "Mara!");
    Tap("btnClose");
    EXPECT_TRUE(root->Children().empty());
}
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
            for (const char* file : {"/playground/gallery/widgets", "/playground/gallery/play", "/playground/gallery/inventory", "/playground/gallery/craft", "/playground/gallery/list"})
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
