#include "game/home/BunkerWatchdogClient.h"
#include "game/core/Dependency.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/run/GameEngine.h"

namespace home {

using namespace interaction;

COMPONENT(BunkerWatchdogClient)

// The row of its former life isn't this one's.
ModelContainer BunkerWatchdogClient::CreateModel(const Value::List* data)
{
    Ref<BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    if (!bunker)                                         // nobody plays here
        return WatchdogClientComponent::CreateModel(data);
    ModelContainer model = bunker->BunkerModel();
    model->RemoveElements<DataRowIdInteractionModelElement>();
    return model;
}

}
