#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"

namespace save {

// All stacks of items that are saved. ItemsToContainersDb knows the cells in which they lie.
struct ItemsDb
{
    static void GetRecords(const std::function<void(Guid uuid, int itemId, int amount, float durability)>& createMethod);
    // False when there is no such stack. Stands ready: nothing in the game uses it yet.
    static bool GetRecord(const std::function<void(int itemId, int amount, float durability)>& createMethod, const Guid& uuid);
    // Durability is a share of the whole, 0…1.
    static void AddRecord(const Guid& uuid, int itemId, int amount, float durabilityNormalized);
    static void UpdateRecord(const Guid& uuid, int amount, float durabilityNormalized);
    static void DeleteRecord(const Guid& uuid);
};

}
