#pragma once
#include "engine/base/Guid.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace orders {

// What asks for goods.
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

}
