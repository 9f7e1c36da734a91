#pragma once
#include "engine/base/Handler.h"
#include <string>

namespace engine {

struct ConsentFormError
{
    int code = 0;
    std::string message;
};

// The forms that the law of the player's country asks for. The service decides whether one is needed.
struct IConsentForms
{
    enum class Status { Unknown, NotRequired, Required, Obtained };
    using Answer = Handler<const ConsentFormError*>; // no error: it went well

    virtual ~IConsentForms() = default;
    virtual void Update(bool underAge, Answer then) = 0;
    // Answers when the form was left, or none is needed.
    virtual void ShowIfRequired(Answer then) = 0;
    virtual void ShowPrivacyOptions(Answer then) = 0;
    virtual Status ConsentStatus() const = 0;
    virtual bool ArePrivacyOptionsRequired() const = 0;
    // Whether one lies before the player now, who may take any time.
    virtual bool IsFormShown() const = 0;
    // The next start asks again.
    virtual void Reset() = 0;
};

}
