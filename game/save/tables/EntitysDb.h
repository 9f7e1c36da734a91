#pragma once
#include "game/save/RowNumber.h"

namespace save {

// What kind of thing a parameter belongs to. Each thing has one row at most.
enum class EntityDbType
{
    SYS, // the save itself
    SPN, // a row of Spawns
    ENV, // a row of Environment
    LOC, // a DatabaseLocation
    COL,
    PLR  // the player: each row gets a number of its own
};

// Named parameters of things that have a number.
struct EntitysDb
{
    static void GetRecords(const std::function<void(std::string paramName, std::string value)>& readMethod, int64_t entityId, EntityDbType type);
    static void GetRecordsByParamName(const std::function<void(int64_t entityId, EntityDbType type, std::string paramName, std::string value)>& readMethod, std::string_view paramName);
    // Throws std::out_of_range when `value` is no member's name.
    static EntityDbType StringToEntityDbType(std::string_view value);

    // Both return the new row's number.
    static int AddRecord(int64_t entityId, EntityDbType type, std::string_view paramName, std::string_view value);
    // Here the entity gets the next free number of its type, when the row is written.
    static int AddRecord(EntityDbType type, std::string_view paramName, std::string_view value);
    static void UpdateRecord(int64_t entityId, EntityDbType type, std::string_view paramName, std::string_view value);
    static void DeleteRecord(int64_t entityId, EntityDbType type, std::string_view paramName);
    // Deletes all rows of this type and name that have this value.
    static void DeleteRecord(EntityDbType type, std::string_view paramName, std::string_view value);
    static void DeleteRecords(int64_t entityId, EntityDbType type);

    static inline RowNumber rowNumber{"Entitys", "rowid"};
};

}
