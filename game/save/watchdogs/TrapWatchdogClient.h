#pragma once
#include "game/save/watchdogs/WatchdogClientComponent.h"

namespace save {

// A trap that the player has laid. How much of it is left is saved.
class TrapWatchdogClient : public WatchdogClientComponent
{
public:
    Value::List GetParams() override;

protected:
    ModelContainer CreateModel(const Value::List* data) override;

private:
    int _configId = 0, _trapItemAssetId = 0;             // what the game's data says of it, and the item that it was
};
// One that snaps: whether it has is saved, too.
class MantrapWatchdogClient : public TrapWatchdogClient
{
public:
    Value::List GetParams() override;

private:
    ModelContainer CreateModel(const Value::List* data) override;
};

}
