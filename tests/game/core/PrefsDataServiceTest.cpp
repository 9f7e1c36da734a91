#include "game/core/data/PrefsDataService.h"
#include "engine/storage/Files.h"
#include <filesystem>
#include <gtest/gtest.h>

namespace core {

TEST(PrefsDataService, KeepsValuesAsTexts)
{
    std::string former = DataFolder().Path(), folder = testing::TempDir() + "prefs" + std::to_string(getpid());
    SetDataFolder(folder);
    PrefsDataService prefs;
    prefs.SetBool("on", true);
    prefs.SetFloat("volume", 0.25f);
    prefs.SetDateTime("date", DateTime(5, DateTimeKind::Utc));
    prefs.SetString("word", "abc");
    prefs.SetString("empty", "");
    EXPECT_EQ(prefs.GetInt("on"), 1);
    EXPECT_EQ(prefs.GetString("volume"), "0.25");
    EXPECT_EQ(prefs.GetFloat("volume"), 0.25f);
    EXPECT_EQ(prefs.GetDateTime("date").Kind(), DateTimeKind::Unspecified);
    EXPECT_EQ(prefs.GetDateTime("none", DateTime(9)), DateTime(9));
    EXPECT_EQ(prefs.GetLong("none", 7), 7);
    EXPECT_EQ(prefs.GetLong("word", 7), 0);
    EXPECT_THROW(prefs.GetInt("word"), std::invalid_argument);
    EXPECT_EQ(prefs.GetInt("empty", 7), 0);
    EXPECT_EQ(prefs.GetObject<std::vector<int>>("empty", {1}), std::vector<int>{1});
    prefs.Clear();
    EXPECT_FALSE(prefs.Has("on"));
    prefs.Save();
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}

}
