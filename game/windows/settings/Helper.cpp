/*
 * Sorts devices by what they report about themselves, and leads the player out of the game to web
 * pages or his mail program. The two device checks compare texts and numbers from
 * Outside().device, mostly by patterns. SendMail puts the letter together from the save, the
 * settings and the services that exist at that moment. When a link can't be opened, the player
 * gets its address in a message instead.
 */
#include "game/windows/settings/Helper.h"
#include "engine/base/Text.h"
#include "engine/frame/Clock.h"
#include "engine/input/Device.h"
#include "engine/outside/Outside.h"
#include "engine/web/Link.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Settings.h"
#include "game/core/times/Age.h"
#include "game/core/tools/AppVersion.h"
#include "game/player/PlayerManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/SettingsManager.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"
#include <fnmatch.h>

namespace windows {

using namespace core;
using services::SettingsManager;

static bool Matches(const std::string& text, std::initializer_list<const char*> patterns)
{
    // Only the text becomes lower case, so the patterns must be written that way. fnmatch compares
    // the whole text: a pattern without stars has to equal it, and `?` stands for one character.
    std::string lower = ToLower(text);
    return std::any_of(patterns.begin(), patterns.end(), [&](const char* pattern) { return fnmatch(pattern, lower.c_str(), 0) == 0; });
}

// The main version number of Android; 0 on other systems.
static int AndroidVersion(const std::string& system)
{
    constexpr std::string_view name = "android os ";
    size_t place = ToLower(system).find(name);
    // The place was found in the lower-case copy but is used in the original, which works while
    // both have the same length. atoi stops at the first character that isn't a digit: "Android OS
    // 7.1.2" gives 7.
    return place == system.npos ? 0 : std::atoi(system.c_str() + place + name.size());
}

bool Helper::IsDeviseHigh()
{
    const DeviceFacts& device = Outside().device;
    // All four conditions must hold. On other systems AndroidVersion gives 0, so the answer there
    // is false.
    return Matches(device.graphicsVersion, {"*opengl es 3?2*"}) && device.memory >= 3072 && AndroidVersion(device.system) >= 9 && device.shaderLevel > 34;
}
bool Helper::IsDeviseNotSupported()
{
    const DeviceFacts& device = Outside().device;
    // One match is enough here. The names of graphics chips have no stars and must match
    // completely, while the versions may stand anywhere in their text.
    return device.shaderLevel < 35 || device.memory < 2048 || Matches(device.graphics, {"rockchip rk3126", "spreadtrum sc7731", "mediatek mt6582m"}) ||
           Matches(device.graphicsVersion, {"*opengl es 2*"}) || Matches(device.system, {"*android os 5*", "*android os 6*", "*android os 7*"});
}

// ---- links

void Helper::OpenPage(const char* setting, const std::string& path)
{
    const std::string address = core::Settings().Get<std::string>(setting) + path;
    // Checked first, so that a missing connection gets its own message and isn't taken for a
    // missing browser.
    if (ThisDevice().network == Network::None)
        ui::NotificationHelper::PushInfoUI("window.internet.not_connect.message");
    else if (!OpenLink(address))
        ui::NotificationHelper::PushInfoUI("notify.ui.no_browser", address);
}

static std::string LetterToTheMakers()
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    // These three services can be absent, so each use below has a replacement value.
    Ref<shop::Store> store = Dependency::Get<shop::Store>();
    Ref<shop::OfferManager> offers = Dependency::Get<shop::OfferManager>();
    Ref<services::AnalyticsManager> analytics = Dependency::Get<services::AnalyticsManager>();
    const DeviceFacts& device = Outside().device;
    DateTime now = DeviceTime();
    const std::string rule(33, '-');
    std::string letter;
    auto line = [&](std::string_view name, const TextArgument& value = "") { letter += std::string(name) + ToText(value) + "\n\r"; };

    line(ui::Localization::Get("service.mailto.header"));
    // Empty lines, so that the player has room to write above the information.
    for (int i = 0; i < 8; i++)
        line("");
    line("Do not delete the important information below.");
    line(rule);
    line("Level: ", The<player::PlayerManager>().LevelAttribute().CurrentValue());
    line("Money: ", store ? store->MoneyCount() : 0);
    // The first day counts as 1: a difference of 0 days gives 1.
    line("DaysInGame: ", (now - GetPast(player, save::PP::FIRST_RUN_DATE, now, now)).Days() + 1);
    line("Deaths: ", player.GetInt(save::PP::DEATH_COUNT));
    line("LosesDefence: ", player.GetInt(save::PP::NIGHT_DEFEAT_COUNT));
    // Without offers this is the zero value of the tier's own type, so both branches have the same
    // type.
    line("Segment: ", offers ? offers->GetTier() : decltype(offers->GetTier()){});
    line("Graphics: ", SettingsManager::GetQuality());
    line("Platform Version: ", device.system);
    line("Model: ", device.model);
    line("Device: ", analytics ? analytics->ProfileDeviceId() : "");
    line("Screen: ", Format("{0}x{1}", ThisDevice().width, ThisDevice().height));
    line("Level Language: ", SettingsManager::GetLanguage(ThisDevice().language));
    line("App Version: ", GameVersion);
    line(rule);
    return letter;
}
void Helper::SendMail()
{
    const std::string address = core::Settings().Get<std::string>("SupportAddress");
    // Subject and body are escaped because spaces, line breaks or an `&` in them would break the
    // link.
    if (!OpenLink("mailto:" + address + "?subject=" + EscapeForLink("Tolvane: Support Feedback ") + "&body=" + EscapeForLink(LetterToTheMakers())))
        ui::NotificationHelper::PushInfoUI("notify.ui.no_mail_program", address);
}

}
