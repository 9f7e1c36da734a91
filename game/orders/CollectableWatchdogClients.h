#pragma once
#include "engine/base/Guid.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace orders {

// Makes the models of things and traders with orders.
class CollectableWatchdogClientBase : public interaction::WatchdogClientComponent
{
protected:
    static interaction::ModelContainer MakeModel(const std::string& nameKey, const Guid& uuid, int receiptId);
    std::string _nameLocalizationKey;
    int _receiptId = 0;                                  // the family of its orders
};
// A thing whose Guid is saved with it. Stands ready: no content has one yet.
class CollectableWatchdogClient : public CollectableWatchdogClientBase
{
public:
    Value::List GetParams() override;
    // Gives it a new Guid, for content.
    void NewGuid() { _guid = Guid::New().ToText(); }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    std::string _guid;
};
// A trader. `data` may name another Guid and family.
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

}
