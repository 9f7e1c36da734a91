#pragma once
#include "game/save/watchdogs/ConstructionWatchdogClient.h"

namespace save {

// Its identity and its health are saved.
class FurnitureWatchdogClient : public ConstructionWatchdogClientBase
{
public:
    Value::List GetParams() override;

protected:
    // Without data, nothing is known of it.
    ModelContainer CreateModel(const Value::List* data) override;

private:
    int _furnitureConfigId = 0;                          // in the game's data
};

// A chest of the player's. What lies in it is found by the identity of the furniture.
class StorageWatchdogClient : public FurnitureWatchdogClient
{
protected:
    ModelContainer CreateModel(const Value::List* data) override;

private:
    int _size = 1;                                       // cells
};

}
