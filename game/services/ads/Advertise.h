#pragma once
#include "engine/frame/Tween.h"
#include "engine/outside/Advertising.h"
#include "game/core/IInitializable.h"
#include "game/services/ads/IAdvertiseController.h"

// Advertisements of the outside service.
namespace services {

// Flags for the formats that are loaded in advance.
struct AutoPreload { static constexpr int Interstitial = 1, Video = 2; };

// Shows advertisements of one format. With `autoLoad` it loads the next one in advance. When that fails it tries again, after ever longer pauses.
class MediationFullscreenProvider : public Mortal, public IAdvertiseProvider
{
public:
    MediationFullscreenProvider(AdFormat format, bool autoLoad) : format(format), _autoLoad(autoLoad) {}
    // Called when the outside service is ready. Until then nothing can be shown.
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

// The formats of the outside service. The game has no banners and no native advertisements: asking for them throws std::logic_error.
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

    // Calls back at once, without waiting for the outside service.
    void Initialize(Handler<> onInitialize) override;
    // Called when the player leaves a place for the map. Shows an advertisement, as often as the remote settings allow.
    void ShowInter();

private:
    void OnInitialize();
    void OnShowResult(Result result);
};

}
