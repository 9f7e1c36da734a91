/*
 * Registers a place's manager with the running game and passes the place's events on to the
 * helpers on the same object. Created, Enabled, Disabled and Destroyed keep the registration in
 * step with the object's state, while Init, OnStageActivated, OnStageDeactivated and
 * OnBeforeStageSceneUnloaded each call every helper in turn.
 */
#include "game/world/StageManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/QuestTrigger.h"
#include "game/core/StageIDs.h"
#include "game/core/input/InputManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace world {

COMPONENT(StageManager, _stageType, _prefabsToInstantiate)

static core::CurrentGame* RunningGame()
{
    // Null while the application quits, so that callers leave the game alone when objects are
    // being switched off and destroyed.
    return core::CurrentGame::IsApplicationQuitting() ? nullptr : &core::Game();
}
static void Register(Ref<StageManager> stage)
{
    if (core::CurrentGame* game = RunningGame())
        game->SelfRegisterStageManager(stage);
}

void StageManager::Created()
{
    // Comes before the copies are made, so that their components can already find this manager
    // through the game.
    Register(this);
    for (const Ref<SceneObject>& prefab : _prefabsToInstantiate)
        Copy(prefab, &Object());
    OnAwake();
}
void StageManager::Enabled() { Register(this); }
void StageManager::Disabled() { Register(nullptr); }
void StageManager::Destroyed() { Register(nullptr); }

std::string StageManager::SceneName() const { return std::string(NameOf(core::StageIDs(stageId))); }

void StageManager::Init(int id)
{
    // Set before the helpers run, since they are handed this manager and may ask for its StageID.
    stageId = id;
    for (const Ref<IStageManagerComponent>& helper : Helpers())
        helper->Init(*this);
    if (Ref<EnviropmentManager> place = core::Game().Enviropment)
        place->Init();
}
Routine StageManager::Launch()
{
    OnLaunchCompleteEvent.Raise();
    co_return;
}
void StageManager::OnStageActivated()
{
    core::CurrentGame* game = RunningGame();
    if (game && game->InputManager)
        game->InputManager->SetIsAllInputEnable(true);
    // Quest triggers hear of the change before the helpers do, here as well as on leaving.
    core::QuestTrigger::OnActivate.Raise(true);
    for (const Ref<IStageManagerComponent>& helper : Helpers())
        helper->OnStageActivated(true);
}
void StageManager::OnStageDeactivated()
{
    core::QuestTrigger::OnActivate.Raise(false);
    for (const Ref<IStageManagerComponent>& helper : Helpers())
        helper->OnStageActivated(false);
}
void StageManager::OnBeforeStageSceneUnloaded()
{
    for (const Ref<IStageManagerComponent>& helper : Helpers())
        helper->OnStageSceneUnload();
}

}
