#pragma once
#include "game/config/remote/RemoteManager.h"

namespace run {

// Runs SQL statements from the remote configuration on a new game's save, as long as the player hasn't left the first place.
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
    bool _isFixed = false;                               // the statements have run, or may no longer run
};

}
