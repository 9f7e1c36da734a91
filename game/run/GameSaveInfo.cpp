/*
 * Collects a few figures of the open save into a description that can be turned into JSON, read
 * back and compared. The figures come from the player data, the shop and the player's whereabouts,
 * with start values from the settings where the save has no entry yet.
 */
#include "game/run/GameSaveInfo.h"
#include "engine/base/Json.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/services/SettingsManager.h"
#include "game/shop/Store.h"
#include <tuple>

namespace run {

using save::PP;
using save::PlayerDataDb;
using save::Whereabouts;

GameSaveInfo GameSaveInfo::GetInfo()
{
    PlayerDataDb& player = The<PlayerDataDb>();
    const core::Settings& settings = core::Game().Settings();
    GameSaveInfo info;
    info.Name = services::SettingsManager::GetPlayerName();
    info.TotalExp = player.GetInt(PP::PLAYER_EXP_TOTAL);
    info.Level = player.GetInt(PP::PLAYER_LEVEL, settings.Get<int>("PlayerStartLevel"));
    info.LevelExp = player.GetInt(PP::PLAYER_EXP, settings.Get<int>("PlayerStartExp"));
    // Without a shop the money stays 0.
    if (Ref<shop::Store> store = core::Dependency::Get<shop::Store>())
        info.Money = store->MoneyCount();
    // A save without an entry counts as having full energy, up to the configured limit.
    info.Energy = player.GetInt(PP::PLAYER_ENERGY, The<config::RemoteConfig>().Energy.Get()->RestoreLimit);
    info.Location = int(The<Whereabouts>().Place());
    info.Time = DeviceTime().ToBinary();
    return info;
}
GameSaveInfo GameSaveInfo::FromString(const std::string& json) { return ReadJson<GameSaveInfo>(json).value_or(GameSaveInfo{}); }
std::string GameSaveInfo::ToString() const { return WriteJson(*this); }
bool GameSaveInfo::operator==(const GameSaveInfo& other) const
{
    // Time is compared too, so two descriptions of the same unchanged save differ when they were
    // made at different moments.
    return std::tie(Name, TotalExp, Level, LevelExp, Money, Energy, Location, Time) ==
           std::tie(other.Name, other.TotalExp, other.Level, other.LevelExp, other.Money, other.Energy, other.Location, other.Time);
}

}
