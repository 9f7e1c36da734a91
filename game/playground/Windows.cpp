/*
 * Binds the services behind the interface, opens a first window, and lets its buttons try the
 * rest. A click either opens another window through WindowsManager, pushes messages through
 * NotificationHelper, or switches the language. Numbers over the walker go back through
 * WindowsShow, which runs them as a routine. The large window takes a row count, hands its list
 * that count and a way to make a row, and can open itself again with the same count.
 */
#include "game/playground/Windows.h"
#include "engine/base/ColorNames.h"
#include "game/core/Dependency.h"
#include "game/services/SettingsManager.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/analytics/CloudAppManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/WindowsManager.h"

namespace playground {

using namespace ui;
using namespace windows;

COMPONENT(WindowsShow, _walker)
COMPONENT(TrialHudView, screenId, btnWindow, btnAsk, btnTell, btnToasts, btnHits, btnLanguage)
COMPONENT(TrialRowView, _label)
COMPONENT(TrialList)
COMPONENT(TrialWindowView, screenId, labelOpened, btnClose, btnAgain, btnAsk, list)
WINDOW(TrialHudController)
WINDOW(TrialWindowController)

void WindowsShow::Started()
{
    // The order matters here. The names are bound in the callback, then the dependencies are
    // initialised, and the first window is opened last, as what its buttons do goes through these
    // services.
    core::Dependency::CreateDependencies({Find<NotificationManager>().Get(), Find<UIManager>().Get()}, [] {
        core::Dependency::Bind<Localization>("Localization");
        core::Dependency::Bind<NotificationManager>("NotificationManager");
        core::Dependency::Bind<UIManager>("UIManager");
        core::Dependency::Bind<services::CloudAppManager>("CloudAppManager");
        core::Dependency::Bind<services::AnalyticsManager>("AnalyticsManager");
    });
    core::Dependency::Initialize();
    WindowsManager::Open<TrialHudController>();
}
void WindowsShow::Hit() { Start(Hits()); }
// Runs for about 2.4 seconds: twelve plain hits of 5 to 16, one each 0.2 seconds. In each group of
// four, the second adds a critical hit (31, 35, 39), the third a heal of 8, and the fourth an
// equipment hit whose last argument is 0, 1 or 2. One item message closes the run. No handle is
// kept, so a second click does not stop the first run.
Routine WindowsShow::Hits()
{
    SceneObject* walker = _walker.Get();
    for (int i = 0; i < 12; i++)
    {
        NotificationHelper::PushDamageNotifySimple(5 + i, walker, false);
        if (i % 4 == 1)
            NotificationHelper::PushDamageNotifyCrit(30 + i, walker, false);
        if (i % 4 == 2)
            NotificationHelper::PushHealNotify(8, walker);
        if (i % 4 == 3)
            NotificationHelper::PushDamageNotifyEquip(2, walker, i / 4);
        co_await Seconds(0.2f);
    }
    NotificationHelper::PushItemNotify(walker, "notify.inworld.item", 3, "item.log.name", 14);
}

static void Ask()
{
    // Title, description and button texts are passed as keys, but the subject is looked up here,
    // before the question opens. Both the first window and the large one use this function as
    // their handler.
    SimpleDoublePopupController::Config question{.TitleText = "window.confirmation.title.delete_item", .DescriptionText = "window.confirmation.message.delete_item",
                                                 .YesText = "window.confirmation.button.yes", .NoText = "window.confirmation.button.no", .Subject = Localization::Get("item.log.name")};
    WindowsManager::Open<SimpleDoublePopupController>(question, true);
}
static void Tell()
{
    // Here the description is the looked-up text, while title and button stay keys.
    SimplePopupController::Config news{.Title = "window.internet.not_connect.title", .Description = Localization::Get("window.internet.not_connect.message"),
                                       .BtnConfirmText = "window.internet.not_connect.button.ok"};
    WindowsManager::Open<SimplePopupController>(news, true);
}

void TrialHudController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnWindow->Subscribe({this, &TrialHudController::OnWindowClick});
    view->btnAsk->Subscribe(Ask);
    view->btnTell->Subscribe(Tell);
    view->btnToasts->Subscribe({this, &TrialHudController::OnToastsClick});
    view->btnHits->Subscribe({this, &TrialHudController::OnHitsClick});
    view->btnLanguage->Subscribe({this, &TrialHudController::OnLanguageClick});
}
// 1000 is the number of rows. It reaches Open of the window, which stores it for Show.
void TrialHudController::OnWindowClick() { WindowsManager::Open<TrialWindowController>(1000, false); }
void TrialHudController::OnHitsClick() { Find<WindowsShow>()->Hit(); }
void TrialHudController::OnToastsClick()
{
    NotificationHelper::PushInfoUI("notify.ui.need_mine", Localization::Get("item.iron-pick.name"));
    NotificationHelper::PushWarningUI("notify.ui.water_source");
    // The same error is pushed twice in a row, so one click also covers a repeated message.
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    NotificationHelper::PushItemUI("notify.ui.crafted_item", 2, Localization::Get("item.bow.name"), 20);
    NotificationHelper::PushLevelUI("notify.ui.level_up", 8);
    NotificationHelper::PushSpecialUI("notify.ui.night.start_wave", 2);
    NotificationHelper::PushConnectionUI("notify.ui.connection.online", ColorOf("good"));
    NotificationHelper::PushHealUI(12);
}
void TrialHudController::OnLanguageClick()
{
    // English turns to German, and whatever else is active turns to English, so from a third
    // language the first click leads to English.
    SystemLanguage other = Localization::Controller()->GetActual() == SystemLanguage::English ? SystemLanguage::German : SystemLanguage::English;
    Localization::Controller()->SetLanguage(other);
    // The settings get the language as a code, not as the enum value that Localization takes.
    services::SettingsManager::SetLanguage(LanguageHelper::GetLanguageCode(other), false);
}

void TrialRowView::SetModel(TrialRow& model) { _label->Say("playground.windows.row", model.number); }

// Puts the values that Open stored on the view. The list learns how to make a row before it is
// told how many there are. RowOf turns index 0 into number 1, so 1000 rows are numbered 1 to 1000.
void TrialWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Show(playAnimation, onComplete);
    view->labelOpened->Say("playground.windows.opened", _opened);
    view->list->Initialize({this, &TrialWindowController::RowOf});
    view->list->ResetData(_rows);
}
void TrialWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(GoBack);
    view->btnAgain->Subscribe({this, &TrialWindowController::OnAgainClick});
    view->btnAsk->Subscribe(Ask);
}
// Passes its own row count on, so the next window has as many rows. Open also raises the count
// that the label shows.
void TrialWindowController::OnAgainClick() { WindowsManager::Open<TrialWindowController>(_rows, false); }

}
