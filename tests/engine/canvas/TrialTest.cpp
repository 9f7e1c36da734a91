/*
 * Plays through two complete windows, an inventory and a crafting window, with drags, taps and
 * typing as a player would. The Trial fixture adds its own content folders and texts to the common
 * canvas, and Open puts a copy of a window on it. The steps in each test build on one another, so
 * their order matters. The last test checks that both windows fit the listed sizes and languages.
 */
#include "engine/storage/Files.h"
#include "tests/engine/canvas/CanvasFixture.h"
#include "tests/engine/canvas/trial/Craft.h"
#include "tests/engine/canvas/trial/Inventory.h"
#include <random>
using namespace engine;
using namespace trial;

class Trial : public CanvasFixture
{
protected:
    void SetUp() override
    {
        // The folders come before the common SetUp, which already loads from them; the trial texts
        // come after it, because it reads others.
        SetContentFolders({"content", "build/made", "tests/content"});
        CanvasFixture::SetUp();
        ReadTexts("/trial/en");
    }
    // The frame lays the window out, so its cells have their places before a test aims at them.
    // The reference is valid until the window is destroyed.
    template<class View> View& Open(const char* file)
    {
        Ref<View> made = Copy(Template<View>(file), root);
        Step();
        return *made;
    }
};

TEST_F(Trial, InventoryMovesThings)
{
    auto& window = Open<TrialInventory>("/trial/inventory");
    auto& pockets = window.pockets->cells;
    auto middle = [](auto& cell) { return cell.Object().template Get<Rect>()->OnCanvas().Middle(); };
    KeepPicture(*canvas, "trial-inventory");
    Drag(middle(pockets[0]), middle(pockets[9]));
    EXPECT_TRUE(pockets[0]->thing.IsEmpty() && pockets[9]->thing.amount == 20);
    Drag(middle(pockets[1]), middle(window.backpack->cells[6]));           // onto the same kind
    EXPECT_EQ(window.backpack->cells[6]->thing.amount, 20);
    Drag(middle(pockets[2]), middle(window.backpack->cells[20]));          // onto a locked one
    // The locked cell refuses the thing, so all 12 are still in the pocket.
    EXPECT_EQ(pockets[2]->thing.amount, 12);
    FingerDown(0, middle(pockets[2]));
    // The finger ends 120 to the right and 100 below the cell and stays down, so the kept picture
    // shows the thing on its way.
    for (int i = 0; i < 5; i++) FingerMoved(0, middle(pockets[2]) + Vector2{30, 25} * float(i));
    Step();
    KeepPicture(*canvas, "trial-dragged");
    FingerUp(0);
    Step();
    Tap(middle(pockets[2]));
    // The selection is a static member, not one of the window, so it has to be empty again once
    // the thing is deleted.
    EXPECT_TRUE(TrialInventory::selected == pockets[2] && window.btnSplit->IsInteractable());
    KeepPicture(*canvas, "trial-selected");
    Tap("btnDelete");
    EXPECT_TRUE(pockets[2]->thing.IsEmpty() && !TrialInventory::selected);
    Tap("btnName");
    TypeText("!");
    // The field already held Mara, and typing went on at its end.
    EXPECT_EQ(window.playerName->Text(), "Mara!");
    Tap("btnClose");
    EXPECT_TRUE(root->Children().empty());
}
TEST_F(Trial, CraftCountsAndChooses)
{
    auto& window = Open<TrialCraft>("/trial/craft");
    Tap("Hunting bow");
    EXPECT_EQ(window.labelName->Text(), "Hunting bow");
    Tap("btnMore");
    // One tap on more gives 2, so the count starts at 1.
    EXPECT_EQ(window.labelCount->Text(), "2");
    KeepPicture(*canvas, "trial-craft");
    Tap("btnCraft");
    // The chosen count of 2 goes into the order at index 3, of which none is finished.
    EXPECT_EQ(window.orders[3]->labelCount->Text(), "0/2");
    ReadTexts("/trial/de");                      // the language changes while the window is open
    Step();
    // The labels follow the new language without the window being opened or the choice being made
    // again.
    EXPECT_EQ(window.labelName->Text(), "Jagdbogen");
    EXPECT_EQ(window.labelTime->Text(), "Dauert 00 Std 04 Min");
}
TEST_F(Trial, WindowsFitEveryPhoneAndLanguage)
{
    for (const char* language : {"en", "de"})
        for (auto [width, height] : {std::pair{1280, 720}, {1600, 720}, {1024, 768}, {1920, 1080}})
        {
            ReadTexts(std::string("/trial/") + language);
            Canvas::SetScreen(width, height);
            for (const char* file : {"/trial/inventory", "/trial/craft"})
            {
                SceneObject& window = CopyTree(*LoadTemplate(file), root, nullptr, nullptr);
                Step();
                // Seven characters are the folder with both slashes: /trial/craft becomes
                // craft-de-1024x768.
                std::string name = std::string(file + 7) + "-" + language + "-" + std::to_string(width) + "x" + std::to_string(height);
                for (const std::string& misfit : canvas->Misfits()) ADD_FAILURE() << name << ": " << misfit;
                KeepPicture(*canvas, name);
                // Goes before the next window opens, so that a misfit is reported for the right
                // one.
                DestroyNow(window);
            }
        }
}
