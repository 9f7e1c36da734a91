/*
 * Plays a night at the lift from a script: one step sets the lift's level and resets its health,
 * one starts the night, one sets the pace, and Defend steers the player frame by frame until the
 * night is complete, failed or gone. The steps share nothing but the running game. Defend needs a
 * night stage that is already there, so the night has to be begun before it.
 */
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "game/actors/ActorController.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/debug/Walking.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/UsableItems.h"
#include "game/run/GameEngine.h"
#include "game/world/NightStageManager.h"
#include "game/world/enemies/EnemyManager.h"

// Steps of scripts that defend the lift.
namespace debug {

static player::BunkerManager& Bunker()
{
    Ref<player::BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    return bunker ? *bunker : throw std::runtime_error("nobody plays yet");
}
// So many nights are won, and it is whole.
static Routine SetLift(ScriptWords words)
{
    Bunker().LevelAttribute().SetCurrentValue(int(ScriptNumber(words[0])));
    Bunker().HealthAttribute().Reset(true);
    co_return;
}
static Routine BeginNight(ScriptWords)
{
    if (!Bunker().StartNight())
        throw std::runtime_error("nobody would come");
    co_return;
}

// Waiting costs less then: so many seconds pass in one.
static Routine SetPace(ScriptWords words)
{
    SetTimeScale(ScriptNumber(words[0]));
    co_return;
}

// Says whether he took any.
static bool TakeMedicine()
{
    player::PlayerManager& me = The<player::PlayerManager>();
    if (me.HealthAttribute().NormalizedValue() >= 0.5f)
        return false;
    // An empty slot has no asset to ask, so it is ruled out first; the cast gives null for
    // whatever can't be consumed.
    auto heals = [](const player::InventoryItem& item) {
        auto* food = item.IsEmpty() ? nullptr : dynamic_cast<const player::ConsumableItemAsset*>(&item.ItemAsset());
        return food && food->HealthRestore() > 0;
    };
    std::vector<player::ItemPtr> medicine = me.Inventory().FindItems(heals);
    // One piece at most is used per call. The list was filled before that, so it still tells
    // afterwards whether there was any.
    if (!medicine.empty())
        medicine.front()->ItemAsset().Use(*medicine.front());
    return !medicine.empty();
}
static Ref<SceneObject> NearestFoe(Vector3 here)
{
    Ref<SceneObject> nearest;
    for (const Ref<world::Spawn>& foe : core::Game().Enemys->Spawns())
        if (foe && (!nearest || Distance(foe.Object().Position(), here) < Distance(nearest->Position(), here)))
            nearest = &foe.Object();
    return nearest;
}
// Defend only compares this sum from frame to frame: while it stays the same, no blow has told.
static int HealthOfFoes()
{
    int all = 0;
    for (const Ref<world::Spawn>& foe : core::Game().Enemys->Spawns())
        if (foe)
            all += foe->Controller()->Model()->Health()->CurrentValue();
    return all;
}
// As somebody does who knows no tricks: waits at the lift, strikes whoever is nearest, and takes medicine below half his health.
// Where a trunk takes his blows he goes round it.
static Routine Defend(ScriptWords)
{
    constexpr double patience = 400, blowsInVain = 3, wayRound = 1; // seconds
    const Vector3 post{0, 0, -1};
    Ref<world::NightStageManager> night = core::Game().GetStage<world::NightStageManager>();
    if (!night)
        throw std::runtime_error("it is day");
    // The report counts game time, but patience runs in unscaled time: at pace 4, 400 s of waiting
    // cover 1600 s of the night.
    const double begin = Time(), end = UnscaledTime() + patience;
    double lastHarm = begin;
    int health = 0, medicine = 0;
    while (night && !night->IsComplete() && !night->IsFailed())
    {
        Ref<actors::PlayerController> player = actors::PlayerController::Current();
        medicine += TakeMedicine();
        if (UnscaledTime() > end)
            throw std::runtime_error(Format("the night doesn't end; {0} foes live", core::Game().Enemys->SpawnAmountAlive()));
        Ref<SceneObject> foe = NearestFoe(player.Object().Position());
        const int former = std::exchange(health, HealthOfFoes());
        // The clock of vain blows starts anew when the sum changes, when nothing is selected for
        // combat, or once the way round is over. With the last harm at 10 s he strikes until 13,
        // walks until 14 and then strikes again.
        if (health != former || !player->CombatSelection() || Time() > lastHarm + blowsInVain + wayRound)
            lastHarm = Time();
        const bool strikes = foe && player->CombatSelection() && Time() < lastHarm + blowsInVain;
        HoldButton("Jump", strikes);
        if (strikes || (!foe && Distance(player.Object().Position(), post) < 1))
            LetGoOfStick();
        else
            WalkTowards(foe ? foe->Position() : post);
        co_await NextFrame();
    }
    // The loop can end in the middle of a blow or a walk, so button and stick are let go here.
    HoldButton("Jump", false);
    LetGoOfStick();
    LogInfo(Format("the night is {0} after {1:0} s; health {2}, the lift's {3}, medicine taken {4}", night && night->IsComplete() ? "won" : "lost", Time() - begin, The<player::PlayerManager>().HealthAttribute().CurrentValue(),
                   Bunker().HealthAttribute().CurrentValue(), medicine));
}

static const bool added = (AddScriptStep("floor LEVEL", SetLift), AddScriptStep("night", BeginNight), AddScriptStep("defend", Defend), AddScriptStep("pace FACTOR", SetPace), true);

}
