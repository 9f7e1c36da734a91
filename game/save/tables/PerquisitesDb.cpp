/*
 * Stores perks by their number, with a flag that separates offers from owned perks. GetRecords and
 * HasRecord read at once, and the changes are queued. Turning an offer into an owned perk takes
 * just an UpdateRecord with false, as both kinds share one table.
 */
#include "game/save/tables/PerquisitesDb.h"
#include "game/core/Dependency.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat hasRecord("SELECT COUNT(*) FROM Perquisites WHERE PerquisiteId = {0}");
const core::FastFormat addRecord("INSERT INTO Perquisites (PerquisiteId, IsOffer) VALUES ({0}, {1});");
const core::FastFormat updateRecord("UPDATE Perquisites SET IsOffer = {1} WHERE PerquisiteId = {0};");
const core::FastFormat deleteRecord("DELETE FROM Perquisites WHERE PerquisiteId = {0}");
const core::FastFormat deleteRecordsOffered("DELETE FROM Perquisites WHERE IsOffer = {0}");
}

void PerquisitesDb::GetRecords(const std::function<void(int, bool)>& processRecordCallback) { ReadRows("SELECT PerquisiteId, IsOffer FROM Perquisites", processRecordCallback); }
bool PerquisitesDb::HasRecord(int perquisiteId) { return The<DataBaseManager>().ExecuteQueryScalar<int>(hasRecord.ToString(perquisiteId)) > 0; }
// These statements have no quotes around their values, so the flag is passed as a plain 1 or 0.
void PerquisitesDb::AddRecord(int perquisiteId, bool isOffer) { Queue(addRecord.ToString(perquisiteId, int(isOffer))); }
void PerquisitesDb::UpdateRecord(int perquisiteId, bool isOffer) { Queue(updateRecord.ToString(perquisiteId, int(isOffer))); }
void PerquisitesDb::DeleteRecord(int perquisiteId) { Queue(deleteRecord.ToString(perquisiteId)); }
// The flag selects the rows to delete: true removes the offers and keeps the owned perks, false
// does the reverse.
void PerquisitesDb::DeleteRecordsOffered(bool isOffer) { Queue(deleteRecordsOffered.ToString(int(isOffer))); }

}
