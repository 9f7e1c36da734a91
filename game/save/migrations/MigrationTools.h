#pragma once
#include "engine/storage/Database.h"
#include "game/save/Column.h"

// What migrations are made of. They use only the connection that they are given.
namespace save {

inline bool HasTable(Database& save, std::string_view name) { return Scalar<int>(save, "SELECT COUNT(*) FROM sqlite_master WHERE name = ?", name) != 0; }
inline bool HasIndex(Database& save, std::string_view name) { return Scalar<int>(save, "SELECT COUNT(*) FROM sqlite_master WHERE type = 'index' AND name = ?", name) != 0; }
inline bool HasColumn(Database& save, std::string_view table, std::string_view name)
{
    return Scalar<int>(save, "SELECT COUNT(*) FROM pragma_table_info(?) WHERE name = ? COLLATE NOCASE", table, name) != 0;
}

// The player's values, of which each key has one.
template<class T> std::optional<T> PlayerValue(Database& save, std::string_view key) { return Scalar<T>(save, "SELECT Value FROM Player WHERE Key = ?", key); }
// A whole number in whatever form it stands there: "10.5" is 10, and "True" 1. Nothing when it is none.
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

// ---- the longer ones
// Home comes from the player's values of that time.
void AddLocations(Database& save);
// Storages whose furniture is gone. What lies in them comes by mail.
bool HasLostStorages(Database& save);
void RemoveNonexistentStorages(Database& save);
void FixQuestsRecord(Database& save);
void NameQuests(Database& save);
void SetBunkerInitLevel(Database& save);
void MoveTimers(Database& save);
// The old mine's cart becomes a container that refills.
std::optional<std::string> OldTrolley(Database& save);
void RestoreOldMineTrolley(Database& save);
bool IsPlayerAliveWithoutHealth(Database& save);
void MarkPlayerDead(Database& save);
// Things in the mail beyond its last cell move up.
bool IsMailTooSmall(Database& save);
void FixMailContainerSize(Database& save);

}
