#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace actors {

// Another one on the way. The data has his number and the Ghost that he is; nothing of him is saved.
class FakePvPWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
