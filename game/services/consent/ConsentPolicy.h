#pragma once
#include "engine/outside/ConsentForms.h"
#include "game/services/ConsentStatus.h"
#include "game/services/consent/UserGeoLocation.h"

namespace windows { class TermOfUsePopupController; class TermOfUsePopupView; }

namespace services {

struct ResultConsentPolicy
{
    std::string KeyProvider;                             // the provider that has asked; empty: none
    TypeConsentStatus ConsentStatus = TypeConsentStatus::Unknown;
    int ErrorCode = 0;
    std::string ErrorMessage;
};

// Asks for consent in some way. Each routine ends when that is over, and writes the outcome into `result`.
struct IProviderConsentPolicy
{
    virtual ~IProviderConsentPolicy() = default;
    virtual bool CanProvideConsentFlow(const ModelUserGeoLocation& location) const = 0;
    virtual Routine UpdateConsentInformation(ResultConsentPolicy& result) = 0;
    virtual Routine RequestConsent(ResultConsentPolicy& result) = 0;
    virtual Routine ShowPrivacyOptions(ResultConsentPolicy& result) = 0;
    virtual TypeConsentStatus GetConsentStatus() const = 0;
    virtual bool ArePrivacyOptionsRequired() const = 0;
    virtual void ResetUserConsent() = 0;
};

struct ConfigConsentPolicy { bool tagForUnderAgeOfConsent = false; };

// Asks with the forms of the platform's service, which decides itself whether the law requires one.
class ProviderConsentPolicyPlatform : public Mortal, public IProviderConsentPolicy
{
public:
    ProviderConsentPolicyPlatform(std::string keyProvider, ConfigConsentPolicy config) : _keyProvider(std::move(keyProvider)), _configConsentPolicy(config) {}

    bool CanProvideConsentFlow(const ModelUserGeoLocation&) const override { return true; }
    Routine UpdateConsentInformation(ResultConsentPolicy& result) override;
    Routine RequestConsent(ResultConsentPolicy& result) override;
    Routine ShowPrivacyOptions(ResultConsentPolicy& result) override;
    TypeConsentStatus GetConsentStatus() const override;
    bool ArePrivacyOptionsRequired() const override;
    void ResetUserConsent() override;

private:
    static constexpr float Patience = 10;                // seconds in which the service must answer; the player may take any time
    IConsentForms::Answer NewAnswer();
    Routine WaitForAnswer(ResultConsentPolicy& result);

    std::string _keyProvider;
    ConfigConsentPolicy _configConsentPolicy;
    int asked = 0;                                       // number of the last question; answers to earlier ones are ignored
    bool isAnswered = false;
    std::optional<ConsentFormError> error;
};

// The countries where the game shows its own dialog, as codes like "DE".
struct ConfigConsentPolicyTermsUse { std::vector<std::string> _countries; };

// Asks the player to confirm the terms of use. When he has, the platform's forms are used from then on.
class ConsentPolicyTermsUseProvider : public IProviderConsentPolicy
{
public:
    ConsentPolicyTermsUseProvider(std::string keyProvider, ConfigConsentPolicyTermsUse config, Ref<windows::TermOfUsePopupView> dialog, ProviderUserGeoLocation& location);
    ~ConsentPolicyTermsUseProvider() override;

    bool CanProvideConsentFlow(const ModelUserGeoLocation& location) const override;
    Routine UpdateConsentInformation(ResultConsentPolicy& result) override;
    Routine RequestConsent(ResultConsentPolicy& result) override;
    // Never called, since options are never required.
    Routine ShowPrivacyOptions(ResultConsentPolicy& result) override;
    TypeConsentStatus GetConsentStatus() const override;
    bool ArePrivacyOptionsRequired() const override { return false; }
    // Does nothing: the player has confirmed once and for all.
    void ResetUserConsent() override {}

private:
    std::string _keyProvider;
    ConfigConsentPolicyTermsUse _configConsentPolicyTermsUse;
    Ref<windows::TermOfUsePopupView> _dialogController;
    ProviderUserGeoLocation& _providerUserGeoLocation;
    std::unique_ptr<windows::TermOfUsePopupController> dialog;
};

// Passes each question to the first provider that can ask in the player's country.
class ServiceConsentPolicy
{
public:
    ServiceConsentPolicy(const ProviderUserGeoLocation& location, std::vector<std::unique_ptr<IProviderConsentPolicy>> providers)
        : _providerUserGeoLocation(location), _providersConsent(std::move(providers)) {}

    using Step = Routine (IProviderConsentPolicy::*)(ResultConsentPolicy& result);
    // Without a provider the status is Unknown.
    Routine Ask(Step step, ResultConsentPolicy& result);
    TypeConsentStatus GetConsentStatus() const;
    bool ArePrivacyOptionsRequired() const;
    // Makes all providers forget the player's answers.
    void ResetUserConsent();

private:
    IProviderConsentPolicy* FindProvider() const;
    const ProviderUserGeoLocation& _providerUserGeoLocation;
    std::vector<std::unique_ptr<IProviderConsentPolicy>> _providersConsent;
};

}
