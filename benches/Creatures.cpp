/*
 * Measures crowds of creatures in three scenes: a hundred that follow a person against plain
 * walking bodies, a hundred that stand and look, and a few among which the player walks through a
 * forest with the picture drawn. The first two share one game without a display and remove their
 * creatures at the end, so that they don't slow the next scene. The third starts after that game
 * has ended and brings its own player.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/loot/LootManager.h"
#include "game/playground/Company.h"
#include "tests/game/player/Living.h"

using namespace bench;

static constexpr int Count = 100, Frames = 120;

// Ten rows of ten, 3 apart and centred on the origin: number 0 stands at -13.5, -13.5, number 37
// at 7.5, -4.5 and number 99 at 13.5, 13.5.
static Vector3 PlaceOf(int i) { return {float(i % 10) * 3 - 13.5f, 0, float(i / 10) * 3 - 13.5f}; }

// Compares a hundred creatures that see, hear and follow somebody with as many bodies that only walk.
static void Follow()
{
    SceneObject& meadow = *LoadObjectsFrom(R"({ "name": "Meadow", "NavigationSurface": { "_layers": ["ground"] }, "children": [
        { "name": "Ground", "position": [0, -0.5, 0], "BoxCollider": { "_size": [60, 1, 60] } },
        { "name": "Person", "layer": "person", "NavigationAgent": {}, "CapsuleCollider": { "_center": [0, 0.9, 0], "_radius": 0.35, "_height": 1.8 }, "MainPlayerInteractionController": {},
          "EnemyTargetCircleShaped": { "_isStationary": false, "_preferedSocketsAmount": 8 },
          "children": [ { "name": "Noise", "layer": "noise", "SphereCollider": { "_isTrigger": true, "_radius": 5 }, "NoiseController": { "_enemyTarget": ".." } } ] },
        { "name": "Creatures" }, { "name": "Bodies" } ] })", "/bench-meadow");
    // The surface is built from the ground before any creature or body is put on it.
    meadow.Get<NavigationSurface>()->BuildNow();
    SceneObject &person = *meadow.FindPart("Person"), &creatures = *meadow.FindPart("Creatures"), &bodies = *meadow.FindPart("Bodies");
    auto life = std::make_shared<interaction::InteractionModelContainerBase>();
    life->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(1)));
    person.Get<actors::MainPlayerInteractionController>()->AddModel(life);

    LoadObjects("/playground/friends");
    for (int i = 0; i < Count; i++)
    {
        SceneObject& wolf = *core::Game().Enemys->Pop(core::StringPoolIdentifier("wolf-2"), PlaceOf(i), {});
        wolf.SetParent(&creatures);
        wolf.Get<playground::Companion>()->Accompany(person.Get<actors::ITarget>());
        // A body has a mesh, an animator and an agent at the same place as its creature, but
        // nothing that sees or hears, so the comparison shows what the senses and decisions add.
        LoadObjectsFrom(R"({ "SkinnedRenderer": { "_mesh": "wolf-2" }, "Animator": { "_machine": "/machines/animal" }, "NavigationAgent": { "_radius": 0.4, "_height": 1 } })", "body", &bodies)
            ->SetPosition(PlaceOf(i));
    }
    std::vector<Ref<NavigationAgent>> walkers = bodies.GetAllInChildren<NavigationAgent>();
    std::vector<Ref<Animator>> animators = bodies.GetAllInChildren<Animator>();

    float angle = 0;
    int frame = 0;
    // The person circles the origin at a distance of 9, by 24 degrees in the 120 frames of a run.
    // The angle carries on between runs, so the crowds always have somebody moving to follow.
    auto walk = [&] {
        angle += 0.2f;
        person.SetPosition(Rotation(0, angle, 0) * Vector3{0, 0, 9});
    };
    // Only one crowd is active at a time, or each run would pay for both. Compare changes the
    // order of the pieces, so each piece has to show its own.
    auto show = [&](SceneObject& crowd) {
        creatures.SetActive(&crowd == &creatures);
        bodies.SetActive(&crowd == &bodies);
    };
    bench::Compare("100 that see, hear and follow, 120 frames", 1.5, [&] {
        show(creatures);
        for (int i = 0; i < Frames; i++)
        {
            walk();
            RunFrame(1 / 60.f);
        }
    }, [&] {
        show(bodies);
        for (int i = 0; i < Frames; i++)
        {
            walk();
            // The count goes on over all runs, but 120 is a multiple of 30, so each run sets
            // destinations four times, the first in its first frame.
            if (frame++ % 30 == 0)                       // as often as creatures get a new destination
                for (const Ref<NavigationAgent>& walker : walkers)
                    walker->SetDestination(person.Position());
            // Both lists come from the same tree with one agent and one animator for each body, so
            // equal indices belong together. The animator gets the share of the full speed, such
            // as 0.5 at half of it.
            for (size_t each = 0; each < walkers.size(); each++)
                animators[each]->SetFloat("Speed", Length(walkers[each]->DesiredVelocity()) / walkers[each]->Speed());
            RunFrame(1 / 60.f);
        }
    });
    DestroyNow(core::Game().Enemys.Object());
    DestroyNow(meadow);
    RunFrame(0);
}

static void StandAndLook()
{
    SceneObject& enemies = *LoadObjects("/enemies");
    for (int i = 0; i < Count; i++)
        core::Game().Enemys->Pop(core::StringPoolIdentifier("hare-1"), PlaceOf(i), {});
    // These frames may still allocate, for things that are only made once. Counting starts after
    // them.
    for (int i = 0; i < 100; i++)
        RunFrame(1 / 60.f);
    size_t before = bench::Allocations();
    for (int i = 0; i < 100; i++)
        RunFrame(1 / 60.f);
    bench::Measure("allocations of 100 frames in which 100 stand and look", 0, "calls", double(bench::Allocations() - before));
    DestroyNow(enemies);
    RunFrame(0);
}

// Measures frames with every picture drawn, while the player walks among animals.
static void WalkInTheForest()
{
    constexpr int forest = 5, animals = 12;
    Player player;
    Display display({.width = 640, .height = 360, .offscreen = true});
    Visit(player, forest);
    // Only fills up to 12: if the forest already has 4 animals, i starts at 4 and 8 are added.
    // Every third is a deer, and each stands 6 away from the origin, 40 degrees further round than
    // the last.
    for (int i = int(FindAll<actors::EnemyController>().size()); i < animals; i++)
        core::Game().Enemys->Pop(core::StringPoolIdentifier(i % 3 ? "hare-1" : "deer-2"), Rotation(0, float(i) * 40, 0) * Vector3{0, 0, 6}, {})->Get<actors::EnemyController>()->SetActive(true);
    double longest = 1e9;
    // Walks forward, back and forward again, and keeps the smallest of the three longest frames. A
    // single disturbance by the machine doesn't count then, but a hitch that comes in every round
    // does.
    for (int round = 0; round < 3; round++)
    {
        HoldAxis("Vertical", round % 2 ? -1 : 1);
        longest = std::min(longest, player.LongestOf(2));
    }
    // Lets go of the axis, which would otherwise stay held.
    HoldAxis("Vertical", std::nullopt);
    bench::Measure("the longest frame in the forest among 12 animals", 50, "ms", longest * 1000);
}

BENCH(creatures)
{
    OwnSave own("creatures");
    SetContentFolders({"content", "build/made"});
    {
        // The block ends this game before WalkInTheForest begins one with its own player.
        player::Living living;
        living.Begin();
        core::Game().LootManager().IsReserveLoot = false;
        Follow();
        StandAndLook();
    }
    WalkInTheForest();
}
