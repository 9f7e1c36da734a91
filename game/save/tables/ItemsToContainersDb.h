#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"

namespace save {

// What lies in each cell of each container. Every cell has a row; the item of an empty one is the empty identity.
struct ItemsToContainersDb
{
    // Container by container, cell by cell.
    static void GetRecords(const std::function<void(Guid container, int cellId, Guid item)>& createMethod);
    static void GetRecords(const std::function<void(Guid container, int cellId, Guid item)>& createMethod, const Guid& container);
    static void AddRecord(const Guid& container, int cellId, const Guid& item);
    // So many empty cells, from that one on. A row that was left there by something else gives way.
    static void AddRecords(const Guid& container, int firstCellId, int count);
    static void UpdateRecord(const Guid& container, int cellId, const Guid& item);
    static void DeleteRecord(const Guid& container, int cellId);
    // All cells of a container.
    static void DeletRecords(const Guid& container);
    static void DeleteEmptyCellRecords(const Guid& container);
};

}
