#include "game/services/rate/RateUsManager.h"
#include "engine/frame/Clock.h"
#include "engine/window/Answers.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/times/Age.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/questions/RateUsPopupController.h"
#include "game/world/HomeStageManager.h"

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
    return PlayerCounters::Playtime() > Minutes && now - _sessionStartTime > sessionSpan && now - deathSpan > core::GetPast(player, save::PP::DEATH_TIME) &&
           player.GetDateTime(save::PP::RATE_US_SHOW_DATE, now) <= now && core::Game().GetStage<world::HomeStageManagerMain>();
}
void RateUsManager::ShowRateUs(Handler<> onClose) const
{
    ui::WindowsManager::Open<windows::RateUsPopupController>(windows::RateUsPopupController::Settings{onClose}, true);
}
void RateUsManager::AskWhenCalm()
{
    constexpr float Pause = 0.5f;
    _waiting.Stop();
    _waiting = Every(Pause, this, &RateUsManager::AskIfCalm);
}
void RateUsManager::AskIfCalm()
{
    constexpr double Calm = 8;                           // seconds
    if (!IsRateUsReady())
        return _waiting.Stop();
    const Ref<ui::NotificationManager> messages = ui::NotificationManager::Instance();
    const bool isRead = messages && messages->_queueUI && !messages->_queueUI->IsEmpty();
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const bool isAtWork = player && player->AutoWorkMode();
    if (isRead || isAtWork || IsAnyFingerDown() || !dynamic_cast<windows::GameWindowController*>(ui::WindowsManager::GetCurrentWindow().Get()))
        _lastBusy = UnscaledTime();
    if (std::min(SecondsSinceTouch(), UnscaledTime() - _lastBusy) < Calm)
        return;
    _waiting.Stop();
    ShowRateUs({});
}

}
