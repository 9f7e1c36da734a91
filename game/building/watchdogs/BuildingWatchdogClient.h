#pragma once
#include "game/building/watchdogs/ConstructionWatchdogClient.h"

namespace config { class BuildingModel; }

namespace building {

// A floor.
class BuildingWatchdogClient : public ConstructionWatchdogClientBase
{
public:
    Value::List GetParams() override { return {}; }

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    // What the game's data says of it.
    const config::BuildingModel& Config() const;

private:
    int _constructionConfigId = 0;
};

// What can break: walls, windows and doors. Their health is saved.
class ConstructionWallWatchdogClient : public BuildingWatchdogClient
{
public:
    Value::List GetParams() override;

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
