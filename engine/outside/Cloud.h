#pragma once
#include "engine/base/Handler.h"
#include <map>
#include <string>

namespace engine {

// Values that the makers of the game can change without a new version.
struct ICloud
{
    virtual ~ICloud() = default;
    // Calls back with whether the service works on this device.
    virtual void Start(Handler<bool> then) = 0;
    // Sets what Value gives for keys that the cloud doesn't have.
    virtual void SetDefaults(std::map<std::string, std::string> defaults, Handler<> then) = 0;
    // Loads all values again, and calls back with whether that worked, also after a timeout. Until then, and after a failure, the former values stay.
    virtual void Fetch(Handler<bool> then) = 0;
    virtual std::string Value(const std::string& key) const = 0;
};

}
