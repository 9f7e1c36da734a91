#pragma once
#include "engine/base/Event.h"
#include <optional>
#include <string>

namespace engine {

// Notes that the device shows while the game isn't running.
struct INotifications
{
    virtual ~INotifications() = default;
    // Answers when the player has decided.
    virtual void AskPermission(Handler<bool> then) = 0;
    virtual void Schedule(int id, const std::string& title, const std::string& message, int64_t seconds) = 0;
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
    // The one that the player tapped to start the game.
    virtual std::optional<int> OpenedBy() const = 0;
    // One was tapped while the game ran: by its id, or by its text when it came from afar.
    Event<int> OnTapped;
    Event<const std::string&> OnCloudTapped;
};

// The player's account for games on this device.
struct IGameSignIn
{
    virtual ~IGameSignIn() = default;
    virtual void SignIn(Handler<bool> then) = 0;
};

}
