#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace actors {

// The player's person is whoever plays. All of it is saved elsewhere.
class MainPlayerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

// What is left of him when he has died. The data names the container with his things, which is saved with him.
class MainPlayerCorpWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
