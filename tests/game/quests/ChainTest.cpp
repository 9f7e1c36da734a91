/*
 * Drives the quest chain with tasks that are single letters, so that a course of events reads as a
 * short text. Begin builds a scene with the tasks and a manager listing them, joins it to a fresh
 * proxy and switches the chain on; Post sends letters that complete tasks. An Errand writes
 * +letter into story when it begins and -letter when it ends, and Now returns that text with the
 * current index and empties it. The tests set ready and nothingLeft to choose which tasks can
 * begin and which are found done while tested.
 */
#include "engine/base/Text.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "tests/game/player/Life.h"

namespace quests {

namespace {
std::string story;
std::string ready, nothingLeft;                          // tasks that can begin; those that notice when they are tested that they are done

// A task whose name is a letter. It is done when that letter is posted.
class Errand : public QuestBehaviour
{
public:
    void Begin() override { story += "+" + Object().Name(); }
    // Writes nothing for a task that isn't active, so a -letter stands only for one that was
    // running.
    void End() override { story += Model->IsActive ? "-" + Object().Name() : ""; }
    void OnTrigger(QuestTriggerType, const QuestTriggerArgs& args) override
    {
        if (args.Text.find(Object().Name()) != std::string::npos)
            Model->SetCompleted(false);
    }
    bool TestStageManager() override
    {
        if (nothingLeft.find(Object().Name()) != std::string::npos)
            Model->SetCompleted(false);
        return ready.find(Object().Name()) != std::string::npos;
    }
};
}
COMPONENT(Errand)

class Chain : public player::Life
{
protected:
    void SetUp() override
    {
        Life::SetUp();
        story = ready = nothingLeft = "";
    }
    void TearDown() override
    {
        core::Game().Quests = nullptr;
        Life::TearDown();
    }
    // Starts the tasks, each of which is a letter, from the saved state. The task c blocks those behind it.
    void Begin(const std::string& saved = "", const std::string& tasks = "abcdef")
    {
        // The saved text is set before the proxy is made, so that the proxy can start from it.
        Data().SetString(PP::QUESTS, saved);
        core::Game().Quests = std::make_shared<QuestsProxy>(nullptr);
        std::string errands, list;
        for (char task : tasks)
        {
            errands += Format(R"({{ "name": "{0}", "Errand": {{}} }}, )", std::string(1, task));
            list += Format(R"({0}{{ "_prefab": "../{1}", "_isBlocker": {2} }})", list.empty() ? "" : ", ", std::string(1, task), task == 'c' ? "true" : "false");
        }
        place = LoadObjectsFrom(R"({ "name": "Place", "children": [ )" + errands + R"({ "canvas": true, "name": "Quests", "Canvas": {},
            "children": [ { "name": "Tip", "Label": {}, "QuestTip": { "_tipTextComponent": "." } } ], "QuestsManager": { "_questTip": "Tip", "_questList": [ )" + list + " ] } } ] }", "chain");
        Proxy().Quests = place->GetInChildren<QuestsManager>(true);
        // What was told or written while the scene was built is dropped, so the first Now shows
        // only what switching on has done.
        Told();
        story.clear();
        Proxy().SetQuestsActive(true);
        Walk();
    }
    QuestsProxy& Proxy() { return *core::Game().Quests; }
    void Walk() { Pass(1); }
    void Post(const std::string& tasks) { Proxy().PostQuestTrigger(QuestTriggerType::Misc, {.Text = tasks}); }
    // The tasks that have begun and ended since the last call, and the index of the current one.
    std::string Now() { return std::exchange(story, "") + " " + std::to_string(Proxy().GetCurrentQuestId()); }
    std::string SavedDigits() { return Data().GetString(PP::QUESTS); }
};

