#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/frame/Clock.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/DebugSettings.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/steps/Walking.h"

// Steps for scripts that don't begin with a new player: they give him things, levels and perks.
namespace debug {

using namespace player;

static PlayerManager& Player() { return The<PlayerManager>(); }

// The item with that name in art/balance, such as iron-axe.
static const ItemAsset& Thing(const std::string& name)
{
    for (const auto& [id, asset] : The<ItemsDatabase>().Items())
        if (asset->GetElementName().ends_with("." + name))
            return *asset;
    throw std::invalid_argument("there is no \"" + name + "\"");
}

// Gives things by their names, experience, coins, or points for perks.
static Routine Give(ScriptWords words)
{
    const std::string& what = words[0];
    const int count = words.size() > 1 ? int(ScriptNumber(words[1])) : 1;
    if (what == "experience")
        Player().IssueExperience(count);
    else if (what == "coins")
        The<shop::Store>().GiveCurrency("script", what, count);
    else if (what == "points")
    {
        LimitedIntValueAttribute& points = Player().Perquisites().PerquisitePointsAttribute();
        points.SetValues(points.CurrentValue() + count, points.MaxValue() + count);
    }
    else if (const int rest = Player().Inventory().InstantiateItem(Thing(what), count, 1, true))
        throw std::runtime_error(Format("there is no room for {0} of them", rest));
    co_return;
}
// Expects how many pieces there are altogether: on the player, in his boxes, in the mail and in the trolley.
static Routine ExpectTotal(ScriptWords words)
{
    int total = 0;
    for (const Ref<ContainerModel>& container : Player().Inventory().PermanentRepository().GetContainers())
        for (const ItemPtr& item : container->GetItems())
            if (item->ItemAsset().GetElementName().ends_with("." + words[0]))
                total += item->Amount();
    if (total != int(ScriptNumber(words[1])))
        throw std::runtime_error(Format("there are {0} of them", total));
    co_return;
}

// Sets the clock forward by so many minutes. From then on the game uses the device's clock.
static Routine PassTime(ScriptWords words)
{
    SetDeviceTime(DeviceTime() + TimeSpan::FromMinutes(ScriptNumber(words[0])));
    core::DebugSettings::Current().IsLocalTimeEnabled = true;
    co_return;
}

static Routine Walk(ScriptWords words)
{
    const Vector3 goal{ScriptNumber(words[0]), 0, ScriptNumber(words[1])};
    co_await WalkTo(goal, 0.3f);
}

// Replaces the weapon in the player's hand, which is lost. Without a name, the hand is empty.
static Routine Hold(ScriptWords words)
{
    Equipment& worn = Player().Inventory().Equipment();
    if (ItemPtr former = worn[EquipmentSlot::Weapon]; !former->IsEmpty())
        former->SetAmount(0);
    if (!words.empty())
        worn.ContainerModel::InstantiateItem(int(EquipmentSlot::Weapon), Thing(words[0]), 1, 1);
    co_return;
}
// Removes all creatures from the place.
static Routine BeAlone(ScriptWords)
{
    if (Ref<actors::EnemyManager> enemies = core::Game().Enemys)
        enemies->ReleaseAll();
    co_return;
}
// Opens the nearest box, or the nearest in an object of that name, as if the player stood beside it.
static Routine OpenBox(ScriptWords words)
{
    Vector3 here = actors::PlayerController::Current() ? actors::PlayerController::Current().Object().Position() : Vector3{};
    std::vector<Ref<actors::ContainerInteractionControllerBase>> boxes = FindAll<actors::ContainerInteractionControllerBase>();
    std::erase_if(boxes, [&](const auto& box) { return !box->IsSelectable() || (!words.empty() && box.Object().Path().find("/" + words[0]) == std::string::npos); });
    if (boxes.empty())
        throw std::runtime_error("there is nothing to open here");
    auto nearest = std::ranges::min_element(boxes, {}, [&](const auto& box) { return Distance(box.Object().Position(), here); });
    interaction::BaseInteractionInfo info(actors::PlayerController::Current(), "main.player", nullptr);
    info.AddElement(interaction::WorkInteractionInfoElement{});
    info.AddElement(interaction::ActorTypeInfoElement{interaction::ActorType::MainPlayer});
    (*nearest)->Interact(info);
    co_return;
}
// Leaves the place as if the player had walked out of it.
static Routine Leave(ScriptWords)
{
    core::Game().GetStage<places::GeneralStageManager>()->OnStageExit();
    co_return;
}
// Goes into a place without travelling. It is generated from the same seed each time, so that scripts know where they can walk; the step can name another seed.
static Routine Enter(ScriptWords words)
{
    for (auto [name, stage] : EnumNames<core::StageIDs>())
        if (core::PlaceName(stage) == words[0])
        {
            The<save::Whereabouts>().GoInto(stage);
            The<run::Runner>().ExitStage();
            SharedRandom() = Random(words.size() > 1 ? int(ScriptNumber(words[1])) : 1);
            co_return;
        }
    throw std::invalid_argument("there is no place \"" + words[0] + "\"");
}
// Ends the game without a warning, as a phone does when it needs the memory.
static Routine Kill(ScriptWords) { std::_Exit(0); }

static Routine PrintPlayer(ScriptWords)
{
    PlayerManager& player = Player();
    if (Ref<actors::PlayerController> controller = actors::PlayerController::Current())
        LogInfo(Format("at {0:0.00} {1:0.00}", controller.Object().Position().x, controller.Object().Position().z));
    LogInfo(Format("level {0}, {1} of {2} experience, health {3} of {4}, energy {5} of {6}, hunger {7:0.000}, thirst {8:0.000}, {9} perk points",
        player.LevelAttribute().CurrentValue(), player.ExperienceAttribute().CurrentValue(), player.ExperienceAttribute().MaxValue(),
        player.HealthAttribute().CurrentValue(), player.HealthAttribute().MaxValue(), player.EnergyAttribute().CurrentValue(), player.EnergyAttribute().MaxValue(),
        player.HungerAttribute().CurrentValue(), player.ThirstAttribute().CurrentValue(), player.Perquisites().PerquisitePointsAttribute().CurrentValue()));
    co_return;
}

// Lets no window with offers open by itself: not in places, and for half an hour not on the map. To be used after btnStart can be seen.
static Routine RestOffers(ScriptWords)
{
    The<save::PlayerDataDb>().SetDateTime(shop::OM::LAST_OFFER, DeviceTime());
    The<save::PlayerDataDb>().SetBool(save::PP::FIRST_OFFERS_SHOW, true);
    co_return;
}

static const bool added = (AddScriptStep("give WHAT [COUNT]", Give), AddScriptStep("total ITEM COUNT", ExpectTotal), AddScriptStep("hold [ITEM]", Hold), AddScriptStep("walk X Z", Walk),
    AddScriptStep("alone", BeAlone), AddScriptStep("later MINUTES", PassTime), AddScriptStep("no-offers", RestOffers), AddScriptStep("player", PrintPlayer), AddScriptStep("leave", Leave), AddScriptStep("kill", Kill),
    AddScriptStep("enter PLACE [SEED]", Enter), AddScriptStep("open [NAME]", OpenBox), true);

}
