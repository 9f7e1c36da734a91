/*
 * Decides whether the window that asks for a rating may open, and opens it with the caller's
 * handler for its closing. Initialize starts the session's clock, which IsRateUsReady needs.
 * ShowRateUs checks none of the conditions itself, so callers ask first.
 */
#include "game/services/rate/RateUsManager.h"
#include "engine/frame/Clock.h"
#include "game/core/CurrentGame.h"
#include "game/core/times/Age.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Here.h"

namespace windows { class RateUsPopupController; }

namespace services {

void RateUsManager::Initialize(Handler<> onInitialize)
{
    _sessionStartTime = DeviceTime();
    onInitialize();
}
bool RateUsManager::IsRateUsReady() const
{
    constexpr int Minutes = 90;
    const TimeSpan sessionSpan = TimeSpan::FromMinutes(20), deathSpan = TimeSpan::FromDays(1);
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    DateTime now = DeviceTime();
    // The spans must be exceeded, not just reached. With no show date stored, the default `now`
    // passes; a date in the future holds the window back.
    return PlayerCounters::Playtime() > Minutes && now - _sessionStartTime > sessionSpan && now - deathSpan > core::GetPast(player, save::PP::DEATH_TIME) &&
           player.GetDateTime(save::PP::RATE_US_SHOW_DATE, now) <= now && world::IsIn(world::StageType::Home);
}
void RateUsManager::ShowRateUs(Handler<> onClose) const
{
    ui::WindowsManager::Open<windows::RateUsPopupController>(RateUsSettings{onClose}, true);
}

}
