#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/letters/Texts.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/frame/Clock.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/debug/DebugSettings.h"
#include "tests/steps/Walking.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/CraftQueue.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/hud/OverPlayer.h"

// Steps of scripts that begin in the middle: with things, levels and perks that the player would have earned.
namespace debug {

using namespace player;

static PlayerManager& Player() { return The<PlayerManager>(); }
static int Count(const ScriptWords& words, size_t at) { return words.size() > at ? int(ScriptNumber(words[at])) : 1; }

// By the name that the balance has: iron-axe.
template<class T> static const T& Named(const ItemsDatabase::Assets<T>& assets, const std::string& name)
{
    for (const auto& [id, asset] : assets)
        if (asset->GetElementName().ends_with("." + name))
            return *asset;
    throw std::invalid_argument("there is no \"" + name + "\"");
}

static Routine GiveThings(ScriptWords words)
{
    const ItemAsset& asset = Named(The<ItemsDatabase>().Items(), words[0]);
    if (int rest = Player().Inventory().InstantiateItem(asset, Count(words, 1), 1, true))
        throw std::runtime_error(Format("there is no room for {0} of them", rest));
    co_return;
}
static Routine GiveExperience(ScriptWords words)
{
    Player().IssueExperience(Count(words, 0));
    co_return;
}
static Routine GivePerkPoints(ScriptWords words)
{
    LimitedIntValueAttribute& points = Player().Perquisites().PerquisitePointsAttribute();
    points.SetValues(points.CurrentValue() + Count(words, 0), points.MaxValue() + Count(words, 0));
    co_return;
}

static Routine SetEnergy(ScriptWords words)
{
    Player().EnergyAttribute().SetCurrentValue(Count(words, 0));
    co_return;
}
// As if one had played for so many minutes.
static Routine SetPlayTime(ScriptWords words)
{
    The<save::PlayerDataDb>().SetInt("play_time", Count(words, 0));
    co_return;
}

// From then on the device's clock goes with the game's, however fast that runs.
static Routine SetDate(ScriptWords words)
{
    std::optional<DateTime> date = DateTime::TryParse(words[0]);
    if (!date)
        throw std::invalid_argument("\"" + words[0] + "\" is no date such as 2031-04-05T10:00:00Z");
    SetDeviceTime(date);
    co_return;
}

// Minutes pass, and nobody has waited. From then on the game's clock goes by the device's.
static Routine PassTime(ScriptWords words)
{
    SetDeviceTime(DeviceTime() + TimeSpan::FromMinutes(ScriptNumber(words[0])));
    Settings().IsLocalTimeEnabled = true;
    co_return;
}

static Routine Walk(ScriptWords words)
{
    const Vector3 goal{ScriptNumber(words[0]), 0, ScriptNumber(words[1])};
    co_await WalkTo(goal, 0.3f);
}

// A bench that nobody has built. It goes on in the next run.
class ScriptBench : public Component
{
public:
    std::unique_ptr<CraftQueue> queue;

private:
    void Created() override { queue = std::make_unique<CraftQueue>(Guid::Parse("5c1d7e0a-0b52-4e1f-9d3c-6a7f20c4b8e9"), 4); }
};
COMPONENT(ScriptBench)

static Routine Order(ScriptWords words)
{
    Ref<ScriptBench> bench = Find<ScriptBench>();
    if (!bench)
        bench = Create("Script's bench").Add<ScriptBench>();
    if (!words.empty())
        bench->queue->Add(Named(The<ItemsDatabase>().BlueprintItems(), words[0]), Count(words, 1));
    for (const CraftQueue::Order& order : bench->queue->GetAllList())
        LogInfo(Format("{0}: {1} of {2}", order->Blueprint.GetLocalizedName(), order->CraftedCount, order->ItemsAmount));
    co_return;
}

// What was there is gone. Without a word, the hand is empty.
static Routine Hold(ScriptWords words)
{
    Equipment& worn = Player().Inventory().Equipment();
    if (ItemPtr former = worn[EquipmentSlot::Weapon]; !former->IsEmpty())
        former->SetAmount(0);
    if (!words.empty())
        worn.ContainerModel::InstantiateItem(int(EquipmentSlot::Weapon), Named(The<ItemsDatabase>().Items(), words[0]), 1, 1);
    co_return;
}
// Alive, and looking at the player, unless it is turned elsewhere.
static Routine Meet(ScriptWords words)
{
    Vector3 place{ScriptNumber(words[1]), 0, ScriptNumber(words[2])};
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    Ref<world::EnemyManager> enemies = core::Game().Enemys;
    Quaternion turn = words.size() > 3 ? Rotation(0, ScriptNumber(words[3]), 0) : player ? LookRotation(player.Object().Position() - place) : Quaternion();
    if (!player || !enemies || !enemies->Pop(core::StringPoolIdentifier(words[0]), place, turn))
        throw std::invalid_argument("no \"" + words[0] + "\" can be met here");
    co_return;
}
// Whoever lives in the place has gone.
static Routine BeAlone(ScriptWords)
{
    if (Ref<world::EnemyManager> enemies = core::Game().Enemys)
        enemies->ReleaseAll();
    co_return;
}
// Whole, and armed.
static Routine Lay(ScriptWords words)
{
    core::PoolIdentifierWithParams trap(core::StringPoolIdentifier(words[0]), {"1"});
    Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    if (!place || !place->PlacePrefabWithTerrainTest(trap, {ScriptNumber(words[1]), 0, ScriptNumber(words[2])}, {}))
        throw std::invalid_argument("no \"" + words[0] + "\" can be laid there");
    co_return;
}
// As the player does who stands beside it.
// The nearest, or the nearest in an object whose name stands in its path.
static Routine OpenBox(ScriptWords words)
{
    Vector3 here = actors::PlayerController::Current() ? actors::PlayerController::Current().Object().Position() : Vector3{};
    std::vector<Ref<interaction::ContainerInteractionControllerBase>> boxes = FindAll<interaction::ContainerInteractionControllerBase>();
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
static Routine OpenBag(ScriptWords)
{
    ui::WindowsManager::Open<windows::InventoryWindowController>();
    co_return;
}

// As if one had walked out of the place.
static Routine Leave(ScriptWords)
{
    core::Game().GetStage<world::GeneralStageManager>()->OnStageExit();
    co_return;
}
// Without the way there. The place grows the same each time, so that scripts know where nothing stands; with another seed it grows differently.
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

// For so many seconds nothing that is written, drawn or touched lies over the player. What stands between it and him is the world's own.
static Routine ExpectInView(ScriptWords words)
{
    for (const double end = UnscaledTime() + ScriptNumber(words[0]); UnscaledTime() < end; co_await NextFrame())
    {
        const Area seen = windows::WhereSeen(actors::PlayerController::Current().Object());
        const float scale = Canvas::PixelsPerUnit();
        const Area body = Area{seen.x * scale, seen.y * scale, seen.width * scale, seen.height * scale}.Inside(seen.width * scale / 8);
        for (const SeenWidget& widget : SeenWidgets())
            if (const Area over = Overlap(widget.area, body); (!widget.text.empty() || widget.kind == "Button" || widget.kind == "Image") && over.width > 0 && over.height > 0)
                throw std::runtime_error(Format("\"{0}\" lies over the player: {1}", widget.path, widget.text));
    }
}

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

static const bool added = (AddScriptStep("give ITEM [COUNT]", GiveThings), AddScriptStep("hold [ITEM]", Hold), AddScriptStep("experience COUNT", GiveExperience), AddScriptStep("points COUNT", GivePerkPoints),
    AddScriptStep("energy COUNT", SetEnergy), AddScriptStep("played MINUTES", SetPlayTime),
    AddScriptStep("walk X Z", Walk), AddScriptStep("meet CREATURE X Z [TURN]", Meet), AddScriptStep("alone", BeAlone), AddScriptStep("lay TRAP X Z", Lay), AddScriptStep("date DATE", SetDate), AddScriptStep("later MINUTES", PassTime), AddScriptStep("order [RECIPE] [COUNT]", Order), AddScriptStep("player", PrintPlayer), AddScriptStep("in-view SECONDS", ExpectInView), AddScriptStep("leave", Leave), AddScriptStep("enter PLACE [SEED]", Enter), AddScriptStep("bag", OpenBag), AddScriptStep("open [NAME]", OpenBox), true);

}
