#pragma once
#include "engine/animation/Machine.h"
#include "game/Game.h"

namespace actors {

// What shines on a body, its eyes and the Bloom, goes out or comes back when the state begins that this stands on.
class Glow : public StateBehaviour
{
private:
    void StateEntered(Animator& animator) override;

    float _to = 0;                       // 0 dark, 1 as it is
    float _seconds = 0;
};

}
