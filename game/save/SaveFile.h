#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

// The save as a file. SQLite's journal lies beside it and belongs to it: left behind, it would be rolled back into the next save.
// So does a copy of it from when the player has last arrived somewhere, in case that the device spoils the file.
// DataBaseManager writes into it, and knows what to do when that fails.
namespace save {

std::string SavePath();
// From the copy, or for a new game as it was shipped.
void MakeSave(const std::string& path);
// In the place of one that is closed, or for the first time.
void WriteSave(const std::string& path, std::string_view bytes);
void CopySave(const std::string& path, const Database& open);
bool HasCopy(const std::string& path);
void DeleteSave(const std::string& path);
// Keeps a save that can't be used under another name, which it gives.
std::string PutSaveAside(const std::string& path);
// Puts a finished save in the place of a closed one.
void ReplaceSave(const std::string& path, const std::string& with);

}
