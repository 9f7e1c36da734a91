/*
 * Asks a time provider every five seconds and counts each success as a sign of a connection. Check
 * sends the requests, the provider answers through OnSuccess or OnError, and OnGet stores the
 * result and raises OnCheck with the new status. Check doesn't wait for an answer before its
 * pause, so the results stand in the order in which the answers came.
 */
#include "game/core/connection/ConnectionManager.h"
#include "engine/input/Device.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"

namespace core {

COMPONENT(ConnectionManager)

void ConnectionManager::Initialize(Handler<> onInitialize)
{
    _provider = std::make_unique<OnlineTimeProvider>();
    _provider->Init(The<TimeManager>().ServerUrl(), false);
    _results.clear();
    // Check uses _provider, which therefore has to be made and set up before.
    Start(Check());
    onInitialize();
}

void ConnectionManager::SetProvider(std::unique_ptr<ITimeProvider> provider)
{
    _provider = std::move(provider);
    // Three answers are enough to push out all that the former provider left.
    for (size_t i = 0; i < QUEUE_COUNT; i++)
        _provider->SyncTime({this, &ConnectionManager::OnSuccess}, {this, &ConnectionManager::OnError});
}
Routine ConnectionManager::Check()
{
    for (;;)
    {
        _provider->SyncTime({this, &ConnectionManager::OnSuccess}, {this, &ConnectionManager::OnError});
        co_await Seconds(5);
    }
}
void ConnectionManager::OnGet(bool value)
{
    if (_results.size() == QUEUE_COUNT)
        _results.pop_front();
    _results.push_back(value);
    OnCheck.Raise(Status());
}

ConnectionStatus ConnectionManager::Status() { return StatusOf(Instance()->_results); }
ConnectionStatus ConnectionManager::StatusStart() { return StatusStartOf(Instance()->_results); }
ConnectionStatus ConnectionManager::StatusOf(const std::deque<bool>& results)
{
    size_t good = size_t(std::count(results.begin(), results.end(), true));
    // Two good results alone are still Reconnect, and so are true, false, true, where good is 2.
    if (results.size() < QUEUE_COUNT || (good > 0 && good < QUEUE_COUNT))
        return ConnectionStatus::Reconnect;
    return good ? ConnectionStatus::Online : ConnectionStatus::Offline;
}
ConnectionStatus ConnectionManager::StatusStartOf(const std::deque<bool>& results)
{
    if (results.empty())
        return ConnectionStatus::Reconnect;
    // Here false, true is Online already, and a single false is Offline.
    return std::find(results.begin(), results.end(), true) != results.end() ? ConnectionStatus::Online : ConnectionStatus::Offline;
}
bool ConnectionManager::IsSync() { return !Instance()->_results.empty(); }
bool ConnectionManager::HasInternet() { return ThisDevice().network != Network::None; }

}
