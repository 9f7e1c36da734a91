/*
 * Puts the game's texts into its labels and windows and checks that they have room, in each
 * language and phone layout that Phones::ForEach goes through. ForAll loads the texts and calls
 * the test's function with a name for each layout, which ends up in failure messages and picture
 * names. Within it a test fills in a window, and Check lets the canvas take a step before
 * measuring. Windows are closed or destroyed before the next one, so that they don't lie on top of
 * each other.
 */
#include "engine/base/Json.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/storage/Files.h"
#include "game/core/settings/Const.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/windowing/UiRoot.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/night/GameOverWindowController.h"
#include "game/windows/orders/OrderPanels.h"
#include "game/windows/questions/SimpleAdsPopupController.h"
#include "game/windows/radio/RadioWindowController.h"
#include "game/windows/start/StartWindowController.h"
#include "game/windows/start/StoryWindowController.h"
#include "tests/engine/canvas/CanvasFixture.h"
#include "tests/game/ui/Phones.h"
using namespace engine;
using namespace windows;

namespace ui {

// Every text has room, in every language and on every phone.
class Fit : public CanvasFixture
{
protected:
    Phones phones;

    template<class F> void ForAll(F each)
    {
        Localization().Initialize({});
        Phones::ForEach(each);
    }
    void Check(Canvas& on, const std::string& name)
    {
        // The step comes first, so that the layout has followed the latest texts when it is
        // measured.
        Step();
        phones.ExpectRoom(on.Object(), name);
    }
};

TEST_F(Fit, Messages)
{
    // The English file only supplies the list of keys. The text that is measured comes from
    // Localization::Get, in the language of the current round.
    std::optional<Json> file = Json::Parse(ReadShippedFile("texts/en.json"));
    Ref<Label> label = CopyTree(*LoadTemplate("/messages:cNotifyInfo"), root, nullptr, nullptr).FindPart("row/labelMessage")->Get<Label>();
    ForAll([&](const std::string& name) {
        for (const Json& entry : (*file)["localizationList"].Items())
            if (const std::string& key = entry["key"].Text(); key.starts_with("notify.ui."))
            {
                label->SetText(Format(Localization::Get(key), 20, Localization::Get("item.expedition-pack.name")));
                Check(*canvas, name + " " + key);
            }
    });
}
TEST_F(Fit, Popups)
{
    SceneObject& interface = *LoadObjectsFrom(R"({ "name": "Windows", "UiRoot": { "settings": "/windows" } })", "windows");
    ForAll([&](const std::string& name) {
        for (std::string question : {"escape/escape_location", "warning/clear_queue", "delete_item/delete_item", "new_game/new_game"})
        {
            // The part before the slash makes the title's key and the part after it the message's:
            // "escape/escape_location" gives window.confirmation.title.escape and
            // window.confirmation.message.escape_location.
            std::string title = "window.confirmation.title." + question.substr(0, question.find('/')), text = question.substr(question.find('/') + 1);
            SimpleDoublePopupController::Config config{.TitleText = title, .DescriptionText = "window.confirmation.message." + text,
                                                       .YesText = "window.confirmation.button.new_game", .NoText = "window.confirmation.button.no"};
            SceneObject& view = WindowsManager::Open<SimpleDoublePopupController>(config, true)->GetView();
            for (int i = 0; i < 12; i++) Step();
            Check(*Part<Canvas>(view), name + " " + text);
            KeepPicture(*Part<Canvas>(view), "popup-" + text + "-" + name);
            WindowsManager::Back();
        }
        // Title and button are passed as keys here, but the description as finished text.
        SimplePopupController::Config config{.Title = "window.internet.not_connect.title", .Description = Localization::Get("window.internet.not_connect.message"),
                                             .BtnConfirmText = "window.internet.not_connect.button.ok"};
        Check(*Part<Canvas>(WindowsManager::Open<SimplePopupController>(config, true)->GetView()), name + " no connection");
        WindowsManager::Back();
    });
    // These objects were loaded without a parent, so the test removes them itself.
    DestroyNow(interface);
}

// The longest name must fit between the buttons.
TEST_F(Fit, ChosenFoe)
{
    SceneObject& game = CopyTree(*LoadTemplate("/windows/game"), root, nullptr, nullptr);
    game.SetActive(true);
    const Ref<GameWindowView> view = game.Get<GameWindowView>();
    SceneObject& foe = view->enemyStatusView.Object();
    for (SceneObject* part : {&view->radar.Object(), &view->rightControlsView.Object()})
        part->SetActive(false);
    foe.SetActive(true);
    ForAll([&](const std::string& name) {
        view->enemyStatusView->SetPlayerName(Localization::Get("creature.heavy-walker.name"));
        Step();
        // The negative inset widens the area by 8, so a button that comes too close counts as an
        // overlap even if it doesn't touch the panel.
        const Area around = Part<Rect>(foe)->OnCanvas().Inside(-8);
        for (const char* part : {"status", "btnShop", "btnSettings", "btnCraft"})
        {
            game.FindPart(part)->SetActive(true);
            Step();
            // The product is zero as soon as one side is, so areas that merely share an edge pass.
            const Area shared = Overlap(around, Part<Rect>(*game.FindPart(part))->OnCanvas());
            EXPECT_EQ(shared.width * shared.height, 0) << name << " " << part;
        }
    });
}

// Windows whose texts are named in content. Texts that code sets are checked with the code.
TEST_F(Fit, FirstWindows)
{
    ForAll([&](const std::string& name) {
        for (const char* window : {"start", "story", "map", "welcome", "low-device", "building", "tear-down", "settings", "rate", "terms", "pay-or-watch", "radio", "order", "lift", "trade",
                                   "merge-save", "results:won", "results:lost", "results:fallen"})
        {
            SceneObject& view = CopyTree(*LoadTemplate("/windows/" + std::string(window)), root, nullptr, nullptr);
            view.SetActive(true);
            // Each of these branches applies only to a window that has the view in question. The
            // others go straight on to the common check at the end.
            if (Ref<windows::StartWindowView> start = view.Get<windows::StartWindowView>())
            {
                start->Show({{"news.title.16", "news.body.16"}, {"news.title.13", "news.body.13"}}, true, Localization::Get("window.start.button.continue"), true);
                Step();
                // Nothing is measured between Show and this call: the check below sees the window
                // forty steps after the news list became empty.
                start->ShowNews({});
                Step(40);
            }
            if (Ref<windows::StoryWindowView> story = view.Get<windows::StoryWindowView>())
                story->labelDescription->Say("story.2");
            // The timer gets three digits of days and two each of hours and minutes, to make a
            // long line of it.
            if (Ref<windows::GameOverWindowView> fallen = view.Get<windows::GameOverWindowView>())
                fallen->Show(Format(Localization::Get("format.timer.dd_hh_mm"), 123, 23, 59), 99, Localization::Get("creature.heavy-walker.name"));
            if (SceneObject* controls = view.FindPart("buildingControls"))
                controls->SetActive(true);
            // One window serves three offers, so each is filled in and checked in turn. The common
            // check below then sees the last of them once more.
            if (Ref<windows::SimpleAdsPopupView> offer = view.Get<windows::SimpleAdsPopupView>())
                for (std::string thing : {"CraftBoost", "CraftSlot", "MapEnergy"})
                {
                    offer->labelTitle->Say(thing + ".title");
                    offer->labelDescription->Say(thing + ".message");
                    offer->labelBtnBuy->Say(thing + ".button.money", 15);
                    offer->labelBtnAds->Say(thing + ".button.ads", 20);
                    Check(*canvas, name + " " + thing);
                }
            if (Ref<windows::RadioWindowView> radio = view.Get<windows::RadioWindowView>())
                for (int id = 0; id < core::Const::RADIO_MESSAGES_COUNT; id++)
                {
                    // The number is padded to three digits to make the key: 7 gives
                    // "radio.message.007".
                    radio->decryption->Show(windows::DecryptionStatus::Post, Format("radio.message.{0:d3}", id), 0.5f);
                    Check(*canvas, name + " message " + ToText(id));
                }
            if (Ref<windows::CollectableFooterPanel> order = view.GetInChildren<windows::CollectableFooterPanel>())
            {
                // The button is hidden while the progress text is shown, so the text is measured
                // without it.
                order->btnComplete->SetActive(false);
                order->labelProcess->Say("window.collectable.process", 15);
            }
            Check(*canvas, name + " " + window);
            KeepPicture(*canvas, std::string(window) + "-" + name);
            DestroyNow(view);
        }
    });
}

}
