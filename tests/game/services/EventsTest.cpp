/*
 * Checks the exact text of the events, counters and profile values that the analytics helpers
 * send. The fixture binds a ToldService as the receiver, the tests call the helpers, and Take
 * returns what has been written since the last Take and empties it. A fresh PlayerDataDb lies
 * beneath, since the counters keep their numbers from call to call. The text is compared whole in
 * most places, so the order of parameters and the difference between a number and a quoted number
 * count.
 */
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/analytics/PlayerProperties.h"
#include "tests/game/save/SaveTest.h"
#include "tests/game/services/Told.h"

using namespace services;
using namespace services::AnalyticsHelper;

// What rows of the table tell when they are called.
struct JournalEvents : SaveTest
{
    void SetUp() override
    {
        SaveTest::SetUp();
        // A new store for each test lets the counters begin at zero, whatever an earlier test has
        // counted.
        save::PlayerDataDb::SetInstance(std::make_unique<save::PlayerDataDb>());
        told = &BindTold();
    }
    void TearDown() override
    {
        // An empty set of services takes the place of the bound one while the save beneath is
        // still there. The told pointer is of no use afterwards.
        core::Dependency::CreateDependencies({}, [] {});
        SaveTest::TearDown();
    }
    ToldService* told = nullptr;
};

TEST_F(JournalEvents, TellNamesAndParametersInOrder)
{
    // A local enum will do, since the event takes the value's name from its type: Bench::Bonfire
    // is told as "Bonfire".
    enum class Bench { Backpack, Bonfire };
    // The skills are numbered by their place in the array, from slot_01 on, and not by their
    // value.
    int perks[] = {7, 12, 5};
    // An empty expectation means that nothing may be sent: resource_get tells of logs got at Home
    // and is silent in Forest1. The name of an event can carry a value, as global_ads(10) gives
    // global_ads_10. Tutorial step 8 has a name of its own, while step 40 has none and is told by
    // its number. Note that map_transfer_run takes "from" first but tells "to" first.
    struct { std::function<void()> call; const char* expected; } cases[] = {
        {[] { Start::game_start(); }, R"(game_start)"},
        {[] { Start::game_run("a.Clock"); }, R"(game_run{"a.Clock":""})"},
        {[] { Start::start_screen_gender(false); }, R"(start_screen_gender{"gender":"female"})"},
        {[] { GameServices::WriteStart({{"local", core::ParameterMap{{"level", 3}}}}); }, R"(game_save{"write_start":{"local":{"level":3}}})"},
        {[] { Advertise::global_ads("Success", 5, "MapEnergy"); }, R"(global_ads{"status":"Success","level":"5","placement":"MapEnergy"})"},
        {[] { Advertise::global_ads(10); }, R"(global_ads_10)"},
        {[] { Store::store_lootbox_video_click(); }, R"(store_lootbox_video_click{})"},
        {[] { Store::offer_popup_close_3sec("gold", "map", true); }, R"(offer_popup_close_3sec{"item_id":"gold","source":"map","reason":"store"})"},
        {[] { Craft::craft_boost_click(4, Bench::Bonfire, 2); }, R"(craft_boost_click{"bench_type":"Bonfire","level":"4","queue_size":"2"})"},
        {[] { Inventory::resource_get("log", 3, core::StageIDs::Home); }, R"(resource_get{"item_id":"log","count":3})"},
        {[] { Inventory::resource_get("log", 3, core::StageIDs::Forest1); }, ""},
        {[] { Loot::mine_trolley_open(0.25f); }, R"(mine_trolley_open{"percent_fill":0.25})"},
        {[] { AnalyticsHelper::Location::location("Home", "enter"); }, R"(location{"Home":{"enter":null}})"},
        {[] { Map::map_transfer_run("home", "mine"); }, R"(map_transfer_run{"to":"mine","from":"home"})"},
        {[] { Map::map_click_enter("mine", 2, true, 9, "1.50", 0); },
            R"(map_click_enter{"location":"mine","level":2,"player_level":9,"spoiled_enter":true,"timer":"1.50","count":0})"},
        {[] { AnalyticsHelper::Player::player_level_up(5, 61, 3); }, R"(player_level_up{"level":5,"bunker_level":3,"playtime":61})"},
        {[] { Night::defend_progress(3, "wave_start", 90, 80, 12, 7); },
            R"(defend_progress{"bunker_level_3":{"wave_start":{"bunker_hp":90,"player_hp":80,"player_level":7,"time":"12"}}})"},
        {[] { Night::defend_wall_destroyed(3, "wall", "axe", 7); }, R"(defend_wall_destroyed{"bunker_level_3":{"build_id":"wall","player_level":7,"source":"axe"}})"},
        {[] { Night::bunker_level_get(4); }, R"(bunker_level_up_4)"},
        {[] { Pvp::pvp_mob_kill(8, 30, "wolf", "bow"); }, R"(pvp_mob_kill{"location":"","ghost":8,"version":"1.0","ilvl":30,"enemy":"wolf","mob_weapon":"bow"})"},
        {[&] { Perquisites::skill_generate(7, perks); }, R"(skill_generate{"level_7":{"slot_01":7,"slot_02":12,"slot_03":5}})"},
        {[] { Perquisites::skill_activate(7, 12); }, R"(skill_activate{"level_7":12})"},
        {[] { Tutorial::quest_finish(Tutorial::Step(8), true); }, R"(tutorial_bonfire_build{"quest_finish":true})"},
        {[] { Tutorial::quest_show(Tutorial::Step(40), false); }, R"(40{"quest_show":false})"},
        {[] { Trade::trade_refresh(3, 2, true, 6); }, R"(collectable_trade_refresh{"id":3,"timer":2,"success":true,"level":6})"},
    };
    for (auto& [call, expected] : cases)
    {
        call();
        // Told ends each event with a space, which the table leaves out. Take also empties the
        // text, so a row can't see the events of the row before it.
        EXPECT_EQ(told->Take(), *expected ? expected + std::string(" ") : "");
    }
}

