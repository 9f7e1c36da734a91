#pragma once
#include "game/config/remote/MapModel.h"
#include "game/config/remote/Models.h"
#include "game/config/remote/PvpModel.h"
#include "game/config/remote/RemoteBalance.h"
#include "game/core/Dependency.h"
#include "game/core/Singleton.h"

namespace config {

// All values that can be changed without a new version of the game:
//     int limit = The<RemoteConfig>().Energy.Get()->RestoreLimit;
// It is made at its first use, with the defaults and all values that are stored on the device.
class RemoteConfig : public core::Singleton<RemoteConfig>
{
    static constexpr KeyTypes Json = KeyTypes::Json, Url = KeyTypes::Url;

public:
    // Plain values have a key and a default. Models have a key, the type of their text, the default, and the file that stores them.
    RemoteParam<bool> CheatPanel{"cheat_panel", "false"};
    RemoteParam<std::string> ABTestSegment{"ab_test_segment", ""};
    RemoteParam<TutorialModel> Tutorial{"tutorial_cfg", Url, "Configs/Tutorial", "tutorial_config.cfg"};
    RemoteParam<MapModel> Map{"map_cfg", Url, "Configs/Map", "map_config.cfg"};
    RemoteParam<BalanceModel, RemoteBalance> Balance{"balance_cfg", Json, R"({"Version": "3.00","Config": "Config"})", "balance_config.cfg"};
    RemoteParam<BuildModel> Build{"build_cfg", Json, R"({"ReturnResourcesMultiplier": "0.5"})", "build_config.cfg"};
    RemoteParam<std::string> InitDbCommand{"init_db_command", ""};
    RemoteParam<bool> GoogleServices{"use_google_services", "false"};
    RemoteParam<PvpModel> Pvp{"pvp_cfg", Url, "Configs/Pvp", "pvp_config.cfg"};
    RemoteParam<RadioModel> Radio{"radio_cfg", Json, R"({"MessageCooldown":"21600","Exp":"200"})", "radio_config.cfg"};
    RemoteParam<NpcModel> Npc{"npc_cfg", Json, R"({"SpeechTimeMultiplier": "0.025", "SpeechCooldown": "5"})", "npc_config.cfg"};
    RemoteParam<bool> HasPurchase{"has_purchase", "false"};
    RemoteParam<RemoteCollectable::CollectableModel> Collectable{"collectable_cfg", Url, "Configs/Collectable", "coll_config.cfg"};
    RemoteParam<AnalyticsModel> Analytics{"analytics_cfg", Url, "Configs/Analytics", "analytics_config.cfg"};
    RemoteParam<BunkerModel> Bunker{"bunker_cfg", Json, R"({"SkillPointRegenerate": "10", "SkillPointReset": "100"})", "bunker_config.cfg"};
    RemoteParam<TrolleyModel> Trolley{"trolley_cfg", Json, R"({"MaxResourceCount": "100", "TimeInMinutesToGenerateResource": "60"})", "trolley_config.cfg"};
    RemoteParam<RemoteConversion::ConversionModel> Conversion{"conversion_cfg", Url, "Configs/Conversion", "conversion_config.cfg"};
    RemoteParam<ResourceNodeModel> ResourceNode{"resource_node_cfg", Json, R"({"ExpMultiplier": "1.0"})", "resource_node_config.cfg"};
    RemoteParam<RemoteEnergy::EnergyModel> Energy{"energy_cfg", Url, "Configs/Energy", "energy_config.cfg"};
    RemoteParam<RemoteLootLists::LootListsModel> LootLists{"loot_lists_cfg", Url, "Configs/LootLists", "loot_lists_config.cfg"};
    RemoteParam<WelcomeModel> Welcome{"welcome_cfg", Url, "Configs/Welcome", "welcome_dialog_config.cfg"};
    RemoteParam<AdsModel> Ads{"ads_cfg", Url, "Configs/Ads", "ads_config.cfg"};
    RemoteParam<InterstitialModel> InterstitialAds{"ads_inter_cfg", Url, "Configs/AdsInter", "ads_inter_config.cfg"};
    RemoteParam<int> ConsentDelayDays{"reject_consent_cooldown_days", "-1"};

    RemoteConfig();
    ~RemoteConfig();
    // All parameters, in the order in which they are fetched.
    static std::vector<IParam*> PARAMS();
};

}
