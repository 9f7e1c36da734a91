#pragma once
#include "game/Game.h"

// Where the player is: the law there decides whether he has to be asked for consent.
namespace services {

// A country and its region, as codes such as "DE" and "BY".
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
    ModelUserGeoLocation defaultUserGeoLocation;         // until a look-up has succeeded
    ConfigUserGeoRequest configUserGeoRequest;
};

// Stores the location on the device.
struct UserGeoLocationStorage
{
    // Empty when nothing is stored, or nothing that can be read.
    static ModelUserGeoLocation GetState();
    static void SetState(const ModelUserGeoLocation& state);
};

// Has the location of the last start at once, and looks up the present one when it is asked to.
class ProviderUserGeoLocation
{
public:
    explicit ProviderUserGeoLocation(ConfigUserGeoLocation config);
    const ModelUserGeoLocation& UserGeoLocation() const { return userGeoLocation; }
    // When that fails, the former location stays.
    Routine LoadUserLocationRemote();
    void UpdateGeoLocation(const ModelUserGeoLocation& location);

private:
    ConfigUserGeoRequest request;
    ModelUserGeoLocation userGeoLocation;
};

}
