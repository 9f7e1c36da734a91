/*
 * Holds what the clients of built pieces share, and the client that saves benches. A bench's model
 * is made from its entry in the game's data and from two saved values, identity and queue size,
 * which GetParams writes in the order in which they are read. The same identity goes to the
 * building and to the queue, which ties the orders to the bench.
 */
#include "game/building/watchdogs/ConstructionWatchdogClient.h"
#include "engine/base/Text.h"
#include "game/building/BrickBase.h"
#include "game/config/balance/DataBase.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/things/BenchInteractionController.h"

namespace building {

using things::CraftQueueInteractionModelElement;
using namespace interaction;

COMPONENT(ConstructionWatchdogClientBase, _brick, _type)
COMPONENT(BenchWatchdogClient, _benchConfigId, _queueSize)

Guid ConstructionWatchdogClientBase::IdentityIn(const Value::List* data)
{
    // A missing, unreadable or empty Guid counts as no identity, so the piece gets a fresh one.
    std::optional<Guid> saved = data && !data->empty() ? Guid::TryParse(data->front().ToText()) : std::nullopt;
    return saved && !saved->IsEmpty() ? *saved : Guid::New();
}
void ConstructionWatchdogClientBase::SetAsset(int id) { _brick->Asset = The<player::ItemsDatabase>().Buildings().at(id); }
// Never returns, which is why ConfigIn needs no result after its loop.
void ConstructionWatchdogClientBase::FailUnknown(int id) const { throw std::runtime_error(Format("{0}: the game's data has nothing to build with the id {1}", Object().Path(), id)); }

Value::List BenchWatchdogClient::GetParams()
{
    auto* orders = Model() ? Model()->GetElement<CraftQueueInteractionModelElement>() : nullptr;
    return orders ? Value::List{orders->UUID().ToText(), orders->Size()} : Value::List{};
}
int BenchWatchdogClient::QueueSize(const Value::List& data) const
{
    int saved = data.size() == 2 ? ParseInt(data[1].ToText()).value_or(0) : 0;
    // The saved size can raise the bench's own but not lower it, and 5 is the limit. With
    // `_queueSize` 2, a saved 4 gives 4, a saved 1 gives 2 and a saved 9 gives 5.
    return std::min(std::max(saved, _queueSize), QUEUE_MAX_SIZE);
}
ModelContainer BenchWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    if (!data)
        return model;
    const config::BaseConstructionModel& machine = ConfigIn(The<player::ItemsDatabase>().Source().Machines, _benchConfigId);
    // Asked for once and kept: for a new bench a second call would make a different Guid.
    Guid uuid = IdentityIn(data);
    model->UpdateLocalizationKey(machine.localizationKey);
    AddBuilding(model, machine, uuid);
    model->AddElement(std::make_shared<CraftQueueInteractionModelElement>(uuid, QueueSize(*data)));
    return model;
}

}
