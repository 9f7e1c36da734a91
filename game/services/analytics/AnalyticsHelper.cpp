/*
 * Holds the events that need more than a list of parameters: a condition, a count, or values that
 * are looked up at the moment of sending. It also listens for starting services, and passes their
 * names to game_run.
 */
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/IAnalyticsProvider.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/world/StageManager.h"

namespace services::AnalyticsHelper {

// Reports every service that starts after analytics.
static void TellOfStart(std::string_view service)
{
    if (core::Dependency::IsInitialized<core::IAnalyticsProvider>())
        Start::game_run(service);
}
static const bool hears = (core::Dependency::OnStart.Add(&TellOfStart), true);

void Inventory::resource_get(const TextArgument& item_id, int count, core::StageIDs location)
{
    static constexpr Sender send{"resource_get", Text("item_id"), Int("count")};
    if (location == core::StageIDs::Home)
        send(item_id, count);
}

void Perquisites::skill_activate(int playerLevel, int perquisiteId)
{
    Message message{"skill_activate"};
    // The level is part of the key, so the message is put together at run time: level 7 and
    // perquisite 3 are added as level_7 with the value 3.
    message.Add({Format("level_{0}", playerLevel), perquisiteId});
    message.Send();
}

void Trade::trade_complete(int id, int level, int repeat)
{
    static constexpr Sender send{"collectable_trade_complete", Int("id"), Int("level"), Int("count")};
    send(id, level, repeat);
    // The event of this trade goes out first. The counter may then send a second one of its own.
    PlayerCounters::collectable_trade_complete();
}

std::string Pvp::Location()
{
    Ref<core::CurrentGame> game = core::Dependency::Get<core::CurrentGame>();
    Ref<world::StageManager> stage = game ? game->StageManager : nullptr;
    // Without a game or a stage the place is empty, and the event is still sent.
    return stage ? stage->SceneName() : "";
}
const std::string& Pvp::Version() { return The<config::RemoteConfig>().Pvp.Get()->Version; }
void Pvp::Ghost::AddTo(Message& to, int id) const
{
    to.Add({"location", Location()});
    to.Add({"ghost", id});
}
void Pvp::Ilvl::AddTo(Message& to, int level) const
{
    to.Add({"version", Version()});
    to.Add({"ilvl", level});
}

}
