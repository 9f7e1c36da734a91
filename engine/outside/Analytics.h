#pragma once
#include "engine/base/Handler.h"
#include <string>
#include <utility>
#include <variant>
#include <vector>

// Services that learn what players do. Most calls get no answer.
namespace engine {

// Collects events, and properties of the player. All values are texts.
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
        int sessionTimeout = 0;                          // seconds outside of the game after which a new session begins
        bool sends = false, reportsCrashes = false, knowsPlace = false, logs = false;
        bool wasInstalledBefore = false;                 // this is the first start with this service, but not the first one of the game
    };

    virtual ~IProfileAnalytics() = default;
    virtual void Start(const Settings& settings) = 0;
    // Calls back with the service's id for this device; empty when it has none.
    virtual void AskDeviceId(Handler<const std::string&> then) = 0;
    // `details` is a JSON object, or empty.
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

// Finds out through which advertisement a player has come. It needs no calls after Start.
struct IAttribution
{
    struct Settings
    {
        bool logsPurchases = false, logsSubscriptions = false, isSandbox = false;
        bool logsRevenue = false;                        // from advertisements
        bool isDebug = false;
    };

    virtual ~IAttribution() = default;
    virtual void Start(const Settings& settings) = 0;
};

}
