#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace things {

// A box, crate or bag of a place, filled from a loot list when the player first comes there. Saved are the Guid of its container, and
// whether it vanishes when it is empty.
class ContainerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

protected:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    void OnAfterRestore() override;

private:
    // Draws the loot into a new container, and gives its Guid; the empty one when no container was made.
    Guid Reserve(bool breakIfEmpty) const;
    Guid Repair(const Value::List& data) const;

    std::string _description, _lootListAlias;            // a key of the texts; a loot list
    bool _hideIfEmpty = false;
    bool _needUpdate = false;                            // its row was damaged, and has to be written again
};

// A container that always stays in its place. The place has no row for it: the container is found by its Guid. Stands ready: no content has one yet.
class PermanentContainerWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }
    // Gives it a new Guid, for content.
    void NewGuid() { _guid = Guid::New().ToText(); }

protected:
    // `data` may name another Guid and size.
    interaction::ModelContainer CreateModel(const Value::List* data) override;

private:
    std::string _nameLocalizationKey;
    int _size = 1;                                       // cells
    std::string _guid;
};

// Stands beside the client of a thing that a scene has placed itself. Gives the thing its model, as its pool would, and tells all its parts that it has
// come out of its pool.
class StandsByHand : public Component
{
    void Started() override;
};

}
