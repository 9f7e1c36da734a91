#pragma once
#include "game/core/IInitializable.h"

namespace services {

// Starts the cloud's services, and adds keys and the user's id to crash reports.
class CloudAppManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    // Whether this device has what the cloud needs; known once the service has started.
    bool IsInitialize() const { return isInitialize; }

    // They do nothing without the cloud.
    void SendCrashKey(const std::string& key, const std::string& value);
    void SetUserId(const std::string& value);

private:
    bool isInitialize = false;
};

}
