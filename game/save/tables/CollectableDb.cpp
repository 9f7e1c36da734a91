/*
 * Reads all orders through a callback, one call for each row, and turns every change into an SQL
 * text for the queue.
 */
#include "game/save/tables/CollectableDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat addRecord("INSERT INTO Collectable (UUID, ContainerUUID, ReceiptId, Status, Count) VALUES ('{0}', '{1}', '{2}', '{3}', '{4}');");
// The UUID only selects the row and is never changed. The table has no unique key, so if a UUID
// were added twice, an update or a deletion would affect both rows.
const core::FastFormat updateRecord("UPDATE Collectable SET ContainerUUID = '{1}', ReceiptId = '{2}', Status = '{3}', Count = '{4}' WHERE UUID = '{0}'");
const core::FastFormat deleteRecord("DELETE FROM Collectable WHERE UUID = '{0}'");
}

void CollectableDb::GetRecords(const std::function<void(Guid, Guid, int, int, int)>& createMethod)
{
    ReadRows("SELECT UUID, ContainerUUID, ReceiptId, Status, Count FROM Collectable", createMethod);
}
void CollectableDb::AddRecord(const Guid& uuid, const Guid& container, int receiptId, int status, int count) { Queue(addRecord.ToString(uuid, container, receiptId, status, count)); }
void CollectableDb::UpdateRecord(const Guid& uuid, const Guid& container, int receiptId, int status, int count) { Queue(updateRecord.ToString(uuid, container, receiptId, status, count)); }
void CollectableDb::DeleteRecord(const Guid& uuid) { Queue(deleteRecord.ToString(uuid)); }

}
