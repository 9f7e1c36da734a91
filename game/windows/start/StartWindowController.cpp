/*
 * Runs the start window: news, connection status, name, gender, and the way into the game. The
 * view only draws and animates; the controller fills it in Show, wires it in Subscribe and undoes
 * its own state in Hide. A gender choice goes out through the config's callback, and the scenery
 * answers through OnLock. The start button leads through the low device warning if that is due,
 * then to the story for a new player or straight on for others. All ways end in the splash, and
 * OnCovered then closes the window and calls the start callback.
 */
#include "game/windows/start/StartWindowController.h"
#include "engine/base/ColorNames.h"
#include "engine/input/Device.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/settings/PlayerGender.h"
#include "game/core/settings/QualityManager.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/SettingsManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/settings/Helper.h"
#include "game/windows/start/LowDevicePopupController.h"
#include "game/windows/start/StoryWindowController.h"
#include "game/windows/start/WelcomePopupController.h"

namespace windows {

class SettingsWindowController;

namespace Tell = services::AnalyticsHelper;

using services::SettingsManager;
using core::PlayerGender;
using ui::Localization;
using ui::WindowsManager;

COMPONENT(StartNewsItem, labelTitle, labelDescription)
COMPONENT(StartWindowView, screenId, btnShowNews, btnStart, btnName, btnSettings, btnMale, btnFemale, btnArrow, panelGender, rectNewsContainer, rectNewsContainerParent,
          splash, rectNewsParent, newsPrefab, inputName, labelStartBtn, labelConnection, labelNewest, colorOnline, colorOffline)
WINDOW(StartWindowController)

// ---------------------------------------------------------------- the view

void StartNewsItem::Set(const std::string& title, const std::string& description)
{
    labelTitle->Say(title);
    labelDescription->Say(description);
}
void StartNewsItem::Hide()
{
    labelTitle->SetText("");
    labelDescription->SetText("");
}

void StartWindowView::Show(const News& news, bool showGender, const std::string& startBtnText, bool startGender)
{
    // Hide leaves the splash as it was, so a window that is shown again would otherwise still be
    // covered by it.
    splash->SetOpacity(0);
    splash.Object().SetActive(false);
    _news.clear();
    for (const auto& [title, body] : news)
    {
        _news.push_back(Copy(newsPrefab, rectNewsParent.Get())->Get<StartNewsItem>());
        _news.back()->Set(title, body);
    }
    // The list comes newest first, so its first title is the headline.
    if (!news.empty())
        labelNewest->Say(news[0].first);
    labelStartBtn->SetText(startBtnText);
    panelGender.Object().SetActive(showGender);
    btnMale->SetOn(startGender);
    btnFemale->SetOn(!startGender);
}
void StartWindowView::Hide()
{
    for (const Ref<StartNewsItem>& item : _news)
    {
        item->Hide();
        Destroy(item.Object());
    }
    _news.clear();
    // The animations are stopped before the values are reset, else a news panel still opening
    // would go on changing its height and the arrow's angle after the reset.
    StopTweens(*this);
    StopTweens(*btnArrow);
    StopTweens(*splash);
    panelGender.Object().SetActive(true);
    SetNewsHeight(CLOSED_SIZE);
    btnArrow->SetAngle(0);
}
void StartWindowView::Unsubscribe()
{
    AbstractWindowView::Unsubscribe();
    // The controller's Subscribe adds a handler at each call. If the old one stayed, one submitted
    // name would be handled twice.
    inputName->OnSubmit.RemoveAll();
}

void StartWindowView::SetConnection(core::ConnectionStatus status)
{
    const bool isOnline = status == core::ConnectionStatus::Online, isOffline = status == core::ConnectionStatus::Offline;
    // Any status besides online and offline shows three dots in white.
    labelConnection->SayOrShow(isOnline ? "window.start.connection.online" : isOffline ? "window.start.connection.offline" : "...");
    labelConnection->SetColor(isOnline ? colorOnline : isOffline ? colorOffline : Color{1, 1, 1, 1});
}
void StartWindowView::AllowGenderChoice(bool value)
{
    btnMale->SetInteractable(value);
    btnFemale->SetInteractable(value);
}
// Opens or closes the news, depending on the height now. Open means as high as the parent: with a
// parent of 600 and a container of 600 it shrinks to CLOSED_SIZE, and from any other height it
// grows to 600. The arrow turns along, but in half the time.
void StartWindowView::ShowNews(Handler<> onComplete)
{
    float open = rectNewsContainerParent->Box().height, current = rectNewsContainer->Box().height;
    bool opens = current != open;
    Animate(btnArrow, &Rect::SetAngle, opens ? 0 : -180, opens ? -180 : 0, 0.25f);
    Animate(*this, &StartWindowView::SetNewsHeight, current, opens ? open : CLOSED_SIZE, 0.5f).SetEase(Ease::InOut).Then(onComplete);
}
void StartWindowView::ShowSplash(Handler<> onComplete, bool instant)
{
    splash.Object().SetActive(true);
    // When instant, the fade runs from 1 to 1: the splash covers everything at once, yet
    // `onComplete` still comes only after the 0.15 seconds.
    Animate(splash, &Rect::SetOpacity, instant ? 1 : 0, 1, 0.15f).Then(onComplete);
}

// ---------------------------------------------------------------- the controller

void StartWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    StartWindowView::News news;
    // Counts down from 16 to 10, which gives seven entries with the highest number first. The view
    // takes the first one as the newest, so the order matters. A new entry needs both a title and
    // a body key.
    for (int number = 16; number >= 10; number--)
        news.emplace_back("news.title." + std::to_string(number), "news.body." + std::to_string(number));
    view->Show(news, _config.isFirst, Localization::Get(_config.isFirst ? "window.start.button.start" : "window.start.button.continue"),
               core::Game().PlayerGender() == PlayerGender::Male);
    ChangeUserFps();
    view->SetName(SettingsManager::GetPlayerName());
    // Shows the present status now, without waiting for the next OnCheck.
    OnConnectChange();
    The<core::ConnectionManager>().OnCheck.Add(this, &StartWindowController::OnConnectChange);
    AbstractWindowController::Show(playAnimation, onComplete);

