#pragma once
#include "game/places/watchdogs/ConstructionWatchdogClient.h"

namespace places {

// Its identity and its health are saved.
class FurnitureWatchdogClient : public ConstructionWatchdogClientBase
{
public:
    Value::List GetParams() override;

protected:
    // Without data, nothing is known of it.
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    int _furnitureConfigId = 0;                          // in the game's data
};

// A chest of the player's. What lies in it is found by the identity of the furniture.
class StorageWatchdogClient : public FurnitureWatchdogClient
{
protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    int _size = 1;                                       // cells
};

}
