/*
 * Builds the models of containers from saved values. For a loot container these are a Guid and a
 * flag: CreateModel uses that Guid, or has the LootManager reserve a container when it is empty or
 * there is no data. If the Guid can't be read, _needUpdate carries this from CreateModel to
 * OnAfterRestore, which has the row written again.
 */
#include "game/things/watchdogs/ContainerWatchdogClient.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/loot/LootManager.h"

namespace things {

using namespace interaction;
using player::ContainerModel;
using save::ContainerType;

COMPONENT(ContainerWatchdogClient, _description, _lootListAlias, _hideIfEmpty)
COMPONENT(PermanentContainerWatchdogClient, _nameLocalizationKey, _size, _guid)
COMPONENT(StandsByHand)

static ModelContainer MakeModel(const std::string& nameKey, std::shared_ptr<ContainerInteractionModelElement> element)
{
    auto model = std::make_shared<InteractionModelContainerBase>();
    model->UpdateLocalizationKey(nameKey);
    model->AddElement(std::move(element));
    return model;
}

// ---- loot
Value::List ContainerWatchdogClient::GetParams()
{
    // Without a model the list is empty, and CreateModel treats an empty list as a damaged row.
    auto* element = Model() ? Model()->GetElement<ContainerInteractionModelElement>() : nullptr;
    return element ? Value::List{element->UUID().ToText(), int(element->HideIfEmpty())} : Value::List{};
}
Guid ContainerWatchdogClient::Reserve(bool breakIfEmpty) const
{
    Ref<ContainerModel> reserved = core::Game().LootManager().ReserveLootContainer(_lootListAlias, _description, breakIfEmpty);
    return reserved ? reserved->UUID() : Guid();
}
// Takes any Guid in the damaged row that still has its container.
Guid ContainerWatchdogClient::Repair(const Value::List& data) const
{
    for (const Value& value : data)
        if (std::optional<Guid> uuid = Guid::TryParse(value.ToText()); uuid && !uuid->IsEmpty() && core::Game().LootManager().GetReservedContainer(*uuid))
            return *uuid;
    return Reserve(false);
}
ModelContainer ContainerWatchdogClient::CreateModel(const Value::List* data)
{
    if (!core::Game().Inventory)                         // there is no run, as in the playground
        return WatchdogClientComponent::CreateModel(data);
    bool hide = _hideIfEmpty;
    Guid uuid;
    if (!data)
        uuid = Reserve(false);
    else
    {
        // Text that is no number counts as false here; _hideIfEmpty holds only when there aren't
        // exactly two values.
        if (data->size() == 2)
            hide = ParseInt((*data)[1].ToText()) == 1;
        std::optional<Guid> saved = data->empty() ? std::nullopt : Guid::TryParse(data->front().ToText());
        _needUpdate = !saved;
        // Unreadable text goes to Repair, an empty Guid draws new loot, and another Guid is kept
        // as it is. The values "x" and "1" give hide = true and no saved Guid, and so lead to
        // Repair.
        uuid = !saved ? Repair(*data) : saved->IsEmpty() ? Reserve(hide) : *saved;
    }
    return MakeModel(_description, std::make_shared<ReservableContainerInteractionModelElement>(uuid, _description, hide));
}
void ContainerWatchdogClient::OnAfterRestore()
{
    // Waits until now because GetParams reads the finished model, which CreateModel has yet to
    // return. The exchange clears the flag, so one repair causes one write.
    if (std::exchange(_needUpdate, false))
        UpdateDataCallback(*this);
}

// ---- permanent containers
ModelContainer PermanentContainerWatchdogClient::CreateModel(const Value::List* data)
{
    std::string identity = data && !data->empty() ? data->front().ToText() : "";
    // The saved size needs exactly two values and a readable number; otherwise _size holds.
    int size = data && data->size() == 2 ? ParseInt((*data)[1].ToText()).value_or(_size) : _size;
    Guid uuid = Guid::Parse(identity.empty() ? _guid : identity);
    return MakeModel(_nameLocalizationKey, std::make_shared<PermanentContainerInteractionModelElement>(uuid, size, ContainerType::External, _nameLocalizationKey));
}

void StandsByHand::Started()
{
    WatchdogClientComponent& client = *Object().Get<WatchdogClientComponent>();
    Ref<core::PoolableObject> thing = client.PoolableObject();
    if (!thing)
        return client.Default();
    // The object is off while Default, Init and OnPop run in this order, so it is switched on only
    // when they are done.
    Object().SetActive(false);
    client.Default();
    thing->Init(thing->GetPrefabPoolIdentifier());
    thing->OnPop();
    Object().SetActive(true);
}

}