    core::IDataService& device = The<core::PrefsDataService>();
    constexpr const char* restartKey = "player_restart_deferred";
    // The date stays on the device until there is a network, and is deleted once reported, so that
    // each deferred restart is told only once.
    if (std::string date = device.GetString(restartKey); !date.empty() && ThisDevice().network != Network::None)
    {
        Tell::Settings::restart_deferred(date);
        device.Delete(restartKey);
    }
}
void StartWindowController::AfterShow()
{
    AbstractWindowController::AfterShow();
    // Stops a timer left from an earlier showing, so that two welcomes don't follow each other.
    welcome.Stop();
    welcome = After(0.33f, this, &StartWindowController::Welcome).SetUnscaled();
}
void StartWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Hide();
    // The view has just stopped a running news animation, so the lock is opened here, or the news
    // button could stay dead at the next showing.
    _lockNews = false;
    // Pairs with the Add in Show. Otherwise the closed window would still be called at each check,
    // and twice after the next Show.
    The<core::ConnectionManager>().OnCheck.Remove(this, &StartWindowController::OnConnectChange);
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void StartWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnShowNews->Subscribe({this, &StartWindowController::OnShowNewsClick});
    view->btnStart->Subscribe({this, &StartWindowController::OnStartClick});
    view->btnMale->OnChange.Add(this, &StartWindowController::OnMaleClick);
    view->btnFemale->OnChange.Add(this, &StartWindowController::OnFemaleClick);
    view->btnName->Subscribe({this, &StartWindowController::OnNameClick});
    view->btnSettings->Subscribe({this, &StartWindowController::OnSettingsClick});
    view->inputName->OnSubmit.Add(this, &StartWindowController::OnNameChange);
}

// Only once after the installation: sets the highest frame rate on a fast device.
void StartWindowController::ChangeUserFps()
{
    core::IDataService& device = The<core::PrefsDataService>();
    if (!Helper::IsDeviseHigh() || device.GetInt("high_device_fps_changed") == 1)
        return;
    // The flag is written only on a fast device, together with the change. From then on a frame
    // rate that the player picks himself is left alone.
    device.SetInt("high_device_fps_changed", 1);
    SettingsManager::SetFps(2);
}
void StartWindowController::OnConnectChange() { view->SetConnection(core::ConnectionManager::StatusStart()); }

