/*
 * Starts the analytics services against two recorders, one for the cloud and one for profiles, and
 * compares what they were told. Both write to one `story`, so the order between them is checked
 * too; cloud entries begin with "cloud:". Start writes the configuration, binds the services and
 * runs two frames, and Told hands over the text and empties it. The tests cover a slow or failing
 * service, the black list, minutes played, frame rates and window changes.
 */
#include "engine/outside/StandIns.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsFPSCounter.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/analytics/CloudAppManager.h"
#include "game/services/analytics/Providers.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/ui/windowing/WindowsManager.h"
#include "tests/game/save/SaveTest.h"

using namespace services;

namespace {
std::string story;                                               // what the outside services were told

struct Cloud : AnalyticsStandIn
{
    bool fails = false;
    void SendEvent(const std::string& name, const std::vector<std::pair<std::string, std::string>>& parameters) override
    {
        if (fails)
            throw std::runtime_error("the disk is full");
        // Only the first parameter is noted, its value right behind its name, which gives
        // "cloud:game_runparam{...}".
        story += "cloud:" + name + (parameters.empty() ? "" : parameters.at(0).first + parameters[0].second) + " ";
    }
    void SetProperty(const std::string& name, const std::string& value) override { story += "cloud:" + name + "=" + value + " "; }
};
struct Profiles : ProfilesStandIn
{
    void SendEvent(const std::string& name, const std::string& details) override { story += name + details + " "; }
    // The value is left out, so the device's identity shows here as a bare name.
    void SetAttribute(const std::string& name, const Value&) override { story += name + " "; }
    void AddToCounter(const std::string& name, int amount) override { story += name + "+" + ToText(amount) + " "; }
};
// Bound after the others, so "started" marks the point where the start has got past the analytics.
// Calling `then` lets the start go on.
struct Last : Mortal, core::IInitializable
{
    void Initialize(Handler<> then) override { story += "started "; then(); }
};
}

// Starts the game's services up to the analytics.
struct Journal : SaveTest
{
    Cloud cloud;
    Profiles profiles;

    void SetUp() override
    {
        SaveTest::SetUp();
        save::PlayerDataDb::SetInstance(std::make_unique<save::PlayerDataDb>());
        Outside().analytics = &cloud;
        Outside().profiles = &profiles;
    }
    void TearDown() override
    {
        // The manager goes first, while the recorders it may still talk to are in place.
        DestroyNow(core::Dependency::Get<AnalyticsManager>().Object());
        core::Dependency::CreateDependencies({}, [] {});
        Outside().analytics = &StandIns().analytics;
        Outside().profiles = &StandIns().profiles;
        StandIns().cloud.isAvailable = true;
        config::RemoteConfig::SetInstance(nullptr);
        SaveTest::TearDown();
    }
    void Start(const char* blackList = "")
    {
        DataFolder().Write("analytics_config.cfg", Format(R"({{"BlackList":[{0}]}})", blackList));
        // Dropped after the file is written, so that the configuration is read anew with this
        // test's black list.
        config::RemoteConfig::SetInstance(nullptr);
        story.clear();
        core::Dependency::CreateDependencies({}, [] {
            core::Dependency::Bind<CloudAppManager>("a.Cloud");
            core::Dependency::Bind<AnalyticsManager>("a.Analytics");
            core::Dependency::Bind<Last>("a.Last");
        });
        core::Dependency::Initialize();
        RunFrame(0.01f);
        RunFrame(0.01f);
    }
    // All events since the last call.
    std::string Told() { return std::exchange(story, ""); }
};

