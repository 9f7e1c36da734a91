#pragma once
#include "engine/base/Guid.h"
#include "game/building/watchdogs/ConstructionWatchdogClient.h"

namespace building {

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

// It asks for goods: each piece by itself, or all of them as one.
class CollectableFurnitureWatchdogClient : public FurnitureWatchdogClient
{
public:
    void NewGuid() { _guid = Guid::New().ToText(); }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    int _receiptId = 0;                                  // the family of its orders
    std::string _guid;
};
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
