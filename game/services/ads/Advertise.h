#pragma once
#include "engine/frame/Tween.h"
#include "engine/outside/Advertising.h"
#include "game/core/IInitializable.h"

// Advertisements: the service that brings them, and what players get for watching.
namespace services {

enum class Result { Success, NoInternet, NoAdvertise, Fail, GlobalError };
enum class AdState { Idle, Loading, Ready, NotReady };

// Shows advertisements of one format, and has the next one loaded in time. What can't be loaded is tried again, ever less often.
class MediationFullscreenProvider : public Mortal
{
public:
    explicit MediationFullscreenProvider(AdFormat format);
    // The service is ready: the first one is loaded.
    void Begin();
    // Answers once, when it was watched or why it wasn't.
    void Show(Handler<Result> onShowResult);
    AdState GetState() const { return _currentState; }

private:
    void OnLoaded(AdFormat which);
    void OnNotReady(AdFormat which);
    void OnReward();
    void OnShowFailed(AdFormat which);
    void OnHidden(AdFormat which);
    void LoadLater();
    void Load();
    void Answer(Result result);

    AdFormat format;
    Handler<Result> _showAction;
    AdState _currentState = AdState::Idle;
    int _retryAttempt = 0;
    Tween reload;
};

class Advertise : public Mortal, public core::IInitializable
{
public:
    // Doesn't wait for the service.
    void Initialize(Handler<> onInitialize) override;
    // Rewarded ones.
    MediationFullscreenProvider& Video() { return _videoAd; }
    // A place was left for the map: now and then one is shown, as the remote settings say.
    void ShowInter();

private:
    void OnInitialize();
    void OnShowResult(Result result);

    MediationFullscreenProvider _videoAd{AdFormat::Rewarded}, _interstitialAd{AdFormat::Interstitial};
};

}
