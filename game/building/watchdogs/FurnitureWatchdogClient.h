#pragma once
#include "engine/base/Guid.h"
#include "game/building/watchdogs/ConstructionWatchdogClient.h"

namespace building {

// Saves a piece of furniture: its identity and its health.
class FurnitureWatchdogClient : public ConstructionWatchdogClientBase
{
public:
    Value::List GetParams() override;

protected:
    // Without data the model doesn't tell what the piece is.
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

// Furniture with an order of its own. Stands ready: no content has one yet.
class CollectableFurnitureWatchdogClient : public FurnitureWatchdogClient
{
public:
    void NewGuid() { _guid = Guid::New().ToText(); }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    int _receiptId = 0;                                  // the family of its orders
    std::string _guid;
};
// Furniture with an order that all pieces of its kind share.
class UniqueCollectableFurnitureWatchdogClient : public FurnitureWatchdogClient
{
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    int _receiptId = 0;                                  // of its only order
};
class RadioWatchdogClient : public FurnitureWatchdogClient
{
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

}
