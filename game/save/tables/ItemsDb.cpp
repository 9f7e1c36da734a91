/*
 * Turns calls about item stacks into SQL on the Items table, with the stack's Guid as the key for
 * reading, changing and deleting a single one. Reads call back at once, while writes are only
 * queued.
 */
#include "game/save/tables/ItemsDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat getRecord("SELECT ItemID, Amount, Durability FROM Items WHERE UUID = '{0}'");
const core::FastFormat addRecord("INSERT INTO Items (UUID, ItemID, Amount, Durability) VALUES ('{0}', '{1}', '{2}', '{3}');");
const core::FastFormat updateRecord("UPDATE Items SET Amount = '{0}', Durability = '{1}' WHERE UUID = '{2}'");
const core::FastFormat deleteRecord("DELETE FROM Items WHERE UUID = '{0}'");
}

void ItemsDb::GetRecords(const std::function<void(Guid, int, int, float)>& createMethod) { ReadRows("SELECT UUID, ItemID, Amount, Durability FROM Items", createMethod); }
// The result is also false when the row exists but a column can't be read; ReportRow then logs it
// and the callback isn't run.
bool ItemsDb::GetRecord(const std::function<void(int, int, float)>& createMethod, const Guid& uuid) { return ReadRow(getRecord.ToString(uuid), createMethod); }
void ItemsDb::AddRecord(const Guid& uuid, int itemId, int amount, float durabilityNormalized)
{
    Queue(addRecord.ToString(uuid, itemId, amount, DataBaseManager::FloatToString(durabilityNormalized)));
}
void ItemsDb::UpdateRecord(const Guid& uuid, int amount, float durabilityNormalized)
{
    // The placeholders follow the order of the SET clause, so the key comes last here, whereas it
    // is first in the insert.
    Queue(updateRecord.ToString(amount, DataBaseManager::FloatToString(durabilityNormalized), uuid));
}
void ItemsDb::DeleteRecord(const Guid& uuid) { Queue(deleteRecord.ToString(uuid)); }

}
