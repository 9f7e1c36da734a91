#pragma once
#include "game/config/remote/RemoteManager.h"

namespace run {

// Mends the save of a new game with statements from afar, as long as the player hasn't left the first place.
class RemoteFixDatabase : public Mortal
{
public:
    explicit RemoteFixDatabase(config::RemoteManager& remoteManager);
    void Reset();

private:
    void OnFetch(config::FetchStatus status);
    void OnStageUnloaded() { _isFixed = true; }
    void Fix();
    bool Run(const std::string& statements);

    Ref<config::RemoteManager> _remoteManager;
    bool _isFixed = false;                               // it has run, or may no longer run
};

}