TEST_F(Journal, BeginsWithTheDevice)
{
    Start();
    EXPECT_EQ(Told(), R"(cloud:am_device_id=desktop am_device_id cloud:game_runparam{"a.Last":""} game_run{"a.Last":""} started )");
}
TEST_F(Journal, DoesNotWaitForeverForTheDevice)
{
    // Longer than the start is willing to wait.
    profiles.delay = 20;
    Start();
    AnalyticsHelper::Start::story_skip();
    EXPECT_EQ(Told(), "cloud:story_skip story_skip ") << "events flow while it waits";
    // One frame as long as the whole patience: the start goes on without the answer.
    RunFrame(core::IAwaited::Patience);
    RunFrame(0.01f);
    EXPECT_TRUE(Told().ends_with("started "));
    // Now the late answer arrives. The identity is still passed on, but "started" must not appear
    // again.
    RunFrame(20);
    RunFrame(0.01f);
    EXPECT_EQ(Told(), "cloud:am_device_id=desktop am_device_id ") << "nothing starts twice";
}
TEST_F(Journal, LeavesOutTheBlackList)
{
    // The list holds full event names, so 30 minutes are left out and 60 are not. "level" is on it
    // as well, yet its counter gets through: the list applies to events and not to profile values.
    Start(R"("play_time_30","level")");
    AnalyticsHelper::Conversion::play_time(30);
    AnalyticsHelper::Conversion::play_time(60);
    The<core::IAnalyticsProvider>().SendProfile("level", 1, core::ProfileAttributeType::Counter);
    EXPECT_TRUE(Told().ends_with("started cloud:play_time_60 play_time_60 cloud:level=1 level+1 "));
}
TEST_F(Journal, GoesOnWhenOneServiceFails)
{
    Start();
    Told();
    LogCapture log;
    // The cloud throws before it notes anything. The profiles must still get the event, and the
    // error goes to the log.
    cloud.fails = true;
    AnalyticsHelper::Start::story_next();
    EXPECT_EQ(Told(), "story_next ");
    EXPECT_TRUE(log.Has("the disk is full"));
}
TEST_F(Journal, NeedsNoCloud)
{
    StandIns().cloud.isAvailable = false;
    Start();
    EXPECT_EQ(Told(), R"(am_device_id game_run{"a.Last":""} started )");
}
TEST_F(Journal, CountsMinutesWhileTheGameStandsStill)
{
    Start();
    Told();
    // Ten frames of 60 seconds with the game's time stopped: the minutes have to come from real
    // time.
    SetTimeScale(0);
    for (int minute = 0; minute < 10; minute++)
        RunFrame(60);
    SetTimeScale(1);
    EXPECT_EQ(The<save::PlayerDataDb>().GetInt("play_time"), 10);
    EXPECT_TRUE(Told().ends_with("cloud:play_time=1 play_time+1 cloud:play_time_10 play_time_10 "));
}
TEST_F(Journal, WarnsOfASlowGame)
{
    Start();
    AnalyticsFPSCounter& counter = *The<AnalyticsManager>().FPSCounter;
    auto play = [&](int fps, int frames) {
        for (int i = 0; i < frames; i++)
            RunFrame(1.f / float(fps));
        return Told();
    };
    Told();
    // 80 frames at 4 a second are 20 seconds, twice the span measured below, and still nothing is
    // told.
    EXPECT_EQ(play(4, 80), "") << "it rests until somebody resumes it";
    counter.SetIsAvgEventSuspended(false);
    EXPECT_EQ(play(32, 321), "cloud:average_fps_10=32 average_fps_10 ");
    // Five seconds, half a span. Were they kept, the next event would come after 80 more frames
    // with an average of 12, and not after 160 with 16.
    play(8, 40);
    counter.SetIsAvgEventSuspended(true);
    counter.SetIsAvgEventSuspended(false);
    // 16 is below 20, so the warning comes along with the average; at 32 there was none.
    EXPECT_EQ(play(16, 160), "cloud:average_fps_10=16 average_fps_10 cloud:fps20 fps20 ") << "what was before the pause is forgotten";
    EXPECT_EQ(play(5, 51), "cloud:average_fps_10=5 average_fps_10 cloud:fps5 fps5 ");
}

namespace {
struct Screen : ui::AbstractWindowController<ui::AbstractWindowView>
{
    explicit Screen(std::string id) : id(std::move(id)) {}
    std::string id;
    const std::string& GetScreenId() const override { return id; }
    core::ParameterMap GetOpenParams() const override { return {{"size", 5}}; }
};
}
TEST_F(Journal, TellsOfWindows)
{
    Start(R"("quiet_window_open")");
    Told();
    Screen craft("craft"), help("help"), quiet("quiet");
    // Plays one window change and returns only what the profiles were told; the pieces are split
    // at spaces.
    auto change = [&](Ref<ui::IWindowController> before, Ref<ui::IWindowController> now, bool isOpen) {
        ui::WindowsManager::OnOpenWindow.Raise(before, now, false, isOpen);
        std::string profiles;                                    // the cloud is told the same
        for (const std::string& part : Split(Told(), ' '))
            if (!part.empty() && !part.starts_with("cloud:"))
                profiles += part + " ";
        return profiles;
    };
    EXPECT_EQ(change(nullptr, craft, true), R"(craft_window_open{"size":5,"source":"itself"} )");
    // One change makes two events, and each names the other window as its source. A window that
    // closes by itself, or opens with none before it, has "itself".
    EXPECT_EQ(change(craft, help, true), R"(craft_window_close{"source":"help"} help_window_open{"size":5,"source":"craft"} )");
    EXPECT_EQ(change(help, craft, false), R"(help_window_close{"source":"itself"} craft_window_open{"size":5,"source":"help"} )");
    EXPECT_EQ(change(craft, nullptr, false), R"(craft_window_close{"source":"itself"} )");
    // The opening is on the black list, and there was no window before it that could close.
    EXPECT_EQ(change(nullptr, quiet, true), "");
}

TEST(JournalTexts, StandInTwoForms)
{
    enum class Bench { Backpack, Bonfire };
    // The cloud gets every single value as quoted text, with Bonfire by its name and a missing
    // value as "". The profiles keep JSON's own types: 5, true, null, and 1 for Bonfire, the
    // second in its enum. Nested maps stay maps in both.
    core::ParameterMap map{{"text", "a \"b\""}, {"whole", 5}, {"yes", true}, {"half", 0.5f}, {"bench", Bench::Bonfire}, {"none"}, {"in", core::ParameterMap{{"x", 0}}}, {"empty", core::ParameterMap()}};
    EXPECT_EQ(CloudAnalyticsProvider::FromDictionaryToJson(map), R"({"text":"a "b"","whole":"5","yes":"True","half":"0.5","bench":"Bonfire","none":"","in":{"x":"0"},"empty":{}})");
    EXPECT_EQ(ProfileAnalyticsProvider::ToJson(map), R"({"text":"a \"b\"","whole":5,"yes":true,"half":0.5,"bench":1,"none":null,"in":{"x":0},"empty":{}})");
}
