#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"

namespace save {

// What lies in each cell of each container. Every cell has a row; the item of an empty cell is the empty Guid.
struct ItemsToContainersDb
{
    // Sorted by containers, and then by cells.
    static void GetRecords(const std::function<void(Guid container, int cellId, Guid item)>& createMethod);
    static void GetRecords(const std::function<void(Guid container, int cellId, Guid item)>& createMethod, const Guid& container);
    static void AddRecord(const Guid& container, int cellId, const Guid& item);
    // Adds `count` empty cells, from `firstCellId` on. They replace rows that are left there.
    static void AddRecords(const Guid& container, int firstCellId, int count);
    static void UpdateRecord(const Guid& container, int cellId, const Guid& item);
    static void DeleteRecord(const Guid& container, int cellId);
    // Deletes all cells of a container.
    static void DeletRecords(const Guid& container);
    static void DeleteEmptyCellRecords(const Guid& container);
};

}
