#include "engine/Engine.h"
#include "engine/outside/StandIns.h"
#include "engine/storage/Files.h"
#include "tests/engine/web/LocalServer.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Player : Mortal
{
    std::vector<std::string> seen;
    void Reward() { seen.push_back("reward"); }
    void Hidden(AdFormat) { seen.push_back("hidden"); }
    void Failed(AdFormat) { seen.push_back("failed"); }
    void Fetched(bool isFine) { seen.push_back(isFine ? "fetched" : "not fetched"); }

    // Gives up after 3000 rounds of at least a millisecond each and returns whatever has come, so
    // a missing answer shows as a wrong text, not a hang. The exchange empties seen, so each Wait
    // counts from zero.
    std::string Wait(size_t count)
    {
        for (int i = 0; i < 3000 && seen.size() < count; i++) usleep(1000), RunFrame(0.001f);
        std::string all;
        for (const std::string& one : std::exchange(seen, {})) all += (all.empty() ? "" : ", ") + one;
        return all;
    }
};

TEST(Outside, StandInsAnswerLaterAndKeepAJournal)
{
    Folder folder(testing::TempDir());
    Player player;
    IAdvertising& ads = *Outside().advertising;
    ads.OnReward.Add(&player, &Player::Reward);
    ads.OnHidden.Add(&player, &Player::Hidden);
    ads.OnShowFailed.Add(&player, &Player::Failed);
    if (ads.IsReady(AdFormat::Rewarded)) ads.Show(AdFormat::Rewarded), player.Wait(2); // an ad that another test has loaded
    // Switched on only after the leftover ad is used up, or its Show would be the first line of
    // the file.
    SetOutsideJournal(folder.Of("outside.jsonl"));
    ads.Show(AdFormat::Rewarded);
    // The failure must not be told from inside Show, hence nothing has been heard before a frame
    // runs.
    EXPECT_EQ(player.seen.size(), 0u);
    EXPECT_EQ(player.Wait(1), "failed");
    ads.Load(AdFormat::Rewarded);
    while (!ads.IsReady(AdFormat::Rewarded)) RunFrame(0.01f);
    ads.Show(AdFormat::Rewarded);
    EXPECT_EQ(player.Wait(2), "reward, hidden");
    Outside().profiles->SendEvent("story", "{\"page\": 2}");
    SetOutsideJournal("");
    Outside().crashReports->SetUser("nobody reads this");
    EXPECT_EQ(folder.Read("outside.jsonl"),
        "{\"service\": \"advertising\", \"call\": \"Show\", \"format\": \"rewarded\"}\n"
        "{\"service\": \"advertising\", \"call\": \"Load\", \"format\": \"rewarded\"}\n"
        "{\"service\": \"advertising\", \"call\": \"Show\", \"format\": \"rewarded\"}\n"
        "{\"service\": \"profiles\", \"call\": \"SendEvent\", \"name\": \"story\", \"details\": \"{\\\"page\\\": 2}\"}\n");
    folder.Delete("outside.jsonl");
}

TEST(Outside, CloudKeepsWhatItHadWhenTheNewIsNonsense)
{
    LocalServer server;
    CloudStandIn cloud;
    Player player;
    cloud.SetDefaults({{"a", "1"}, {"b", "2"}}, {});
    // No address has been set yet, so this fetch has to fail, and it still has to answer.
    cloud.Fetch({&player, &Player::Fetched});
    EXPECT_EQ(player.Wait(1), "not fetched");
    cloud.document = server.Url("/keys");
    // The steps build on each other. A fetched document replaces the earlier one as a whole: the
    // last has no "a", so "a" falls back to its default 1, not to {"x":1}. An array or a page of
    // HTML changes nothing. Values come back as text, objects without spaces.
    struct { const char* document; const char* outcome; const char* a; const char* b; } steps[] = {
        {R"({"a": {"x": 1}, "c": "5"})", "fetched", "{\"x\":1}", "2"},
        {"[1, 2]", "not fetched", "{\"x\":1}", "2"},
        {"<html>", "not fetched", "{\"x\":1}", "2"},
        {R"({"b": true})", "fetched", "1", "true"}};
    LogCapture log;
    for (auto& [document, outcome, a, b] : steps)
    {
        server.Set("/keys", {document});
        cloud.Fetch({&player, &Player::Fetched});
        EXPECT_EQ(player.Wait(1), outcome) << document;
        EXPECT_EQ(cloud.Value("a"), a) << document;
        EXPECT_EQ(cloud.Value("b"), b) << document;
    }
}

}
