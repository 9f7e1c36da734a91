#pragma once
#include "engine/frame/Tween.h"
#include "engine/outside/Advertising.h"
#include "game/core/IInitializable.h"
#include "game/services/ads/IAdvertiseController.h"

// Advertisements: the service that brings them, and what players get for watching.
namespace services {

// Formats that load themselves, as bits.
struct AutoPreload { static constexpr int Interstitial = 1, Video = 2; };

// Shows advertisements of one format. One that loads itself has the next one ready in time, and tries again, ever less often, when that fails.
class MediationFullscreenProvider : public Mortal, public IAdvertiseProvider
{
public:
    MediationFullscreenProvider(AdFormat format, bool autoLoad) : format(format), _autoLoad(autoLoad) {}
    // The service is ready. Until then there is nothing to show.
    void Begin();
    void Show(Handler<Result> onShowResult) override;
    void Preload(Handler<Result> onPreloadResult) override;
    bool IsReady() const override;
    AdState GetState() const override { return _currentState; }

private:
    void OnLoaded(AdFormat which);
    void OnNotReady(AdFormat which);
    void OnReward();
    void OnShowFailed(AdFormat which);
    void OnHidden(AdFormat which);
    void LoadLater();
    void Load();
    void Answer(Result result);

    const AdFormat format;
    const bool _autoLoad;
    Handler<Result> _showAction, _preloadAction;
    AdState _currentState = AdState::Idle;
    int _retryAttempt = 0;
    Tween reload;
};

// What the outside service has. The game shows neither banners nor native ones, and asking for them is an error.
class MediationAdController : public Mortal, public IAdvertiseController
{
public:
    MediationAdController(int autoLoad, Handler<> onInitialize);
    IAdvertiseProvider& Video() override { return _videoAd; }
    IAdvertiseProvider& Interstitial() override { return _interstitialAd; }
    IBannerProvider& Banner() override { throw std::logic_error("there are no banners"); }
    INativeProvider& Native() override { throw std::logic_error("there are no native advertisements"); }

private:
    void OnInitialize();

    MediationFullscreenProvider _videoAd, _interstitialAd;
    Handler<> _onInitialize;
};

struct AdvertiseManager
{
    std::unique_ptr<IAdvertiseController> Controller;
};
class Advertise : public Mortal, public core::IInitializable
{
public:
    AdvertiseManager Manager;

    // Doesn't wait for the service.
    void Initialize(Handler<> onInitialize) override;
    // A place was left for the map: now and then one is shown, as the remote settings say.
    void ShowInter();

private:
    void OnInitialize();
    void OnShowResult(Result result);
};

}
