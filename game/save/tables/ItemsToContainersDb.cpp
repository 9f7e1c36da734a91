/*
 * Maps pairs of container and cell to the Guid of the item that lies there. Reads call back at
 * once in cell order, and writes are queued. An empty cell keeps its row with Guid() as its item,
 * so emptying a cell is an update, while the deletes take the cell itself away.
 */
#include "game/save/tables/ItemsToContainersDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat getRecords("SELECT ContainerUUID, CellID, ItemUUID FROM ItemsToContainers WHERE ContainerUUID = '{0}' ORDER BY CellID");
const core::FastFormat addRecord("INSERT INTO ItemsToContainers (ContainerUUID, CellID, ItemUUID) VALUES ('{0}', '{1}', '{2}');");
// Cells counts upwards from {1} to {2}, both included: for firstCellId 4 and count 3 they are 4
// and 6, which gives rows for the cells 4, 5 and 6 in one statement.
const core::FastFormat addRecords("INSERT OR REPLACE INTO ItemsToContainers (ContainerUUID, CellID, ItemUUID) WITH Cells (CellID) AS (SELECT {1} UNION ALL SELECT CellID + 1 FROM Cells WHERE CellID < {2}) SELECT '{0}', CellID, '{3}' FROM Cells;");
const core::FastFormat updateRecord("UPDATE ItemsToContainers SET ItemUUID = '{0}' WHERE ContainerUUID = '{1}' AND CellID = '{2}'");
const core::FastFormat deleteRecord("DELETE FROM ItemsToContainers WHERE ContainerUUID = '{0}' AND CellID = '{1}'");
const core::FastFormat deleteRecords("DELETE FROM ItemsToContainers WHERE ContainerUUID = '{0}'");
const core::FastFormat deleteEmptyCellRecords("DELETE FROM ItemsToContainers WHERE ItemUUID = '{0}' AND ContainerUUID = '{1}'");
}

void ItemsToContainersDb::GetRecords(const std::function<void(Guid, int, Guid)>& createMethod)
{
    ReadRows("SELECT ContainerUUID, CellID, ItemUUID FROM ItemsToContainers ORDER BY ContainerUUID, CellID", createMethod);
}
void ItemsToContainersDb::GetRecords(const std::function<void(Guid, int, Guid)>& createMethod, const Guid& container) { ReadRows(getRecords.ToString(container), createMethod); }
void ItemsToContainersDb::AddRecord(const Guid& container, int cellId, const Guid& item) { Queue(addRecord.ToString(container, cellId, item)); }
void ItemsToContainersDb::AddRecords(const Guid& container, int firstCellId, int count)
{
    // The first SELECT of Cells yields its row without a test. With firstCellId 4 and count 0 the
    // last cell would be 3, and yet cell 4 would be written.
    if (count > 0)
        Queue(addRecords.ToString(container, firstCellId, firstCellId + count - 1, Guid()));
}
void ItemsToContainersDb::UpdateRecord(const Guid& container, int cellId, const Guid& item) { Queue(updateRecord.ToString(item, container, cellId)); }
void ItemsToContainersDb::DeleteRecord(const Guid& container, int cellId) { Queue(deleteRecord.ToString(container, cellId)); }
void ItemsToContainersDb::DeletRecords(const Guid& container) { Queue(deleteRecords.ToString(container)); }
// The empty Guid must be written here in the same form as in AddRecords, since the cells are found
// by comparing it.
void ItemsToContainersDb::DeleteEmptyCellRecords(const Guid& container) { Queue(deleteEmptyCellRecords.ToString(Guid(), container)); }

}
