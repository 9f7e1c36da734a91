/*
 * Runs the file loader against a local web server and a data folder below the temporary directory.
 * Caller hands out download tasks whose callbacks write into one list, and Told runs frames until
 * enough entries have come, then empties it. A queued request starts with a frame, so the tests of
 * order and number run frames one at a time and count at the server in between. The fixture
 * switches the shared data folder and puts the former one back at its end.
 */
#include "engine/storage/Files.h"
#include "game/config/files/FileLoader.h"
#include "tests/engine/web/LocalServer.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace config;

namespace {

struct Caller : Mortal
{
    std::vector<std::string> told;
    // The key is what follows the last slash: "x" from ".../0" becomes "0=x". Without a slash
    // rfind gives npos, which plus one is 0, so the whole address stays.
    void Take(const Uid& uid, const std::string& text) { told.push_back(uid.FullUrl.substr(uid.FullUrl.rfind('/') + 1) + "=" + text); }
    void Refuse(const Uid&, const std::string& reason) { told.push_back(reason); }
    void See(const Uid&, const std::shared_ptr<Texture>& texture) { told.push_back("a picture of " + std::to_string(texture->Width())); }
    void Cached(const Uid&) { told.push_back("cached"); }
    void Throw(const Uid&, const std::string&) { throw std::runtime_error("a caller's mistake"); }

    DownloadTask Want(const std::string& url, int priority = 0)
    {
        // OnTexture stays unset here; a test that expects a picture has to add it.
        return {.uid = {url}, .Priority = priority, .Timeout = 5, .OnError = {this, &Caller::Refuse}, .OnDownload = {this, &Caller::Take}, .OnCache = {this, &Caller::Cached}};
    }
    std::string Told(size_t count)
    {
        // Gives up after 5000 turns of a millisecond or more and returns what has come, so a
        // missing answer shows in the caller's comparison.
        for (int i = 0; i < 5000 && told.size() < count; i++)
            usleep(1000), RunFrame(0.001f);
        std::string all;
        // The exchange empties the list, so the next call reports what came after this one.
        for (const std::string& one : std::exchange(told, {})) all += (all.empty() ? "" : ", ") + one;
        return all;
    }
};

struct FileLoaderTest : testing::Test
{
    std::string before = DataFolder().Path();
    LocalServer server;
    FileLoader loader;
    Caller caller;

