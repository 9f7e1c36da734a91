/*
 * Starts analytics and feeds it from the rest of the game. Created starts the profile service;
 * Initialize then makes the controller, subscribes to frame rates, windows, remote settings and a
 * timer, and asks for the device's id. The answer, or StopWaiting, ends the start. Events and
 * profile values pass through this class to the controller, and are dropped as long as there is
 * none.
 */
#include "game/services/analytics/AnalyticsManager.h"
#include "engine/outside/Outside.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/services/analytics/AnalyticsController.h"
#include "game/services/analytics/AnalyticsFPSCounter.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/CloudAppManager.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/shop/CalendarReward.h"
#include "game/ui/windowing/WindowsManager.h"

namespace services {

COMPONENT(AnalyticsManager, FPSCounter)

AnalyticsManager::AnalyticsManager() = default;
// Defined here, where AnalyticsController is a complete type, because the unique_ptr needs that to
// delete it.
AnalyticsManager::~AnalyticsManager() = default;

// The profile service starts before all services of the game.
void AnalyticsManager::Created() { Outside().profiles->Start({.sessionTimeout = 60, .sends = true, .reportsCrashes = true, .logs = true}); }

void AnalyticsManager::Initialize(Handler<> then)
{
    onInitialize = std::move(then);
    // CloudAppManager has to be registered by now, since OnDeviceIdComplete calls it directly.
    cloudAppManager = core::Dependency::Get<CloudAppManager>();
    controller = std::make_unique<AnalyticsController>(cloudAppManager);
    if (!FPSCounter)
        FPSCounter = Object().Add<AnalyticsFPSCounter>();
    FPSCounter->SetUpdateAvgTime(10);
    FPSCounter->AvgFPSEvent.Add(this, &AnalyticsManager::FPSCounter_AvgFPSEvent);
    ui::WindowsManager::OnOpenWindow.Add(this, &AnalyticsManager::OnWindowOpen);
    if (Ref<config::RemoteManager> remote = core::Dependency::Get<config::RemoteManager>())
        remote->OnFetchComplete.Add(this, &AnalyticsManager::OnFetchRemoteConfig);
    // Each tick counts as one minute of play, so the interval has to stay at 60 seconds. It is
    // unscaled, so the speed of game time doesn't change the count.
    Every(60, this, &AnalyticsManager::CountPlayTime).SetUnscaled();
    shop::CalendarReward::ReportCalendarEvent();
    Outside().profiles->AskDeviceId({this, &AnalyticsManager::OnDeviceIdComplete});
}

// Also called when the answer comes so late that the game no longer waits for it.
void AnalyticsManager::OnDeviceIdComplete(const std::string& id)
{
    profileDeviceId = id;
    PlayerProperties::ReportProfileDeviceId(id);
    cloudAppManager->SendCrashKey("am_device_id", id);
    cloudAppManager->SetUserId(id);
    // The handler is taken out before it is called, so the start is reported once, even if the id
    // arrives after StopWaiting.
    std::exchange(onInitialize, {})();
}

void AnalyticsManager::OnWindowOpen(Ref<ui::IWindowController> previous, Ref<ui::IWindowController> actual, bool, bool isOpen)
{
    auto tell = [this](ui::IWindowController& window, const char* what, core::ParameterMap parameters, Ref<ui::IWindowController> source) {
        // The source is the other window of the change. When inventory opens over map, map closes
        // with the source inventory, and then inventory opens with the source map. A window that
        // closes without another being opened has "itself".
        parameters.Set({"source", source ? source->GetScreenId() : "itself"});
        SendEvent(window.GetScreenId() + what, parameters);
    };
    if (previous)
        tell(*previous, "_window_close", previous->GetCloseParams(), isOpen ? actual : nullptr);
    if (actual)
        tell(*actual, "_window_open", actual->GetOpenParams(), previous);
}

void AnalyticsManager::OnFetchRemoteConfig()
{
    PlayerProperties::ReportAbTest(The<config::RemoteConfig>().ABTestSegment.Get());
    PlayerProperties::ReportPurchase(The<config::RemoteConfig>().HasPurchase.Get());
}

void AnalyticsManager::CountPlayTime()
{
    // Counted first, so that the report and the check below include the minute that has just
    // ended.
    PlayerCounters::IncrementPlayTime();
    PlayerProperties::ReportPlayTime();
    int minutes = PlayerCounters::Playtime();
    if (The<config::RemoteConfig>().Conversion.Get()->IsReportPlaytime(minutes))
        AnalyticsHelper::Conversion::play_time(minutes);
}

void AnalyticsManager::FPSCounter_AvgFPSEvent(int value, float)
{
    PlayerProperties::ReportFps(value);
    // The limits must rise, as the first that fits ends the search: 12 is reported as 15, 5 as 5,
    // and 21 not at all.
    for (int alert : {5, 10, 15, 20})
        if (value <= alert)
            return AnalyticsHelper::Game::fps_alert(alert);
}

void AnalyticsManager::SendEvent(std::string_view name)
{
    if (controller)
        controller->SendEvent(name);
}
void AnalyticsManager::SendEvent(std::string_view name, const core::ParameterMap& parameters)
{
    if (controller)
        controller->SendEvent(name, parameters);
}
void AnalyticsManager::SendProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType attributeType)
{
    if (controller)
        controller->ReportProfile(key, value, attributeType);
}
void AnalyticsManager::SetEnabled(bool enabled)
{
    if (controller)
        controller->SetEnabled(enabled);
}

}
