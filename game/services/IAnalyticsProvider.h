#pragma once
#include "game/Game.h"

namespace services {

// Where the game tells what happens in it.
struct IAnalyticsProvider
{
    virtual ~IAnalyticsProvider() = default;
    virtual void SendEvent(std::string_view eventName, const std::map<std::string, std::string>& parameters) = 0;
};

}
