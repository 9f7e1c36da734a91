#pragma once
#include <string>
#include <vector>

namespace config {

// The places of the world map.
struct MapModel
{
    struct StageModel
    {
        struct Point { int id = 0; float x = 0, y = 0; };

        int StageId = 0;
        int Level = 0;                          // of the player, from which on it can be entered
        bool Disabled = false;
        int OpenTimer = 0;                      // seconds that a passing place stays
        int RefreshTime = 0;                    // hours after midnight until it is back
        int CooldownTimer = 0;                  // or seconds
        int RefreshEnergy = 0;
        bool OfflineAccess = false;
        int Priority = 0;                       // of the news that it can be entered
        std::vector<Point> Points;              // where it may stand
        std::vector<int> Resources, Items, Enemies; // shown before a trip, most of the first
    };

    // Of a distance on the map.
    double DistanceToEnergyFactor = 0;
    double DistanceToWalkFactor = 0;            // seconds
    double DistanceToRunFactor = 0;
    std::vector<StageModel> Locations;

    // Refuses a map on which nobody could travel.
    bool Apply(const MapModel& source);
};

}
