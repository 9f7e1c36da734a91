#pragma once
#include "game/core/IInitializable.h"

namespace services {

// Starts the cloud's services, and adds keys and the user's id to crash reports.
class CloudAppManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    // Whether the cloud can be used on this device. False until Initialize has called back.
    bool IsInitialize() const { return isInitialize; }

    // Both do nothing when the cloud can't be used.
    void SendCrashKey(const std::string& key, const std::string& value);
    void SetUserId(const std::string& value);

private:
    bool isInitialize = false;
};

}
