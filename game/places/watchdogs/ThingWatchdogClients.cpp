/*
 * Builds the interaction models of things in a place. Each CreateModel starts from a base model,
 * from the bunker's or from a bare one, and adds the elements that say what the thing offers. The
 * data are saved values: where they are missing, identity and receipt come from the component's
 * own fields or the game's settings, and furniture gets no extra element. MakeModel is the shared
 * path of the things that ask for goods and aren't furniture.
 */
#include "game/places/watchdogs/ThingWatchdogClients.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/places/bunker/BunkerManager.h"
#include "game/places/orders/CollectableManager.h"
#include "game/places/things/CollectableInteractionControllers.h"
#include "game/places/things/RadioInteractionController.h"
#include "game/places/things/RefillableContainerInteractionController.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/run/GameEngine.h"

namespace places {

using namespace interaction;
using core::Game;

COMPONENT(BunkerWatchdogClient)
COMPONENT(OldMineWatchdogClient, _maxSize, _lootListAlias, _lootListAliasForItemGeneration, _containerTitleKey, _descriptionKey, _descriptionTimerKey, _descriptionTimerStop)
COMPONENT(CollectableWatchdogClientBase, _nameLocalizationKey, _receiptId)
COMPONENT(CollectableWatchdogClient, _guid)
COMPONENT(TradeWatchdogClient, _guid)
COMPONENT(OldMineGateCollectableWatchdogClient)
COMPONENT(CollectableFurnitureWatchdogClient, _receiptId, _guid)
COMPONENT(UniqueCollectableFurnitureWatchdogClient, _receiptId)
COMPONENT(RadioWatchdogClient)

// The row of its former life isn't this one's.
ModelContainer BunkerWatchdogClient::CreateModel(const Value::List* data)
{
    Ref<places::BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    if (!bunker)                                         // nobody plays here
        return WatchdogClientComponent::CreateModel(data);
    ModelContainer model = bunker->BunkerModel();
    model->RemoveElements<DataRowIdInteractionModelElement>();
    return model;
}

// ---- the trolley
ModelContainer OldMineWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    model->UpdateLocalizationKey(_descriptionKey);
    // Without an inventory the model has its description but no cart, since there is no repository
    // to ask.
    if (!Game().Inventory)
        return model;
    Guid uuid = Guid::Parse(Game().Settings().Get<std::string>("OldMineUUID"));
    // Asked before the cart element is made for the same uuid, so that making it can't change the
    // answer.
    bool isKnown = Game().Inventory->PermanentRepository().HasContainer(uuid);
    auto& cart = model->AddElement(std::make_shared<OldMineCartInteractionModelElement>(uuid, _maxSize, _containerTitleKey, _descriptionTimerKey, _descriptionTimerStop,
                                                                                       _lootListAliasForItemGeneration));
    // The first loot goes into a cart whose container the repository didn't know yet. Without this
    // check a known cart would be filled again whenever its model is made.
    if (!isKnown && !_lootListAlias.empty())
        for (player::Loot loot : Game().LootManager().GetLoot(_lootListAlias))
            cart.Container()->InstantiateItem(*The<player::ItemsDatabase>().Items().at(loot.ItemId), loot.Amount, loot.Durability);
    return model;
}

// ---- what asks for goods
ModelContainer CollectableWatchdogClientBase::MakeModel(const std::string& nameKey, const Guid& uuid, int receiptId)
{
    auto model = std::make_shared<InteractionModelContainerBase>();
    model->UpdateLocalizationKey(nameKey);
    // Where no CollectableManager runs, the model keeps its name and asks for nothing.
    if (core::Dependency::Get<CollectableManager>())
        model->AddElement(std::make_shared<CollectableInteractionModelElement>(uuid, receiptId));
    return model;
}

// The first saved value wins. Null data, an empty list and an empty first value all lead to the
// other text.
static Guid IdentityIn(const Value::List* data, const std::string& otherwise)
{
    std::string text = data && !data->empty() ? data->front().ToText() : "";
    return Guid::Parse(text.empty() ? otherwise : text);
}
Value::List CollectableWatchdogClient::GetParams()
{
    // Writes the identity as the first value, which is where IdentityIn reads it when the model is
    // made again. Without a model or such an element, a default Guid is written.
    auto* element = Model() ? Model()->GetElement<IUuidProviderInteractionModelElement>() : nullptr;
    return {(element ? element->UUID() : Guid()).ToText()};
}
ModelContainer CollectableWatchdogClient::CreateModel(const Value::List* data) { return MakeModel(_nameLocalizationKey, IdentityIn(data, _guid), _receiptId); }
ModelContainer TradeWatchdogClient::CreateModel(const Value::List* data)
{
    // The second value counts only in a list of exactly two. With an identity and "7" the receipt
    // is 7; with the identity alone, or a second value that is no number, it stays _receiptId.
    int receiptId = data && data->size() == 2 ? ParseInt((*data)[1].ToText()).value_or(_receiptId) : _receiptId;
    return MakeModel(_nameLocalizationKey, IdentityIn(data, _guid), receiptId);
}
ModelContainer OldMineGateCollectableWatchdogClient::CreateModel(const Value::List*)
{
    // The data are ignored: the identity comes from the settings, so each gate of this kind gets
    // the same one.
    return MakeModel(_nameLocalizationKey, Guid::Parse(Game().Settings().Get<std::string>("OldMineGateCollectableUUID")), _receiptId);
}

// ---- furniture. Its identity is the order's, too
ModelContainer CollectableFurnitureWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = FurnitureWatchdogClient::CreateModel(data);
    // The identity is read from the element in the base model, so this step must follow the base
    // call. Without data there may be no such element to read, hence the condition.
    if (data)
        model->AddElement(std::make_shared<CollectableInteractionModelElement>(model->GetElement<IUuidProviderInteractionModelElement>()->UUID(), _receiptId));
    return model;
}
ModelContainer UniqueCollectableFurnitureWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = FurnitureWatchdogClient::CreateModel(data);
    // No identity is handed over here, so pieces with the same receipt share one order instead of
    // having one each.
    if (data)
        model->AddElement(std::make_shared<CollectableInteractionModelElement>(_receiptId));
    return model;
}
ModelContainer RadioWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = FurnitureWatchdogClient::CreateModel(data);
    // As with the other furniture, a piece without data stays a plain one and gets no radio.
    if (data)
        model->AddElement(std::make_shared<RadioInteractionModelElement>());
    return model;
}

}
