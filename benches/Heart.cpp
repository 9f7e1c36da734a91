/*
 * Compares the engine's basic mechanisms with the plainest code that does similar work: virtual
 * calls, std::function, objects put together by hand and bare JSON parsing. Each function builds
 * its own objects, measures, and removes them with Clear, so one comparison doesn't burden the
 * frames of the next. The limits are mostly ratios, which depend less on the machine than times
 * do. Small components defined here do almost nothing, so that the engine's own share dominates.
 */
#include "benches/Compare.h"
#include "engine/Engine.h"
#include "engine/storage/Files.h"
#include <atomic>
#include <cstdlib>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

using namespace engine;

namespace {

// The update is a single addition, so nearly all the time of a frame is spent on reaching the
// component.
class Adder : public Component { public: int total = 0, _step = 1; void Update() override; };
void Adder::Update() { total += _step; }
COMPONENT(Adder, _step)

class Hearer : public Component { public: int sum = 0; void Hear(int n) { sum += n; } };
COMPONENT(Hearer)

class Health : public Component
{
public:
    int _points = 10, got = 0;
    float _recovery = 0.5f;
    std::string _kind = "body";
    void Created() override { got = _points; }
};
class Mover : public Component
{
public:
    float _speed = 2, _turn = 90;
    int times = 0;
    Vector3 _home;
    Ref<Health> _health;
    void Enabled() override { times++; }
    void Update() override {}
};
COMPONENT(Health, _points, _recovery, _kind)
COMPONENT(Mover, _speed, _turn, _home, _health)

class Sleeper : public Component
{
public:
    int woken = 0;
    // Neither routine ever returns by itself; it goes on until its component is destroyed.
    Routine Sleep(float seconds) { while (true) { co_await Seconds(seconds); woken++; } }
    Routine EachFrame() { while (true) { co_await NextFrame(); woken++; } }
};
COMPONENT(Sleeper)

struct Plain { virtual ~Plain() = default; virtual void Update() = 0; };
// The 80 extra bytes make the objects larger, so fewer of them fit into the cache and the plain
// loop has to fetch more memory too.
struct PlainAdder : Plain { int total = 0, step = 1; char rest[80]; void Update() override; };
void PlainAdder::Update() { total += step; }

constexpr int Many = 10000;
void Frames(int count) { for (int i = 0; i < count; i++) RunFrame(0.001f); }
// The extra frame gives the engine a chance to finish what it puts off until the next frame,
// before anything else is timed.
void Clear(SceneObject& root) { DestroyNow(root); RunFrame(0.001f); }

void CompareUpdates()
{
    std::vector<std::unique_ptr<Plain>> plain;
    SceneObject& root = Create("root");
    for (int i = 0; i < Many; i++)
    {
        plain.push_back(std::make_unique<PlainAdder>());
        Create("a", &root).Add<Adder>();
    }
    // Runs once beforehand, so that work done only in a component's first frame isn't timed.
    Frames(1);
    // Both sides make 20 * 10,000 = 200,000 updates.
    bench::Compare("a frame of 10,000 components", 1.6, [] { Frames(20); }, [&] { for (int i = 0; i < 20; i++) for (auto& p : plain) p->Update(); }, 31);
    Clear(root);
}
void CompareEvents()
{
    Event<int> event;
    SceneObject& object = Create("hearers");
    std::vector<std::function<void(int)>> functions;
    for (int i = 0; i < 3; i++)
    {
        Hearer& hearer = object.Add<Hearer>();
        event.Add(&hearer, &Hearer::Hear);
        // The function holds a reference to the hearer, so it may be called only until Clear
        // destroys the object.
        functions.push_back([&hearer](int n) { hearer.Hear(n); });
    }
    bench::Compare("an event with 3 handlers", 2.5, [&] { for (int i = 0; i < 100000; i++) event.Raise(i); },
        [&] { for (int i = 0; i < 100000; i++) { for (auto& f : functions) f(i); bench::Use(i); } }, 31);
    // Counts the allocations of the raises alone; raising an event is expected to need none.
    size_t before = bench::Allocations();
    for (int i = 0; i < 1000; i++) event.Raise(i);
    bench::Measure("1,000 raises", 0, "allocations", double(bench::Allocations() - before));
    Clear(object);
}
void CompareCopies()
{
    // The root and nine parts make 10 objects, each with a Health and a Mover. The path "." means
    // the object's own Health and ".." that of its parent, so copying must also redirect
    // references within the copy.
    std::string text = R"({ "name": "Root", "Health": { "_points": 5 }, "Mover": { "_speed": 3, "_health": "." }, "children": [)";
    for (int i = 1; i < 10; i++)
        text += (i > 1 ? "," : "") + std::string(R"({ "name": "Part", "position": [1,2,3], "Health": { "_points": 5, "_recovery": 2, "_kind": "limb" },
            "Mover": { "_speed": 3, "_turn": 5, "_home": [1,2,3], "_health": ".." } })");
    // The temporary stream closes the file at the end of this statement, so the text is complete
    // when Template loads it from the content folder.
    std::ofstream("build/copy.json") << text + "]}";
    SetContentFolders({"build"});
    Ref<Mover> original = Template<Mover>("/copy");
    SceneObject& root = Create("root");
    std::vector<SceneObject*> made;
    // Forgets the pointers along with the objects, or the next call would destroy them a second
    // time.
    auto clear = [&] { for (SceneObject* object : made) DestroyNow(*object); made.clear(); RunFrame(0.001f); };
    auto copy = [&] { for (int i = 0; i < 200; i++) made.push_back(&Copy(original, &root).Object()); };
    auto byHand = [&] {
        for (int i = 0; i < 200; i++)
        {
            SceneObject* first = nullptr;
            Health* head = nullptr;
            for (int part = 0; part < 10; part++)
            {
                SceneObject& object = Create(part ? "Part" : "Root", first ? first : &root);
                object.SetLocalPosition({1, 2, 3});
                Health& health = object.Add<Health>();
                health._points = 5, health._recovery = 2, health._kind = "limb";
                // The first object becomes the parent of the other nine, and its Health the one
                // that all ten Movers refer to. It has to be remembered before the first Mover is
                // filled in.
                if (!first) first = &object, head = &health;
                Mover& mover = object.Add<Mover>();
                mover._speed = 3, mover._turn = 5, mover._home = {1, 2, 3}, mover._health = head;
            }
            made.push_back(first);
        }
    };
    bench::Compare("copying 10 objects with 20 components", 1.3, copy, byHand, 31, clear);
    Clear(root);
}
void CompareRoutines()
{
    SceneObject& busy = Create("busy");
    // These components give the frame some ordinary work in both measurements, with and without
    // the routines.
    for (int i = 0; i < Many; i++) Create("a", &busy).Add<Adder>();
    SceneObject& root = Create("root");
    for (int i = 0; i < Many; i++)
    {
        Sleeper& sleeper = Create("s", &root).Add<Sleeper>();
        // The shortest sleep is 100,000 seconds, while a frame here lasts 0.001, so nobody wakes
        // up during the measurement. It shows the cost of mere waiting.
        sleeper.Start(sleeper.Sleep(100000.f + i));
    }
    Frames(1);
    std::vector<double> ratios;
    double with = bench::Milliseconds([] { Frames(50); }, 31);
    // Only the sleepers go. The busy components have to stay, or the two times would differ by
    // more than the routines.
    Clear(root);
    double without = bench::Milliseconds([] { Frames(50); }, 31);
    bench::Measure("a frame with 10,000 routines that wait for seconds, against one without", 1.1, "x", with / without);
    Clear(busy);

    SceneObject& awake = Create("awake");
    for (int i = 0; i < Many; i++)
    {
        Sleeper& sleeper = Create("s", &awake).Add<Sleeper>();
        sleeper.Start(sleeper.EachFrame());
    }
    // The time is divided by 20 frames and 10,000 routines: 5 ms are 5,000,000 / 20 / 10,000 = 25
    // ns.
    bench::Measure("a routine that waits for the next frame", 25, "ns", bench::Milliseconds([] { Frames(20); }, 31) * 1e6 / 20 / Many);
    Clear(awake);
}
void CompareLoading()
{
    std::ostringstream out;
    out << "{ \"name\": \"Scene\", \"children\": [\n";
    // 50 groups of 99 trees, the groups themselves and the scene make 4,950 + 50 + 1 = 5,001
    // objects.
    for (int group = 0; group < 50; group++)
    {
        out << (group ? ",\n" : "") << "  { \"name\": \"Group " << group << "\", \"children\": [\n";
        for (int i = 0; i < 99; i++)
            out << (i ? ",\n" : "") << "    { \"name\": \"Tree " << i << "\", \"position\": [" << i * 1.25 << ", 0, " << group * 3.5 << "], \"Health\": { \"_points\": " << i
                << ", \"_recovery\": 0.25, \"_kind\": \"wood\" }, \"Mover\": { \"_speed\": 1.5, \"_health\": \".\" } }";
        out << "\n  ] }";
    }
    out << "\n] }\n";
    std::string text = out.str();
    // The time for loading includes destroying the scene and one frame, as Clear is part of the
    // timed piece. The text is made beforehand and shared by both sides.
    bench::Compare("loading a scene of 5,000 objects", 1.8, [&] { Clear(*LoadObjectsFrom(text, "large")); },
        [&] { bench::Use(nlohmann::ordered_json::parse(text, nullptr, true, true)); }, 21);
}

}

BENCH(heart)
{
    CompareUpdates();
    CompareEvents();
    CompareCopies();
    CompareRoutines();
    CompareLoading();
}
