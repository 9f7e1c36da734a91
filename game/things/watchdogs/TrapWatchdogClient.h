#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace things {

// A trap that the player has laid. Its wear is saved.
class TrapWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    int _configId = 0, _trapItemAssetId = 0;             // its entry in the game's data, and the item that it was
};
// A trap that snaps. Whether it has done so is saved, too.
class MantrapWatchdogClient : public TrapWatchdogClient
{
public:
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
