/*
 * Keeps the start times of timers, with the name as the key. GetRecords reads them at once, and
 * the writes are queued.
 */
#include "game/save/tables/TimerDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat addRecord("INSERT INTO Timers (Name, StartTime) VALUES ('{0}', '{1}');");
const core::FastFormat updateRecord("UPDATE Timers SET StartTime = '{1}' WHERE Name = '{0}'");
const core::FastFormat deleteRecord("DELETE FROM Timers WHERE Name = '{0}'");
}

void TimerDb::GetRecords(const std::function<void(std::string, int64_t)>& createMethod) { ReadRows("SELECT Name, StartTime FROM Timers", createMethod); }
void TimerDb::AddRecord(std::string_view name, int64_t startTime) { Queue(addRecord.ToString(name, startTime)); }
// Changes nothing when no timer has this name, as an UPDATE adds no row; a new timer needs
// AddRecord.
void TimerDb::UpdateRecord(std::string_view name, int64_t startTime) { Queue(updateRecord.ToString(name, startTime)); }
void TimerDb::DeleteRecord(std::string_view name) { Queue(deleteRecord.ToString(name)); }

}
