/*
 * Holds small services around consent: the flags for advertisements, the decision to ask a
 * refusing player again, the comparison of versions, and the clearing of consent data on the
 * device. The flags are kept by the advertising service and the date of the refusal in the stored
 * preferences, so nothing is remembered here. UpdateConsentReset joins the first two: it reads the
 * flag, compares the date with the remote setting and resets the providers when the time is over.
 */
#include "game/services/consent/ConsentServices.h"
#include "engine/frame/Clock.h"
#include "engine/outside/Outside.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/times/Age.h"
#include "game/save/PP.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/consent/ConsentPolicy.h"

namespace services {

// ---------------------------------------------------------------- advertisements

static IAdvertising& Advertisements() { return *Outside().advertising; }

bool ConsentConsumerMediationService::IsUserConsentSet() { return Advertisements().Consent().has_value(); }
// A consent that isn't set counts as none; use GetStatusConsentAccept to tell it from a refusal.
bool ConsentConsumerMediationService::HasUserConsent() { return Advertisements().Consent().value_or(false); }
void ConsentConsumerMediationService::SetHasUserConsent(bool value) { Advertisements().SetConsent(value); }
void ConsentConsumerMediationService::SetDoNotSell(bool value) { Advertisements().SetDoNotSell(value); }
ConsentAcceptStatus ConsentConsumerMediationService::GetStatusConsentAccept()
{
    return !IsUserConsentSet() ? ConsentAcceptStatus::NotSet : HasUserConsent() ? ConsentAcceptStatus::Accepted : ConsentAcceptStatus::Rejected;
}

// ---------------------------------------------------------------- asking again

TimeSpan ConsentPolicyResetService::Cooldown() { return TimeSpan::FromDays(The<config::RemoteConfig>().ConsentDelayDays.Get()); }
DateTime ConsentPolicyResetService::TimeConsentReject() { return core::GetPast(The<core::PrefsDataService>(), save::PP::CONSENT_STATE_TOU_DATE, {}, DeviceTime().ToLocal()); }
void ConsentPolicyResetService::SetTimeConsentReject(DateTime value) { The<core::PrefsDataService>().SetDateTime(save::PP::CONSENT_STATE_TOU_DATE, value); }

// Whether the player has refused: he was asked, but there is no consent.
bool ConsentPolicyResetService::CooldownAvailable() const
{
    // A setting below one day, such as 0, turns the repeated question off.
    return Cooldown() >= TimeSpan::FromDays(1) && !ConsentConsumerMediationService::HasUserConsent() && _serviceConsentPolicy.GetConsentStatus() == TypeConsentStatus::Obtained;
}
// Needs several calls to take effect. With a cooldown of 30 days, the first call after a refusal
// stores the current time, calls in the next 30 days change nothing, and the first one after that
// removes the date and resets the consent. DateTime::Min() stands for no date.
void ConsentPolicyResetService::UpdateConsentReset()
{
    DateTime rejected = TimeConsentReject(), now = DeviceTime().ToLocal();
    // When the player has consented or the setting is off, an old date is removed, so that a later
    // refusal starts a full cooldown of its own.
    if (!CooldownAvailable())
    {
        if (rejected != DateTime::Min())
            SetTimeConsentReject(DateTime::Min());
        return;
    }
    if (rejected == DateTime::Min())
        return SetTimeConsentReject(now);
    if (now - rejected < Cooldown())
        return;
    // Removed together with the consent, or the next refusal would be measured from the old date.
    SetTimeConsentReject(DateTime::Min());
    AnalyticsHelper::Settings::reset_ump_cooldown("auto");
    _serviceConsentPolicy.ResetUserConsent();
}

// ---------------------------------------------------------------- versions

VersionComparisonResult ATTProvider::CompareVersions(std::string_view versionA, std::string_view versionB)
{
    // "1.2.0-beta3" becomes the pieces 1, 2 and the beta 3, while "1.2" has the same pieces and
    // the beta INT_MAX, so the beta is Lesser. Pieces are compared as numbers, which puts 1.10
    // after 1.9.
    struct Version
    {
        explicit Version(std::string_view text)
        {
            constexpr std::string_view mark = "-beta";
            size_t end = text.find(mark);
            // Without the mark, `end` is npos and the whole text is split. A piece that isn't a
            // number counts as 0.
            for (const std::string& piece : Split(text.substr(0, end), '.'))
                pieces.push_back(ParseInt(piece).value_or(0));
            while (!pieces.empty() && pieces.back() == 0)
                pieces.pop_back();                       // 1.2 is 1.2.0
            if (end != std::string_view::npos)
                beta = ParseInt(text.substr(end + mark.size())).value_or(0);
        }
        std::vector<int> pieces;
        int beta = INT_MAX;                              // a version comes after its betas
        // Compares the fields in the order of their declaration, so `pieces` must stay before
        // `beta`: the beta decides only between equal pieces.
        auto operator<=>(const Version&) const = default;
    };
    auto order = Version(versionA) <=> Version(versionB);
    return order < 0 ? VersionComparisonResult::Lesser : order > 0 ? VersionComparisonResult::Greater : VersionComparisonResult::Equal;
}

// ---------------------------------------------------------------- data of consent platforms

void ConsentPlatformResetService::Reset()
{
    IDevicePreferences& device = *Outside().preferences;
    // Data is cleared only where this entry is 0, the mark of the consent framework that the GDPR
    // doesn't apply.
    if (device.GetInt("IABTCF_gdprApplies") != 0)
        return;
    // One empty text is enough to stop. As the loop below empties all six, a second call changes
    // nothing until they are filled again.
    for (const char* text : {"IABTCF_TCString", "IABTCF_PurposeConsents", "IABTCF_PurposeLegitimateInterests", "IABTCF_VendorConsents", "IABTCF_VendorLegitimateInterests",
                             "IABTCF_SpecialFeaturesOptIns"})
        if (device.GetString(text).empty())
            return;
    for (const char* number : {"IABTCF_CmpSdkVersion", "IABTCF_PolicyVersion"})
        device.SetInt(number, 0);
    // Clears the six texts checked above and also the publisher's country, which isn't part of the
    // check.
    for (const char* text : {"IABTCF_PublisherCC", "IABTCF_TCString", "IABTCF_PurposeConsents", "IABTCF_PurposeLegitimateInterests", "IABTCF_VendorConsents",
                             "IABTCF_VendorLegitimateInterests", "IABTCF_SpecialFeaturesOptIns"})
        device.SetString(text, "");
}

}
