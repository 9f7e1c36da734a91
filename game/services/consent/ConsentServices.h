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
    static DateTime TimeConsentReject();                 // the smallest date when there was none
    static void SetTimeConsentReject(DateTime value);
    bool CooldownAvailable() const;
    ServiceConsentPolicy& _serviceConsentPolicy;
};

enum class VersionComparisonResult { Lesser = -1, Equal, Greater };

// For platforms where apps need a permission to track the player. This one isn't such a platform, so only tests use it.
struct ATTProvider
{
    // Compares versions such as 1.10 and 1.2-beta3. A beta comes before its version.
    static VersionComparisonResult CompareVersions(std::string_view versionA, std::string_view versionB);
};

// Clears the answers that a consent platform has left on the device, when the law doesn't apply to the player.
struct ConsentPlatformResetService
{
    static void Reset();
};

}
