/*
 * Serves the player's values from a dictionary that is filled from the Player table at the first
 * use. Set and Delete change the dictionary at once and queue the matching statement, so a value
 * can be read back before the frame's commit. Clear empties it, and the next use loads it again.
 */
#include "game/save/PlayerDataDb.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"

namespace save {

Vector3 PlayerDataDb::GetVector3(const std::string& key, Vector3 defaultValue)
{
    const std::string* text = Find(key);
    // Only a text that was found can throw, so the handler may use the pointer.
    try { return text ? DataBaseManager::StringToVector3(*text) : defaultValue; }
    catch (const std::invalid_argument&) { core::LogUnreadable(key, *text, "place"); }
    return defaultValue;
}
void PlayerDataDb::SetVector3(const std::string& key, Vector3 value) { Set(key, DataBaseManager::Vector3ToString(value)); }

const std::string* PlayerDataDb::Find(const std::string& key)
{
    Load();
    auto found = dictionary.find(key);
    return found == dictionary.end() ? nullptr : &found->second;
}

void PlayerDataDb::Set(const std::string& key, std::string value)
{
    // Loading first matters: a later Load would clear the dictionary and lose the new value, whose
    // write is still queued.
    Load();
    if (The<DataBaseManager>().IsResting())
        return;
    The<DataBaseManager>().ExecuteCommand(setRecordFF.ToString(key, value));
    dictionary[key] = std::move(value);
}
void PlayerDataDb::Delete(const std::string& key)
{
    Load();
    // A key that isn't there queues no statement.
    if (!The<DataBaseManager>().IsResting() && dictionary.erase(key))
        The<DataBaseManager>().ExecuteCommand(deleteRecordFF.ToString(key));
}

void PlayerDataDb::Load()
{
    if (isLoaded || The<DataBaseManager>().IsResting())
        return;
    dictionary.clear();
    for (Row row : The<DataBaseManager>().ExecuteQueryCommand("SELECT Key, Value FROM Player"))
        if (!dictionary.emplace(row.Get<std::string>(0), row.Get<std::string>(1)).second)
            LogError("the player's \"" + row.Get<std::string>(0) + "\" is there twice; the first one counts");
    // Set before VersionFix, whose calls of Delete and SetVector3 come back to Load and would
    // otherwise load without end.
    isLoaded = true;
    VersionFix();
}
void PlayerDataDb::Clear()
{
    dictionary.clear();
    isLoaded = false;
    OnClear.Raise();
}

// Converts values that older versions stored in other ways, and deletes those that the game no longer needs.
void PlayerDataDb::VersionFix()
{
    for (const char* key : {"lsdid", "lsdid_started"})
        Delete(key);
    if (Has("pcy"))
    {
        // The old second coordinate becomes z: 3 and -2 give "3.00:0.00:-2.00". Both are read
        // before they are deleted, and without "pcy" the next load skips this.
        Vector3 position(GetFloat("pcx"), 0, GetFloat("pcy"));
        Delete("pcx");
        Delete("pcy");
        SetVector3(PP::PLAYER_CORP_POSITION, position);
    }
    if (Has("pca"))
    {
        Vector3 angles(0, GetFloat("pca"), 0);
        Delete("pca");
        SetVector3(PP::PLAYER_CORP_ROTATION, angles);
    }
    for (const char* key : {PP::NIGHT_DEFEAT_COUNT, "next_level", "next_exp", "next_energy", "next_energy_bed", "next_lvl_cap_id",
                            "last_started_lvl_cap_id", PP::IS_LEVEL_CAP_DEFENCE_AVAILABLE})
        Delete(key);
}

}
