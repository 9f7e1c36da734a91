/*
 * Builds the models of floors and walls from saved values, and gives back a wall's health for
 * saving. A wall first goes through the floor's CreateModel, which sets the name and the building,
 * and then gets its health. That health is a wall's only saved value, so GetParams writes it where
 * CreateModel reads it, at the front of the list.
 */
#include "game/building/watchdogs/BuildingWatchdogClient.h"
#include "engine/base/Text.h"
#include "game/building/BrickBase.h"
#include "game/config/balance/DataBase.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"

namespace building {

using namespace interaction;

COMPONENT(BuildingWatchdogClient, _constructionConfigId)
COMPONENT(ConstructionWallWatchdogClient)

const config::BuildingModel& BuildingWatchdogClient::Config() const { return ConfigIn(The<player::ItemsDatabase>().Source().Buildings, _constructionConfigId); }
ModelContainer BuildingWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = ConstructionWatchdogClientBase::CreateModel(data);
    if (!data)
        return model;
    const config::BuildingModel& config = Config();
    model->UpdateLocalizationKey(config.getNameKey());
    // Floors and walls get the empty Guid: no identity is saved for them.
    AddBuilding(model, config, Guid());
    return model;
}

Value::List ConstructionWallWatchdogClient::GetParams()
{
    auto* element = Model() ? Model()->GetElement<IDamageableInteractionModelElement>() : nullptr;
    return {element ? element->Health().CurrentValue() : 0};
}
ModelContainer ConstructionWallWatchdogClient::CreateModel(const Value::List* data)
{
    ModelContainer model = BuildingWatchdogClient::CreateModel(data);
    // At least 1, even if the data say 0. Missing or unreadable health means full health: with hp
    // 50, a saved "30" gives 30 of 50, and an empty list or null gives 50 of 50.
    const int most = std::max(Config().hp, 1), health = data && !data->empty() ? ParseInt(data->front().ToText()).value_or(most) : most;
    model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(health, most)));
    return model;
}

}
