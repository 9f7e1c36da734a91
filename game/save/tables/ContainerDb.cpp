/*
 * Reads the containers' sizes and types from the table Container and queues the changes to them;
 * the cells and their items are in ItemsToContainers, which no statement here touches.
 */
#include "game/save/tables/ContainerDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat getRecord("SELECT Size, ContainerType FROM Container WHERE UUID = '{0}'");
const core::FastFormat addRecord("INSERT OR REPLACE INTO Container (UUID, Size, ContainerType) VALUES ('{0}', '{1}', '{2}');");
const core::FastFormat updateRecord("UPDATE Container SET Size = '{1}', ContainerType = '{2}' WHERE UUID = '{0}'");
const core::FastFormat deleteRecord("DELETE FROM Container WHERE UUID = '{0}'");
}

void ContainerDb::GetRecords(const std::function<void(Guid, int, ContainerType)>& createMethod) { ReadRows("SELECT UUID, Size, ContainerType FROM Container", createMethod); }
bool ContainerDb::GetRecord(const std::function<void(int, ContainerType)>& createMethod, const Guid& uuid) { return ReadRow(getRecord.ToString(uuid), createMethod); }
// The type is written as its number, the form in which MendBoxes compares it with 30 and 35. So
// the numbers of existing types must not change, or old saves would be misread.
void ContainerDb::AddRecord(const Guid& uuid, int size, ContainerType type) { Queue(addRecord.ToString(uuid, size, int(type))); }
void ContainerDb::UpdateRecord(const Guid& uuid, int size, ContainerType type) { Queue(updateRecord.ToString(uuid, size, int(type))); }
void ContainerDb::DeleteRecord(const Guid& uuid) { Queue(deleteRecord.ToString(uuid)); }

}
