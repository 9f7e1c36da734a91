/*
 * Builds the models of laid traps from the game's data and their saved wear. Wear is saved as a
 * share of the full durability, not in points, and CreateModel turns it back into points with the
 * trap's present maxDurability. MantrapWatchdogClient calls the base in both directions and adds
 * its own flag as a second value and element.
 */
#include "game/things/watchdogs/TrapWatchdogClient.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "game/actors/traps/TrapInteractionController.h"
#include "game/config/balance/DataBase.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/save/DataBaseManager.h"

namespace things {

using namespace interaction;
using actors::MantrapInteractionModelElement;
using actors::TrapConfigProviderInteractionModelElement;
using player::ItemsDatabase;
using save::DataBaseManager;

COMPONENT(TrapWatchdogClient, _configId, _trapItemAssetId)
COMPONENT(MantrapWatchdogClient)

static const config::TrapModel* FindTrap(int id)
{
    // Goes by reference, because the entry's address is given back and a copy would be gone after
    // the loop.
    for (const config::TrapModel& trap : The<ItemsDatabase>().Source().Traps)
        if (trap.id == id)
            return &trap;
    return nullptr;
}

Value::List TrapWatchdogClient::GetParams()
{
    auto* element = Model() ? Model()->GetElement<IDamageableInteractionModelElement>() : nullptr;
    return {DataBaseManager::FloatToString(element ? element->Health().NormalizedValue() : 0)};
}
ModelContainer TrapWatchdogClient::CreateModel(const Value::List* data)
{
    const config::TrapModel* trap = FindTrap(_configId);
    // Stops here, because the name and the durability below come from this entry.
    if (!trap)
        throw std::runtime_error(Format("{0}: the game's data has no trap {1}", Object().Path(), _configId));
    // Without data the share is 1, a trap with full durability. A saved share outside of 0 to 1 is
    // brought back into that range.
    float share = data && !data->empty() ? std::clamp(DataBaseManager::StringToFloat(data->front().ToText()), 0.f, 1.f) : 1;
    ModelContainer model = WatchdogClientComponent::CreateModel(data);
    model->UpdateLocalizationKey(trap->getNameKey());
    model->AddElement(std::make_shared<ItemAssetProviderInteractionModelElement>(*The<ItemsDatabase>().Items().at(_trapItemAssetId)));
    model->AddElement(std::make_shared<TrapConfigProviderInteractionModelElement>(*trap));
    // With a maxDurability of 40 a share of 0.5 gives 20 of 40; if the data later says 60, the
    // same share gives 30 of 60.
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(
        std::make_shared<player::HealthAttributive>(RoundToInt(share * float(trap->maxDurability)), trap->maxDurability)));
    return model;
}

Value::List MantrapWatchdogClient::GetParams()
{
    Value::List values = TrapWatchdogClient::GetParams();
    auto* element = Model() ? Model()->GetElement<MantrapInteractionModelElement>() : nullptr;
    // Goes behind the share, because the base reads the first value.
    values.push_back(int(element && element->IsAffected()));
    return values;
}
ModelContainer MantrapWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = TrapWatchdogClient::CreateModel(data);
    // A row with the share alone counts as not affected.
    bool isAffected = data && data->size() == 2 && ParseInt((*data)[1].ToText()) == 1;
    model->AddElement(std::make_shared<MantrapInteractionModelElement>(isAffected));
    return model;
}

}
