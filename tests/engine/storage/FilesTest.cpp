/*
 * Checks a folder's file operations and the preferences kept in a JSON file, on the real file
 * system. Each test works in a folder named after itself. Preference tests make it the data
 * folder, which is global state, so the fixture remembers the previous one and puts it back. What
 * was stored is judged by a second Preferences object that loads the file anew, also after failed
 * writes and after a writing process was killed.
 */
#include "engine/base/Log.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace {

struct FilesTest : testing::Test
{
    std::string before = DataFolder().Path();
    Folder folder{testing::TempDir() + "files-test-" + testing::UnitTest::GetInstance()->current_test_info()->name()};
    FilesTest() { std::filesystem::remove_all(folder.Path()); }
    ~FilesTest()
    {
        SetDataFolder(before);
        std::filesystem::remove_all(folder.Path());
    }
};

// Only a FileError is caught; if nothing is thrown, ADD_FAILURE fails the test whatever fault is
// returned.
FileFault FaultOf(const std::function<void()>& action)
{
    try { action(); }
    catch (const FileError& error) { return error.Fault(); }
    ADD_FAILURE() << "nothing was thrown";
    return {};
}

TEST_F(FilesTest, FaultsAreToldApart)
{
    // The length of 3 is given because a string made from the bare literal would end at the zero.
    folder.Write("maps/home.txt", std::string("a\0b", 3));
    EXPECT_EQ(folder.Read("maps/home.txt"), std::string("a\0b", 3));
    EXPECT_EQ(FaultOf([&] { folder.Read("none"); }), FileFault::Missing);
    EXPECT_EQ(FaultOf([&] { folder.Write("maps", "a folder stands there"); }), FileFault::Broken);
    for (const char* outside : {"../x", "maps/../../x", "..", "/etc/passwd", ""})
        EXPECT_EQ(FaultOf([&] { folder.Write(outside, "x"); }), FileFault::Denied) << outside;
    // All three lead back to the folder itself, which must not be able to delete itself.
    for (const char* itself : {".", "./", "maps/.."})
        EXPECT_EQ(FaultOf([&] { folder.DeleteFolder(itself); }), FileFault::Denied) << itself;
    if (getuid() != 0) // who may do everything is refused nothing
    {
        std::filesystem::permissions(folder.Of("maps/home.txt"), std::filesystem::perms::none);
        EXPECT_EQ(FaultOf([&] { folder.Read("maps/home.txt"); }), FileFault::Denied);
    }
    // The unreadable file inside is no obstacle: removing a file takes rights to its folder, not
    // to the file. The second call finds nothing and says so, and Delete of a missing file must
    // not throw.
    EXPECT_TRUE(folder.DeleteFolder("maps"));
    EXPECT_FALSE(folder.DeleteFolder("maps"));
    folder.Delete("maps/home.txt");
}

TEST_F(FilesTest, UnfinishedReplacementChangesNothing)
{
    folder.Write("a", "old");
    {
        FileWriter writer(folder.Of("a"));
        writer.Append("half");
    }
    EXPECT_EQ(folder.Read("a"), "old");
    // One entry means that the abandoned writer left no half-written file beside "a".
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.Path()), {}), 1);
}

TEST_F(FilesTest, PreferencesKeepTheirTypes)
{
    SetDataFolder(folder.Path());
    Preferences& stored = StoredPreferences();
    stored.Set("count", 3);
    stored.Set("volume", 0.1f);
    stored.Set("round", 2.f);
    // The byte ff can't occur in UTF-8, so it comes back as the replacement character, ef bf bd.
    stored.Set("name", "Ann\"s \xff");
    stored.Set("gone", 1);
    stored.Delete("gone");
    for (int i = 0; i < 40; i++)
        RunFrame(1 / 60.f); // changes reach the file by themselves
    Preferences again("preferences.json");
    EXPECT_EQ(again.Get<int>("count"), 3);
    EXPECT_EQ(again.Get<float>("volume"), 0.1f);
    EXPECT_EQ(again.Get<float>("round"), 2.f);
    // A whole float is still a float after loading: asked for as an int, it gives the fallback 7
    // and not 2.
    EXPECT_EQ(again.Get<int>("round", 7), 7);
    EXPECT_EQ(again.Get<std::string>("name"), "Ann\"s \xef\xbf\xbd");
    EXPECT_FALSE(again.Has("gone"));
    again.DeleteAll();
    again.Save();
    EXPECT_FALSE(Preferences("preferences.json").Has("count"));
}

