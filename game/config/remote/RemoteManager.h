#pragma once
#include "game/config/remote/CloudConfigProvider.h"
#include "game/core/IAwaited.h"
#include "game/core/IInitializable.h"
#include <memory>

namespace config {

struct IRemoteManager
{
    virtual ~IRemoteManager() = default;
    virtual void Fetch() = 0;
};

// Fetches the remote parameters: at the start, which waits for them, and whenever Fetch is called.
class RemoteManager : public Mortal, public core::IInitializable, public core::IAwaited, public IRemoteManager
{
public:
    // Raised at the end of each fetch, also when it has failed.
    Event<FetchStatus> OnFetchComplete;

    void Initialize(Handler<> onInitialize) override;
    // The game starts with the values that it has. When an answer comes later, OnFetchComplete is raised again.
    void StopWaiting() override { Complete(FetchStatus::Error); }
    void Fetch() override;
    // Whether the last fetch has ended, or the game goes on without the first one, because that takes too long.
    bool IsSync() const { return isSync; }
    // Whether a fetch has worked in this run. Until then plain values have their defaults.
    bool HasFetched() const { return hasFetched; }

private:
    void OnStateChange(FetchStatus status);
    void OnReadComplete(int cycle);
    void Complete(FetchStatus status);

    std::unique_ptr<IRemoteProvider> _provider;
    Handler<> _onInitialize;
    size_t _configRead = 0; // parameters that haven't stored their value yet
    int cycle = 0;
    bool isSync = false, hasFetched = false;
};

}
