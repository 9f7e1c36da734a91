/*
 * Checks how services are bound, started one after another and handed out, and how singletons are
 * made and replaced. The small services write their start into one shared text, so a single
 * comparison shows both order and number. A service that keeps its handler holds up those after it
 * until the test calls it. Each test that reads the text has to clear it first.
 */
#include "game/core/Dependency.h"
#include "game/core/IAwaited.h"
#include "game/core/MBSingleton.h"
#include "tests/game/services/Told.h"
#include <gtest/gtest.h>
#include <thread>

namespace core {

namespace {
std::string story;

struct IClock { virtual ~IClock() = default; virtual int Now() const { return 1; } };
class First : public Mortal, public IInitializable
{
    void Initialize(Handler<> onInitialize) override
    {
        story += "first ";
        onInitialize();
        // The handler starts the services that follow before it returns, so this line is reached
        // last and its words end the story.
        story += Dependency::IsInitialized<IClock>() ? "later services have started " : "?";
    }
};
// Keeps the handler in place of calling it, so the test decides when the start is over.
class Analytics : public Component, public services::Told, public IInitializable
{
public:
    int _keys = 0;
    Handler<> answer;
private:
    void Initialize(Handler<> onInitialize) override { answer = onInitialize; }
    // Writes the event's name and that of its first parameter, such as "game_run:a.First", which
    // shows that the event comes before the service starts.
    void SendEvent(std::string_view name, const ParameterMap& parameters) override { story += std::string(name) + ":" + parameters.begin()->name + " "; }
};
class Clock : public Singleton<Clock>, public Mortal, public IClock, public IInitializable
{
    void Initialize(Handler<> onInitialize) override { story += "clock "; onInitialize(); }
};
// A second IClock, bound after Clock, to show which of the two a request for the interface gets.
class LateClock : public Mortal, public IClock, public IInitializable
{
public:
    int now = 2;
private:
    void Initialize(Handler<> onInitialize) override { story += "late "; onInitialize(); }
    int Now() const override { return now; }
};
// Doesn't answer by itself. StopWaiting is the sign that the patience with it has run out.
class Silent : public Mortal, public IInitializable, public IAwaited
{
public:
    Handler<> answer;
private:
    void Initialize(Handler<> onInitialize) override { answer = onInitialize; }
    void StopWaiting() override { story += "silent "; }
};
class Broken : public Mortal, public IInitializable
{
    void Initialize(Handler<>) override { story += "broken "; throw std::runtime_error("it is broken"); }
};
// Because it asks the player, the limit on waiting doesn't apply to it.
class Question : public Mortal, public IInitializable, public IAwaited
{
public:
    Handler<> answer;
private:
    bool AsksPlayer() const override { return true; }
    void Initialize(Handler<> onInitialize) override { answer = onInitialize; }
};
}
COMPONENT(Analytics, _keys)

TEST(Dependency, StartsServicesInOrderAndHandsThemOut)
{
    story.clear();
    std::vector<float> progress;
    Mortal listener;
    Dependency::OnProgressChange.Add({&listener, [&](float value) { progress.push_back(value); }});
    SceneObject& scene = Create("Start");
    Analytics& listed = scene.Add<Analytics>();
    listed._keys = 5;
    scene.Add<Analytics>();

    // The list has an empty entry and two components of one type. The empty one is passed over and
    // the first component, with its 5 keys, is used.
    Dependency::CreateDependencies({nullptr, listed, *scene.GetAll<Analytics>()[1]}, [] {
        Dependency::Bind<Analytics>("a.Analytics");
        Dependency::Bind<First>("a.First");
        Dependency::Bind<Clock>("a.Clock");
        Dependency::Bind<LateClock>("a.LateClock");
    });
    // Both clocks fit the interface and the one bound first wins. It is the singleton's own
    // instance, not a second object.
    EXPECT_EQ(Dependency::Get<IClock>().Get(), &Clock::Instance());
    EXPECT_EQ(Dependency::Get<IAnalyticsProvider>().Get(), &listed);
    EXPECT_FALSE(Dependency::Get<Component>() == nullptr);
    EXPECT_FALSE(Dependency::Get<SceneObject>());

    Dependency::Initialize();
    EXPECT_EQ(story, "");
    EXPECT_TRUE(Dependency::IsInitialized<Analytics>()) << "its start is under way";
    EXPECT_FALSE(Dependency::IsInitialized<First>());
    EXPECT_TRUE(Dependency::IsInitialized<SceneObject>()) << "never bound";
    // One answer sets off the whole chain, which is why the full story is there without another
    // frame.
    listed.answer();
    EXPECT_EQ(story, "game_run:a.First first game_run:a.Clock clock game_run:a.LateClock late later services have started ");
    RunFrame(0.02f);
    EXPECT_EQ(progress.front(), 0);
    EXPECT_EQ(progress.back(), 1);

    auto fresh = std::make_unique<LateClock>();
    fresh->now = 3;
    // Takes the place of the LateClock that was bound, as its 3 shows against the usual 2.
    Dependency::Set(std::move(fresh));
    EXPECT_EQ(Dependency::Get<LateClock>()->now, 3);
    // An empty list does away with the former services. After that Set finds no binding for its
    // type and throws.
    Dependency::CreateDependencies({}, [] {});
    EXPECT_FALSE(Dependency::Get<LateClock>());
    EXPECT_THROW(Dependency::Set(std::make_unique<First>()), std::out_of_range);
    DestroyNow(scene);
}

TEST(Dependency, NoServiceHoldsUpTheOthersForLong)
{
    story.clear();
    LogCapture log;
    Dependency::CreateDependencies({}, [] {
        Dependency::Bind<Silent>("a.Silent");
        Dependency::Bind<Broken>("a.Broken");
        Dependency::Bind<Question>("a.Question");
        Dependency::Bind<Clock>("a.Clock");
    });
    Dependency::Initialize();
    // Half a second short of the limit nothing may happen; the next second goes beyond it.
    RunFrame(IAwaited::Patience - 0.5f);
    EXPECT_EQ(story, "");
    RunFrame(1);
    EXPECT_EQ(story, "silent broken ");
    EXPECT_TRUE(log.Has("a.Silent is silent") && log.Has("it is broken"));
    // Broken has thrown and was passed over, so the chain now stands at Question, even after ten
    // minutes.
    RunFrame(600);
    The<Silent>().answer();
    EXPECT_EQ(story, "silent broken ") << "the player may take any time, and late answers change nothing";
    The<Question>().answer();
    // A second answer must not start Clock twice; "clock" appears once.
    The<Question>().answer();
    EXPECT_EQ(story, "silent broken clock ");
    Dependency::CreateDependencies({}, [] {});
}

class Lone : public MBSingleton<Lone>
{
public:
    int awake = 0;
private:
    void OnSingletonAwake() override { awake++; }
};
COMPONENT(Lone)

TEST(MBSingleton, IsFoundOrCreatedAndStaysDead)
{
    // Nothing was there before, so Instance creates the object and wakes it a single time.
    Ref<Lone> made = Lone::Instance();
    EXPECT_EQ(made.Object().Name(), "Lone [singleton (core.Lone)]");
    EXPECT_EQ(made->awake, 1);
    EXPECT_EQ(Lone::Instance(), made);

    SceneObject& other = Create("Other");
    other.Add<Lone>();
    DestroyNow(other);
    EXPECT_EQ(Lone::Instance(), made) << "a double that goes changes nothing";
    DestroyNow(made.Object());
    // Once the real one is destroyed, Instance gives null and makes no new one. SetInstance below
    // is the way to bring it back.
    EXPECT_FALSE(Lone::Instance());
    SceneObject& next = Create("Next");
    Lone::SetInstance(next.Add<Lone>());
    EXPECT_EQ(&Lone::Instance().Object(), &next);
    DestroyNow(next);
}

// The slow constructor makes it likely that several threads ask while the object is still being
// made.
struct Shared : Singleton<Shared> { Shared() { std::this_thread::sleep_for(std::chrono::milliseconds(5)); } };
TEST(Singleton, IsOneForAllThreads)
{
    Shared* seen[4];
    std::vector<std::thread> threads;
    // Each thread writes to its own slot, and the slots are read after the joins, so they need no
    // lock.
    for (Shared*& mine : seen)
        threads.emplace_back([&mine] { mine = &Shared::Instance(); });
    for (std::thread& thread : threads)
        thread.join();
    EXPECT_EQ(std::count(seen, seen + 4, seen[0]), 4);
}

}
