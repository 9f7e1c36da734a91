#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace home {

// The lift's model is the bunker's own, whichever lift shows it.
class BunkerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
