#include "engine/outside/StandIns.h"
#include "game/services/SettingsManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/windows/settings/SettingsWindowController.h"
#include "game/windows/start/StartWindowController.h"
#include "tests/game/GameTest.h"

namespace windows {

using services::SettingsManager;
using ui::SimpleDoublePopupView;

class SettingsWindow : public GameTest
{
protected:
    void TearDown() override
    {
        ui::Localization::Controller()->SetLanguage(ui::SystemLanguage::English);
        StandIns().consentForms.hasPrivacyOptions = false;
        StandIns().consentForms.error.reset();
        GameTest::TearDown();
    }
    SettingsWindowView& Open()
    {
        ui::WindowsManager::Open<SettingsWindowController>();
        Pass(0.2f);
        return *Top<SettingsWindowView>();
    }
};

TEST_F(SettingsWindow, KeepsWhatThePlayerChooses)
{
    Launch();
    // A pointer, because the window is opened a second time below and may then have another view.
    SettingsWindowView* view = &Open();
    view->dropdownFps->SetValue(2);
    view->toggleSound->SetOn(false);
    view->sliderGraphicQuality->SetValue(0);
    view->inputPlayerName->OnSubmit.Raise("Al");
    view->inputPlayerName->OnSubmit.Raise("A");
    EXPECT_EQ(view->inputPlayerName->Text(), "Al") << "one letter is no name";
    std::vector<std::string> languages = view->dropdownLanguage->Options();
    // The index is looked up by name, so the test doesn't depend on the order of the languages.
    view->dropdownLanguage->SetValue(int(std::find(languages.begin(), languages.end(), "Deutsch") - languages.begin()));
    // Both sides are read after the switch to German, so the label must have been translated along
    // with it.
    EXPECT_EQ(view->labelGraphicQuality->Text(), ui::Localization::Get("settings.graphic_quality.0"));
    EXPECT_EQ(SettingsManager::GetLanguage(""), "de");
    EXPECT_EQ(ThisDevice().targetFrameRate, 60);

    ui::WindowsManager::Back();
    view = &Open();
    EXPECT_TRUE(view->dropdownFps->Value() == 2 && !view->toggleSound->IsOn() && view->toggleMusic->IsOn() && view->sliderGraphicQuality->Value() == 0);
    EXPECT_EQ(view->dropdownLanguage->Options().at(size_t(view->dropdownLanguage->Value())), "Deutsch");
    EXPECT_FALSE(view->btnConsent.Object().ActiveSelf()) << "there is nothing to choose";
}
TEST_F(SettingsWindow, ThePlayersNumberOutlastsHisFirstName)
{
    Launch();
    // The part after '#' is the number; with no '#' in the name, npos + 1 would wrap to 0 and give
    // the whole name.
    const std::string given = SettingsManager::GetPlayerName(), number = given.substr(given.find('#') + 1);
    SettingsManager::SetPlayerName("Mara");
    EXPECT_EQ(Open().labelPlayerId->Text(), number);
}

TEST_F(SettingsWindow, PrivacyChoicesCanBeSeenAgainAfterAFailure)
{
    Launch();
    ConsentFormsStandIn& forms = StandIns().consentForms;
    // Set before the window opens, which otherwise hides the consent button.
    forms.hasPrivacyOptions = true;
    forms.error = ConsentFormError{1, "broken"};
    SettingsWindowView& view = Open();
    view.btnConsent->GetButton().Click();
    Pass(0.5f);
    forms.error.reset();
    view.btnConsent->GetButton().Click();
    Pass(0.5f);
    EXPECT_EQ(forms.ConsentStatus(), IConsentForms::Status::Obtained);
}

TEST_F(SettingsWindow, ANewGameForgetsTheOldOne)
{
    Launch();
    Enter();
    Player().SetInt("wood", 12);
    // Starting over must work without a network.
    ThisDevice().network = Network::None;
    Open().btnRestart->GetButton().Click();
    Pass(0.2f);
    Top<SimpleDoublePopupView>()->btnNo->GetButton().Click();
    EXPECT_TRUE(Top<SettingsWindowView>());
    Top<SettingsWindowView>()->btnRestart->GetButton().Click();
    Pass(0.2f);
    Top<SimpleDoublePopupView>()->btnYes->GetButton().Click();
    NewRun();
    EXPECT_TRUE(Runner()->IsFirstRun());
    // The fallback -1 tells a missing entry from a stored 0.
    EXPECT_EQ(Player().GetInt("wood", -1), -1);
}

}
