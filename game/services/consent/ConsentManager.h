#pragma once
#include "game/core/IAwaited.h"
#include "game/core/IInitializable.h"
#include "game/services/consent/ConsentPolicy.h"

namespace services {

// Asks before the game tells others about the player: it settles that before anything else that could has started.
class ConsentManager : public Component, public core::IInitializable, public core::IAwaited
{
public:
    // After each change of the next two.
    Event<> OnConsentStatusChangedEvent;

    void Initialize(Handler<> onInitialize) override;
    bool AsksPlayer() const override { return true; }
    TypeConsentStatus ConsentStatus() const { return consentStatus; }
    // Whether the law asks for it, answered or not.
    bool IsConsentRequired() const { return consentStatus == TypeConsentStatus::Required || consentStatus == TypeConsentStatus::Obtained; }

    // Whether there are choices that the player can look at again, and showing them. It calls back, however that ended.
    bool ArePrivacyOptionsRequired() const { return _serviceConsentPolicy && _serviceConsentPolicy->ArePrivacyOptionsRequired(); }
    void ShowPreferences(Handler<> then);
    // As if a look-up had told. Before the first frame has ended, it counts at the start.
    void SetLocation(const ModelUserGeoLocation& location) { _providerUserGeoLocation->UpdateGeoLocation(location); }
    // Whoever has refused is asked again after some time, if the remote settings say so. For the advertisements' service, when it is ready.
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
