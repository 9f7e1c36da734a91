#pragma once
#include "game/config/remote/Param.h"
#include <map>

namespace config {

enum class FetchStatus { Success, Error };

// Hands the fetched texts to the parameters, and waits until each has taken its own.
class CloudConfigDataProcess : public Mortal
{
public:
    explicit CloudConfigDataProcess(std::vector<IParam*> remoteParams) : _remoteParams(std::move(remoteParams)) {}
    // Both are texts by key. Answers of an earlier call no longer count.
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
    // False, and no answer, while another one runs.
    virtual bool Fetch(Handler<FetchStatus> onFetchStatusChange) = 0;
};

// Brings the texts from the cloud.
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
