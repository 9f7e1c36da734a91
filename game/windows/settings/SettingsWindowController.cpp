/*
 * Fills the settings window from the stored settings, and stores each choice as soon as the player
 * makes it. Show collects the languages and fills the view before the base class shows it;
 * Subscribe then ties each control to a handler, which passes the value to SettingsManager and
 * reports it to analytics. There is no button to confirm or undo. A new game is the exception: it
 * needs a second question, and only its yes leads to Restart. The list of languages is shared
 * between the dropdown and its handler, and lives from Show to Hide.
 */
#include "game/windows/settings/SettingsWindowController.h"
#include "engine/frame/Clock.h"
#include "engine/input/Device.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/connection/BuildVersion.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/tools/AppVersion.h"
#include "game/player/PlayerManager.h"
#include "game/run/GameEngine.h"
#include "game/run/SaveManager.h"
#include "game/save/DataBaseManager.h"
#include "game/services/SettingsManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/services/consent/ConsentManager.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/settings/Helper.h"

namespace windows {

using ui::SimpleDoublePopupController;

namespace Tell = services::AnalyticsHelper::Settings;

using core::Game;
using services::SettingsManager;
using services::ConsentManager;
using ui::LanguageHelper;
using ui::Localization;

COMPONENT(SettingsWindowView, screenId, labelGraphicQuality, labelPlayerId, labelBuildVersion, inputPlayerName, dropdownLanguage, dropdownFps, sliderGraphicQuality, toggleMusic,
          toggleSound, toggleGoogleAttach, btnPrivacy, btnAbout, btnConsent, btnChangeName, btnRestart, btnRestorePurchase, btnFacebook, btnVk, btnInstagram, btnMail, btnClose,
          labelSyncOn, labelSyncOff)
WINDOW(SettingsWindowController)

// ---------------------------------------------------------------- the view

void SettingsWindowView::CollectLanguages(const std::vector<ui::SystemLanguage>& languages)
{
    std::vector<std::string> names;
    for (ui::SystemLanguage language : languages)
        names.push_back(LanguageHelper::GetLanguageName(language));
    // The dropdown knows only positions, so the current language is turned into its place in the
    // list: second of three gives 1. A language that isn't in the list selects the first entry.
    auto current = std::find(languages.begin(), languages.end(), Localization::Controller()->GetActual());
    dropdownLanguage->SetOptions(std::move(names));
    dropdownLanguage->SetValueQuietly(current == languages.end() ? 0 : int(current - languages.begin()));
}
void SettingsWindowView::ConfigWindow(bool consent)
{
#ifdef __SANITIZE_ADDRESS__                                          // a build for tests
    constexpr const char* kind = "D";
#else
    constexpr const char* kind = "R";
#endif
    // Version 1.2.3 with build 45 would read "VERSION #1.2.3R45beta", or with a D in a build for
    // tests.
    labelBuildVersion->SetText(Format("VERSION #{0}{1}{2}beta", core::GameVersion, kind, core::BuildVersion::GetBuildVersion()));
    inputPlayerName->SetText(SettingsManager::GetPlayerName());
    labelPlayerId->SetText(SettingsManager::GetPlayerId());
    ShowQuality(SettingsManager::GetQuality());
    // Filling in the window is not a choice of the player. The OnChange handlers store the value
    // and report it to analytics, so the controls here are set quietly.
    sliderGraphicQuality->SetValueQuietly(float(SettingsManager::GetQuality()));
    toggleMusic->SetOnQuietly(SettingsManager::GetMusic());
    toggleSound->SetOnQuietly(SettingsManager::GetSound());
    dropdownFps->SetValueQuietly(SettingsManager::GetFps());
    toggleGoogleAttach->SetOnQuietly(SettingsManager::GetGoogleAttach());
    labelSyncOn->Say("window.settings.sync_google_on");
    labelSyncOff->Say("window.settings.sync_google_off");
    // OnConsent relies on this: it uses the consent manager without asking whether there is one.
    btnConsent->SetActive(consent);
}
void SettingsWindowView::ShowQuality(int quality) { labelGraphicQuality->Say("settings.graphic_quality." + ToText(quality)); }
void SettingsWindowView::Unsubscribe()
{
    AbstractWindowView::Unsubscribe();
    // Subscribe adds a handler to OnSubmit each time it runs. One that stayed behind could store
    // and report the same name twice.
    inputPlayerName->OnSubmit.RemoveAll();
}

// ---------------------------------------------------------------- shown and hidden

void SettingsWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    // Kept in the same order as the dropdown's options, because OnLanguageChange gets only an
    // index into it.
    _languages = Localization::Controller()->GetLanguagesList();
    view->CollectLanguages(_languages);
    Ref<ConsentManager> consent = core::Dependency::Get<ConsentManager>();
    // Without a consent manager there are no privacy options to show, and the button is hidden.
    view->ConfigWindow(consent && consent->ArePrivacyOptionsRequired());
    AbstractWindowController::Show(playAnimation, onComplete);
}
void SettingsWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    // From here on an index from the dropdown would be out of range, until Show fills the list
    // again.
    _languages.clear();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void SettingsWindowController::Subscribe()
{
    using Me = SettingsWindowController;
    AbstractWindowController::Subscribe();
    view->dropdownLanguage->OnChange.Add(this, &Me::OnLanguageChange);
    view->sliderGraphicQuality->OnChange.Add(this, &Me::OnQualityChange);
    view->toggleMusic->OnChange.Add(this, &Me::OnMusicChange);
    view->toggleSound->OnChange.Add(this, &Me::OnSoundChange);
    view->dropdownFps->OnChange.Add(this, &Me::OnFpsChange);
    view->toggleGoogleAttach->OnChange.Add(this, &Me::OnSyncChange);
    view->inputPlayerName->OnSubmit.Add(this, &Me::OnNameSelect);
    // This button changes nothing by itself: it moves the focus to the text field, and the name is
    // stored when that is submitted.
    view->btnChangeName->Subscribe({this, &Me::OnChangeNameClick});
    view->btnRestart->Subscribe({this, &Me::OnRestartClick});
    view->btnConsent->Subscribe({this, &Me::OnConsent});
    view->btnClose->Subscribe(ui::GoBack);

    // The event is sent after OpenPage whether or not the page could be opened, so it counts
    // clicks. It is captured by reference and must outlive the button's subscription, as the
    // events of the namespace Tell do; a temporary must not be passed here.
    auto opens = [this](const Ref<ui::SimpleButton>& button, const char* site, const char* path, const auto& event) {
        button->Subscribe({this, [site, path, &event] {
            Helper::OpenPage(site, path);
            event();
        }});
    };
    opens(view->btnPrivacy, "PublisherSite", "/privacy-policy", Tell::settings_privacy);
    // The same site as above, but without a path, so its first page opens.
    opens(view->btnAbout, "PublisherSite", "", Tell::settings_authors);
    opens(view->btnFacebook, "FacebookPage", "", Tell::settings_facebook);
    opens(view->btnVk, "VkPage", "", Tell::settings_vk);
    opens(view->btnInstagram, "InstagramPage", "", Tell::settings_instagram);
    auto writes = [this](const Ref<ui::SimpleButton>& button, const auto& event) {
        button->Subscribe({this, [&event] {
            Helper::SendMail();
            event();
        }});
    };
    writes(view->btnMail, Tell::settings_email);
    // This button opens the same letter as the mail button; only the event differs.
    writes(view->btnRestorePurchase, Tell::settings_bugreport);
}

