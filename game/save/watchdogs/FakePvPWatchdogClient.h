#pragma once
#include "game/save/watchdogs/WatchdogClientComponent.h"

namespace save {

// Another one on the way. The data has his number and the Ghost that he is; nothing of him is saved.
class FakePvPWatchdogClient : public WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    ModelContainer CreateModel(const Value::List* data) override;
};

}
