#pragma once
#include "engine/base/Handler.h"
#include <string>

namespace engine {

struct ConsentFormError
{
    int code = 0;
    std::string message;
};

// Forms in which players agree to the use of their data, where the law of their country asks for that. The service decides whether one is needed.
struct IConsentForms
{
    enum class Status { Unknown, NotRequired, Required, Obtained };
    using Answer = Handler<const ConsentFormError*>; // a null pointer: there was no error

    virtual ~IConsentForms() = default;
    virtual void Update(bool underAge, Answer then) = 0;
    // Calls back when the player has closed the form, or at once when none is needed.
    virtual void ShowIfRequired(Answer then) = 0;
    virtual void ShowPrivacyOptions(Answer then) = 0;
    virtual Status ConsentStatus() const = 0;
    virtual bool ArePrivacyOptionsRequired() const = 0;
    // Whether a form is open now. The player may take any time for it.
    virtual bool IsFormShown() const = 0;
    // Forgets the answer, so that the player is asked again after the next start.
    virtual void Reset() = 0;
};

}
