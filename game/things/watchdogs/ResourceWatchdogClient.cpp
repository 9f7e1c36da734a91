/*
 * Turns the saved number of pieces into a damageable model and back. CreateModel sets the health
 * to the pieces that are left out of _amount, and GetParams reads them from that health again.
 */
#include "game/things/watchdogs/ResourceWatchdogClient.h"
#include "engine/base/Text.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/things/ResourceInteractionController.h"

namespace things {

using interaction::ModelContainer;

COMPONENT(ResourceWatchdogClient, _description, _resourceId, _amount, _expGain)

Value::List ResourceWatchdogClient::GetParams()
{
    auto* element = Model() ? Model()->GetElement<interaction::IDamageableInteractionModelElement>() : nullptr;
    // A thing without a model counts as untouched.
    return {element ? element->Health().CurrentValue() : _amount};
}
ModelContainer ResourceWatchdogClient::CreateModel(const Value::List* data)
{
    using namespace interaction;
    const auto& items = The<player::ItemsDatabase>().Items();
    // With an _amount of 5, a saved 3 gives 3 of 5; no data or unreadable text gives 5 of 5. A
    // saved 0 stays 0.
    int amount = data && !data->empty() ? ParseInt(data->front().ToText()).value_or(_amount) : _amount;
    auto model = std::make_shared<InteractionModelContainerBase>();
    model->UpdateLocalizationKey(_description);
    if (const auto item = items.find(_resourceId); item != items.end()) // otherwise it gives nothing
    {
        model->AddElement(std::make_shared<ResourceConfigProviederInteractionModelElement>(*item->second->GetModel(), _expGain));
        model->AddElement(std::make_shared<ItemAssetProviderInteractionModelElement>(*item->second));
    }
    // Added even when the item is unknown, so GetParams still finds a health to save.
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(amount, _amount)));
    return model;
}

}
