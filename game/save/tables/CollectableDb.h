/*
 * Offers the stored orders through static functions without any state; an update takes all values
 * of an order, not just the changed ones, and finds it by its uuid.
 */
#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"

namespace save {

// The orders that the player fills, see orders::Collectable.
struct CollectableDb
{
    static void GetRecords(const std::function<void(Guid uuid, Guid container, int receiptId, int status, int count)>& createMethod);
    static void AddRecord(const Guid& uuid, const Guid& container, int receiptId, int status, int count);
    static void UpdateRecord(const Guid& uuid, const Guid& container, int receiptId, int status, int count);
    static void DeleteRecord(const Guid& uuid);
};

}
