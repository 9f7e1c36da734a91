#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace home {

// Gives the lift's object the model that BunkerManager has.
class BunkerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
