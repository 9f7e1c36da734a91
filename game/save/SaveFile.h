#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

// The files of a save. SQLite's journal lies beside the save, and has to be moved and deleted with it: otherwise SQLite would write it into the next save.
// There is also a copy of the save, at most ten minutes old while the game is played, in case that the save is damaged.
// DataBaseManager calls these functions, and handles their errors.
namespace save {

std::string SavePath();
// Puts a loaded save in its place. Makes the save when there is none: from its copy, or else from the template for new games.
void MakeSave(const std::string& path);
// Puts a new save in the place of the former one. After an error the former one is unchanged, but the next start may find the new one complete, and use it.
void WriteSave(const std::string& path, std::string_view bytes);
// Writes a save of another game, which takes the place of the present one, and of its copy, when MakeSave is called next.
void LoadSave(const std::string& path, std::string_view bytes);
// Begins to write the copy. The game goes on while the disk works.
void CopySave(const std::string& path, std::string bytes);
// Waits until the copy is written. False when that has failed, or none was begun.
bool FinishCopy();
std::string CopyOf(const std::string& path);
bool HasCopy(const std::string& path);
void DeleteSave(const std::string& path);
// Renames a save that can't be used, and returns its new name.
std::string PutSaveAside(const std::string& path);

}
