/*
 * Runs a fetch from request to end. Fetch asks the provider, OnStateChange lets each parameter
 * process its value, OnReadComplete counts their answers, and Complete tells the listeners. The
 * number in `cycle` keeps late answers to an older fetch out of the count.
 */
#include "game/config/remote/RemoteManager.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/settings/DebugSettings.h"

namespace config {

void RemoteManager::Initialize(Handler<> onInitialize)
{
    _onInitialize = std::move(onInitialize);
    _provider = std::make_unique<CloudConfigProvider>(RemoteConfig::PARAMS(), Handler<>(this, &RemoteManager::Fetch));
}

void RemoteManager::Fetch()
{
    bool wasSync = std::exchange(isSync, false);
    if (!core::DebugSettings::Current().IsRemoteEnabled)
        return Complete(FetchStatus::Success);
    cycle++; // what parameters still do for an earlier fetch is ignored
    if (_provider->Fetch({this, &RemoteManager::OnStateChange}))
        return;
    // Back to the old number, so that parameters still busy with the earlier fetch go on counting.
    cycle--;
    isSync = wasSync; // a fetch that is just calling its listeners has set it, and won't do so again
}

void RemoteManager::OnStateChange(FetchStatus status)
{
    if (status == FetchStatus::Error)
        return Complete(status);
    std::vector<IParam*> params = RemoteConfig::PARAMS();
    // Set to the full number before the loop, since plain values call back inside Apply.
    _configRead = params.size();
    ConfigHandler onReadComplete(this, [this, mine = cycle](const ConfigResult&) { OnReadComplete(mine); });
    for (IParam* param : params)
        param->Apply(onReadComplete);
}
void RemoteManager::OnReadComplete(int from)
{
    if (from == cycle && --_configRead == 0)
        Complete(FetchStatus::Success);
}

void RemoteManager::Complete(FetchStatus status)
{
    isSync = true;
    hasFetched |= status == FetchStatus::Success;
    OnFetchComplete.Raise(status);
    // Emptied before the call, so the start goes on just once although later fetches end here too.
    std::exchange(_onInitialize, {})();
}

}