// ---------------------------------------------------------------- choices

void SettingsWindowController::OnLanguageChange(int index)
{
    Localization::Controller()->SetLanguage(_languages.at(size_t(index)));
    // Asked after the change, so that the language really in use is stored and reported, even if
    // it isn't the one that was chosen.
    std::string code = LanguageHelper::GetLanguageCode(Localization::Controller()->GetActual());
    SettingsManager::SetLanguage(code, false);
    Tell::settings_language(code);
}
void SettingsWindowController::OnQualityChange(float value)
{
    // The slider works with floats, and the cast cuts off the fraction: 2.9 becomes quality 2.
    SettingsManager::SetQuality(int(value));
    view->ShowQuality(int(value));
    Tell::settings_quality(ToText(int(value)));
}
void SettingsWindowController::OnMusicChange(bool value)
{
    SettingsManager::SetMusic(value);
    // Comes after the new value is stored, since the setting alone is only a stored value.
    // OnSoundChange keeps the same order.
    SettingsManager::ApplyVolumes();
    Tell::settings_music(value);
}
void SettingsWindowController::OnSoundChange(bool value)
{
    SettingsManager::SetSound(value);
    SettingsManager::ApplyVolumes();
    Tell::settings_sound(value);
}
void SettingsWindowController::OnFpsChange(int index)
{
    // The position in the dropdown is itself the stored value, and ConfigWindow puts it back as a
    // position. Reordering the options would change what players have already chosen.
    SettingsManager::SetFps(index);
    Tell::settings_fps(ToText(index));
}
void SettingsWindowController::OnSyncChange(bool value)
{
    SettingsManager::SetGoogleAttach(value, true);
    Tell::settings_googleplay(value);
}
// A name needs two letters; otherwise the old one comes back.
void SettingsWindowController::OnNameSelect(const std::string& text)
{
    // The length is counted in UTF-16 units: "A" gives 1 and is refused, while a single emoji of
    // two units passes.
    if (Utf16Length(text) <= 1)
        return view->inputPlayerName->SetText(SettingsManager::GetPlayerName());
    SettingsManager::SetPlayerName(text);
    Tell::settings_name(text);
}

