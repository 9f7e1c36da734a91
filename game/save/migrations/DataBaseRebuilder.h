#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

namespace save {

// One step that brings an old save up to date, or repairs it. No version number decides about that: each time a save is opened, every
// step checks whether it is needed.
struct Migration
{
    const char* name;
    std::function<bool(Database&)> isNeeded;
    std::function<void(Database&)> rebuild;
};
// All migrations, in the order in which they run.
const std::vector<Migration>& Migrations();
// Runs before all others, which rely on it.
extern const Migration V018AddEntitysTableDBR;

// Runs the migrations on an open save.
class DataBaseRebuilder
{
public:
    explicit DataBaseRebuilder(Database& connection) : _connection(connection) {}
    // Runs each in a transaction of its own. One that fails changes nothing, is logged, and is tried again the next time.
    void Start();

private:
    void Run(const Migration& migration);

    Database& _connection;
};

}
