#include "game/home/BunkerWatchdogClient.h"
#include "game/core/Dependency.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/run/GameEngine.h"

namespace home {

using namespace interaction;

COMPONENT(BunkerWatchdogClient)

// The model outlasts the lift's object. The row of the former object has to go.
ModelContainer BunkerWatchdogClient::CreateModel(const Value::List* data)
{
    Ref<BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    if (!bunker)                                         // there is no run, as in the playground
        return WatchdogClientComponent::CreateModel(data);
    ModelContainer model = bunker->BunkerModel();
    model->RemoveElements<DataRowIdInteractionModelElement>();
    return model;
}

}
