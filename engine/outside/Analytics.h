#pragma once
#include "engine/base/Handler.h"
#include <string>
#include <utility>
#include <variant>
#include <vector>

// Who is told what players do. Nothing answers unless it says so.
namespace engine {

// Counts events and knows properties of the player, all as texts.
struct ICloudAnalytics
{
    virtual ~ICloudAnalytics() = default;
    virtual void SendEvent(const std::string& name, const std::vector<std::pair<std::string, std::string>>& parameters = {}) = 0;
    virtual void SetProperty(const std::string& name, const std::string& value) = 0;
};

// Keeps a profile of each player with typed attributes.
struct IProfileAnalytics
{
    using Value = std::variant<std::monostate, bool, int, std::string>;
    struct Settings
    {
        int sessionTimeout = 0;                          // seconds away from the game that end a session
        bool sends = false, reportsCrashes = false, knowsPlace = false, logs = false;
        bool wasInstalledBefore = false;                 // the first start is that of an update
    };

    virtual ~IProfileAnalytics() = default;
    virtual void Start(const Settings& settings) = 0;
    // Empty when the service can't tell.
    virtual void AskDeviceId(Handler<const std::string&> then) = 0;
    // The details are a JSON object, or empty.
    virtual void SendEvent(const std::string& name, const std::string& details = {}) = 0;
    virtual void SetAttribute(const std::string& name, const Value& value) = 0;
    virtual void AddToCounter(const std::string& name, int amount) = 0;
};

struct ICrashReports
{
    virtual ~ICrashReports() = default;
    virtual void SetEnabled(bool value) = 0;
    virtual void SetKey(const std::string& key, const std::string& value) = 0;
    virtual void SetUser(const std::string& id) = 0;
};

// Knows which advertisement brought a player; works by itself once started.
struct IAttribution
{
    struct Settings
    {
        bool logsPurchases = false, logsSubscriptions = false, isSandbox = false;
        bool logsRevenue = false;                        // of advertisements
        bool isDebug = false;
    };

    virtual ~IAttribution() = default;
    virtual void Start(const Settings& settings) = 0;
};

}
