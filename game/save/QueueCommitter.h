#pragma once
#include "game/Game.h"

namespace save {

// Hands what a frame has written to the save when the frame ends, and commits the rest when the game quits or leaves the
// screen: a phone may end it there without a word.
class QueueCommitter : public Component
{
public:
    static constexpr bool UpdatesLast = true;

private:
    void LateUpdate() override;
    void Paused(bool paused) override;
    void Quitting() override;
};

}
