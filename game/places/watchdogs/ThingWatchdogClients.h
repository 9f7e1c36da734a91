#pragma once
#include "engine/base/Guid.h"
#include "game/places/watchdogs/FurnitureWatchdogClient.h"

namespace places {

// The lift's model is the bunker's own, whichever lift shows it.
class BunkerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

// The trolley of the mine. What lies in it belongs to the player.
class OldMineWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;

    int _maxSize = 1;                                    // cells
    std::string _lootListAlias, _lootListAliasForItemGeneration; // what lies in it at first, and what comes later
    std::string _containerTitleKey, _descriptionKey, _descriptionTimerKey, _descriptionTimerStop; // keys of the texts
};

// ---- what asks for goods
class CollectableWatchdogClientBase : public interaction::WatchdogClientComponent
{
protected:
    static interaction::ModelContainer MakeModel(const std::string& nameKey, const Guid& uuid, int receiptId);
    std::string _nameLocalizationKey;
    int _receiptId = 0;                                  // the family of its orders
};
// The data tells its identity.
class CollectableWatchdogClient : public CollectableWatchdogClientBase
{
public:
    Value::List GetParams() override;
    // For whoever makes content.
    void NewGuid() { _guid = Guid::New().ToText(); }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    std::string _guid;
};
// Somebody who swaps. The data may name another identity and family.
class TradeWatchdogClient : public CollectableWatchdogClientBase
{
public:
    Value::List GetParams() override { return {}; }
    void NewGuid() { _guid = Guid::New().ToText(); }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    std::string _guid;
};
class OldMineGateCollectableWatchdogClient : public CollectableWatchdogClientBase
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
};

// ---- furniture. Only what is built has more than a name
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
