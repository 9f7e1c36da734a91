#include "engine/base/Text.h"
#include "engine/outside/StandIns.h"
#include "engine/script/Script.h"
#include "game/core/Dependency.h"
#include "game/services/consent/ConsentManager.h"

// Steps of scripts that say what the outside services answer on a desktop. They count from a script's first line.
namespace debug {

static bool OneOf(const std::string& word, const char* yes, const char* no)
{
    if (word != yes && word != no)
        throw std::invalid_argument(Format("\"{0}\" is neither \"{1}\" nor \"{2}\"", word, yes, no));
    return word == yes;
}

static Routine Country(ScriptWords words)
{
    co_await Until([] { return bool(core::Dependency::Get<services::ConsentManager>()); });
    The<services::ConsentManager>().SetLocation({words[0], ""});
}
// The law asks for a form, and the player agrees or refuses.
static Routine Form(ScriptWords words)
{
    ConsentFormsStandIn& forms = StandIns().consentForms;
    forms.agrees = OneOf(words[0], "agree", "refuse");
    forms.status = IConsentForms::Status::Required;
    forms.hasPrivacyOptions = true;
    co_return;
}
static Routine Permission(ScriptWords words)
{
    StandIns().notifications.isAllowed = OneOf(words[0], "yes", "no");
    co_return;
}
static Routine Video(ScriptWords words)
{
    AdvertisingStandIn& videos = StandIns().advertising;
    videos.loads = words[0] != "missing";
    videos.rewards = videos.loads && OneOf(words[0], "watched", "closed");
    co_return;
}

static const bool added = (AddScriptStep("country CODE", Country), AddScriptStep("form agree|refuse", Form), AddScriptStep("permission yes|no", Permission),
                           AddScriptStep("video watched|closed|missing", Video), true);

}
