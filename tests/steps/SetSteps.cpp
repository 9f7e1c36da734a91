#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/frame/Clock.h"
#include "engine/script/Script.h"
#include "engine/storage/Files.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/home/BunkerManager.h"
#include "game/player/PlayerManager.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/ads/AdManager.h"
#include "game/ui/languages/LanguageHelper.h"
#include "game/ui/languages/Localization.h"

// "set energy 0", for scripts that don't begin with a new player. Other steps are "give" for what players earn, and "put" for what stands somewhere.
namespace debug {

static void SetDate(const std::string& value)
{
    const std::optional<DateTime> date = DateTime::TryParse(value);
    SetDeviceTime(date ? date : throw std::invalid_argument("\"" + value + "\" is no date such as 2031-04-05T10:00:00Z"));
}
static void SetNights(const std::string& value)
{
    const Ref<home::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    if (!lift)
        throw std::runtime_error("nobody plays yet");
    lift->LevelAttribute().SetCurrentValue(int(ScriptNumber(value)));
    lift->HealthAttribute().Reset(true);
}
static void SetRivals(const std::string& value)
{
    const std::optional<config::PvpModel> model = ReadJson<config::PvpModel>(Folder(".").Read(value));
    core::Dependency::Set<actors::PvpManager>(std::make_unique<actors::PvpManager>(model ? *model : throw std::runtime_error("it doesn't say who they are")));
}
static void SetWatched(const std::string& value)
{
    const std::optional<services::AdPlacement> what = ParseEnum<services::AdPlacement>(value);
    const Ref<services::Placement> videos = what ? The<services::AdManager>().GetPlacement(*what) : throw std::invalid_argument("nobody watches for \"" + value + "\"");
    while (videos->IsShow())
        videos->Show();
}

static const std::map<std::string, void (*)(const std::string& value)> Values{
    {"date", SetDate},                                   // from then on the device's clock runs as fast as the game's
    {"energy", [](const std::string& value) { The<player::PlayerManager>().EnergyAttribute().SetCurrentValue(int(ScriptNumber(value))); }},
    {"language", [](const std::string& value) { ui::Localization::Controller()->SetLanguage(ui::LanguageHelper::GetLanguage(value)); }},
    {"nights", SetNights},                               // so many nights are won, and the lift is whole
    {"online", [](const std::string&) { The<core::ConnectionManager>().SetProvider(std::make_unique<core::MockTimeProvider>()); }}, // without a network: else no rivals come
    {"pace", [](const std::string& value) { SetTimeScale(ScriptNumber(value)); }}, // how many seconds of the game pass in one
    {"played", [](const std::string& value) { The<save::PlayerDataDb>().SetInt(save::PP::PLAY_TIME, int(ScriptNumber(value))); }}, // minutes
    {"rivals", SetRivals},                               // other raiders are as that file says, from the next place on
    {"watched", SetWatched}};                            // all of today's videos for that placement are watched

static Routine Set(ScriptWords words)
{
    const auto value = Values.find(words[0]);
    if (value == Values.end())
    {
        std::string known;
        for (const auto& [name, set] : Values)
            known += " " + name;
        throw std::invalid_argument("there is only" + known);
    }
    value->second(words[1]);
    co_await NextFrame();
}

static const bool added = (AddScriptStep("set WHAT VALUE", Set), true);

}
