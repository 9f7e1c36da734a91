#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

// Check whether the game can be played with a save. Both throw a DatabaseError that says why not.
namespace save {

// Checks that this is a save of the game, and that the whole file can be read: otherwise damage would show only in the middle of the game.
void CheckDatabase(Database& save);
// Checks a save that has been brought up to date: all columns exist, and the player has pockets, equipment and mail.
void CheckPlayable(Database& save);

}
