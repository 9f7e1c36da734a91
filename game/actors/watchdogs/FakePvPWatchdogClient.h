#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace actors {

// For another raider. The values are his number in this visit, and his Ghost; nothing is saved.
class FakePvPWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
