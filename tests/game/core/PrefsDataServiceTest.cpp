/*
 * Tests the stores that keep values by key: one in preferences, one in a file, and a serializer
 * that puts whole property lists into preferences. Values are kept as text, so most of the checks
 * are about what comes back when that text is read as another type, is empty or is missing.
 */
#include "game/core/data/FileDataService.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/data/PrefsPropertySerializer.h"
#include "tests/game/save/SaveTest.h"

namespace core {

using DataServiceTest = SaveTest;

TEST_F(DataServiceTest, PreferencesAreTexts)
{
    PrefsDataService prefs;
    prefs.SetBool("on", true);
    prefs.SetFloat("volume", 0.25f);
    prefs.SetDateTime("date", DateTime(5, DateTimeKind::Utc));
    prefs.SetString("word", "abc");
    prefs.SetString("empty", "");
    EXPECT_EQ(prefs.GetInt("on"), 1);
    EXPECT_EQ(prefs.GetString("volume"), "0.25");
    EXPECT_EQ(prefs.GetFloat("volume"), 0.25f);
    // The text doesn't keep the kind, so a UTC date comes back as unspecified.
    EXPECT_EQ(prefs.GetDateTime("date").Kind(), DateTimeKind::Unspecified);
    EXPECT_EQ(prefs.GetDateTime("none", DateTime(9)), DateTime(9));
    EXPECT_EQ(prefs.GetLong("none", 7), 7);
    // Text that is no number gives 0 as a long but the default as an int. Empty text gives 0 as an
    // int, and the default as an object.
    EXPECT_EQ(prefs.GetLong("word", 7), 0);
    EXPECT_EQ(prefs.GetInt("word", 7), 7);
    EXPECT_EQ(prefs.GetInt("empty", 7), 0);
    EXPECT_EQ(prefs.GetObject<std::vector<int>>("empty", {1}), std::vector<int>{1});
    prefs.Clear();
    EXPECT_FALSE(prefs.Has("on"));
    prefs.Save();
}

TEST_F(DataServiceTest, FileIsWrittenOnceAfterABurst)
{
    SceneObject& object = Create("data");
    FileDataService& data = object.Add<FileDataService>();
    for (int i = 0; i < 3; i++)
    {
        data.SetInt("number", i);
        RunFrame(0.3f);
    }
    // Nothing is written 0.9 seconds after the first change. The file appears within the next 0.3
    // and holds only the last value.
    EXPECT_FALSE(DataFolder().Has("localStorage.db"));
    RunFrame(0.3f);
    EXPECT_EQ(DataFolder().Read("localStorage.db"), R"({"number":"2"})");
    // A new service has nothing but the file to get this number from.
    EXPECT_EQ(Create("again", &object).Add<FileDataService>().GetInt("number"), 2);
    data.Clear();
    EXPECT_FALSE(DataFolder().Has("localStorage.db"));
    DestroyNow(object);
}

TEST_F(DataServiceTest, PropertiesShrinkAndGo)
{
    PrefsPropertySerializer serializer;
    using List = Value::List;
    serializer.Serialize({{"list", List{1, 2, 3}}, {"word", "a"}}, {"list", "word"});
    // The second list is shorter and has no "word". Neither the old elements 2 and 3 nor the old
    // word may remain.
    serializer.Serialize({{"list", List{7}}}, {"list", "word"});
    PrefsPropertySerializer::Properties data;
    // Returns the names that weren't stored and so took their defaults.
    EXPECT_EQ(serializer.Deserialize(data, {{"list", List{0}}, {"word", "default"}}), std::vector<std::string>{"word"});
    EXPECT_EQ(data, (PrefsPropertySerializer::Properties{{"list", List{7}}, {"word", "default"}}));
}

}
