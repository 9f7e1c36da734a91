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
        int Level = 0;                          // the player's level from which on it can be entered
        bool Disabled = false;
        int OpenTimer = 0;                      // seconds for which a temporary place stays
        int RefreshTime = 0;                    // hours after midnight until it is back
        int CooldownTimer = 0;                  // or else: seconds until it is back
        int RefreshEnergy = 0;
        bool OfflineAccess = false;
        int Priority = 0;                       // of the message that it can be entered
        std::vector<Point> Points;              // where it may stand
        std::vector<int> Resources, Items, Enemies; // ids of what the map shows of the place before a trip
    };

    // What a distance on the map costs.
    double DistanceToEnergyFactor = 0;
    double DistanceToWalkFactor = 0;            // seconds
    double DistanceToRunFactor = 0;
    std::vector<StageModel> Locations;

    // Takes over another map. False for one on which nobody could travel.
    bool Apply(const MapModel& source);
};

}
