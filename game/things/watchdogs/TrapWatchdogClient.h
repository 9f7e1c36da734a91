#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace things {

// A trap that the player has laid. How much of it is left is saved.
class TrapWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    int _configId = 0, _trapItemAssetId = 0;             // what the game's data says of it, and the item that it was
};
// One that snaps: whether it has is saved, too.
class MantrapWatchdogClient : public TrapWatchdogClient
{
public:
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
