/*
 * Plays starts and fetches of the remote configuration, with a local server in the place of the
 * cloud. Publish puts the document of keys on the server; the manager reads it, loads values that
 * are given as addresses through the file loader, and reports the end of the cycle to the
 * listener. Start and Fetch publish first and then run frames until the manager is in step.
 * Restart drops the configuration and the manager but leaves the data folder, so it shows what
 * outlives a run. The cloud's settings and the debug settings are shared between tests and have to
 * be put back.
 */
#include "engine/outside/StandIns.h"
#include "engine/storage/Files.h"
#include "game/config/balance/DataBase.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/core/settings/DebugSettings.h"
#include "tests/engine/web/LocalServer.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace config;

namespace {

// A start of the game as far as its remote configuration. `keys` is what the cloud holds.
struct RemoteConfigTest : testing::Test
{
    std::string before = DataFolder().Path();
    LocalServer server;
    // Start and Fetch publish this anew, so what a test sets here stays in force for its later
    // fetches until it is changed.
    Json keys = Json(Json::Object());
    Ref<RemoteManager> manager;
    struct Listener : Mortal
    {
        Ref<RemoteManager> manager;
        std::string told;
        // The manager must already count as in step when it reports the end; otherwise "too early"
        // gets into the text and the comparison fails.
        void Complete(FetchStatus status) { told += std::string(status == FetchStatus::Success ? "success " : "error ") + (manager->IsSync() ? "" : "too early "); }
        void Go() { told += "started "; }
    } listener;

    RemoteConfigTest()
    {
        SetDataFolder(testing::TempDir() + "remote-test");
        // Files left by a run that broke off would be read as kept values, so the folder is
        // emptied before the first configuration is made.
        std::filesystem::remove_all(DataFolder().Path());
        core::Dependency::CreateDependencies({}, [] {
            core::Dependency::Bind<FileLoader>("files");
            core::Dependency::Bind<RemoteManager>("remote");
        });
        The<FileLoader>().Initialize({});
        Restart();
    }
    ~RemoteConfigTest()
    {
        StandIns().cloud.document = "";
        RemoteConfig::SetInstance(nullptr);
        std::filesystem::remove_all(DataFolder().Path());
        SetDataFolder(before);
    }

