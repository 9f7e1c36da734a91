/*
 * Schedules the device's reminders and passes the taps on them to the game's events. The answer to
 * the permission request and a change of language both lead to RestartPush, which cancels
 * everything and builds the schedule again. Hours of the day are turned into seconds from now
 * before they reach SendPush.
 */
#include "game/services/push/PushManager.h"
#include "engine/base/Random.h"
#include "engine/frame/Clock.h"
#include "engine/outside/Outside.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"

namespace services {

COMPONENT(PushManager, restartedPush)

static constexpr const char* ProductName = "Bunker";
static constexpr int64_t Day = 24 * 60 * 60;
static DateTime Now() { return DeviceTime().ToLocal(); }

void PushManager::Initialize(Handler<> onInitialize)
{
    if (std::optional<int> id = Outside().notifications->OpenedBy(); id && *id >= 0)
        AnalyticsHelper::Start::open_by_notification(*id);
    Outside().notifications->OnTapped.Add(this, &PushManager::OnLocalPushClicked);
    Outside().notifications->OnCloudTapped.Add(this, &PushManager::OnCloudPushClicked);
    // SendPush fixes the translated text when it schedules, so a new language needs a new
    // schedule.
    ui::Localization::Controller()->onLanguageChange.Add(this, &PushManager::RestartPush);
    onInitialize();
    // Comes after onInitialize, so the start doesn't wait for the player's answer. Either answer
    // schedules the reminders.
    Outside().notifications->AskPermission({this, [this](bool) { RestartPush(); }});
}

void PushManager::SendPush(int id, const std::string& textKey, int64_t seconds)
{
    Outside().notifications->Schedule(id, ProductName, ui::Localization::Get(textKey), seconds);
}
void PushManager::SendPushInHour(PushId id, const std::string& textKey, int daysDelay, int hour)
{
    int64_t seconds = hour * 3600 - std::llround(Now().TimeOfDay().TotalSeconds());
    // At 20:00, hour 19 gives 68400 − 72000 = −3600, so a day is added: 82800 seconds, 19:00
    // tomorrow. The days of delay come on top.
    SendPush(int(id), textKey, (seconds < 0 ? seconds + Day : seconds) + daysDelay * Day);
}
void PushManager::CancelPush(PushId id) { Outside().notifications->Cancel(int(id)); }

void PushManager::RestartPush()
{
    Outside().notifications->CancelAll();
    for (const PushInfo& info : restartedPush)
        if (info.IsDelay)
            SendPush(info.PushId, info.TextKey, info.GetDelay());
        else
        {
            int64_t seconds = info.GetDelay() + info.Hour * 3600 - std::llround(Now().TimeOfDay().TotalSeconds());
            // A delay of one day and hour 19, at 20:00, gives 86400 − 3600 = 82800: 19:00
            // tomorrow, with no day added.
            SendPush(info.PushId, info.TextKey, seconds < 0 ? seconds + Day : seconds);
        }
    // Two reminders of other raiders, with different texts.
    constexpr const char* tales[] = {"push.notification.pvp.1", "push.notification.pvp.2", "push.notification.pvp.3"};
    int first = SharedRandom().Range(0, 3);
    SendPushInHour(PushId::Pvp1, tales[first], 0, 19);
    // The next text in the circle: after index 2 comes (2 + 1) % 3 = 0.
    SendPushInHour(PushId::Pvp2, tales[(first + 1) % 3], 1, 19);
}

}
