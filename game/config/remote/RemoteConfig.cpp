/*
 * Lists the parameters of the singleton by their common interface, so that RemoteManager can pass
 * them on and apply them without knowing their types.
 */
#include "game/config/remote/RemoteConfig.h"

namespace config {

RemoteConfig::RemoteConfig() = default;
RemoteConfig::~RemoteConfig() = default;

std::vector<IParam*> RemoteConfig::PARAMS()
{
    RemoteConfig& all = Instance();
    // A parameter missing here would not be applied after a fetch.
    return {&all.CheatPanel, &all.ABTestSegment, &all.Tutorial, &all.Map, &all.Balance, &all.Build, &all.InitDbCommand, &all.GoogleServices,
        &all.Pvp, &all.Radio, &all.Npc, &all.HasPurchase, &all.Collectable, &all.Analytics, &all.Bunker, &all.Trolley,
        &all.Conversion, &all.ResourceNode, &all.Energy, &all.LootLists, &all.Welcome, &all.Ads, &all.InterstitialAds, &all.ConsentDelayDays};
}

}
