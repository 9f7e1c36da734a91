#pragma once
#include "game/core/IAwaited.h"
#include "game/core/IInitializable.h"
#include "game/services/consent/ConsentPolicy.h"

namespace services {

// Asks the player for his consent, before any service starts that could pass on what it knows of him.
class ConsentManager : public Component, public core::IInitializable, public core::IAwaited
{
public:
    // Raised when the consent's status has been asked for.
    Event<> OnConsentStatusChangedEvent;

    void Initialize(Handler<> onInitialize) override;
    bool AsksPlayer() const override { return true; }
    TypeConsentStatus ConsentStatus() const { return consentStatus; }
    // Whether the law requires consent, given or not.
    bool IsConsentRequired() const { return consentStatus == TypeConsentStatus::Required || consentStatus == TypeConsentStatus::Obtained; }

    // Whether the player can change his choices, and the form in which he does. `then` is called whatever comes of it.
    bool ArePrivacyOptionsRequired() const { return _serviceConsentPolicy && _serviceConsentPolicy->ArePrivacyOptionsRequired(); }
    void ShowPreferences(Handler<> then);
    // Sets the player's location in place of the look-up. Set in the first frame, it counts for the game's start.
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
