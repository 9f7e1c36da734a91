#include "engine/script/Script.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/run/GameEngine.h"

// Steps of scripts about what stands in the world, and about what passes while nobody plays.
namespace debug {

// Nobody answers.
class NoTimeProvider : public core::ITimeProvider
{
public:
    void Init(const std::string&, bool) override {}
    void SyncTime(Handler<DateTime>, Handler<> onSyncError) override { onSyncError(); }
    DateTime LastSyncTime() const override { return {}; }
};
// A server that tells the device's time, or none at all, wherever the script is played.
static Routine SetNetwork(ScriptWords words)
{
    auto answer = [](auto provider) {
        core::TimeManager& clock = The<core::TimeManager>();
        clock.SetProvider(std::make_unique<decltype(provider)>());
        clock.Sync();
        The<core::ConnectionManager>().SetProvider(std::make_unique<decltype(provider)>());
    };
    if (words[0] == "on")
        answer(core::MockTimeProvider());
    else if (words[0] == "off")
        answer(NoTimeProvider());
    else
        throw std::invalid_argument("the network is on or off");
    co_return;
}

// As a foe does.
static Routine StrikeLift(ScriptWords words)
{
    Ref<player::BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    if (!bunker || !bunker->InteractionController())
        throw std::runtime_error("there is no lift here");
    interaction::BaseInteractionInfo blow(nullptr, "script", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{int(ScriptNumber(words[0]))});
    bunker->InteractionController()->Interact(blow);
    co_return;
}

// All that the player has, and what lies in his boxes, the mail and the trolley.
static Routine ExpectTotal(ScriptWords words)
{
    int total = 0, wanted = int(ScriptNumber(words[1]));
    for (const Ref<player::ContainerModel>& container : The<player::PlayerManager>().Inventory().PermanentRepository().GetContainers())
        for (const player::ItemPtr& item : container->GetItems())
            if (item->ItemAsset().GetElementName().ends_with("." + words[0]))
                total += item->Amount();
    if (total != wanted)
        throw std::runtime_error(Format("there are {0} of them", total));
    co_return;
}

static const bool added = (AddScriptStep("network STATE", SetNetwork), AddScriptStep("strike-lift POWER", StrikeLift), AddScriptStep("total ITEM COUNT", ExpectTotal), true);

}
