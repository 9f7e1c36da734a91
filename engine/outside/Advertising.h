#pragma once
#include "engine/base/Event.h"
#include <optional>

namespace engine {

enum class AdFormat { Rewarded, Interstitial };

// Full-screen advertisements. Each is loaded before it is shown.
struct IAdvertising
{
    Event<AdFormat> OnLoaded, OnLoadFailed;
    Event<> OnReward;               // the player has seen enough of a rewarded one
    Event<AdFormat> OnShowFailed, OnHidden;

    virtual ~IAdvertising() = default;
    virtual void Start(Handler<> then) = 0;
    virtual void Load(AdFormat format) = 0;
    virtual bool IsReady(AdFormat format) const = 0;
    virtual void Show(AdFormat format) = 0;
    // The service's own screen for developers.
    virtual void ShowDebugger() = 0;

    // Whether the player agreed to personal advertisements; nothing before anybody said so.
    virtual std::optional<bool> Consent() const = 0;
    virtual void SetConsent(bool value) = 0;
    virtual void SetDoNotSell(bool value) = 0;
};

}
