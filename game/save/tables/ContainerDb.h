#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"
#include "game/save/ContainerType.h"

namespace save {

// All containers that are saved: how many cells each has, and what it is for.
struct ContainerDb
{
    static void GetRecords(const std::function<void(Guid uuid, int size, ContainerType type)>& createMethod);
    // False when there is no such container. Stands ready: nothing in the game uses it yet.
    static bool GetRecord(const std::function<void(int size, ContainerType type)>& createMethod, const Guid& uuid);
    static void AddRecord(const Guid& uuid, int size, ContainerType type);
    static void UpdateRecord(const Guid& uuid, int size, ContainerType type);
    static void DeleteRecord(const Guid& uuid);
};

}
