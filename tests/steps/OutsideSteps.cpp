#include "engine/base/Text.h"
#include "engine/outside/StandIns.h"
#include "engine/script/Script.h"
#include "game/core/Dependency.h"
#include "game/services/ads/AdManager.h"
#include "game/services/consent/ConsentManager.h"

// Steps of scripts that say what the outside services answer on a desktop. They count from a script's first line.
namespace debug {

// A third word throws instead of counting as no, so a misspelt answer can't pass unnoticed.
static bool OneOf(const std::string& word, const char* yes, const char* no)
{
    if (word != yes && word != no)
        throw std::invalid_argument(Format("\"{0}\" is neither \"{1}\" nor \"{2}\"", word, yes, no));
    return word == yes;
}

static Routine Country(ScriptWords words)
{
    // A script's first line can run before the manager exists, and the next line needs it.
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
    // With "missing", loads is false and && never calls OneOf, which would reject that word. With
    // "closed" the film loads but brings no reward.
    videos.rewards = videos.loads && OneOf(words[0], "watched", "closed");
    co_return;
}

// As if all had been watched.
static Routine UseUpFilms(ScriptWords words)
{
    for (auto [name, id] : EnumNames<services::AdPlacement>())
        if (name == words[0])
        {
            Ref<services::Placement> films = The<services::AdManager>().GetPlacement(id);
            // Without a co_await, all showings happen in one frame; the loop ends once IsShow()
            // refuses another.
            while (films->IsShow())
                films->Show();
            co_return;
        }
    throw std::invalid_argument(Format("nobody watches for \"{0}\"", words[0]));
}
// What the device will say of itself.
static Routine ExpectReminder(ScriptWords words)
{
    const auto& waiting = StandIns().notifications.waiting;
    auto found = waiting.find(int(ScriptNumber(words[0])));
    if (found == waiting.end())
        throw std::runtime_error("there is none");
    if (found->second.message != words[1])
        throw std::runtime_error(Format("it says \"{0}\"", found->second.message));
    co_return;
}

// The comma operator adds the steps one after another while statics are set up; the variable only
// gives these calls a place.
static const bool added = (AddScriptStep("country CODE", Country), AddScriptStep("form agree|refuse", Form), AddScriptStep("permission yes|no", Permission),
                           AddScriptStep("video watched|closed|missing", Video),
                           AddScriptStep("no-films PLACEMENT", UseUpFilms), AddScriptStep("reminder NUMBER TEXT", ExpectReminder), true);

}
