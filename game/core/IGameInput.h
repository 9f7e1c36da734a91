#pragma once

namespace core {

// A component in the scene that turns touches into the player's movement and blows.
struct IGameInput
{
    virtual ~IGameInput() = default;
    // The stick goes back to its middle, and no button counts as pressed.
    virtual void ResetInput() = 0;
};

}
