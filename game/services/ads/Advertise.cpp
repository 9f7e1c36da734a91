/*
 * Shows full-screen advertisements through the outside service and decides when an interstitial is
 * due. Advertise creates the controller, which starts the service and, once that is ready, lets
 * its two providers subscribe to the events and load. A provider moves from Loading to Ready, to
 * Idle while it shows, and back to loading. The service's events reach both providers, so a
 * handler first compares the format with its own. Answers to callers go through stored handlers,
 * which are emptied before they are called.
 */
#include "game/services/ads/Advertise.h"
#include "engine/frame/Clock.h"
#include "engine/input/Device.h"
#include "engine/outside/Outside.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/services/consent/ConsentManager.h"
#include "game/services/consent/ConsentServices.h"

namespace services {

static IAdvertising& Service() { return *Outside().advertising; }

// ---------------------------------------------------------------- one format

void MediationFullscreenProvider::Begin()
{
    Service().OnLoaded.Add(this, &MediationFullscreenProvider::OnLoaded);
    Service().OnLoadFailed.Add(this, &MediationFullscreenProvider::OnNotReady);
    Service().OnShowFailed.Add(this, &MediationFullscreenProvider::OnShowFailed);
    Service().OnHidden.Add(this, &MediationFullscreenProvider::OnHidden);
    // OnReward carries no format to compare, so the interstitial provider must not subscribe, or
    // it would take a video's reward for its own.
    if (format == AdFormat::Rewarded)
        Service().OnReward.Add(this, &MediationFullscreenProvider::OnReward);
    LoadLater();
}
bool MediationFullscreenProvider::IsReady() const { return Service().IsReady(format); }

// ---- loading: after 1 second, then 2, 4, … 64
void MediationFullscreenProvider::LoadLater()
{
    if (!_autoLoad)
        return;
    _currentState = AdState::Loading;
    // One load at most may be waiting. OnHidden can lead here twice, through OnNotReady and
    // Answer, and the later call replaces the earlier pause.
    reload.Stop();
    // The exponent stops at 6, so from the sixth failure in a row the pause stays at 64 seconds
    // and the shift can't overflow.
    reload = After(float(1 << std::min(_retryAttempt, 6)), this, &MediationFullscreenProvider::Load).SetUnscaled();
}
void MediationFullscreenProvider::Load() { Service().Load(format); }
void MediationFullscreenProvider::OnLoaded(AdFormat which)
{
    if (which != format)
        return;
    _currentState = AdState::Ready;
    _retryAttempt = 0;
    // The member is emptied before the call, so a callback that asks for another preload doesn't
    // have its new handler wiped out.
    std::exchange(_preloadAction, {})(Result::Success);
}
void MediationFullscreenProvider::OnNotReady(AdFormat which)
{
    if (which != format)
        return;
    _currentState = AdState::NotReady;
    _retryAttempt++;
    LoadLater();
    std::exchange(_preloadAction, {})(Result::NoAdvertise);
}
void MediationFullscreenProvider::Preload(Handler<Result> onPreloadResult)
{
    // Refusing while a load is under way also protects the `_preloadAction` that still waits for
    // its answer.
    if (_autoLoad || _currentState == AdState::Loading || _currentState == AdState::Ready)
        return onPreloadResult(Result::GlobalError);
    if (ThisDevice().network == Network::None)
        return onPreloadResult(Result::NoInternet);
    _currentState = AdState::Loading;
    _preloadAction = onPreloadResult;
    Load();
}

// ---- showing
void MediationFullscreenProvider::Show(Handler<Result> onShowResult)
{
    if (ThisDevice().network == Network::None)
        return onShowResult(Result::NoInternet);
    if (_currentState != AdState::Ready)
        return onShowResult(Result::NoAdvertise);
    // Leaving Ready at once makes a second Show during the first one end in NoAdvertise, rather
    // than overwrite the waiting `_showAction`.
    _currentState = AdState::Idle;
    _showAction = onShowResult;
    Service().Show(format);
}
void MediationFullscreenProvider::OnReward() { Answer(Result::Success); }
void MediationFullscreenProvider::OnShowFailed(AdFormat which)
{
    if (which == format)
        Answer(Result::Fail);
}
// A video that the player closes before its reward is a Fail.
void MediationFullscreenProvider::OnHidden(AdFormat which)
{
    if (which != format)
        return;
    // The advertisement is used up, which is treated like a failed load. OnLoaded had set the
    // attempts to 0, they rise to 1, and with `_autoLoad` the next load comes after 1 << 1 = 2
    // seconds.
    OnNotReady(which);
    // After a reward the handler is already gone, so closing the video tells the caller nothing
    // more. An interstitial has no reward, and its closing is the success.
    if (_showAction)
        Answer(format == AdFormat::Rewarded ? Result::Fail : Result::Success);
}
void MediationFullscreenProvider::Answer(Result result)
{
    // Loading is arranged before the caller hears the result. With `_autoLoad` the state is then
    // Loading, and a Show from within the callback gets NoAdvertise.
    LoadLater();
    std::exchange(_showAction, {})(result);
}

// ---------------------------------------------------------------- all formats

MediationAdController::MediationAdController(int autoLoad, Handler<> onInitialize)
    : _videoAd(AdFormat::Rewarded, autoLoad & AutoPreload::Video), _interstitialAd(AdFormat::Interstitial, autoLoad & AutoPreload::Interstitial), _onInitialize(onInitialize)
{
    // The flags have become one bool for each format by now: 3 & 2 and 3 & 1 are both nonzero, so
    // 3 loads both in advance.
    Service().Start({this, &MediationAdController::OnInitialize});
}
void MediationAdController::OnInitialize()
{
    _videoAd.Begin();
    _interstitialAd.Begin();
    _onInitialize();
}

// ---------------------------------------------------------------- the service

void Advertise::Initialize(Handler<> onInitialize)
{
    Manager.Controller = std::make_unique<MediationAdController>(AutoPreload::Interstitial | AutoPreload::Video, Handler<>(this, &Advertise::OnInitialize));
    // The game needn't wait, because a provider that hasn't begun is Idle and answers Show with a
    // failure result.
    onInitialize();
}
void Advertise::OnInitialize()
{
    PlayerProperties::ReportMediationConsent(ConsentConsumerMediationService::GetStatusConsentAccept());
    The<ConsentManager>().UpdateReset();
}

void Advertise::ShowInter()
{
    const config::InterstitialModel& settings = *The<config::RemoteConfig>().InterstitialAds.Get();
    DateTime now = DeviceTime();
    bool disabled = !settings.Enabled;
    // With a delay of 300 seconds, a player who entered at 12:00:00 sees nothing at 12:04:59, but
    // can at 12:05:00, as the comparison is strict. From a ConversionCount of 2 on, this delay no
    // longer applies.
    bool isFirstSessionDelay = PlayerCounters::ConversionCount() < 2 && PlayerCounters::EnterDate() + TimeSpan::FromSeconds(settings.FirstSessionInterstitialDelay) > now;
    bool delay = PlayerCounters::AdsInterDate() + TimeSpan::FromSeconds(settings.InterstitialDelay) > now;
    bool skips = PlayerCounters::AdsInter() < settings.StartSkipInterstitialCount;
    LogInfo(Format("[Ads] disabled = {0} isFirstSessionDelay = {1} delay = {2} skips = {3}", disabled, isFirstSessionDelay, delay, skips));
    if (disabled || isFirstSessionDelay || delay)
        return;
    // Comes after the other checks, so a call that was disabled or delayed isn't recorded as a
    // skip. With a StartSkipInterstitialCount of 2, a count of 1 is skipped and a count of 2 goes
    // on to Show.
    if (skips)
        return PlayerCounters::SkipInterstitialAd();
    Manager.Controller->Interstitial().Show({this, &Advertise::OnShowResult});
}
// An advertisement that has failed counts, too, and delays the next one.
void Advertise::OnShowResult(Result result)
{
    if (result == Result::Success)
        AnalyticsHelper::Advertise::interstitial_ads();
    PlayerCounters::IncrementInterstitialAds();
}

}
