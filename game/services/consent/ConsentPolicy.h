#pragma once
#include "engine/outside/ConsentForms.h"
#include "game/services/ConsentStatus.h"
#include "game/services/consent/UserGeoLocation.h"

namespace windows { class TermOfUsePopupController; class TermOfUsePopupView; }

namespace services {

struct ResultConsentPolicy
{
    std::string KeyProvider;                             // who asked; empty: nobody had to
    TypeConsentStatus ConsentStatus = TypeConsentStatus::Unknown;
    int ErrorCode = 0;
    std::string ErrorMessage;
};

// Somebody who can ask for consent. Its steps go on until they are over, and leave what came of them.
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

// The service that brings the forms of the law. It decides by itself whether one is needed.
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
    static constexpr float Patience = 10;                // seconds that the service may be silent; the player may take any time
    IConsentForms::Answer NewAnswer();
    Routine WaitForAnswer(ResultConsentPolicy& result);

    std::string _keyProvider;
    ConfigConsentPolicy _configConsentPolicy;
    int asked = 0;                                       // answers to earlier questions come too late
    bool isAnswered = false;
    std::optional<ConsentFormError> error;
};

// The countries of the game's own dialog, as the look-up calls them.
struct ConfigConsentPolicyTermsUse { std::vector<std::string> _countries; };

// Asks once for the terms of use. From then on the player belongs to the platform's forms.
class ConsentPolicyTermsUseProvider : public IProviderConsentPolicy
{
public:
    ConsentPolicyTermsUseProvider(std::string keyProvider, ConfigConsentPolicyTermsUse config, Ref<windows::TermOfUsePopupView> dialog, ProviderUserGeoLocation& location);
    ~ConsentPolicyTermsUseProvider() override;

    bool CanProvideConsentFlow(const ModelUserGeoLocation& location) const override;
    Routine UpdateConsentInformation(ResultConsentPolicy& result) override;
    Routine RequestConsent(ResultConsentPolicy& result) override;
    // Nobody asks for them: they are never required.
    Routine ShowPrivacyOptions(ResultConsentPolicy& result) override;
    TypeConsentStatus GetConsentStatus() const override;
    bool ArePrivacyOptionsRequired() const override { return false; }
    // What was confirmed stays so.
    void ResetUserConsent() override {}

private:
    std::string _keyProvider;
    ConfigConsentPolicyTermsUse _configConsentPolicyTermsUse;
    Ref<windows::TermOfUsePopupView> _dialogController;
    ProviderUserGeoLocation& _providerUserGeoLocation;
    std::unique_ptr<windows::TermOfUsePopupController> dialog;
};

// Gives each question to the first provider that is there for the player's country. It is chosen anew each time.
class ServiceConsentPolicy
{
public:
    ServiceConsentPolicy(const ProviderUserGeoLocation& location, std::vector<std::unique_ptr<IProviderConsentPolicy>> providers)
        : _providerUserGeoLocation(location), _providersConsent(std::move(providers)) {}

    using Step = Routine (IProviderConsentPolicy::*)(ResultConsentPolicy& result);
    // Without a provider the status is unknown.
    Routine Ask(Step step, ResultConsentPolicy& result);
    TypeConsentStatus GetConsentStatus() const;
    bool ArePrivacyOptionsRequired() const;
    // All of them forget.
    void ResetUserConsent();

private:
    IProviderConsentPolicy* FindProvider() const;
    const ProviderUserGeoLocation& _providerUserGeoLocation;
    std::vector<std::unique_ptr<IProviderConsentPolicy>> _providersConsent;
};

}
