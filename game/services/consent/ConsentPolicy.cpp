/*
 * Carries out the question for consent in two ways, with the platform's forms or with the game's
 * own dialog for the terms of use, and chooses between them by the player's location.
 * ServiceConsentPolicy looks for the provider anew at each call, so the choice can change as soon
 * as the terms are confirmed. The platform's answers come through callbacks, which the routines
 * await frame by frame; the confirmation of the terms is kept in the stored preferences.
 */
#include "game/services/consent/ConsentPolicy.h"
#include "engine/frame/Clock.h"
#include "engine/outside/Outside.h"
#include "game/core/Dependency.h"
#include "game/core/data/PrefsDataService.h"
#include "game/save/PP.h"
#include "game/windows/questions/TermOfUsePopupController.h"

namespace services {

// ---------------------------------------------------------------- the platform's forms

static IConsentForms& Forms() { return *Outside().consentForms; }

// Starts a new question. It runs before the call to the forms that takes its result, so an answer
// given during that call is kept, and WaitForAnswer then ends without waiting a frame.
IConsentForms::Answer ProviderConsentPolicyPlatform::NewAnswer()
{
    isAnswered = false;
    error.reset();
    // Each callback carries the number of its question. If question 1 runs out of time, `asked`
    // becomes 2, and a late answer with the number 1 is dropped; the next question gets 3.
    return {this, [this, question = ++asked](const ConsentFormError* answer) {
        if (question != asked)
            return;
        isAnswered = true;
        if (answer)
            error = *answer;
    }};
}
Routine ProviderConsentPolicyPlatform::WaitForAnswer(ResultConsentPolicy& result)
{
    // Time counts only while no form is shown, but it isn't set back by one: 4 seconds before a
    // form and 6 after it use up the 10, however long the form was open.
    for (float silent = 0; !isAnswered; silent += Forms().IsFormShown() ? 0 : UnscaledDeltaTime())
    {
        if (silent >= Patience)
        {
            // Makes the number of the open question outdated, so that its answer can't change the
            // outcome any more.
            asked++;
            error = ConsentFormError{0, "the service doesn't answer"};
            break;
        }
        co_await NextFrame();
    }
    // A timeout has the code 0 as well, so the status tells whether the question failed, not the
    // code.
    result = {_keyProvider, error ? TypeConsentStatus::Error : GetConsentStatus(), error ? error->code : 0, error ? error->message : ""};
    if (error)
        LogWarning("asking for consent: " + error->message);
}
Routine ProviderConsentPolicyPlatform::UpdateConsentInformation(ResultConsentPolicy& result)
{
    Forms().Update(_configConsentPolicy.tagForUnderAgeOfConsent, NewAnswer());
    co_await WaitForAnswer(result);
}
Routine ProviderConsentPolicyPlatform::RequestConsent(ResultConsentPolicy& result)
{
    Forms().ShowIfRequired(NewAnswer());
    co_await WaitForAnswer(result);
}
Routine ProviderConsentPolicyPlatform::ShowPrivacyOptions(ResultConsentPolicy& result)
{
    Forms().ShowPrivacyOptions(NewAnswer());
    co_await WaitForAnswer(result);
}
TypeConsentStatus ProviderConsentPolicyPlatform::GetConsentStatus() const
{
    using Status = IConsentForms::Status;
    switch (Forms().ConsentStatus())
    {
    case Status::Unknown: return TypeConsentStatus::Unknown;
    case Status::NotRequired: return TypeConsentStatus::NotRequired;
    case Status::Required: return TypeConsentStatus::Required;
    case Status::Obtained: return TypeConsentStatus::Obtained;
    }
    // Reached only with a value outside the four cases.
    return TypeConsentStatus::Error;
}
bool ProviderConsentPolicyPlatform::ArePrivacyOptionsRequired() const { return Forms().ArePrivacyOptionsRequired(); }
void ProviderConsentPolicyPlatform::ResetUserConsent() { Forms().Reset(); }

// ---------------------------------------------------------------- the terms of use

ConsentPolicyTermsUseProvider::ConsentPolicyTermsUseProvider(std::string keyProvider, ConfigConsentPolicyTermsUse config, Ref<windows::TermOfUsePopupView> dialog, ProviderUserGeoLocation& location)
    : _keyProvider(std::move(keyProvider)), _configConsentPolicyTermsUse(std::move(config)), _dialogController(dialog), _providerUserGeoLocation(location) {}
// Defined here because the header only declares TermOfUsePopupController, and the unique_ptr needs
// the complete type to delete it.
ConsentPolicyTermsUseProvider::~ConsentPolicyTermsUseProvider() = default;

TypeConsentStatus ConsentPolicyTermsUseProvider::GetConsentStatus() const
{
    return The<core::PrefsDataService>().GetBool(save::PP::CONSENT_STATE_IS_TOU_CONFIRM) ? TypeConsentStatus::Obtained : TypeConsentStatus::Required;
}
// Declines once the terms are confirmed, which lets FindProvider go on to the next provider. The
// country must match an entry exactly, so "de" isn't found in a list with "DE".
bool ConsentPolicyTermsUseProvider::CanProvideConsentFlow(const ModelUserGeoLocation& location) const
{
    const std::vector<std::string>& countries = _configConsentPolicyTermsUse._countries;
    return std::find(countries.begin(), countries.end(), location.country) != countries.end() && GetConsentStatus() != TypeConsentStatus::Obtained;
}
Routine ConsentPolicyTermsUseProvider::UpdateConsentInformation(ResultConsentPolicy& result)
{
    co_await _providerUserGeoLocation.LoadUserLocationRemote();
    result = {_keyProvider, GetConsentStatus()};
}
Routine ConsentPolicyTermsUseProvider::RequestConsent(ResultConsentPolicy& result)
{
    // Kept in a member, as the wait below reads it over many frames. In spite of the names,
    // `dialog` is the controller and _dialogController the view.
    dialog = std::make_unique<windows::TermOfUsePopupController>();
    _dialogController->Init();
    dialog->Init(*_dialogController);
    dialog->Show();
    // There is no time limit: the routine goes on only when the player confirms.
    co_await Until([this] { return dialog->IsConfirmed(); });
    // Must come before the result is made, since GetConsentStatus reads this same entry and then
    // gives Obtained.
    The<core::PrefsDataService>().SetBool(save::PP::CONSENT_STATE_IS_TOU_CONFIRM, true);
    The<core::PrefsDataService>().Save();
    result = {_keyProvider, GetConsentStatus()};
}
// Without a co_await this is a plain function, so it throws at the call itself and not when the
// routine is awaited.
Routine ConsentPolicyTermsUseProvider::ShowPrivacyOptions(ResultConsentPolicy&) { throw std::logic_error("the terms of use have no options"); }

// ---------------------------------------------------------------- choosing who asks

IProviderConsentPolicy* ServiceConsentPolicy::FindProvider() const
{
    const ModelUserGeoLocation& location = _providerUserGeoLocation.UserGeoLocation();
    // As long as the location is empty nobody is chosen, not even the platform's provider, which
    // would accept any country.
    if (!location.IsEmpty())
        for (const auto& provider : _providersConsent)
            if (provider->CanProvideConsentFlow(location))
                return provider.get();
    return nullptr;
}
Routine ServiceConsentPolicy::Ask(Step step, ResultConsentPolicy& result)
{
    // Without a provider this is the whole answer: the status Unknown and no name of a provider.
    result = {};
    // The provider is looked up once and stays the same for the whole step, even if its own step
    // makes it decline afterwards.
    if (IProviderConsentPolicy* provider = FindProvider())
        co_await (provider->*step)(result);
}
TypeConsentStatus ServiceConsentPolicy::GetConsentStatus() const
{
    IProviderConsentPolicy* provider = FindProvider();
    return provider ? provider->GetConsentStatus() : TypeConsentStatus::Unknown;
}
bool ServiceConsentPolicy::ArePrivacyOptionsRequired() const
{
    IProviderConsentPolicy* provider = FindProvider();
    return provider && provider->ArePrivacyOptionsRequired();
}
void ServiceConsentPolicy::ResetUserConsent()
{
    for (const auto& provider : _providersConsent)
        provider->ResetUserConsent();
}

}
