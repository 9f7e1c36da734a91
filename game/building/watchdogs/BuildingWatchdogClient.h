#pragma once
#include "game/building/watchdogs/ConstructionWatchdogClient.h"

namespace config { class BuildingModel; }

namespace building {

// Saves a floor. It has no further values.
class BuildingWatchdogClient : public ConstructionWatchdogClientBase
{
public:
    Value::List GetParams() override { return {}; }

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    // The floor's entry in the game's data.
    const config::BuildingModel& Config() const;

private:
    int _constructionConfigId = 0;
};

// Saves a wall, a window or a door, with its health.
class ConstructionWallWatchdogClient : public BuildingWatchdogClient
{
public:
    Value::List GetParams() override;

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
