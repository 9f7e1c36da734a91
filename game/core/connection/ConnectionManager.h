#pragma once
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/core/times/ITimeManager.h"
#include <deque>

namespace core {

enum class ConnectionStatus { Offline, Reconnect, Online };

// Asks a server every few seconds whether it is there, and judges by the last three answers.
class ConnectionManager : public MBSingleton<ConnectionManager>, public IInitializable
{
public:
    // After each answer, also a missing one.
    Event<ConnectionStatus> OnCheck;

    void Initialize(Handler<> onInitialize) override;
    // Asks there from now on, in place of the server, and at once so often that its answers alone count.
    void SetProvider(std::unique_ptr<ITimeProvider> provider);
    // Online only after three good answers.
    static ConnectionStatus Status();
    // For the first window: one good answer is enough.
    static ConnectionStatus StatusStart();
    // There was an answer.
    static bool IsSync();
    // The two for any answers, the oldest first.
    static ConnectionStatus StatusOf(const std::deque<bool>& results);
    static ConnectionStatus StatusStartOf(const std::deque<bool>& results);
    // What the device says, without asking anybody.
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
