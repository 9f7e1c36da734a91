#pragma once
#include "game/core/IAwaited.h"
#include "game/core/IInitializable.h"
#include "game/services/consent/ConsentPolicy.h"

namespace services {

// Asks the player for his consent, before any service starts that could pass on what it knows of him.
class ConsentManager : public Component, public core::IInitializable, public core::IAwaited
{
public:
    // Raised when the consent's status is known at the start, and after each ShowPreferences.
    Event<> OnConsentStatusChangedEvent;

    void Initialize(Handler<> onInitialize) override;
    bool AsksPlayer() const override { return true; }
    TypeConsentStatus ConsentStatus() const { return consentStatus; }
    // Whether the law requires consent, given or not. Stands ready: nothing in the game uses it yet.
    bool IsConsentRequired() const { return consentStatus == TypeConsentStatus::Required || consentStatus == TypeConsentStatus::Obtained; }

    // Whether the player can change his choices. ShowPreferences opens the form for that, and calls `then` in every case, also after an error.
    bool ArePrivacyOptionsRequired() const { return _serviceConsentPolicy && _serviceConsentPolicy->ArePrivacyOptionsRequired(); }
    void ShowPreferences(Handler<> then);
    // Sets and stores the player's location. Set in the first frame, it counts for the question at the start, unless the look-up finds another one.
    void SetLocation(const ModelUserGeoLocation& location) { _providerUserGeoLocation->UpdateGeoLocation(location); }
    // Makes the next start ask again, when the player refused some time ago and the remote settings say so. Called when the service for advertisements is ready.
    void UpdateReset();

private:
    Routine StartUp(Handler<> onInitialize);
    Routine Request();
    Routine RequestPrivacyOptions(Handler<> then);
    Routine ResetWhenSettingsAreThere();
    void SetConsentStatus(TypeConsentStatus value);

    ConfigUserGeoLocation _configUserGeoLocation;
    ConfigConsentPolicy _configConsentPolicy;
    ConfigConsentPolicyTermsUse _configConsentPolicyTermsUse;
    Ref<windows::TermOfUsePopupView> termsOfUseDialog;

    std::unique_ptr<ProviderUserGeoLocation> _providerUserGeoLocation;
    std::unique_ptr<ServiceConsentPolicy> _serviceConsentPolicy;
    TypeConsentStatus consentStatus = TypeConsentStatus::Error;
};

}
