#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

// Check whether the game can be played with a save. All throw a DatabaseError that says why not.
namespace save {

// Checks that this is a save of the game, and that the whole file can be read: otherwise damage would show only in the middle of the game.
void CheckDatabase(Database& save);
// Checks that the save still has all tables and columns of its copy, unless that is damaged itself. Must come before MakePlayable, which creates missing tables, but empty.
void CheckAgainstCopy(Database& save, const std::string& path);
// Brings the save up to date. Then all columns must exist, and the player must have pockets, equipment and mail.
void MakePlayable(Database& save);

}
