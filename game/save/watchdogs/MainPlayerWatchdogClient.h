#pragma once
#include "game/save/watchdogs/WatchdogClientComponent.h"

namespace save {

// The player's person is whoever plays. All of it is saved elsewhere.
class MainPlayerWatchdogClient : public WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    ModelContainer CreateModel(const Value::List* data) override;
};

// What is left of him when he has died. The data names the container with his things, which is saved with him.
class MainPlayerCorpWatchdogClient : public WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    ModelContainer CreateModel(const Value::List* data) override;
};

}
