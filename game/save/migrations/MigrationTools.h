#pragma once
#include "engine/storage/Database.h"
#include "game/save/Column.h"

// Functions for migrations. They use only the connection that is passed to them.
namespace save {

// Asks SQLite for the table's columns: it finds them even if the table's row in sqlite_master is damaged.
inline bool HasTable(Database& save, std::string_view name) { return Scalar<int>(save, "SELECT COUNT(*) FROM pragma_table_info(?)", name) != 0; }
inline bool HasIndex(Database& save, std::string_view name) { return Scalar<int>(save, "SELECT COUNT(*) FROM sqlite_master WHERE type = 'index' AND name = ?", name) != 0; }
inline bool HasColumn(Database& save, std::string_view table, std::string_view name)
{
    return Scalar<int>(save, "SELECT COUNT(*) FROM pragma_table_info(?) WHERE name = ? COLLATE NOCASE", table, name) != 0;
}

// Values of the table Player, which has one row for each key.
template<class T> std::optional<T> PlayerValue(Database& save, std::string_view key) { return Scalar<T>(save, "SELECT Value FROM Player WHERE Key = ?", key); }
// Reads a whole number from any form in which it may be stored: "10.5" is 10, and "True" is 1. Nothing for any other text.
std::optional<int64_t> PlayerNumber(Database& save, std::string_view key);
inline bool HasPlayerValue(Database& save, std::string_view key) { return Scalar<int>(save, "SELECT COUNT(*) FROM Player WHERE Key = ?", key) != 0; }
template<class T> void SetPlayerValue(Database& save, std::string_view key, const T& value)
{
    if (HasPlayerValue(save, key))
        save.Execute("UPDATE Player SET Value = ? WHERE Key = ?", value, key);
    else
        save.Execute("INSERT INTO Player (Key, Value) VALUES (?, ?)", key, value);
}
inline void DeletePlayerValue(Database& save, std::string_view key) { save.Execute("DELETE FROM Player WHERE Key = ?", key); }

// ---- the longer migrations
// Creates the table of places, with home's seed and date, which were among the player's values before.
void AddLocations(Database& save);
// Storages whose furniture no longer exists. Their contents are put into the mail.
bool HasLostStorages(Database& save);
void RemoveNonexistentStorages(Database& save);
void FixQuestsRecord(Database& save);
void NameQuests(Database& save);
void SetBunkerInitLevel(Database& save);
void MoveTimers(Database& save);
// Turns the old mine's cart into a container that refills.
std::optional<std::string> OldTrolley(Database& save);
void RestoreOldMineTrolley(Database& save);
bool IsPlayerAliveWithoutHealth(Database& save);
void MarkPlayerDead(Database& save);
// Closes the gaps between the items in the mail, when some lie beyond its last cell.
bool IsMailTooSmall(Database& save);
void FixMailContainerSize(Database& save);

}
