/*
 * Stores named values for entities of several kinds in one table, where EntityId and EntityType
 * together tell whose value it is. Reads go through callbacks, and changes are queued as SQL. The
 * two forms of AddRecord differ in who chooses the EntityId: the caller, or the statement itself
 * when it runs.
 */
#include "game/save/tables/EntitysDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat getRecords("SELECT ParamName, Value FROM Entitys WHERE EntityId = '{0}' AND EntityType = '{1}'");
const core::FastFormat getRecordsByParamName("SELECT EntityId, EntityType, ParamName, Value FROM Entitys WHERE ParamName = '{0}'");
// The index E1 allows one row for each pair of EntityId and EntityType, so a second parameter for
// the same entity is refused.
const core::FastFormat addRecord("INSERT INTO Entitys (rowid, EntityId, EntityType, ParamName, Value) VALUES ('{0}', '{1}', '{2}', '{3}', '{4}');");
// Takes the next free EntityId of the type: 5 when the highest is 4. Without any rows MAX is null,
// and IFNULL makes it 0.
const core::FastFormat addRecordAutoInc("INSERT INTO Entitys (rowid, EntityId, EntityType, ParamName, Value) VALUES ('{0}', (SELECT IFNULL(MAX(EntityId) + 1, 0) FROM Entitys WHERE EntityType = '{1}'), '{1}', '{2}', '{3}');");
const core::FastFormat updateRecord("UPDATE Entitys SET Value = '{3}' WHERE EntityId = '{0}' AND EntityType = '{1}' AND ParamName = '{2}'");
const core::FastFormat deleteRecord("DELETE FROM Entitys WHERE EntityId = '{0}' AND EntityType = '{1}' AND ParamName = '{2}'");
const core::FastFormat deleteRecordByValue("DELETE FROM Entitys WHERE EntityType = '{0}' AND ParamName = '{1}' AND Value = '{2}'");
const core::FastFormat deleteRecords("DELETE FROM Entitys WHERE EntityId = '{0}' AND EntityType = '{1}'");
}
// Lets ReadRows pass the type to a callback as an enum. It must stand before
// GetRecordsByParamName, which needs it.
template<> EntityDbType Column(Row row, int column) { return EntitysDb::StringToEntityDbType(row.Get<std::string_view>(column)); }

void EntitysDb::GetRecords(const std::function<void(std::string, std::string)>& readMethod, int64_t entityId, EntityDbType type)
{
    ReadRows(getRecords.ToString(entityId, type), readMethod);
}
void EntitysDb::GetRecordsByParamName(const std::function<void(int64_t, EntityDbType, std::string, std::string)>& readMethod, std::string_view paramName)
{
    ReadRows(getRecordsByParamName.ToString(paramName), readMethod);
}
EntityDbType EntitysDb::StringToEntityDbType(std::string_view value)
{
    std::optional<EntityDbType> type = ParseEnum<EntityDbType>(value);
    // An unknown text throws and isn't replaced by some default, which would assign the row to the
    // wrong kind of entity.
    return type ? *type : throw std::out_of_range("\"" + std::string(value) + "\" is no kind of entity");
}

int EntitysDb::AddRecord(int64_t entityId, EntityDbType type, std::string_view paramName, std::string_view value)
{
    int row = rowNumber.Next();
    Queue(addRecord.ToString(row, entityId, type, paramName, value));
    return row;
}
// Returns the rowid and not the EntityId, which isn't known until the queued statement runs.
int EntitysDb::AddRecord(EntityDbType type, std::string_view paramName, std::string_view value)
{
    int row = rowNumber.Next();
    Queue(addRecordAutoInc.ToString(row, type, paramName, value));
    return row;
}
// Changes only a row that exists; when none matches, nothing is added.
void EntitysDb::UpdateRecord(int64_t entityId, EntityDbType type, std::string_view paramName, std::string_view value) { Queue(updateRecord.ToString(entityId, type, paramName, value)); }
void EntitysDb::DeleteRecord(int64_t entityId, EntityDbType type, std::string_view paramName) { Queue(deleteRecord.ToString(entityId, type, paramName)); }
// Needs no EntityId, and so deletes the matching rows of all entities of this type.
void EntitysDb::DeleteRecord(EntityDbType type, std::string_view paramName, std::string_view value) { Queue(deleteRecordByValue.ToString(type, paramName, value)); }
void EntitysDb::DeleteRecords(int64_t entityId, EntityDbType type) { Queue(deleteRecords.ToString(entityId, type)); }

}
