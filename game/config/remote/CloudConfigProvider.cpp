/*
 * Fetches texts from the cloud and spreads them over the parameters. Fetch asks the cloud,
 * ProcessTask collects one text per key, and the data processor hands them out and counts the
 * answers. The last answer leads to End, which reports to the caller and allows the next fetch.
 */
#include "game/config/remote/CloudConfigProvider.h"
#include "engine/outside/Outside.h"

namespace config {

void CloudConfigDataProcess::Process(const std::map<std::string, std::string>& defaults, const std::map<std::string, std::string>& source, Handler<> onComplete)
{
    _onProcessComplete = std::move(onComplete);
    // Set before the loop, since parameters may answer while it still runs. Each handler carries
    // the number of its cycle, so a late answer from an earlier call doesn't lower the count.
    waiting = _remoteParams.size();
    ConfigHandler onTaskResult(this, [this, mine = ++cycle](const ConfigResult&) { OnTaskResult(mine); });
    for (IParam* param : _remoteParams)
    {
        const std::string& value = source.at(param->Key());
        // An empty text means the default. This is tested before Actual, so a parameter that has
        // its default already is cleared too.
        if (value.empty() || value == defaults.at(param->Key()))
            param->Clear(onTaskResult);
        else if (value == param->Actual())
            onTaskResult({ConfigStatus::Success, param->Key() + " is already updated\n\tdata = " + value});
        else
            param->Set(value, onTaskResult);
    }
}
void CloudConfigDataProcess::OnTaskResult(int from)
{
    // Counts answers, whether they tell of success or not.
    if (from == cycle && --waiting == 0)
        std::exchange(_onProcessComplete, {})();
}

// The parameters aren't owned, and have to outlive this object, as later fetches use them again.
CloudConfigProvider::CloudConfigProvider(std::vector<IParam*> configs, Handler<> onInitialize) : _dataProcessor(configs)
{
    for (IParam* param : configs)
        _defaults[param->Key()] = param->Default();
    Outside().cloud->SetDefaults(_defaults, std::move(onInitialize));
}

bool CloudConfigProvider::Fetch(Handler<FetchStatus> onFetchStatusChange)
{
    if (std::exchange(isRequesting, true))
        return false;
    _onFetchStatusChange = std::move(onFetchStatusChange);
    Outside().cloud->Fetch({this, &CloudConfigProvider::ProcessTask});
    return true;
}

void CloudConfigProvider::ProcessTask(bool isFetched)
{
    if (!isFetched)
        return End(FetchStatus::Error);
    try
    {
        // Filled from the keys of _defaults, so Process finds each parameter's key in both maps.
        std::map<std::string, std::string> source;
        for (auto& [key, value] : _defaults)
            source[key] = Outside().cloud->Value(key);
        _dataProcessor.Process(_defaults, source, {this, &CloudConfigProvider::OnProcessComplete});
    }
    catch (...)
    {
        LogFailure(Life(), "the fetched configuration");
        End(FetchStatus::Error);
    }
}

// The request still counts as running while the handler is called.
void CloudConfigProvider::End(FetchStatus status)
{
    std::exchange(_onFetchStatusChange, {})(status);
    isRequesting = false;
}

}
