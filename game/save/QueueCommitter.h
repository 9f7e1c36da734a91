#pragma once
#include "game/Game.h"

namespace save {

// Hands what a frame has written to the save when the frame ends, and commits the rest when the game quits.
class QueueCommitter : public Component
{
public:
    static constexpr bool UpdatesLast = true;

private:
    void LateUpdate() override;
    void Quitting() override;
};

}