// ---------------------------------------------------------------- a new game

void SettingsWindowController::OnRestartClick()
{
    player::PlayerManager& player = The<player::PlayerManager>();
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    Tell::settings_restart();
    // Level, money and experience are reported before the question, while the old game still
    // exists. Without a store the money counts as 0.
    Tell::restart_open(player.LevelAttribute().CurrentValue(), store ? store->MoneyCount() : 0, player.ExperienceAttribute().CurrentValue());
    SimpleDoublePopupController::Config question{.TitleText = "window.confirmation.title.new_game", .DescriptionText = "window.confirmation.message.new_game",
                                                 .YesText = "window.confirmation.button.new_game", .NoText = "window.confirmation.button.no",
                                                 .YesColor = {0.7f, 0.21f, 0.21f, 1}, .NoColor = {0.51f, 0.58f, 0.07f, 1}};
    // Nothing has been deleted up to this point; the work starts only with this answer.
    question.OnYesClick = {this, &SettingsWindowController::Restart};
    // A no is only reported, and the game goes on unchanged.
    question.OnNoClick = {this, [] { Tell::restart_close(false); }};
    ui::WindowsManager::Open<SimpleDoublePopupController>(question, true);
}
void SettingsWindowController::Restart()
{
    std::string now = DeviceTime().ToText();
    // Without a network the time of the restart is kept in the preferences, so the report isn't
    // lost.
    if (ThisDevice().network != Network::None)
        Tell::restart_deferred(now);
    else
        The<core::PrefsDataService>().SetString("player_restart_deferred", now);   // told at the next start
    Tell::restart_close(true);
    services::PlayerProperties::ReportGameResets();

    // The order matters from here on: first the save goes, then the database comes to rest, then
    // its file is deleted, and the new game starts last, when nothing of the old one can be
    // loaded.
    The<run::SaveManager>().DeleteSave();
    The<save::DataBaseManager>().Rest(save::DataBaseManager::Waiting::Drop);       // otherwise the last changes would be written into a new file
    The<save::DataBaseManager>().DeleteDataBaseFile();
    // There may be no person in the scene. If there is one, it is switched off before the new game
    // starts.
    if (Ref<actors::PlayerController> person = The<player::PlayerManager>().Controller())
        person->SetActive(false);
    The<run::GameEngine>().StartNewGame();
}

// ---------------------------------------------------------------- privacy

void SettingsWindowController::OnConsent()
{
    // exchange sets the flag and gives its old value in one step, so a second click while the form
    // is open ends here.
    if (std::exchange(_isBlock, true))
        return;
    The<ConsentManager>().ShowPreferences({this, &SettingsWindowController::OnConsentShown});
}
void SettingsWindowController::OnConsentShown()
{
    // Only this callback lifts the block. Until it comes, further clicks on the button do nothing.
    _isBlock = false;
    services::AnalyticsHelper::Settings::reset_ump_cooldown("button");
    // Read after the form was shown, so the report has the status that the player left it with.
    services::PlayerProperties::ReportGdprConsent(The<ConsentManager>().ConsentStatus());
}

}
