#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace things {

// A box, crate or bag of a place, filled from a loot list when the player first comes there. What is saved of it is which container it has.
class ContainerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    void OnAfterRestore() override;

private:
    // The zero identity when there is no loot for it.
    Guid Reserve(bool breakIfEmpty) const;
    Guid Repair(const Value::List& data) const;

    std::string _description, _lootListAlias;            // a key of the texts; a loot list
    bool _hideIfEmpty = false;
    bool _needUpdate = false;                            // its row was damaged
};

// A container that stays in its place for good. It belongs to no row of the place, but to its identity.
class PermanentContainerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }
    // For whoever makes content.
    void NewGuid() { _guid = Guid::New().ToText(); }

protected:
    // The data may name another identity and size.
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    std::string _nameLocalizationKey;
    int _size = 1;                                       // cells
    std::string _guid;
};

// Beside a client on a thing that stands in its place by hand: gives it its model, as its pool would. If it could lie in one, all its
// parts hear that it has come out.
class StandsByHand : public Component
{
    void Started() override;
};

}
