#pragma once
#include "engine/base/Event.h"
#include <optional>
#include <string>

namespace engine {

// Messages that the device shows while the game isn't running.
struct INotifications
{
    virtual ~INotifications() = default;
    // Calls back when the player has decided.
    virtual void AskPermission(Handler<bool> then) = 0;
    // Shows a message in so many seconds. The same id replaces the former message.
    virtual void Schedule(int id, const std::string& title, const std::string& message, int64_t seconds) = 0;
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
    // The id of the message that the player has tapped to start the game, if he did.
    virtual std::optional<int> OpenedBy() const = 0;
    // Raised when a message is tapped while the game runs: with the id of one of its own, or with the text of one that was sent from a server.
    Event<int> OnTapped;
    Event<const std::string&> OnCloudTapped;
};

// Signs the player in to the device's account for games.
struct IGameSignIn
{
    virtual ~IGameSignIn() = default;
    virtual void SignIn(Handler<bool> then) = 0;
};

}
