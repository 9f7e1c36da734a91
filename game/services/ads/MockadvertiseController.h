// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/input/Device.h"
#include "game/services/ads/IAdvertiseController.h"

namespace services {

// For games without a service: every advertisement counts as watched at once, and there are no banners and native ones.
class MockAdvertiseProvider : public IAdvertiseProvider
{
public:
    // The handler runs before Show returns, whereas a real provider may answer much later. Without
    // a network the result is NoInternet, as in MediationFullscreenProvider.
    void Show(Handler<Result> onShowResult) override { onShowResult(engine::ThisDevice().network == engine::Network::None ? Result::NoInternet : Result::Success); }
    // Succeeds even without a network and although the state is Ready, where
    // MediationFullscreenProvider would answer GlobalError.
    void Preload(Handler<Result> onPreloadResult) override { onPreloadResult(Result::Success); }
    bool IsReady() const override { return true; }
    AdState GetState() const override { return AdState::Ready; }
};
class MockBannerProvider : public IBannerProvider
{
public:
    void Show(BannerPosition, int) override {}
    void Hide() override {}
    void Destroy() override {}
    // A height of 0 fits a Show that draws nothing: a layout that subtracts it keeps its full
    // room.
    int GetBannerHeight() const override { return 0; }
};
class MockNativeProvider : public INativeProvider
{
public:
    void LoadMore() override {}
    // Nothing is on offer, so the index 0 from GetCurrentIndex points at no advertisement.
    int Total() const override { return 0; }
    std::string GetCurrentJSON() const override { return ""; }
    int GetCurrentIndex() const override { return 0; }
    void SendClick(int) override {}
    void SendImpression(int) override {}
    void Clean() override {}
    bool IsPackageExists(const std::string&) const override { return false; }
};
// Banner and Native return providers that do nothing, while MediationAdController throws there.
// The providers are members, so the references last as long as the controller.
class MockadvertiseController : public IAdvertiseController
{
public:
    IAdvertiseProvider& Video() override { return _videoAd; }
    IAdvertiseProvider& Interstitial() override { return _interstitalAd; }
    IBannerProvider& Banner() override { return _bannerAd; }
    INativeProvider& Native() override { return _nativeAd; }

private:
    MockAdvertiseProvider _videoAd, _interstitalAd;
    MockBannerProvider _bannerAd;
    MockNativeProvider _nativeAd;
};

}
