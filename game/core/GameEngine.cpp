/*
 * Readies the engine service at once, with dynamic batching off.
 */
#include "game/core/GameEngine.h"

namespace core {

COMPONENT(GameEngine)

void GameEngine::Initialize(Handler<> onInitialize)
{
    useDynamicBatching = false;
    onInitialize();
}

}
