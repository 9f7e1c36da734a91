#pragma once
#include "game/Game.h"

namespace save {

// The perks that the player owns, and those on offer.
struct PerquisitesDb
{
    static void GetRecords(const std::function<void(int perquisiteId, bool isOffer)>& processRecordCallback);
    static bool HasRecord(int perquisiteId);
    static void AddRecord(int perquisiteId, bool isOffer);
    static void UpdateRecord(int perquisiteId, bool isOffer);
    static void DeleteRecord(int perquisiteId);
    // Deletes all offers, or all perks that the player owns.
    static void DeleteRecordsOffered(bool isOffer);
};

}
