/*
 * Runs the question for consent when the game starts, and later the form for changing the choices
 * and the check whether to ask again. Initialize builds the look-up of the location and the
 * providers, then StartUp asks and calls onInitialize at the end. Results pass through
 * SetConsentStatus, which stores the status before it raises the event, so listeners read the new
 * one. The later calls work on the objects that Initialize has made.
 */
#include "game/services/consent/ConsentManager.h"
#include "engine/input/Device.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/services/consent/ConsentServices.h"
#include "game/windows/questions/TermOfUsePopupController.h"

namespace services {

COMPONENT(ConsentManager, _configUserGeoLocation, _configConsentPolicy, _configConsentPolicyTermsUse, termsOfUseDialog)

// ---------------------------------------------------------------- at the start

void ConsentManager::Initialize(Handler<> onInitialize)
{
    // Must be made first: the terms-of-use provider and the service below keep references to it.
    _providerUserGeoLocation = std::make_unique<ProviderUserGeoLocation>(_configUserGeoLocation);
    std::vector<std::unique_ptr<IProviderConsentPolicy>> providers;              // the first that can ask does so
    // Stands before the platform's provider, which accepts every country and would otherwise
    // always be chosen. After the player has confirmed, this one declines and the platform's gets
    // its turn.
    providers.push_back(std::make_unique<ConsentPolicyTermsUseProvider>("TermsUse", _configConsentPolicyTermsUse, termsOfUseDialog, *_providerUserGeoLocation));
    providers.push_back(std::make_unique<ProviderConsentPolicyPlatform>("Platform", _configConsentPolicy));
    _serviceConsentPolicy = std::make_unique<ServiceConsentPolicy>(*_providerUserGeoLocation, std::move(providers));
    Start(StartUp(onInitialize));
}
// Whatever fails here, the game starts.
Routine ConsentManager::StartUp(Handler<> onInitialize)
{
    for (int i = 0; i < 2; i++)
        co_await NextFrame();                            // so that the first lines of a test's script can change the outside services
    // Without a network nothing is asked, and consentStatus keeps its former value. A failure is
    // caught here, so that the two calls below still run.
    if (ThisDevice().network != Network::None)
        try { co_await Request(); }
        catch (...) { LogFailure(Life(), "asking for consent"); }
    ConsentPlatformResetService::Reset();
    onInitialize();
}
Routine ConsentManager::Request()
{
    // The location comes first, because the service finds no provider while the location is empty.
    co_await _providerUserGeoLocation->LoadUserLocationRemote();
    ResultConsentPolicy result;
    co_await _serviceConsentPolicy->Ask(&IProviderConsentPolicy::UpdateConsentInformation, result);
    // After an error the question isn't shown, the status stays as it was, and the event isn't
    // raised.
    if (result.ConsentStatus == TypeConsentStatus::Error)
        co_return;
    if (result.ConsentStatus != TypeConsentStatus::Obtained)
    {
        ConsentConsumerMediationService::SetHasUserConsent(true);
        ConsentConsumerMediationService::SetDoNotSell(false);
    }
    // Ask clears the result and chooses the provider anew, so nothing is left over from the update
    // above.
    co_await _serviceConsentPolicy->Ask(&IProviderConsentPolicy::RequestConsent, result);
    SetConsentStatus(result.ConsentStatus);
}
void ConsentManager::SetConsentStatus(TypeConsentStatus value)
{
    consentStatus = value;
    OnConsentStatusChangedEvent.Raise();
}

// ---------------------------------------------------------------- later

void ConsentManager::ShowPreferences(Handler<> then) { Start(RequestPrivacyOptions(then)); }
Routine ConsentManager::RequestPrivacyOptions(Handler<> then)
{
    ResultConsentPolicy result;
    try
    {
        // When no options are required, the current status is reported without a form. Before
        // Initialize there is no service, and the result keeps its Unknown.
        if (ArePrivacyOptionsRequired())
            co_await _serviceConsentPolicy->Ask(&IProviderConsentPolicy::ShowPrivacyOptions, result);
        else if (_serviceConsentPolicy)
            result.ConsentStatus = _serviceConsentPolicy->GetConsentStatus();
    }
    catch (...)
    {
        LogFailure(Life(), "showing the privacy options");
        result.ConsentStatus = TypeConsentStatus::Error;
    }
    // Stands after the catch, so that the status is set and `then` is called after a failure, too.
    SetConsentStatus(result.ConsentStatus);
    then();
}

void ConsentManager::UpdateReset() { Start(ResetWhenSettingsAreThere()); }
Routine ConsentManager::ResetWhenSettingsAreThere()
{
    Ref<config::RemoteManager> remote = core::Dependency::Get<config::RemoteManager>();
    co_await Until([remote] { return !remote || remote->HasFetched(); }); // without the remote settings the date of a refusal would be deleted
    // Needs the service that Initialize makes. The reset object is used for this one call; the
    // date it works with is in the stored preferences.
    ConsentPolicyResetService(*_serviceConsentPolicy).UpdateConsentReset();
}

}
