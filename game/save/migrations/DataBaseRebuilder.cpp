/*
 * Runs the migrations one after the other on the same connection, each behind its own check, so
 * that one failed rebuild doesn't keep the next from its turn.
 */
#include "game/save/migrations/DataBaseRebuilder.h"
#include "engine/base/Text.h"

namespace save {

void DataBaseRebuilder::Start()
{
    Run(V018AddEntitysTableDBR);
    for (const Migration& migration : Migrations())
        Run(migration);
}
void DataBaseRebuilder::Run(const Migration& migration)
{
    bool isNeeded = false;
    auto log = [&](const std::exception& error) { LogError(Format("{0} changed nothing: {1}", migration.name, error.what())); };
    try
    {
        isNeeded = migration.isNeeded(_connection);
        if (!isNeeded)
            return;
        Transaction transaction(_connection);
        migration.rebuild(_connection);
        transaction.Commit();
    }
    catch (const DatabaseError& error)
    {
        // `isNeeded` is still false when the check itself has thrown. An error in the rebuild is
        // only logged.
        if (!isNeeded && error.Fault() != DatabaseFault::Failed)
            throw; // the file itself can't be read
        log(error);
    }
    catch (const std::logic_error& error) { log(error); } // a value that can't be read
}

}
