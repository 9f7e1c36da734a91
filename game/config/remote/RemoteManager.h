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

// The service that brings the remote parameters up to date: once at the start, which waits for it, and when somebody asks.
class RemoteManager : public Mortal, public core::IInitializable, public core::IAwaited, public IRemoteManager
{
public:
    // At the end of each cycle, whether it worked or not.
    Event<FetchStatus> OnFetchComplete;

    void Initialize(Handler<> onInitialize) override;
    // The game starts on what it has. What comes later is told as if somebody had asked for it again.
    void StopWaiting() override { Complete(FetchStatus::Error); }
    void Fetch() override;
    // A cycle has ended, and none runs; or the first one takes too long, and the game goes on without it.
    bool IsSync() const { return isSync; }
    // A cycle has worked in this run. Until then plain values are their defaults.
    bool HasFetched() const { return hasFetched; }

private:
    void OnStateChange(FetchStatus status);
    void OnReadComplete(int cycle);
    void Complete(FetchStatus status);

    std::unique_ptr<IRemoteProvider> _provider;
    Handler<> _onInitialize;
    size_t _configRead = 0; // parameters that haven't kept their value yet
    int cycle = 0;
    bool isSync = false, hasFetched = false;
};

}
