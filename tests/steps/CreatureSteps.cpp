/*
 * Lets a script look for creatures, kill them, or send them against the player or the lift. A step
 * passes by coming to its end and fails by throwing, with a message that says what was wrong.
 * Those that only look or strike work on whatever creatures are there; beset and coming bring
 * their own through the EnemyManager, give them a target and release them when done. Both also
 * heal the player in each frame of waiting, so that he lasts until it is over.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/script/Script.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/core/CurrentGame.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/run/GameEngine.h"
#include "game/world/land/EnviropmentManager.h"

// Steps of scripts about creatures.
namespace debug {

using actors::EnemyController;

// The creature of that name that is nearest to the player.
static Ref<EnemyController> Nearest(const std::string& name)
{
    Vector3 middle = The<player::PlayerManager>().Controller().Object().Position();
    Ref<EnemyController> nearest;
    for (const Ref<EnemyController>& each : FindAll<EnemyController>())
        if (each->ToString() == name && (!nearest || Distance(each->Object().Position(), middle) < Distance(nearest->Object().Position(), middle)))
            nearest = each;
    // Throws rather than returning null, so callers may use the result unchecked.
    return nearest ? nearest : throw std::runtime_error("there is no " + name + " here");
}

struct State { const char* name; bool (*holds)(EnemyController& creature); };
static constexpr State States[] = {
    {"calm", [](EnemyController& creature) { return !creature.Target(); }},
    {"alarmed", [](EnemyController& creature) { return bool(creature.Target()); }},
    {"hurt", [](EnemyController& creature) { return creature.Model()->Health()->CurrentValue() < creature.Model()->Health()->MaxValue(); }},
    {"marked", [](EnemyController& creature) {
        Ref<actors::SelectoinController> mark = creature.Object().GetInChildren<actors::SelectoinController>();
        return mark && mark->IsSelected();
    }}};

// Waits until the creature is in that state; without seconds it must be now.
static Routine ExpectCreature(ScriptWords words)
{
    auto state = std::ranges::find(States, words[1], &State::name);
    if (state == std::end(States))
        throw std::runtime_error("creatures are calm, alarmed, hurt or marked");
    Ref<EnemyController> creature = Nearest(words[0]);
    // The state is tested before the time, so one that comes true in the last frame still passes.
    // Without seconds, end is the present moment, and a first failed test throws at once. The
    // creature stays the one chosen above, even if another comes nearer.
    for (double end = Time() + (words.size() > 2 ? ScriptNumber(words[2]) : 0); !state->holds(*creature);)
    {
        if (Time() >= end)
            throw std::runtime_error("the " + words[0] + " isn't " + words[1]);
        co_await NextFrame();
    }
}
// Prints all living creatures. With numbers, there must be at least and at most so many.
static Routine PrintCreatures(ScriptWords words)
{
    int living = 0;
    for (const Ref<EnemyController>& each : FindAll<EnemyController>())
    {
        Vector3 place = each->Object().Position();
        living += !each->IsDead();
        if (!each->IsDead())
            LogInfo(Format("{0} at {1:0.0} {2:0.0}, {3}", each->ToString(), place.x, place.z, each->Target() ? "alarmed" : "calm"));
    }
    // Checked after the list is printed, so the log shows who was there when it fails. With "2 4",
    // 1 or 5 living ones throw; with "2" alone there is no upper limit.
    if (!words.empty() && (living < ScriptNumber(words[0]) || (words.size() > 1 && living > ScriptNumber(words[1]))))
        throw std::runtime_error(Format("{0} are here", living));
    co_return;
}

// Kills all creatures as if the player had struck them: they fall away from him, and leave their things.
static Routine KillCreatures(ScriptWords)
{
    for (const Ref<EnemyController>& each : FindAll<EnemyController>())
        if (!each->IsDead())
        {
            interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
            blow.AddElement(interaction::DamagePowerInfoElement{1000000});
            // Points from the player to the creature; the height is dropped below, so that the
            // push is level. From 1, 0, 1 to 4, 2, 5 the way is 3, 2, 4 and the direction 0.6, 0,
            // 0.8.
            const Vector3 way = each.Object().Position() - The<player::PlayerManager>().Controller().Object().Position();
            blow.AddElement(interaction::CollisionInfoElement{{}, {}, Normalized(Vector3{way.x, 0, way.z})});
            each->SelfDamaegableInteractionController()->Interact(blow);
        }
    co_return;
}

// Expects that all bodies lie: none may stand, hang over its own legs, or be in the ground.
static Routine ExpectFallen(ScriptWords words)
{
    // Upright is compared with the y of the hips' up axis, which is the cosine of its tilt: 0.85
    // is about 32 degrees from straight.
    constexpr float Upright = 0.85f, Flat = 0.15f, Knee = 0.6f, Deep = 0.3f; // Upright: 1 stands straight; the others: metres
    co_await Seconds(words.empty() ? 0 : ScriptNumber(words[0]));
    const Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    std::string standing;
    for (const Ref<EnemyController>& each : FindAll<EnemyController>())
        if (const Ref<Ragdoll> body = each.Object().Get<Ragdoll>(); body && each->IsDead())
        {
            // The first limb is taken for the hips, so the list must not be empty and must start
            // with them.
            const SceneObject& hips = body->Limbs().front().Object();
            float lowest = hips.Position().y;
            for (const Ref<Rigidbody>& limb : body->Limbs())
                lowest = std::min(lowest, limb.Object().Position().y);
            const float upright = hips.Up().y, high = hips.Position().y - lowest;
            // Asks about a point 0.3 m above the hips, so hips just below the surface don't count
            // as sunk. Without a place or its settings, nothing does.
            const bool isSunk = place && place->LocationSettings() && place->LocationSettings()->IsUnderWater(hips.Position() + Vector3{0, Deep, 0});
            // Hips that point up may be no more than 0.15 m above the lowest limb; above 0.6 m
            // they fail at any angle. So 0.9 upright at 0.1 m passes, 0.9 at 0.3 m fails, and 0.5
            // at 0.3 m passes.
            if ((upright > Upright && high > Flat) || high > Knee || isSunk)
                standing += Format("\n  {0}: {1:0.00} upright, hips {2:0.0} m high", each->ToString(), upright, high);
        }
    if (!standing.empty())
        throw std::runtime_error("still on their feet, or sunk:" + standing);
}

// Puts the player into many places, and creatures a few steps away. Each time, all of them must reach him and strike, and he must be hurt.
static Routine ExpectBeset(ScriptWords words)
{
    constexpr int Places = 12;
    constexpr double Soon = 12;                          // seconds
    constexpr float Edge = 20, Near = 5, Far = 9;        // metres
    const Ref<actors::PlayerController> player = The<player::PlayerManager>().Controller();
    const Ref<actors::EnemyManager> foes = core::Game().Enemys;
    const Vector3 start = player.Object().Position();
    // A generator of its own with a fixed seed, so the draws don't depend on what else has used
    // random numbers.
    Random random(1);
    auto findPlace = [&](Vector3 place) {
        const std::optional<Vector3> there = NearestOnMesh(place, 5);
        return there ? *there : throw std::runtime_error(Format("nobody can stand near {0:0.0} {1:0.0}", place.x, place.z));
    };
    for (int i = 0; i < Places; i++)
    {
        const Vector3 here = findPlace({random.Range(-Edge, Edge), 0, random.Range(-Edge, Edge)});
        player->MovementModule()->Warp(here);
        std::vector<Ref<EnemyController>> waiting;
        for (int count = int(ScriptNumber(words[1])); count > 0; count--)
        {
            // A random direction around him, 5 to 9 m long. findPlace may then shift the point to
            // where one can stand.
            const Vector3 there = findPlace(here + Rotation(0, random.Range(0.f, 360.f), 0) * Vector3{0, 0, random.Range(Near, Far)});
            const Ref<SceneObject> foe = foes->Pop(core::StringPoolIdentifier(words[0]), there, LookRotation(here - there));
            if (!foe)
                throw std::invalid_argument("no \"" + words[0] + "\" can be met here");
            waiting.push_back(foe->Get<EnemyController>());
            waiting.back()->SetManhuntTarget(player->SelfTargetComponent(), true);
        }
        bool isHurt = false;
        // Goes on until both hold: each has acted, and he has lost health at least once. Acting
        // alone isn't enough, as a blow could miss.
        for (const double end = Time() + Soon; !waiting.empty() || !isHurt; co_await NextFrame())
        {
            if (Time() > end)
                throw std::runtime_error(Format("{0} at {1:0.0} {2:0.0}: {3} never strike, and he is {4}", words[0], here.x, here.z, waiting.size(), isHurt ? "hurt" : "whole"));
            // Must be read before Heal, which would wipe out the trace of a blow. Once set, it
            // stays set for this place.
            isHurt |= player->Model()->Health()->CurrentValue() < player->Model()->Health()->MaxValue();
            player->Heal(player->Model()->Health()->MaxValue(), "script");
            std::erase_if(waiting, [](const Ref<EnemyController>& foe) { return foe->ActionController()->IsActing(); });
        }
        foes->ReleaseAll();
    }
    player->MovementModule()->Warp(start);
}

// By night, puts creatures one by one all over the yard. Each must come and strike the lift, whatever stands between.
static Routine ExpectComing(ScriptWords words)
{
    constexpr double Soon = 14;                          // seconds
    constexpr float Edge = 10, Before = 2;               // metres
    // Must be above 0, or the loops below never end. With 5, x takes 5 values and z takes -10, -5
    // and 0, which makes 15 points.
    const float apart = ScriptNumber(words[1]);
    const Ref<actors::PlayerController> player = The<player::PlayerManager>().Controller();
    const Ref<actors::EnemyManager> foes = core::Game().Enemys;
    const Ref<actors::ITarget> lift = The<run::GameEngine>().BunkerManager()->ElevatorTarget().Get();
    int count = 0;
    std::vector<std::string> stuck;
    for (float x = -Edge; x <= Edge; x += apart)
        for (float z = -Edge; z <= Before; z += apart)
        {
            // A much smaller reach than in ExpectBeset: a point without walkable ground close by
            // is left out, neither moved far nor reported.
            const std::optional<Vector3> there = NearestOnMesh({x, 0, z}, 0.4f);
            if (!there)
                continue;
            foes->ReleaseAll();
            const Ref<SceneObject> foe = foes->Pop(core::StringPoolIdentifier(words[0]), *there, {});
            const Ref<EnemyController> creature = foe ? foe->Get<EnemyController>() : throw std::invalid_argument("no \"" + words[0] + "\" can be met here");
            creature->SetManhuntTarget(lift, true);
            count++;
            for (const double end = Time() + Soon; creature && !creature->ActionController()->IsActing(); co_await NextFrame())
            {
                player->Heal(player->Model()->Health()->MaxValue(), "script");
                // The continue still runs the loop's co_await, so this waits one frame and looks
                // again.
                if (Time() < end)
                    continue;
                const Vector3 now = foe->Position();
                // Noted instead of thrown, so that one run shows all the places from which they
                // get stuck.
                stuck.push_back(Format("{0:0.0} {1:0.0}, now at {2:0.0} {3:0.0}", there->x, there->z, now.x, now.z));
                break;
            }
        }
    foes->ReleaseAll();
    LogInfo(Format("{0} of {1} come to the lift", count - int(stuck.size()), count));
    if (!stuck.empty())
        throw std::runtime_error(words[0] + " never gets there from " + Join(stuck, "; "));
}

// The words after a step's name reach its routine from words[0] on. Those in brackets may be
// missing, so the routines check the size before they read them.
static const bool added = (AddScriptStep("beset CREATURE COUNT", ExpectBeset), AddScriptStep("coming CREATURE APART", ExpectComing), AddScriptStep("creature NAME STATE [SECONDS]", ExpectCreature), AddScriptStep("creatures [LEAST] [MOST]", PrintCreatures), AddScriptStep("slay", KillCreatures), AddScriptStep("fallen [SECONDS]", ExpectFallen), true);

}
