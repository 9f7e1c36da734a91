#pragma once
#include "game/core/IInitializable.h"

namespace services {

// Starts the maker's cloud, and tells the crash reports who plays.
class CloudAppManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    // Whether this device has what the cloud needs; known once the service has started.
    bool IsInitialize() const { return isInitialize; }

    // Nothing happens without the cloud.
    void SendCrashKey(const std::string& key, const std::string& value);
    void SetUserId(const std::string& value);

private:
    bool isInitialize = false;
};

}