// Tells the player when a part of his save was lost. False when nothing was.
bool StartWindowController::TellOfLoss()
{
    using save::DataBaseManager;
    const DataBaseManager::Loss loss = The<DataBaseManager>().TakeLoss();
    if (loss == DataBaseManager::Loss::None)
        return false;
    const char* message = loss == DataBaseManager::Loss::Everything ? "window.start.loss.everything" : "window.start.loss.since_the_copy";
    WindowsManager::Open<WelcomePopupController>(WelcomePopupController::Config{.Title = Localization::Get("window.start.loss.title"), .Message = Localization::Get(message),
        .Footer = Localization::Get("window.confirmation.button.ok"), .FooterColor = {0.51f, 0.58f, 0.07f, 1}}, true);
    return true;
}
// Shows the message from the remote config, once for each of its versions.
void StartWindowController::Welcome()
{
    // News of a loss goes first. The welcome's version isn't saved in that case, so the message
    // can still come at a later showing.
    if (TellOfLoss())
        return;
    std::shared_ptr<const config::WelcomeModel> model = The<config::RemoteConfig>().Welcome.Get();
    // Old means players who have already chosen their character, New those who still have to.
    bool isMeant = model->Segment == config::WelcomeSegment::All || (model->Segment == config::WelcomeSegment::Old && !_config.isFirst) ||
                   (model->Segment == config::WelcomeSegment::New && _config.isFirst);
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    // With version 3 saved, a model of version 3 or lower stays hidden, while version 4 is shown
    // and then saved.
    if (!isMeant || player.GetInt(save::PP::START_DIALOG_SHOW_VERSION) >= model->Version)
        return;
    player.SetInt(save::PP::START_DIALOG_SHOW_VERSION, model->Version);
    std::string lang = ui::LanguageHelper::GetLanguageCode(Localization::Controller()->GetActual());
    // The texts are taken in the language now in use. A footer colour that can't be parsed is
    // replaced by the colour "main".
    WelcomePopupController::Config config{.Title = model->GetText(lang, model->Header.Text), .Message = model->GetText(lang, model->Body.Text),
                                          .Footer = model->GetText(lang, model->Footer.Text), .FooterColor = ParseColor(model->Footer.Color).value_or(ColorOf("main"))};
    WindowsManager::Open<WelcomePopupController>(config, true);
}

// ---------------------------------------------------------------- man or woman, and the name

void StartWindowController::OnMaleClick(bool value)
{
    // A toggle also reports when it is switched off. Only the one switched on counts, else
    // changing from one to the other would choose twice.
    if (value)
        Choose(PlayerGender::Male);
}
void StartWindowController::OnFemaleClick(bool value)
{
    if (value)
        Choose(PlayerGender::Female);
}
void StartWindowController::Choose(PlayerGender gender)
{
    if (_lockGender)
        return;
    _config.OnGenderChangedCallback(gender); // this can start the turntable, which calls OnLock
    // If the turntable has started, OnLock has already set `_lockGender`, and the buttons stay off
    // until it calls again with false. If not, they remain usable.
    view->AllowGenderChoice(!_lockGender);
    Tell::Start::start_screen_gender(gender == PlayerGender::Male);
}
void StartWindowController::OnLock(bool value)
{
    _lockGender = value;
    view->AllowGenderChoice(!value);
}
void StartWindowController::OnNameChange(const std::string& value)
{
    // An empty name or one of a single UTF-16 unit is refused, and the field shows the saved name
    // again. "A" counts 1 and is refused, "Al" counts 2 and is kept; so is a single emoji that
    // takes two units.
    if (Utf16Length(value) <= 1)
        return view->SetName(SettingsManager::GetPlayerName());
    SettingsManager::SetPlayerName(value);
    Tell::Start::start_screen_name(value);
}
void StartWindowController::OnSettingsClick() { WindowsManager::Open<SettingsWindowController>(); }
void StartWindowController::OnShowNewsClick()
{
    // The exchange sets the lock and returns its old value, so a click during the animation is
    // ignored.
    if (std::exchange(_lockNews, true))
        return;
    Tell::Start::start_screen_news();
    view->ShowNews({this, &StartWindowController::OnCompleteNews});
}

// ---------------------------------------------------------------- the start

void StartWindowController::OnStartClick()
{
    if (_config.isFirst)
        Tell::Start::game_start();
    // The next step is chosen before the warning, so that the popup can call it when it closes.
    // Without the popup it is called right here. The warning needs both a setting that allows it
    // and a device that isn't supported.
    Handler<> next = _config.isFirst ? Handler<>(this, &StartWindowController::OpenStory) : Handler<>(this, &StartWindowController::StartSlowly);
    if (SettingsManager::GetShowLowDevice() && Helper::IsDeviseNotSupported())
        WindowsManager::Open<LowDevicePopupController>(next, true);
    else
        next();
}
void StartWindowController::OpenStory()
{
    // The game starts only from the story's close handler, so the start window stays open beneath
    // the story until then.
    StoryWindowController::Config story{.onClose = {this, &StartWindowController::StartAtOnce}};
    WindowsManager::Open<StoryWindowController>(story, true);
}
void StartWindowController::StartGame(bool instant)
{
    welcome.Stop(); // the welcome popup must not open above this window while that closes
    view->ShowSplash({this, &StartWindowController::OnCovered}, instant);
}
// Comes when the splash has finished, so the window closes behind a covered screen. It is closed
// before the callback, which starts the game.
void StartWindowController::OnCovered()
{
    Tell::Start::start_screen_play();
    WindowsManager::Back();
    _config.OnStartButtonCallback();
}

}
