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

}