    FileLoaderTest()
    {
        SetDataFolder(testing::TempDir() + "loader-test");
        loader.Initialize({});
    }
    ~FileLoaderTest()
    {
        // The folder must go before the former one is set again, or remove_all would hit the
        // former one.
        std::filesystem::remove_all(DataFolder().Path());
        SetDataFolder(before);
    }
    // Waits for the expected number of requests, and a little longer, to notice more. Returns how many came.
    size_t Running(size_t expected) const
    {
        // Runs no frames, so waiting here doesn't itself start the next request in the queue.
        for (int i = 0; i < 5000 && server.Requests().size() < expected; i++) usleep(1000);
        usleep(20000);
        return server.Requests().size();
    }
};

TEST(Uid, NamesAFileInsideTheDataFolder)
{
    // The scheme and the host fall away, a path that ends in a slash gets "db", and a name without
    // a slash stays as it is.
    struct { const char* uid; const char* file; } cases[] = {
        {"balance_config.cfg", "balance_config.cfg"}, {"http://host/configs/map.json", "configs/map.json"}, {"http://host/configs/", "configs/db"},
        {"http://host", "host"}, {"http://host/", "db"}, {"host/name", "name"}};
    for (auto& [uid, file] : cases)
        EXPECT_EQ(UidResolver::GetLocal({uid}), file) << uid;
}

TEST_F(FileLoaderTest, NothingOutsideTheDataFolderIsTouched)
{
    // This is the parent of the data folder, so one ".." is enough to reach outside.txt.
    Folder around(testing::TempDir());
    around.Write("outside.txt", "mine");
    const SyncFileProvider& files = loader.FileProvider();
    files.Save({"kept"}, "kept");
    LogCapture log;
    // As "host/name" becomes "name", the first id comes down to "../outside.txt".
    for (const char* id : {"a/../outside.txt", "http://host/../outside.txt", "http://host/a/../../outside.txt"})
    {
        EXPECT_FALSE(files.Exists({id})) << id;
        EXPECT_EQ(files.Load({id}), std::nullopt);
        EXPECT_FALSE(files.Save({id}, "theirs"));
        files.Delete({id});
        DownloadTask task = caller.Want(server.Url(id));
        loader.Manager().CacheFile(task);
    }
    // These name the data folder itself and its parent. That "kept" can still be read below shows
    // that neither was deleted.
    files.DeleteDirectory({"."});
    files.DeleteDirectory({".."});
    EXPECT_EQ(around.Read("outside.txt"), "mine");
    EXPECT_EQ(files.Load({"kept"}), "kept");
    around.Delete("outside.txt");
}

TEST_F(FileLoaderTest, OneStartsEachFrameUntilFiveRun)
{
    for (int i = 0; i < 10; i++)
    {
        // Held replies keep their requests open until Release, so no place becomes free while the
        // test counts.
        server.Set("/" + std::to_string(i), {.body = "x", .held = true});
        loader.Manager().LoadText(caller.Want(server.Url("/" + std::to_string(i))));
    }
    RunFrame(0.001f);
    EXPECT_EQ(Running(1), 1u);
    RunFrame(0.001f);
    EXPECT_EQ(Running(2), 2u);
    // Eight requests still wait and twenty frames pass, yet three more start: the limit is five at
    // a time.
    for (int i = 0; i < 20; i++) RunFrame(0.001f);
    EXPECT_EQ(Running(5), 5u);
    server.Set("/now", {"!"});
    // With true the request goes out at once: no frame runs before the count, and it is a sixth
    // beside the five.
    loader.Manager().LoadText(caller.Want(server.Url("/now")), true);
    EXPECT_EQ(Running(6), 6u);
    // "/0" is already under way and can't be called back; "/9" still waits in the queue and can.
    EXPECT_FALSE(loader.Manager().CancelLoad({server.Url("/0")}));
    EXPECT_TRUE(loader.Manager().CancelLoad({server.Url("/9")}));
    server.Release();
    // Ten answers are due: "/now" and "/0" to "/8". Their order is left open, so each is looked
    // for by itself.
    std::string told = caller.Told(10);
    for (const char* answer : {"now=!", "0=x", "1=x", "2=x", "3=x", "4=x", "5=x", "6=x", "7=x", "8=x"})
        EXPECT_NE(told.find(answer), told.npos) << answer;
}

TEST_F(FileLoaderTest, RefusalsAndOrder)
{
    for (const char* path : {"/low", "/high", "/same"})
        server.Set(path, {path});
    loader.Manager().LoadText(caller.Want(""));
    loader.Manager().LoadText(caller.Want("Config", 99));
    loader.Manager().LoadText(caller.Want(server.Url("/low"), -5));
    loader.Manager().LoadText(caller.Want(server.Url("/high"), 10));
    loader.Manager().LoadText(caller.Want(server.Url("/same")));
    loader.Manager().LoadBytes(caller.Want(server.Url("/same")));
    // Both refusals come during the calls. Told finds two entries and runs no frame, so the queue
    // is still untouched.
    EXPECT_EQ(caller.Told(2), "Url is null or empty, Task already contains in stack");
    RunFrame(0.001f);
    EXPECT_EQ(caller.Told(1), "\"Config\" is no address");
    for (const char* path : {"/high", "/same", "/low"})
    {
        RunFrame(0.001f);
        // Waits without frames, since another frame would start the next address before this one
        // is checked.
        for (int i = 0; i < 5000 && !server.Count(path); i++) usleep(1000);
        EXPECT_EQ(server.Count(path), 1u) << path;
    }
}

TEST_F(FileLoaderTest, CallersMistakeFreesItsPlace)
{
    LogCapture log;
    server.Set("/x", {"x"});
    // Seven tasks are more than the five places. If an exception in a callback kept its place,
    // "/last" with the lowest priority could not start.
    for (int i = 0; i < 7; i++)
    {
        DownloadTask task = caller.Want(server.Url("/x"), i);
        task.OnDownload = {&caller, &Caller::Throw};
        loader.Manager().LoadText(task);
    }
    server.Set("/last", {"!"});
    loader.Manager().LoadText(caller.Want(server.Url("/last"), -1));
    EXPECT_EQ(caller.Told(1), "last=!");
    EXPECT_TRUE(log.Has("a caller's mistake"));
}

TEST_F(FileLoaderTest, PicturesAndSounds)
{
    DataFolder().Write("made", "");
    ASSERT_TRUE(WritePicture(Texture(7, 2), DataFolder().Of("made")));
    server.Set("/picture", {DataFolder().Read("made")});
    server.Set("/noise", {"no sound at all"});
    DownloadTask task = caller.Want(server.Url("/picture"));
    task.OnTexture = {&caller, &Caller::See};
    task.NeedSave = true;
    loader.Manager().LoadTexture(task);
    EXPECT_EQ(caller.Told(1), "a picture of 7");
    // What is kept are the bytes as the server sent them, not the picture written anew.
    EXPECT_EQ(loader.FileProvider().Load(task.uid), DataFolder().Read("made"));
    loader.Manager().LoadAudioClip(caller.Want(server.Url("/noise")));
    EXPECT_NE(caller.Told(1).find("is no sound"), std::string::npos);
    EXPECT_FALSE(DataFolder().Has("noise.loading"));
}

TEST_F(FileLoaderTest, KeptFileIsReadInPlaceOfTheAddress)
{
    server.Set("/dir/map", {"first"});
    Uid uid{server.Url("/dir/map")};
    DownloadTask task = caller.Want(uid.FullUrl);
    // There is no file the first time, so the server is asked. Later the kept file answers, and
    // "second" goes unnoticed.
    task.Source = DownloadSources::CachedWWW;
    task.NeedSave = true;
    loader.Manager().LoadText(task);
    EXPECT_EQ(caller.Told(1), "map=first");
    server.Set("/dir/map", {"second"});
    loader.Manager().LoadText(task);
    EXPECT_EQ(caller.Told(1), "map=first");
    // CacheFile asks the server although a file is there, and replaces it.
    loader.Manager().CacheFile(caller.Want(uid.FullUrl));
    EXPECT_EQ(caller.Told(1), "cached");
    EXPECT_EQ(loader.FileProvider().Load(uid), "second");
    // A failed answer must leave the kept file as it was.
    server.Set("/dir/map", {.body = "not found", .status = 404});
    loader.Manager().CacheFile(caller.Want(uid.FullUrl));
    EXPECT_EQ(caller.Told(1), "404 Something else");
    EXPECT_EQ(loader.FileProvider().Load(uid), "second");
}

}
