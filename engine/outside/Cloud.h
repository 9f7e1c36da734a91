#pragma once
#include "engine/base/Handler.h"
#include <map>
#include <string>

namespace engine {

// The maker's cloud: values that can be changed without a new version of the game.
struct ICloud
{
    virtual ~ICloud() = default;
    // Answers whether this device has what the cloud's services need.
    virtual void Start(Handler<bool> then) = 0;
    // What Value gives for keys that the cloud doesn't hold.
    virtual void SetDefaults(std::map<std::string, std::string> defaults, Handler<> then) = 0;
    // Gets all values anew; answers whether that worked, also when the network is silent. Until then, and when not, the former ones stay.
    virtual void Fetch(Handler<bool> then) = 0;
    virtual std::string Value(const std::string& key) const = 0;
};

}
