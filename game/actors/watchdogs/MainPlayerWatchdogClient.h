#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace actors {

// For the player in a place. What belongs to him is saved elsewhere.
class MainPlayerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

// For the player's body after his death. The values name the container with his things, which is saved with the player.
class MainPlayerCorpWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
