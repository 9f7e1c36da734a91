#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

// Whether the game can be played with a save. Both throw a DatabaseError that says why not.
namespace save {

// It is a save of this game, and every page of the file is whole: damage shows here, and not in the middle of the game.
void CheckDatabase(Database& save);
// Once it is up to date: the player has pockets, something to wear, and a mail.
void CheckPlayable(Database& save);

}