TEST_F(FilesTest, BrokenPreferencesArePutAside)
{
    SetDataFolder(folder.Path());
    folder.Write("preferences.json", "{\"count\": 3, \"na");
    LogCapture log;
    EXPECT_FALSE(StoredPreferences().Has("count"));
    EXPECT_TRUE(log.Has("put aside"));
    EXPECT_TRUE(folder.Has("preferences.json.broken"));
}

TEST_F(FilesTest, PreferencesThatCantBeWrittenAreTriedAgain)
{
    SetDataFolder(folder.Path());
    // A folder of this name, with something in it, keeps the preferences from being written.
    folder.Write("preferences.json.new/in the way", "");
    {
        Preferences stored("preferences.json");
        stored.Set("count", 3);
        LogCapture log;
        RunFrame(1);
        EXPECT_EQ(log.Lines().size(), 1u);
        // With the obstacle gone, no further frame runs and nobody calls Save, so the value
        // reaches the file when stored is destroyed at the end of the block.
        folder.DeleteFolder("preferences.json.new");
    }
    EXPECT_EQ(Preferences("preferences.json").Get<int>("count"), 3);
}

TEST_F(FilesTest, PreferencesThatCantBeReadAreKept)
{
    SetDataFolder(folder.Path());
    folder.Write("preferences.json", R"({"count": 3, "volume": 1})");
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    // Only the soft limit drops to 0; the hard one stays, so the process may raise its limit
    // again.
    const rlimit none{0, usual.rlim_max};
    {
        LogCapture log;
        setrlimit(RLIMIT_NOFILE, &none);                 // no file can be opened
        Preferences stored("preferences.json");
        stored.Set("volume", 2);
        stored.Save();
        // This has to come before the end of the block, where stored writes on destruction. Its
        // volume of 2 must then win over the 1 in the file, while the count it never managed to
        // read survives.
        setrlimit(RLIMIT_NOFILE, &usual);
        EXPECT_FALSE(log.Lines().empty());
    }
    Preferences again("preferences.json");
    EXPECT_EQ(again.Get<int>("count"), 3);
    EXPECT_EQ(again.Get<int>("volume"), 2);
}

TEST_F(FilesTest, KillWhileWritingLeavesWholePreferences)
{
    SetDataFolder(folder.Path());
    // The temporary writes when it is destroyed, so there is a "round" even if a child is killed
    // before its first Save.
    Preferences("preferences.json").Set("round", 0);
    for (int i = 0; i < 20; i++)
    {
        pid_t writer = fork();
        if (writer == 0)
        {
            Preferences preferences("preferences.json");
            for (int round = 0;; round++)
            {
                // The letter follows from the round, such as 'b' for round 27, so a file that
                // mixes two saves gives itself away.
                preferences.Set("round", round);
                preferences.Set("text", std::string(20000, char('a' + round % 26)));
                preferences.Save();
            }
        }
        // The waits grow from 2 ms to 15.3 ms, so the kills hit the writer at different moments.
        std::this_thread::sleep_for(std::chrono::microseconds(2000 + i * 700));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        Preferences left("preferences.json");
        ASSERT_TRUE(left.Has("round"));
        if (left.Has("text"))
        {
            ASSERT_EQ(left.Get<std::string>("text"), std::string(20000, char('a' + left.Get<int>("round") % 26)));
        }
    }
}

}
