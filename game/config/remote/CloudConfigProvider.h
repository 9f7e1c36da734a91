#pragma once
#include "game/config/remote/Param.h"
#include <map>

namespace config {

enum class FetchStatus { Success, Error };

// Passes the fetched texts to the parameters, and calls back when each has taken its own.
class CloudConfigDataProcess : public Mortal
{
public:
    explicit CloudConfigDataProcess(std::vector<IParam*> remoteParams) : _remoteParams(std::move(remoteParams)) {}
    // Both maps have the parameters' texts by key. Parameters that finish an earlier call only now aren't counted.
    void Process(const std::map<std::string, std::string>& defaults, const std::map<std::string, std::string>& source, Handler<> onComplete);

private:
    void OnTaskResult(int cycle);

    std::vector<IParam*> _remoteParams;
    Handler<> _onProcessComplete;
    int cycle = 0;
    size_t waiting = 0; // parameters that haven't answered yet
};

struct IRemoteProvider
{
    virtual ~IRemoteProvider() = default;
    // False while another fetch runs: then the handler isn't called.
    virtual bool Fetch(Handler<FetchStatus> onFetchStatusChange) = 0;
};

// Fetches the parameters' texts from the cloud.
class CloudConfigProvider : public Mortal, public IRemoteProvider
{
public:
    CloudConfigProvider(std::vector<IParam*> configs, Handler<> onInitialize);
    bool Fetch(Handler<FetchStatus> onFetchStatusChange) override;

private:
    void ProcessTask(bool isFetched);
    void OnProcessComplete() { End(FetchStatus::Success); }
    void End(FetchStatus status);

    std::map<std::string, std::string> _defaults;
    CloudConfigDataProcess _dataProcessor;
    Handler<FetchStatus> _onFetchStatusChange;
    bool isRequesting = false;
};

}
