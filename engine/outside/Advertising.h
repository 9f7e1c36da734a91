#pragma once
#include "engine/base/Event.h"
#include <optional>

namespace engine {

enum class AdFormat { Rewarded, Interstitial };

// Full-screen advertisements. Each one has to be loaded before it can be shown.
struct IAdvertising
{
    Event<AdFormat> OnLoaded, OnLoadFailed;
    Event<> OnReward;               // the player has watched a rewarded one to its end
    Event<AdFormat> OnShowFailed, OnHidden;

    virtual ~IAdvertising() = default;
    virtual void Start(Handler<> then) = 0;
    virtual void Load(AdFormat format) = 0;
    virtual bool IsReady(AdFormat format) const = 0;
    virtual void Show(AdFormat format) = 0;
    // Opens the service's own window for developers.
    virtual void ShowDebugger() = 0;

    // Whether the player has agreed to personal advertisements; nothing before SetConsent was ever called.
    virtual std::optional<bool> Consent() const = 0;
    virtual void SetConsent(bool value) = 0;
    virtual void SetDoNotSell(bool value) = 0;
};

}
