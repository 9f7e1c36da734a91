/*
 * Passes events, profile values and the on/off switch to a fixed list of analytics providers,
 * which the constructor fills and this object owns. Events first go through the block list of the
 * remote settings; TellAll then hands the call to the providers in the order in which they were
 * added.
 */
#include "game/services/analytics/AnalyticsController.h"
#include "engine/outside/Outside.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/services/analytics/Providers.h"

namespace services {

AnalyticsController::AnalyticsController(Ref<CloudAppManager> cloudAppManager)
{
    providers.push_back(std::make_unique<CloudAnalyticsProvider>(cloudAppManager));
    providers.push_back(std::make_unique<ProfileAnalyticsProvider>());
    Outside().attribution->Start({.logsPurchases = true, .logsSubscriptions = true, .logsRevenue = true});
}

template<class Call> void AnalyticsController::TellAll(const Call& call)
{
    // The try stands inside the loop, so a provider that throws is logged and the next one is
    // still told; the exception never reaches the game code that reported.
    for (const std::unique_ptr<core::IAnalyticsProvider>& provider : providers)
        try { call(*provider); }
        catch (...) { LogFailure(LifeMark{}, "analytics"); }
}

// Looked up for each event, so a changed list counts from the next event on.
static bool IsBlocked(std::string_view name) { return The<config::RemoteConfig>().Analytics.Get()->IsEventBlocked(name); }

void AnalyticsController::SendEvent(std::string_view name)
{
    if (!IsBlocked(name))
        TellAll([&](core::IAnalyticsProvider& provider) { provider.SendEvent(name); });
}
void AnalyticsController::SendEvent(std::string_view name, const core::ParameterMap& parameters)
{
    if (!IsBlocked(name))
        TellAll([&](core::IAnalyticsProvider& provider) { provider.SendEvent(name, parameters); });
}
void AnalyticsController::ReportProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType attributeType)
{
    // The block list holds names of events and isn't asked for profile values.
    TellAll([&](core::IAnalyticsProvider& provider) { provider.SendProfile(key, value, attributeType); });
}
void AnalyticsController::SetEnabled(bool enabled)
{
    TellAll([&](core::IAnalyticsProvider& provider) { provider.SetEnabled(enabled); });
}

}