    // Imitates a new start of the program: the next use of RemoteConfig builds it from the files.
    // The new manager knows no listeners, so the handler has to be added again, and the listener
    // needs the new manager for its question.
    void Restart()
    {
        RemoteConfig::SetInstance(nullptr);
        listener.manager = manager = core::Dependency::Set(std::make_unique<RemoteManager>());
        manager->OnFetchComplete.Add(&listener, &Listener::Complete);
    }
    // Waits for the end of the cycle. Returns all events until then.
    std::string Wait()
    {
        // If the manager is in step already, no frame runs and the text gathered so far is
        // returned.
        for (int i = 0; i < 8000 && !manager->IsSync(); i++)
            usleep(1000), RunFrame(0.001f);
        return std::exchange(listener.told, "");
    }
    // On the first start the end of the fetch is reported before the start itself, hence "success
    // started ".
    std::string Start()
    {
        Publish(keys.ToText());
        manager->Initialize({&listener, &Listener::Go});
        return Wait();
    }
    // The handler of Initialize isn't called again, so a later fetch yields "success " alone.
    std::string Fetch()
    {
        Publish(keys.ToText());
        manager->Fetch();
        return Wait();
    }
    void Publish(const std::string& document)
    {
        server.Set("/keys", {document});
        StandIns().cloud.document = server.Url("/keys");
    }
    // A new address each time, since the game doesn't load the same one again.
    std::string Address(LocalServer::Reply reply)
    {
        // Counts up before use, so the first address of a test is "/1". Some tests ask the server
        // for that very path.
        std::string path = "/" + std::to_string(++addresses);
        server.Set(path, std::move(reply));
        return server.Url(path);
    }
    int addresses = 0;
};
// Asks for the instance each time, since Restart replaces it; a reference kept from before would
// not show the new one.
RemoteConfig& Config() { return The<RemoteConfig>(); }

TEST_F(RemoteConfigTest, DefaultsAreWhole)
{
    LogCapture log;
    // The capture is already running, so a complaint about one of the built-in values would turn
    // up in the log below.
    EXPECT_EQ(RemoteConfig::PARAMS().size(), 24u);
    EXPECT_EQ(log.Lines(), std::vector<std::string>());
    for (const MapModel::StageModel& stage : Config().Map.Get()->Locations)
        EXPECT_FALSE(stage.Points.empty()) << stage.StageId;
    EXPECT_GT(Config().Map.Get()->DistanceToWalkFactor, 0);
    std::vector<int> ads;
    for (const Placement& placement : Config().Ads.Get()->Placements)
        ads.push_back(placement.Id);
    EXPECT_EQ(ads, (std::vector<int>{0, 5, 10, 11}));
    std::shared_ptr<const PvpModel> pvp = Config().Pvp.Get();
    // Takes a pointer to the id member, so one search serves ghosts, loots and heals alike.
    auto has = [](const auto& list, auto id, int wanted) { return std::any_of(list.begin(), list.end(), [&](auto& one) { return one.*id == wanted; }); };
    // The lists refer to each other by number. An id changed in one of them without the others
    // fails here.
    for (const LocationModel& place : pvp->Locations)
        for (auto& [ghost, weight] : place.Mobs)
            EXPECT_TRUE(has(pvp->Ghosts, &GhostModel::GhostId, ghost)) << ghost;
    for (const GhostModel& ghost : pvp->Ghosts)
        EXPECT_TRUE(has(pvp->Loots, &LootModel::LootTierId, ghost.Inventory.LootTierId) && has(pvp->Heals, &HealModel::HealId, ghost.Heal.HealId)) << ghost.GhostId;
    EXPECT_GT(pvp->Names.size(), 1u) << "the player may have one of them";
    EXPECT_EQ(Config().Energy.Get()->RestoreLimit, 100);
    EXPECT_EQ(Config().Build.Get()->ReturnResourcesMultiplier, 0.5);
    EXPECT_EQ(Config().ConsentDelayDays.Get(), -1);
    ASSERT_TRUE(Config().Balance.Get()->DataBase);
}

TEST_F(RemoteConfigTest, ChangedValuesReachTheGameAndItsNextStart)
{
    // A value can come in two ways: energy_cfg holds an address to load the text from, trolley_cfg
    // holds the text itself.
    keys.Set("energy_cfg", Address({R"({"RestoreLimit": 150, "LevelUpRestoreAmount": 30})"}));
    keys.Set("trolley_cfg", R"({"MaxResourceCount": 7})").Set("cheat_panel", "true");
    // Taken before the fetch, and yet it shows 7 afterwards: during the first start new values are
    // written into the model that is already in use.
    auto held = Config().Trolley.Get();
    EXPECT_EQ(Start(), "success started ");
    EXPECT_EQ(Config().Energy.Get()->RestoreLimit, 150);
    EXPECT_EQ(held->MaxResourceCount, 7);
    EXPECT_EQ(held->TimeInMinutesToGenerateResource, 0);
    EXPECT_TRUE(Config().CheatPanel.Get());

    // Without a document the cycle ends in an error, so the 150 and the 7 below come from files
    // kept by the former start. The cheat panel isn't kept and is off again.
    StandIns().cloud.document = "";
    Restart();
    manager->Initialize({&listener, &Listener::Go});
    EXPECT_EQ(Wait(), "error started ");
    EXPECT_EQ(Config().Energy.Get()->RestoreLimit, 150);
    EXPECT_EQ(Config().Trolley.Get()->MaxResourceCount, 7);
    EXPECT_FALSE(Config().CheatPanel.Get());
}

TEST_F(RemoteConfigTest, ClearedValueCanReturn)
{
    keys.Set("trolley_cfg", R"({"MaxResourceCount": 7})").Set("has_purchase", "true");
    Start();
    auto held = Config().Trolley.Get();
    // Leaves the keys empty, so Fetch publishes a readable document without values. That takes the
    // values back to their defaults and deletes the kept file.
    Json former = std::exchange(keys, Json(Json::Object()));
    Fetch();
    EXPECT_EQ(Config().Trolley.Get()->MaxResourceCount, 100);
    // Here the model held from before keeps its 7: clearing puts another one in its place.
    EXPECT_EQ(held->MaxResourceCount, 7);
    EXPECT_FALSE(Config().HasPurchase.Get());
    EXPECT_FALSE(DataFolder().Has("trolley_config.cfg"));
    // The texts are the same as before the clearing and must still take effect, so they may not be
    // passed over as already known.
    keys = former;
    EXPECT_EQ(Fetch(), "success ");
    EXPECT_EQ(Config().Trolley.Get()->MaxResourceCount, 7);
    EXPECT_TRUE(Config().HasPurchase.Get());
}

TEST_F(RemoteConfigTest, ServerMisbehavesAndComesBack)
{
    keys.Set("ads_inter_cfg", Address({.body = R"({"Enabled": true})", .delay = 0.3f}));
    EXPECT_EQ(Start(), "success started ");
    EXPECT_TRUE(Config().InterstitialAds.Get()->Enabled);

    // A word for a number, a list for a number and a text that breaks off. They stay in the keys,
    // so each fetch of the loop meets them again.
    keys.Set("reject_consent_cooldown_days", "soon").Set("npc_cfg", "{\"SpeechCooldown\": [1]}").Set("bunker_cfg", "{");
    // An answer cut off after ten bytes, a server error, a word for a number, and bytes that are
    // not UTF-8. The document itself arrives each time, so the cycle succeeds and the bad value
    // alone falls back to 100.
    for (LocalServer::Reply reply : {LocalServer::Reply{.body = R"({"RestoreLimit": 9})", .cutAfter = 10}, {.body = "{}", .status = 500}, {.body = R"({"RestoreLimit": "many"})"}, {.body = "\xff\xfe"}})
    {
        keys.Set("energy_cfg", Address(reply));
        EXPECT_EQ(Fetch(), "success ");
        EXPECT_EQ(Config().Energy.Get()->RestoreLimit, 100) << reply.body;
        EXPECT_EQ(Config().ConsentDelayDays.Get(), -1);
        EXPECT_EQ(Config().Npc.Get()->SpeechCooldown, 5);
        EXPECT_EQ(Config().Bunker.Get()->SkillPointReset, 100);
    }
    LogCapture log;
    // A document that can't be read is an error and leaves the former values standing, unlike an
    // empty object, which clears them.
    for (const char* nonsense : {"<html>", "", "[]"})
    {
        Publish(nonsense);
        manager->Fetch();
        EXPECT_EQ(Wait(), "error ") << nonsense;
        EXPECT_TRUE(Config().InterstitialAds.Get()->Enabled);
    }
    // A number in quotation marks is taken, while "many" in the same place was refused above.
    keys.Set("energy_cfg", Address({R"({"RestoreLimit": "120"})"}));
    EXPECT_EQ(Fetch(), "success ");
    EXPECT_EQ(Config().Energy.Get()->RestoreLimit, 120);
}

TEST_F(RemoteConfigTest, SilentCloudHoldsUpNobodyForLong)
{
    LogCapture log;
    // The answer needs five seconds and the cloud may take a tenth of one, so the wait ends long
    // before it arrives.
    server.Set("/keys", {.body = R"({"cheat_panel": "true"})", .delay = 5});
    StandIns().cloud.document = server.Url("/keys");
    StandIns().cloud.timeout = 0.1f;
    manager->Initialize({&listener, &Listener::Go});
    EXPECT_EQ(Wait(), "error started ");
    EXPECT_FALSE(Config().CheatPanel.Get());
    StandIns().cloud.timeout = 10;

    // Switched off, a fetch ends as a success without a question to the server. The switch is
    // shared and goes back on afterwards.
    core::DebugSettings::Current().IsRemoteEnabled = false;
    manager->Fetch();
    EXPECT_EQ(Wait(), "success ");
    core::DebugSettings::Current().IsRemoteEnabled = true;
    EXPECT_LE(server.Count("/keys"), 1u) << "only the first time; on a busy machine that question may never have left";
}

TEST_F(RemoteConfigTest, StartGoesOnWithoutAValueThatDoesNotCome)
{
    keys.Set("energy_cfg", Address({.body = R"({"RestoreLimit": 150})", .held = true}));
    Publish(keys.ToText());
    manager->Initialize({&listener, &Listener::Go});
    // Once "/1" is asked for, the document has been read and the cycle depends on this one held
    // value.
    while (server.Count("/1") == 0)
        usleep(1000), RunFrame(0.001f);
    EXPECT_EQ(listener.told, "");
    // Ends the wait within the call, without a frame: both events are there right after it.
    manager->StopWaiting();
    EXPECT_EQ(std::exchange(listener.told, ""), "error started ");
    EXPECT_EQ(Config().Energy.Get()->RestoreLimit, 100);
    server.Release();
    // Wait would return at once here, because the manager has counted as in step since
    // StopWaiting. The late value brings a second "success " but no second "started ".
    for (int i = 0; i < 8000 && listener.told.empty(); i++)
        usleep(1000), RunFrame(0.001f);
    EXPECT_EQ(listener.told, "success ");
    EXPECT_EQ(Config().Energy.Get()->RestoreLimit, 150);
}

TEST_F(RemoteConfigTest, CycleThatIsOvertakenCountsNoMore)
{
    LogCapture log;
    // The value of balance_cfg is itself a small document with a version and an address. The
    // doubled braces are how Format writes single ones.
    auto announce = [&](double version, LocalServer::Reply reply) {
        keys.Set("balance_cfg", Format(R"({{"Version": {0}, "Config": "{1}"}})", version, Address(std::move(reply))));
        Publish(keys.ToText());
    };
    announce(3.1, {.body = "{}", .delay = 0.3f});
    manager->Initialize({&listener, &Listener::Go});
    while (server.Count("/1") == 0)
        usleep(1000), RunFrame(0.001f);
    announce(3.2, {.body = "{}", .held = true});
    manager->Fetch();
    // Fifty turns of ten milliseconds make at least half a second, longer than the 0.3 seconds of
    // the first answer, which therefore arrives while the second is still held.
    for (int i = 0; i < 50; i++)
        usleep(10000), RunFrame(0.001f);
    EXPECT_EQ(listener.told, "") << "the former cycle's answer has ended this one";
    server.Release();
    EXPECT_EQ(Wait(), "success started ");
    EXPECT_EQ(Config().Balance.Get()->Version, 3.2);
}

TEST_F(RemoteConfigTest, MapThatNobodyCouldWalkIsRefused)
{
    EXPECT_EQ(Start(), "success started ");
    size_t places = Config().Map.Get()->Locations.size();
    // No walking factor, a factor of 0, one place without points among others, and no places at
    // all. Each must leave the map as it was.
    for (const char* bad : {R"({"Locations": [{"Points": [{"id": 1}]}]})", R"({"DistanceToWalkFactor": 0, "Locations": [{"Points": [{"id": 1}]}]})",
             R"({"DistanceToWalkFactor": 2, "Locations": [{"Points": [{"id": 1}]}, {"Points": []}]})", R"({"DistanceToWalkFactor": 2})"})
    {
        keys.Set("map_cfg", Address({bad}));
        Fetch();
        EXPECT_EQ(Config().Map.Get()->Locations.size(), places) << bad;
    }
    // A sound map still gets through after four refusals.
    keys.Set("map_cfg", Address({R"({"DistanceToWalkFactor": 2, "Locations": [{"StageId": 3, "Points": [{"id": 1}]}]})"}));
    Fetch();
    EXPECT_EQ(Config().Map.Get()->Locations.size(), 1u);
}

// With a hundred thousand raiders, no place could be entered.
TEST_F(RemoteConfigTest, AbsurdCountsAreBroughtBackIntoTheirRange)
{
    // 100000 comes down to 20, -1 goes up to 0, and 3 lies within the range and stays.
    keys.Set("pvp_cfg", Address({R"({"Locations": [{"StageId": 9, "MobCount": 100000}, {"StageId": 11, "MobCount": -1}, {"StageId": 5, "MobCount": 3}]})"}));
    keys.Set("trolley_cfg", R"({"MaxResourceCount": 2000000000, "TimeInMinutesToGenerateResource": -5})");
    EXPECT_EQ(Start(), "success started ");
    std::vector<int> people;
    for (const LocationModel& place : Config().Pvp.Get()->Locations)
        people.push_back(place.MobCount);
    EXPECT_EQ(people, (std::vector{20, 0, 3}));
    EXPECT_EQ(Config().Trolley.Get()->MaxResourceCount, 10000);
    EXPECT_EQ(Config().Trolley.Get()->TimeInMinutesToGenerateResource, 0);
}

TEST_F(RemoteConfigTest, BalanceIsKeptOnlyWhenTheGameCanRunOnIt)
{
    LogCapture log;
    // The added line break tells the loaded text from the built-in one, and the kept file must
    // match it to the byte.
    std::string document = ReadResource("Config") + "\n";
    auto announce = [&](const char* version, const std::string& text) { keys.Set("balance_cfg", Format(R"({{"Version": {0}, "Config": "{1}"}})", version, Address({text}))); };

    // An empty object can be read but holds no balance: the version is taken over, and no file is
    // kept.
    announce("3.4", "{}");
    Start();
    EXPECT_EQ(Config().Balance.Get()->Version, 3.4);
    EXPECT_FALSE(DataFolder().Has("balance.cfg"));

    announce("3.5", document);
    Fetch();
    EXPECT_EQ(DataFolder().Read("balance.cfg"), document);
    // No fetch follows, so version 3.5 can come from nowhere but the kept files.
    Restart();
    EXPECT_EQ(Config().Balance.Get()->Version, 3.5);

    // Spoils the kept file behind the game's back. The configuration must still come up with a
    // database that has levels.
    DataFolder().Write("balance.cfg", "{}");
    Restart();
    ASSERT_TRUE(Config().Balance.Get()->DataBase);
    EXPECT_FALSE(Config().Balance.Get()->DataBase->Levels.empty());

    // 3.4 and 3.5 were accepted, 4.0 is not: the version goes back to 3 and both kept files
    // disappear.
    announce("4.0", document);
    Start();
    EXPECT_EQ(Config().Balance.Get()->Version, 3);
    EXPECT_FALSE(DataFolder().Has("balance.cfg"));
    EXPECT_FALSE(DataFolder().Has("balance_config.cfg"));
}

}
