#pragma once
#include "game/Game.h"

// What others may know of the player: who has to be asked, who asks, and what came of it.
namespace services {

// Where somebody is, as far as the law cares: codes such as "DE" and "BY".
struct ModelUserGeoLocation
{
    std::string country, region;
    bool IsEmpty() const { return country.empty() && region.empty(); }
};
struct ConfigUserGeoRequest
{
    std::string urlToLookupGeo;                          // answers {"country": "DE", "region": "BY"}; empty: nobody is asked
    int timeoutRequestMs = 3000;
};
struct ConfigUserGeoLocation
{
    ModelUserGeoLocation defaultUserGeoLocation;         // until somebody has told
    ConfigUserGeoRequest configUserGeoRequest;
};

// Keeps it on the device.
struct UserGeoLocationStorage
{
    // Empty when nothing is stored that could be read.
    static ModelUserGeoLocation GetState();
    static void SetState(const ModelUserGeoLocation& state);
};

// Knows at once where the player was at the last start, and looks it up anew when it is asked to.
class ProviderUserGeoLocation
{
public:
    explicit ProviderUserGeoLocation(ConfigUserGeoLocation config);
    const ModelUserGeoLocation& UserGeoLocation() const { return userGeoLocation; }
    // Whatever goes wrong, the former one stays.
    Routine LoadUserLocationRemote();
    void UpdateGeoLocation(const ModelUserGeoLocation& location);

private:
    ConfigUserGeoRequest request;
    ModelUserGeoLocation userGeoLocation;
};

}