TEST_F(Chain, GoesOnFromWhatIsSaved)
{
    // Saved as done are a, b and d. Only f can begin, and c, which blocks, keeps the chain at
    // index 2.
    ready = "f";
    Begin("1101");
    EXPECT_EQ(Now(), " 2") << "the third one isn't done, and lets none pass";
    EXPECT_TRUE(Proxy().IsQuestComplete(3) && !Proxy().IsQuestComplete(2) && !Proxy().IsQuestComplete(4));
    EXPECT_NE(Told().find("quest_show"), std::string::npos);
    Walk();
    EXPECT_EQ(Told(), "") << "it is shown once";
    // This counts although c is current: e has its 1 in the saved text below, and the chain passes
    // it once c is done.
    Post("e");
    EXPECT_EQ(Now(), " 2");
    Post("c");
    EXPECT_EQ(Now(), "+f 5");
    EXPECT_EQ(SavedDigits(), "111110");
    Proxy().SetQuestsActive(false);
    EXPECT_EQ(Now(), "-f 5");
    Proxy().SetQuestsActive(true);
    Walk();
    EXPECT_EQ(Now(), "+f 5");
    Post("f");
    EXPECT_TRUE(Proxy().IsAllQuestsCompleted() && Proxy().IsQuestComplete(0));
    std::string told = Told();
    EXPECT_LT(told.find("tutorial_end"), told.find("player_tutor_finished")) << told;
    Post("f");
    RunFrame(0.1f);
}

TEST_F(Chain, OneMoreTaskMayStandAnywhere)
{
    ready = "abdef";
    Begin("1101");
    core::Game().Quests = nullptr;
    DestroyNow(*place);
    // What is done follows the task, not its place: in xadbcfe the ones for a, d and b stand at 1,
    // 2 and 3.
    Begin(SavedDigits(), "xadbcfe");
    std::string done;
    for (int i = 0; i < 7; i++)
        done += Proxy().IsQuestComplete(i) ? '1' : '0';
    EXPECT_EQ(done, "0111000") << "a, b and d, wherever they stand";
}

TEST_F(Chain, OnePostMayDoSeveral)
{
    ready = "abcdef";
    Begin();
    EXPECT_EQ(Now(), "+a 0");
    Post("ab");
    // When a ends, b begins and is still reached by the same post, so it ends at once. Then c
    // begins and stays, as its letter wasn't posted.
    EXPECT_EQ(Now(), "-a+b-b+c 2");
    Post("abcdef");
    EXPECT_TRUE(Proxy().IsAllQuestsCompleted());
    EXPECT_EQ(SavedDigits(), "111111");
}

// One walk at a time: it goes on behind those that are done while they are tested.
TEST_F(Chain, ATaskMayBeDoneWhileItIsTested)
{
    ready = "d";
    nothingLeft = "abc";
    Begin();
    // The first three are done without having begun, so story has no sign of them.
    EXPECT_EQ(Now(), "+d 3");
    EXPECT_EQ(SavedDigits(), "111000");
    nothingLeft = "ef";
    Told();
    Post("d");
    EXPECT_TRUE(Proxy().IsAllQuestsCompleted()) << "the last ones end the chain, too";
    std::string told = Told();
    // Both searches agree only if it is told no more than once.
    EXPECT_EQ(told.find("tutorial_end"), told.rfind("tutorial_end"));
    EXPECT_NE(told.find("tutorial_end"), std::string::npos);
}

TEST_F(Chain, JumpsToATaskThatCanBegin)
{
    ready = "ae";
    Begin();
    EXPECT_EQ(Now(), "+a 0");
    Proxy().SetQuestActive(4);
    EXPECT_EQ(Now(), "-a+e 4");
    // Since a was ended without being done, it can begin again.
    Proxy().SetQuestActive(5);
    EXPECT_EQ(Now(), "-e+a 0") << "that one can't: the first that can takes its place";
}

TEST_F(Chain, WhoHasDoneAllIsLeftAlone)
{
    core::Game().Quests = std::make_shared<quests::QuestsProxy>(core::Game().Presets().PrefabPresets->QuestsManager());
    ASSERT_FALSE(Proxy().IsAllQuestsCompleted());
    // Writes as many ones as the first proxy saved digits, so the test needn't know how many
    // quests the real list has.
    Data().SetString(PP::QUESTS, std::string(SavedDigits().size(), '1'));
    Told();
    core::Game().Quests = std::make_shared<quests::QuestsProxy>(core::Game().Presets().PrefabPresets->QuestsManager());
    EXPECT_TRUE(Proxy().IsAllQuestsCompleted());
    EXPECT_EQ(Told(), "");
}

}
