#pragma once
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/core/times/ITimeManager.h"
#include <deque>

namespace core {

enum class ConnectionStatus { Offline, Reconnect, Online };

// Knows whether the game has a connection: asks a server every five seconds, and judges by the last three attempts.
class ConnectionManager : public MBSingleton<ConnectionManager>, public IInitializable
{
public:
    // Raised after each attempt, also a failed one.
    Event<ConnectionStatus> OnCheck;

    void Initialize(Handler<> onInitialize) override;
    // Asks `provider` from now on, in place of the server: three times at once, so that only its answers count.
    void SetProvider(std::unique_ptr<ITimeProvider> provider);
    // Online after three good attempts in a row, Offline after three bad ones, otherwise Reconnect.
    static ConnectionStatus Status();
    // For the start screen: one good attempt out of the last three is enough to be online.
    static ConnectionStatus StatusStart();
    // Whether there has been any attempt yet, good or bad.
    static bool IsSync();
    // Status and StatusStart for the given results of attempts.
    static ConnectionStatus StatusOf(const std::deque<bool>& results);
    static ConnectionStatus StatusStartOf(const std::deque<bool>& results);
    // Whether the device says that it has a network. Asks no server.
    static bool HasInternet();

private:
    static constexpr size_t QUEUE_COUNT = 3;
    std::unique_ptr<ITimeProvider> _provider;
    std::deque<bool> _results;

    Routine Check();
    void OnGet(bool value);
    void OnSuccess() { OnGet(true); }
    void OnError() { OnGet(false); }
};

}
