#pragma once
#include "engine/outside/Analytics.h"
#include "game/Game.h"
#include "game/core/ParameterMap.h"

namespace core {

// The types of values in the player's profile at the analytics service. A Counter is added to the former value, the others replace it.
enum class ProfileAttributeType { Boolean, Number, Counter, String };
using ProfileValue = IProfileAnalytics::Value;

// Sends the game's events to analytics. Most code calls the functions of AnalyticsHelper instead.
struct IAnalyticsProvider
{
    virtual ~IAnalyticsProvider() = default;
    virtual void SendEvent(std::string_view name) = 0;
    // Without parameters the map is sent, too, but empty.
    virtual void SendEvent(std::string_view name, const ParameterMap& parameters) = 0;
    virtual void SendProfile(std::string_view key, const ProfileValue& value, ProfileAttributeType attributeType) = 0;
    // Switches the reports of crashes on or off.
    virtual void SetEnabled(bool enabled) = 0;
};

}
