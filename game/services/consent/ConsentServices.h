#pragma once
#include "engine/base/DateTime.h"
#include "game/services/ConsentStatus.h"
#include "game/Game.h"

namespace services {

class ServiceConsentPolicy;

// What the advertisements' service knows of the player's consent.
struct ConsentConsumerMediationService
{
    static bool IsUserConsentSet();
    static bool HasUserConsent();
    static void SetHasUserConsent(bool value);
    static void SetDoNotSell(bool value);
    static ConsentAcceptStatus GetStatusConsentAccept();
};

// Forgets a refusal after as many days as the remote settings say, so that the next start asks again. Below one day it never does.
class ConsentPolicyResetService
{
public:
    explicit ConsentPolicyResetService(ServiceConsentPolicy& policy) : _serviceConsentPolicy(policy) {}
    void UpdateConsentReset();

private:
    static TimeSpan Cooldown();
    static DateTime TimeConsentReject();                 // none: the smallest date
    static void SetTimeConsentReject(DateTime value);
    bool CooldownAvailable() const;
    ServiceConsentPolicy& _serviceConsentPolicy;
};

enum class VersionComparisonResult { Lesser = -1, Equal, Greater };

// For platforms that ask before anybody may follow the player from app to app. This one doesn't.
struct ATTProvider
{
    // Like 1.10 or 1.2-beta3; a beta comes before its version.
    static VersionComparisonResult CompareVersions(std::string_view versionA, std::string_view versionB);
};

// Clears what a consent platform has left on the device where its rules don't hold.
struct ConsentPlatformResetService
{
    static void Reset();
};

}
