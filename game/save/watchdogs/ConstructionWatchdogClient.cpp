/*
 * Builds the interaction model of a placed bench from its saved parameters, and gives those
 * parameters back for saving. GetParams writes a list of two, the Guid and the queue's size, and
 * CreateModel reads them in the same order, so both must change together.
 */
#include "game/save/watchdogs/ConstructionWatchdogClient.h"
#include "engine/base/Text.h"
#include "game/config/balance/DataBase.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/BrickBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/items/ItemsDatabase.h"

namespace save {

using namespace interaction;

COMPONENT(ConstructionWatchdogClientBase, _brick, _type)
COMPONENT(BenchWatchdogClient, _benchConfigId, _queueSize)

// In the game's data.
template<class T> static const T& ConfigOf(const config::ElementList<T>& list, int id)
{
    for (const T& element : list)
        if (element.id == id)
            return element;
    throw std::invalid_argument(Format("the game's data have nothing to build with the id {0}", id));
}
// The saved identity, or a new one.
static Guid Identity(const Value::List& data)
{
    std::optional<Guid> saved = data.empty() ? std::nullopt : Guid::TryParse(data.front().ToText());
    // Missing, unreadable and empty identities all lead to a new Guid.
    return saved && !saved->IsEmpty() ? *saved : Guid::New();
}

Value::List BenchWatchdogClient::GetParams()
{
    auto* orders = Model() ? Model()->GetElement<CraftQueueInteractionModelElement>() : nullptr;
    return orders ? Value::List{orders->UUID().ToText(), orders->Size()} : Value::List{};
}
int BenchWatchdogClient::QueueSize(const Value::List& data) const
{
    int saved = data.size() == 2 ? ParseInt(data[1].ToText()).value_or(0) : 0;
    // A saved size counts only if it is above _queueSize: with _queueSize 5, a saved 3 gives 5 and
    // a saved 7 gives 7, as far as QUEUE_MAX_SIZE allows.
    return std::min(std::max(saved, _queueSize), QUEUE_MAX_SIZE);
}
ModelContainer BenchWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    // Without data the model stays as the base class made it, with no queue.
    if (!data)
        return model;
    const config::BaseConstructionModel& machine = ConfigOf(The<player::ItemsDatabase>().Source().Machines, _benchConfigId);
    Guid uuid = Identity(*data);
    model->UpdateLocalizationKey(machine.localizationKey);
    model->AddElement(std::make_shared<ConstructionInteractionModelElement<config::BaseConstructionModel>>(machine, uuid, _brick));
    // The queue shares the Guid of the construction element; GetParams saves the queue's, and so
    // keeps the identity of both.
    model->AddElement(std::make_shared<CraftQueueInteractionModelElement>(uuid, QueueSize(*data)));
    return model;
}

}
