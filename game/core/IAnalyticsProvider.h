#pragma once
#include "engine/outside/Analytics.h"
#include "game/Game.h"
#include "game/core/ParameterMap.h"

namespace core {

// What is known of a player: a value that replaces the former one, or a number that is added to it.
enum class ProfileAttributeType { Boolean, Number, Counter, String };
using ProfileValue = IProfileAnalytics::Value;

// Where the game tells what happens in it. Most code calls a row of AnalyticsHelper instead.
struct IAnalyticsProvider
{
    virtual ~IAnalyticsProvider() = default;
    virtual void SendEvent(std::string_view name) = 0;
    // An empty map is told, too.
    virtual void SendEvent(std::string_view name, const ParameterMap& parameters) = 0;
    virtual void SendProfile(std::string_view key, const ProfileValue& value, ProfileAttributeType attributeType) = 0;
    // Whether crashes are reported.
    virtual void SetEnabled(bool enabled) = 0;
};

}
