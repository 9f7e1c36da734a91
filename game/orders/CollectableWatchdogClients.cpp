/*
 * Builds the interaction models for things and traders that have orders. The clients differ in
 * where the Guid and the family come from: the data passed in, the component's own fields or the
 * game's settings. MakeModel then attaches the element, whose constructor finds or makes the order
 * and starts it.
 */
#include "game/orders/CollectableWatchdogClients.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/orders/CollectableInteractionControllers.h"
#include "game/orders/CollectableManager.h"

namespace orders {

using namespace interaction;
using core::Game;

COMPONENT(CollectableWatchdogClientBase, _nameLocalizationKey, _receiptId)
COMPONENT(CollectableWatchdogClient, _guid)
COMPONENT(TradeWatchdogClient, _guid)
COMPONENT(OldMineGateCollectableWatchdogClient)

ModelContainer CollectableWatchdogClientBase::MakeModel(const std::string& nameKey, const Guid& uuid, int receiptId)
{
    auto model = std::make_shared<InteractionModelContainerBase>();
    model->UpdateLocalizationKey(nameKey);
    // The element's constructor needs the manager, so without one the model gets only its name.
    if (core::Dependency::Get<CollectableManager>())
        model->AddElement(std::make_shared<CollectableInteractionModelElement>(uuid, receiptId));
    return model;
}

static Guid IdentityIn(const Value::List* data, const std::string& otherwise)
{
    // The first entry is the Guid. Missing data or an empty text leads to the component's own.
    std::string text = data && !data->empty() ? data->front().ToText() : "";
    return Guid::Parse(text.empty() ? otherwise : text);
}
Value::List CollectableWatchdogClient::GetParams()
{
    auto* element = Model() ? Model()->GetElement<IUuidProviderInteractionModelElement>() : nullptr;
    // The Guid goes first in the list, where IdentityIn looks for it when the model is made again.
    return {(element ? element->UUID() : Guid()).ToText()};
}
ModelContainer CollectableWatchdogClient::CreateModel(const Value::List* data) { return MakeModel(_nameLocalizationKey, IdentityIn(data, _guid), _receiptId); }
ModelContainer TradeWatchdogClient::CreateModel(const Value::List* data)
{
    // The family is read only from a list of exactly two: a Guid and "12" give family 12. A Guid
    // alone, or a second entry that is no number, gives _receiptId.
    int receiptId = data && data->size() == 2 ? ParseInt((*data)[1].ToText()).value_or(_receiptId) : _receiptId;
    return MakeModel(_nameLocalizationKey, IdentityIn(data, _guid), receiptId);
}
ModelContainer OldMineGateCollectableWatchdogClient::CreateModel(const Value::List*)
{
    // The data is ignored: the Guid comes from the settings, so the gate meets the same order each
    // time.
    return MakeModel(_nameLocalizationKey, Guid::Parse(Game().Settings().Get<std::string>("OldMineGateCollectableUUID")), _receiptId);
}

}
