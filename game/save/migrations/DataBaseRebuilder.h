#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

namespace save {

// One step that brings an old save up to date, or repairs it. No number says how old a save is: each step asks the save
// itself whether it is still needed, every time it is opened.
struct Migration
{
    const char* name;
    std::function<bool(Database&)> isNeeded;
    std::function<void(Database&)> rebuild;
};
// In the order in which they run.
const std::vector<Migration>& Migrations();
// What every other step relies on.
extern const Migration V018AddEntitysTableDBR;

// Runs the migrations on an open save.
class DataBaseRebuilder
{
public:
    explicit DataBaseRebuilder(Database& connection) : _connection(connection) {}
    // Each in a transaction of its own: one that fails changes nothing, is logged, and is tried again the next time.
    void Start();

private:
    void Run(const Migration& migration);

    Database& _connection;
};

}
