#pragma once
#include "engine/base/Handler.h"
#include <string>

// What the game expects of a service for advertisements. A controller has one provider for each format.
namespace services {

enum class Result { Success, NoInternet, NoAdvertise, Fail, GlobalError };
enum class AdState { Idle, Loading, Ready, NotReady };
enum class BannerPosition { HorizontalTopCenter, HorizontalBottomCenter, VerticalLeftCenter, VerticalRightCenter };

// Advertisements that fill the screen.
struct IAdvertiseProvider
{
    virtual ~IAdvertiseProvider() = default;
    // Calls back once: when the advertisement was watched, or with the reason why it wasn't.
    virtual void Show(Handler<Result> onShowResult) = 0;
    // Loads the next one. Only for providers that don't load by themselves.
    virtual void Preload(Handler<Result> onPreloadResult) = 0;
    virtual bool IsReady() const = 0;
    virtual AdState GetState() const = 0;
};
struct IBannerProvider
{
    virtual ~IBannerProvider() = default;
    virtual void Show(BannerPosition position, int scene) = 0;
    virtual void Hide() = 0;
    virtual void Destroy() = 0;
    virtual int GetBannerHeight() const = 0;
};
// Advertisements that the game draws itself.
struct INativeProvider
{
    virtual ~INativeProvider() = default;
    virtual void LoadMore() = 0;
    virtual int Total() const = 0;
    virtual std::string GetCurrentJSON() const = 0;
    virtual int GetCurrentIndex() const = 0;
    virtual void SendClick(int index) = 0;
    virtual void SendImpression(int index) = 0;
    virtual void Clean() = 0;
    virtual bool IsPackageExists(const std::string& package) const = 0;
};

struct IAdvertiseController
{
    virtual ~IAdvertiseController() = default;
    // Videos for a reward.
    virtual IAdvertiseProvider& Video() = 0;
    virtual IAdvertiseProvider& Interstitial() = 0;
    virtual IBannerProvider& Banner() = 0;
    virtual INativeProvider& Native() = 0;
};

}
