/*
 * Measures animation without drawing: first 300 animators alone, then 30 that also have a skinned
 * mesh. Both crowds share one machine, put together as text. Each crowd hangs below a single root,
 * and the first root is destroyed before the second crowd is made, so that the frames of one don't
 * include the other.
 */
#include "benches/Compare.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"

using namespace engine;

static SceneObject* Crowd(int count, const std::string& text)
{
    SceneObject& root = Create("crowd");
    for (int i = 0; i < count; i++) LoadObjectsFrom(text, "bench", &root);
    return &root;
}

// Measures animation machines that go through 20 states again and again, and people whose bones are moved.
BENCH(motion)
{
    StartEngine();
    std::string states;
    // State 13, for example, plays person/chop, goes to S14 when done and to S0 when hurt. The two
    // targets are 1 and 7 steps ahead, so they never share a key.
    for (int i = 0; i < 20; i++)
        states += (i ? ", " : "") + std::string("\"S") + std::to_string(i) + "\": { \"clip\": \"" + (i % 2 ? "person/chop" : "person/club")
                + "\", \"ways\": { \"S" + std::to_string((i + 1) % 20) + "\": \"done, Speed > 0.5\", \"S" + std::to_string((i + 7) % 20) + "\": \"Hurt\" } }";
    // Speed stays 1: that meets the 0.5 of the ways between states, but not the 5 of the layer's
    // way to S0. Hurt is never set here, so the machines go round in order.
    std::string machine = "{ \"AnimationMachine\": { \"_parameters\": { \"Speed\": 1, \"Hurt\": \"trigger\" }, \"_events\": {}, \"_layers\": [ { \"ways\": { \"S0\": \"Speed > 5\" }, \"states\": { " + states + " } } ] } }";
    SceneObject* crowd = Crowd(300, "{ \"Animator\": { \"_machine\": " + machine + " } }");
    std::vector<Ref<Animator>> all = crowd->GetAllInChildren<Animator>();
    auto frame = [&] {
        // Sets the value it already has, so that the cost of setting a parameter is part of the
        // frame.
        for (Ref<Animator>& animator : all) animator->SetFloat("Speed", 1);
        RunFrame(1 / 60.f);
    };
    bench::Measure("300 machines of 20 states, a frame without a picture", 1, "ms", bench::Milliseconds(frame, 300));
    DestroyNow(*crowd);

    crowd = Crowd(30, "{ \"SkinnedRenderer\": { \"_mesh\": \"man\" }, \"Animator\": { \"_machine\": " + machine + " } }");
    all = crowd->GetAllInChildren<Animator>();
    bench::Measure("30 people with all their bones, a frame", 1, "ms", bench::Milliseconds([&] {
        RunFrame(1 / 60.f);
        // Called for everybody, so the bones of all 30 count in each run.
        for (Ref<Animator>& animator : all) animator->PlaceBones();
    }, 300));
    DestroyNow(*crowd);
}
