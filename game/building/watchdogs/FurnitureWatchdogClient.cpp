/*
 * Builds the models of furniture, chests, radios and pieces with an order from saved values. Each
 * derived client first runs the furniture's CreateModel, which sets the name, the building with
 * its identity and the health, and then adds an element of its own. With null data the furniture's
 * part ends early; only the chest still adds its element then. GetParams writes identity and
 * health in the order in which they are read.
 */
#include "game/building/watchdogs/FurnitureWatchdogClient.h"
#include "engine/base/Text.h"
#include "game/building/BrickBase.h"
#include "game/config/balance/DataBase.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/orders/CollectableInteractionControllers.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/things/RadioInteractionController.h"

namespace building {

using orders::CollectableInteractionModelElement;
using namespace interaction;
using save::ContainerType;

COMPONENT(FurnitureWatchdogClient, _furnitureConfigId)
COMPONENT(StorageWatchdogClient, _size)
COMPONENT(CollectableFurnitureWatchdogClient, _receiptId, _guid)
COMPONENT(UniqueCollectableFurnitureWatchdogClient, _receiptId)
COMPONENT(RadioWatchdogClient)

Value::List FurnitureWatchdogClient::GetParams()
{
    auto* identity = Model() ? Model()->GetElement<IUuidProviderInteractionModelElement>() : nullptr;
    auto* health = Model() ? Model()->GetElement<IDamageableInteractionModelElement>() : nullptr;
    // Both places are filled even without a model, since the health is read only from a list of
    // two. An empty Guid saved here is replaced by a new one in IdentityIn.
    return {identity ? identity->UUID().ToText() : Guid().ToText(), health ? health->Health().CurrentValue() : 0};
}
ModelContainer FurnitureWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    if (!data)
        return model;
    const config::FurnitureModel& config = ConfigIn(The<player::ItemsDatabase>().Source().Furnitures, _furnitureConfigId);
    // With hp 40, a saved health of "25" gives 25 of 40; a list of another length or an unreadable
    // number gives 40 of 40.
    int health = data->size() == 2 ? ParseInt((*data)[1].ToText()).value_or(config.hp) : config.hp;
    model->UpdateLocalizationKey(config.getNameKey());
    AddBuilding(model, config, IdentityIn(data));
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(health, config.hp)));
    return model;
}

ModelContainer StorageWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = FurnitureWatchdogClient::CreateModel(data);
    auto* furniture = model->GetElement<IUuidProviderInteractionModelElement>();
    // With data the container must take the identity that the furniture already has. Calling
    // IdentityIn again could make another Guid for a new chest, and its contents would no longer
    // be found by the furniture's. The call is for null data, where the model has no building.
    Guid identity = furniture ? furniture->UUID() : IdentityIn(data);
    // The name comes from the model, so the base class must have set it before.
    model->AddElement(std::make_shared<PermanentContainerInteractionModelElement>(identity, _size, ContainerType::Storage, model->NameLocalizationKey()));
    return model;
}

// ---- furniture with an order; an order of its own has the furniture's id
ModelContainer CollectableFurnitureWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = FurnitureWatchdogClient::CreateModel(data);
    // The identity is used without a check, which relies on the building that the base class adds
    // when there are data.
    if (data)
        model->AddElement(std::make_shared<CollectableInteractionModelElement>(model->GetElement<IUuidProviderInteractionModelElement>()->UUID(), _receiptId));
    return model;
}
ModelContainer UniqueCollectableFurnitureWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = FurnitureWatchdogClient::CreateModel(data);
    // Only the receipt's id goes in, not the piece's identity, so nothing here tells the orders of
    // two such pieces apart.
    if (data)
        model->AddElement(std::make_shared<CollectableInteractionModelElement>(_receiptId));
    return model;
}
ModelContainer RadioWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = FurnitureWatchdogClient::CreateModel(data);
    if (data)
        model->AddElement(std::make_shared<things::RadioInteractionModelElement>());
    return model;
}

}
