#include "game/save/migrations/DataBaseRebuilder.h"
#include "engine/base/Text.h"

namespace save {

void DataBaseRebuilder::Start()
{
    if (V018AddEntitysTableDBR.isNeeded(_connection))
        V018AddEntitysTableDBR.rebuild(_connection);
    for (const Migration& migration : Migrations())
        if (migration.isNeeded(_connection))
            try
            {
                Transaction transaction(_connection);
                migration.rebuild(_connection);
                transaction.Commit();
            }
            catch (const DatabaseError& error) { LogError(Format("{0} changed nothing: {1}", migration.name, error.what())); }
}

}