TEST_F(JournalEvents, CountersTellOfMilestones)
{
    // The clock is set by hand so that dates can be compared exactly.
    SetDeviceTime(DateTime::Of(2031, 4, 5, 6, 7, 8, DateTimeKind::Utc));
    EXPECT_EQ(PlayerCounters::EnterDate(), DeviceTime());
    PlayerCounters::conversion();
    DateTime first = DeviceTime();
    // The first conversion keeps the date of entry and sends nothing. The second one clears the
    // date, raises the count to 2 and tells session_2.
    EXPECT_EQ(PlayerCounters::EnterDate(), first);
    EXPECT_EQ(told->Take(), "");
    PlayerCounters::conversion();
    EXPECT_EQ(PlayerCounters::EnterDate(), DateTime());
    EXPECT_EQ(PlayerCounters::ConversionCount(), 2);
    EXPECT_EQ(told->Take(), "session_2 ");
    PlayerCounters::IncrementGlobalAds();
    PlayerCounters::IncrementGlobalAds();
    // Two calls, one event: the first is a milestone and the second isn't.
    EXPECT_EQ(told->Take(), "global_ads_1 ");
    // The count runs from 0 to 4, so the fifth trade is told with "count":4, and the milestone
    // collectable_trade_complete_5 follows it.
    for (int i = 0; i < 5; i++)
        Trade::trade_complete(1, 2, i);
    EXPECT_TRUE(told->Take().ends_with(R"(collectable_trade_complete{"id":1,"level":2,"count":4} collectable_trade_complete_5 )"));
    // Gives the device its own time back, or later tests would run in 2031.
    SetDeviceTime({});
}

TEST_F(JournalEvents, PropertiesHaveTheirKinds)
{
    PlayerProperties::ReportDeath(0);
    PlayerProperties::ReportRewardedVideo();
    PlayerProperties::ReportGender("male");
    PlayerProperties::ReportReview(true);
    PlayerProperties::ReportMediationConsent(ConsentAcceptStatus::NotSet);
    // No name belongs to the value 9, so the property is sent with an empty text. In the expected
    // line a plus marks a counter and an equals sign a value that is set; a counter is sent even
    // when it adds 0.
    PlayerProperties::ReportGdprConsent(TypeConsentStatus(9));
    EXPECT_EQ(told->Take(), "player_deaths+0 ads_reward+1 player_gender=male review=True mediation_consent=no_value_set gdpr_consent= ");
}
