#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

// The save as a file. SQLite's journal lies beside it and belongs to it: left behind, it would be rolled back into the next save.
// So does a copy of it that is at most some minutes old, in case that the device spoils the file.
// DataBaseManager writes into it, and knows what to do when that fails.
namespace save {

std::string SavePath();
// Unless there is one: from the copy, or for a new game as it was shipped.
void MakeSave(const std::string& path);
// In the place of the former one, if any. After an error that one is as it was, but the next start may find the new one complete, and take it.
void WriteSave(const std::string& path, std::string_view bytes);
// Begins to write the copy. The disk may take its time: the game goes on.
void CopySave(const std::string& path, std::string bytes);
// Waits for that, and says whether it could.
bool FinishCopy();
bool HasCopy(const std::string& path);
void DeleteSave(const std::string& path);
// Keeps a save that can't be used under another name, which it gives.
std::string PutSaveAside(const std::string& path);

}
