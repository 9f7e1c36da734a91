#include "game/world/StageManager.h"
#include "game/core/GameEngine.h"

namespace world {

COMPONENT(StageManager)
COMPONENT(GeneralStageManager, _isSaveableStage)

static void Register(Ref<StageManager> stage)
{
    if (Ref<core::GameEngine> game = core::GameEngine::IsApplicationQuitting() ? nullptr : core::GameEngine::Instance())
        game->Dependency().SelfRegisterStageManager(stage);
}
void StageManager::Created() { Register(this); }
void StageManager::Enabled() { Register(this); }
void StageManager::Disabled() { Register(nullptr); }
void StageManager::Destroyed() { Register(nullptr); }

}
