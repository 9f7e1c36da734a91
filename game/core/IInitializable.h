#pragma once
#include "game/Game.h"

namespace core {

// A service that lives as long as the game. Dependency starts them one after another.
// A service is a component, or a plain class that is a Mortal too.
struct IInitializable
{
    virtual ~IInitializable() = default;
    // Calls back once when it is ready, inside the call or later: then the next service starts.
    virtual void Initialize(Handler<> onInitialize) = 0;
};

}
