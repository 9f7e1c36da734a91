/*
 * Passes values for the player's profile to the analytics provider that is registered at the
 * moment of the call, and sends the starting values of a new player. The constants of the header
 * all end in Report, which does nothing without a provider. The two consent reporters first turn a
 * status into a text.
 */
#include "game/services/analytics/PlayerProperties.h"
#include "engine/outside/Outside.h"
#include "game/core/Dependency.h"

namespace services {

void PlayerProperties::Report(const char* key, const core::ProfileValue& value, core::ProfileAttributeType type)
{
    if (Ref<core::IAnalyticsProvider> analytics = core::Dependency::Get<core::IAnalyticsProvider>())
        analytics->SendProfile(key, value, type);
}

void PlayerProperties::ReportDefaultProperties()
{
    ReportGraphicsDeviceName(Outside().device.graphics);
    ReportOSVersionName(Outside().device.system);
    ReportLevel(1);
    ReportPayingSegment("NonPayers");
    ReportBunkerLevel(1);
    // This and the next are counters: the 0 goes out as an amount to add, not as a new value.
    ReportDeath(0);
    ReportPurchaseHcSpent(0);
    ReportHasPurchaseHcShop(false);
    ReportReview(false);
    ReportPurchase(false);
    ReportTutorFinish(false);
}

// The names must stand in the order of the enumeration's numbers: number 1 gives the second name.
// A number beyond the list gives an empty text, and so does a negative one, which becomes huge as
// a size_t.
template<size_t count, class Status> static const char* NameIn(const char* const (&names)[count], Status status)
{
    return size_t(status) < count ? names[size_t(status)] : "";
}
void PlayerProperties::ReportMediationConsent(ConsentAcceptStatus status)
{
    static constexpr Text report{"mediation_consent"};
    report(NameIn({"yes", "no", "no_value_set"}, status));
}
void PlayerProperties::ReportGdprConsent(TypeConsentStatus status)
{
    static constexpr Text report{"gdpr_consent"};
    report(NameIn({"error", "unknown", "not_required", "required", "obtained"}, status));
}

}
