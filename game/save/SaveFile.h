#pragma once
#include "game/Game.h"

// The save as a file. SQLite's journal lies beside it and belongs to it: left behind, it would be rolled back into the next save.
namespace save {

std::string SavePath();
// A new game's save, as it was shipped.
void CopyTemplate(const std::string& path);
void DeleteSave(const std::string& path);
// Keeps a save that can't be used under another name, which it gives.
std::string PutSaveAside(const std::string& path);
// Puts a finished save in the place of a closed one.
void ReplaceSave(const std::string& path, const std::string& with);

}
