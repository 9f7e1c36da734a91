#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/script/Script.h"
#include "game/actors/ActorController.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/home/NightStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/UsableItems.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/steps/Walking.h"

// Steps of scripts that defend the lift.
namespace debug {

static home::BunkerManager& Bunker()
{
    Ref<home::BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    return bunker ? *bunker : throw std::runtime_error("nobody plays yet");
}
// Begins the night. If the player is on his way to another place, he arrives there first.
static Routine BeginNight(ScriptWords)
{
    co_await Until([] { return !The<run::Runner>().IsOnTheWay(); });
    if (!Bunker().StartNight())
        throw std::runtime_error("nobody would come");
}

// Damages the lift as a foe would.
static Routine StrikeLift(ScriptWords words)
{
    interaction::BaseInteractionInfo blow(nullptr, "script", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{int(ScriptNumber(words[0]))});
    Bunker().InteractionController()->Interact(blow);
    co_return;
}

// Takes medicine below half of his health. Returns whether he did.
static bool TakeMedicine()
{
    player::PlayerManager& me = The<player::PlayerManager>();
    if (me.HealthAttribute().NormalizedValue() >= 0.5f)
        return false;
    auto heals = [](const player::InventoryItem& item) {
        auto* food = item.IsEmpty() ? nullptr : dynamic_cast<const player::ConsumableItemAsset*>(&item.ItemAsset());
        return food && food->HealthRestore() > 0;
    };
    std::vector<player::ItemPtr> medicine = me.Inventory().FindItems(heals);
    if (!medicine.empty())
        medicine.front()->ItemAsset().Use(*medicine.front());
    return !medicine.empty();
}
static Ref<actors::Spawn> NearestFoe(Vector3 here)
{
    Ref<actors::Spawn> nearest;
    for (const Ref<actors::Spawn>& foe : core::Game().Enemys->Spawns())
        if (foe && (!nearest || Distance(foe.Object().Position(), here) < Distance(nearest.Object().Position(), here)))
            nearest = foe;
    return nearest;
}
static int HealthOfFoes()
{
    int all = 0;
    for (const Ref<actors::Spawn>& foe : core::Game().Enemys->Spawns())
        if (foe)
            all += foe->Controller()->Model()->Health()->CurrentValue();
    return all;
}
// For messages: who the foe is, where it stands, and what its target is.
static std::string Tell(const actors::Spawn& foe)
{
    const Vector3 here = foe.Object().Position();
    const Ref<actors::ITarget> target = foe.Controller()->Target();
    const Ref<SceneObject> prey = target ? target->Transform() : nullptr;
    return Format("{0} at {1:0.0} {2:0.0}, after {3}", foe.Object().Name(), here.x, here.z, prey ? Format("{0} at {1:0.0} {2:0.0}", prey->Name(), prey->Position().x, prey->Position().z) : "nobody");
}
// Watches the foes, since a night only ends when each of them can reach something. Throws when one stands idle, or where no way leads.
class Watch
{
public:
    void Look()
    {
        const std::vector<Ref<actors::Spawn>>& foes = core::Game().Enemys->Spawns();
        // The pool may give out a dead foe again, which is a new one then.
        std::erase_if(seen, [&](const auto& one) { return std::ranges::find(foes, one.first, &Ref<actors::Spawn>::Get) == foes.end(); });
        for (const Ref<actors::Spawn>& foe : foes)
            if (foe)
                Look(*foe);
    }

private:
    struct Sight { Vector3 place; double since = -1; std::shared_ptr<actors::ActorAction> action; };
    std::map<const actors::Spawn*, Sight> seen;

    void Look(const actors::Spawn& foe)
    {
        constexpr double patience = 30;                  // seconds
        constexpr float step = 0.5f;                     // metres
        const Vector3 here = foe.Object().Position();
        const std::shared_ptr<actors::ActorAction>& action = foe.Controller()->ActionController()->Action();
        Sight& last = seen[&foe];
        const bool strikes = action && (action->IsPerformed || action != last.action); // a blow that never lands doesn't count
        if (last.since < 0 || Distance(last.place, here) > step || strikes)
            last = {here, Time(), action};
        if (Time() > last.since + patience)
            throw std::runtime_error("it neither moves nor strikes: " + Tell(foe));
        if (FindPath(here, core::Game().Enviropment->GetNearestExitPoint(here)).status == PathStatus::Invalid)
            throw std::runtime_error("no way leads to where it stands: " + Tell(foe));
    }
};
// Plays the night as somebody who knows no tricks: he waits at the lift, strikes whoever is nearest, and takes medicine below half of his health.
// When a tree is in the way of his blows he goes round it. He ignores foes behind walls, and steps out of the circles that warn him.
// "standing": he only holds the button until all are dead, and goes back to the lift when that has led him away.
static Routine Defend(ScriptWords words)
{
    const bool isStanding = !words.empty() && words[0] == "standing";
    constexpr double patience = 600, blowsInVain = 3, wayRound = 1; // seconds
    const Vector3 post{0, 0, -1};
    Ref<home::NightStageManager> night = core::Game().GetStage<home::NightStageManager>();
    if (!night)
        throw std::runtime_error("it is day");
    const double begin = Time(), end = UnscaledTime() + patience;
    double lastHarm = begin;
    int health = 0, medicine = 0;
    Watch watch;
    while (night && !night->IsComplete() && !night->IsFailed())
    {
        Ref<actors::PlayerController> player = actors::PlayerController::Current();
        medicine += TakeMedicine();
        watch.Look();
        Ref<actors::Spawn> foe = NearestFoe(player.Object().Position());
        if (UnscaledTime() > end)
            throw std::runtime_error(Format("the night doesn't end; he is at {0:0.0} {1:0.0}, {2} foes live, the nearest is {3}", player.Object().Position().x, player.Object().Position().z,
                                            core::Game().Enemys->SpawnAmountAlive(), foe ? Tell(*foe) : "nobody"));
        if (isStanding)
        {
            HoldButton("Jump", true);
            if (player->CombatSelection() || Distance(player.Object().Position(), post) < 1)
                LetGoOfStick();
            else
                WalkTowards(post);
            co_await NextFrame();
            continue;
        }
        const int former = std::exchange(health, HealthOfFoes());
        if (health != former || !player->CombatSelection() || Time() > lastHarm + blowsInVain + wayRound)
            lastHarm = Time();
        const bool isShutOut = foe && FindPath(player.Object().Position(), foe.Object().Position()).status != PathStatus::Complete;
        const std::optional<Vector3> refuge = WayOutOfCircle();
        const bool strikes = !refuge && foe && !isShutOut && player->CombatSelection() && Time() < lastHarm + blowsInVain;
        HoldButton("Jump", strikes);
        const bool waits = !foe || isShutOut;
        if (strikes || (waits && !refuge && Distance(player.Object().Position(), post) < 1))
            LetGoOfStick();
        else
            WalkTowards(refuge ? *refuge : waits ? post : foe.Object().Position());
        co_await NextFrame();
    }
    HoldButton("Jump", false);
    LetGoOfStick();
    LogInfo(Format("the night is {0} after {1:0} s; health {2}, the lift's {3}, medicine taken {4}", night && night->IsComplete() ? "won" : "lost", Time() - begin, The<player::PlayerManager>().HealthAttribute().CurrentValue(),
                   Bunker().HealthAttribute().CurrentValue(), medicine));
}

static const bool added = (AddScriptStep("night", BeginNight), AddScriptStep("defend [standing]", Defend), AddScriptStep("strike-lift POWER", StrikeLift), true);

}
