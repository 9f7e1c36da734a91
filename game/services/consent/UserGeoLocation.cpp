/*
 * Keeps the player's country and region. The provider reads them from the device's preferences
 * when it is built, and a web look-up may replace them later. One JSON parser serves the stored
 * text and the server's answer, so both use the keys country and region. A new location goes
 * through UpdateGeoLocation, which changes the copy in memory and the stored one together.
 */
#include "game/services/consent/UserGeoLocation.h"
#include "engine/frame/Clock.h"
#include "engine/web/Request.h"
#include "game/core/Dependency.h"
#include "game/core/data/PrefsDataService.h"
#include "game/save/PP.h"

namespace services {

static ModelUserGeoLocation Parse(std::string_view text)
{
    std::optional<Json> json = Json::Parse(text);
    if (!json)
        return {};
    return {(*json)["country"].Text(), (*json)["region"].Text()};
}

ModelUserGeoLocation UserGeoLocationStorage::GetState() { return Parse(The<core::PrefsDataService>().GetString(save::PP::CONSENT_STATE_USER_LOCATION)); }
void UserGeoLocationStorage::SetState(const ModelUserGeoLocation& state) { The<core::PrefsDataService>().SetObject(save::PP::CONSENT_STATE_USER_LOCATION, state); }

ProviderUserGeoLocation::ProviderUserGeoLocation(ConfigUserGeoLocation config) : request(std::move(config.configUserGeoRequest)), userGeoLocation(UserGeoLocationStorage::GetState())
{
    // The default is held in memory only, so a later start doesn't mistake it for a location that
    // was looked up.
    if (userGeoLocation.IsEmpty())
        userGeoLocation = std::move(config.defaultUserGeoLocation);
}
void ProviderUserGeoLocation::UpdateGeoLocation(const ModelUserGeoLocation& location)
{
    userGeoLocation = location;
    UserGeoLocationStorage::SetState(location);
}

Routine ProviderUserGeoLocation::LoadUserLocationRemote()
{
    if (request.urlToLookupGeo.empty() || request.timeoutRequestMs <= 0)
        co_return;
    float seconds = float(request.timeoutRequestMs) / 1000;
    WebTransfer lookup = Send({.url = request.urlToLookupGeo, .timeout = seconds});
    // The loop keeps its own deadline, so the wait ends even if the transfer doesn't report its
    // timeout.
    for (double end = UnscaledTime() + seconds; !lookup.IsDone() && UnscaledTime() < end;)
        co_await NextFrame();
    if (!lookup.IsDone())
    {
        lookup.Stop();
        LogWarning("nobody tells where the player is");
        co_return;
    }
    if (lookup.Answer().result != WebResult::Success)
    {
        LogWarning("[WebRequest] " + lookup.Answer().error);
        co_return;
    }
    // A country without a region still counts; only an answer with neither is dropped.
    if (ModelUserGeoLocation found = Parse(lookup.Answer().body); !found.IsEmpty())
        UpdateGeoLocation(found);
}

}
