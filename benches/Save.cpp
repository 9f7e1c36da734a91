/*
 * Compares the database manager's queued writes with plain SQLite, and checks that a save stays
 * whole when its process is killed. For that check the program starts itself again: a variable in
 * the environment sends the child into Live(), which doesn't return, while the parent kills it and
 * opens what it has left. Parent and children use the same folder, so the parent closes its own
 * save before the kills begin.
 */
#include "benches/Compare.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include <filesystem>
#include <random>
#include <signal.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace engine;
using save::DataBaseManager;

namespace {
const std::string folder = "build/bench-save";

// The Ids run from 0 to count - 1 and replace what is there. Repeated runs therefore write the
// same rows again, and the table doesn't grow.
std::vector<std::string> Statements(int count)
{
    std::vector<std::string> texts;
    for (int i = 0; i < count; i++)
        texts.push_back("INSERT OR REPLACE INTO Environment (Id, Prefabs, Value, Angle, Params, Location) VALUES ('" + std::to_string(i) + "', 'pine', '1.00:2.50:-3.00', '0.00:90.00:0.00', '100:1', '100');");
    return texts;
}

void Commit(const char* name, const std::vector<std::string>& texts)
{
    DataBaseManager& ours = The<DataBaseManager>();
    std::string path = folder + "/raw.buf";
    // A copy of the save gives plain SQLite the same tables and rows. The second call overwrites
    // the copy of the first.
    std::filesystem::copy_file(folder + "/data.buf", path, std::filesystem::copy_options::overwrite_existing);
    sqlite3* raw = nullptr;
    sqlite3_open(path.c_str(), &raw);
    auto run = [&](const char* text) { sqlite3_exec(raw, text, nullptr, nullptr, nullptr); };
    run("PRAGMA locking_mode=EXCLUSIVE");
    run("PRAGMA journal_mode=TRUNCATE");
    bench::Compare(name, 2, [&] {                       // both write into memory first, and then into the file
        for (const std::string& text : texts)
            ours.ExecuteCommand(text);
        ours.OnLateUpdate();
    }, [&] {
        // One transaction around all statements. Without it, SQLite would commit after each of
        // them, and the comparison would be too easy.
        run("BEGIN");
        for (const std::string& text : texts)
        {
            sqlite3_stmt* statement;
            // The length includes the closing zero, which spares SQLite a copy of the text.
            sqlite3_prepare_v2(raw, text.c_str(), int(text.size()) + 1, &statement, nullptr);
            sqlite3_step(statement);
            sqlite3_finalize(statement);
        }
        run("COMMIT");
    }, 101);
    sqlite3_close(raw);
}

// Plays until the process is killed: each frame writes its number into every row. Now and then the game ends and starts
// again, loads another save, or begins a new one.
[[noreturn]] void Live()
{
    DataBaseManager& save = The<DataBaseManager>();
    for (int frame = 1;; frame++)
    {
        // Needed in each frame, since the one before may have closed the save or deleted its file.
        save.DBConnection();
        // All 20 rows get the same number before OnLateUpdate writes them. A whole save therefore
        // shows one number throughout, and two different ones mean that a frame was written in
        // part.
        for (int key = 0; key < 20; key++)
            save.ExecuteCommand("REPLACE INTO Player VALUES ('frame" + std::to_string(key) + "', '" + std::to_string(frame) + "')");
        save.OnLateUpdate();
        // These can meet: frame 77 closes the save and then makes and loads a dump of it.
        if (frame % 7 == 0) save.Close();
        if (frame % 11 == 0) save.LoadFromDump(save.CreateDump().value());
        if (frame % 31 == 0) save.DeleteDataBaseFile();
    }
}
int BrokenAfterKills(int kills)
{
    std::mt19937 random(std::random_device{}());
    int broken = 0, written = 0;
    for (int i = 0; i < kills; i++)
    {
        pid_t player = fork();
        if (player == 0)
        {
            // Set after the fork, so only the child has it. The process then becomes a fresh copy
            // of this program, and _exit is reached only if that fails.
            setenv("SAVE_PLAYER", "1", 1);
            execl("/proc/self/exe", "benchmarks", "save", nullptr);
            _exit(1);
        }
        // Waits 40 to 139 ms, so that the kill comes at a different point of starting, writing or
        // closing each time.
        std::this_thread::sleep_for(std::chrono::milliseconds(40 + random() % 100));
        kill(player, SIGKILL);
        // Waits until the process is really gone, and its locks on the file with it, before the
        // save is opened.
        waitpid(player, nullptr, 0);
        try
        {
            DataBaseManager& save = The<DataBaseManager>();
            int rows = save.ExecuteQueryScalar<int>("SELECT COUNT(*) FROM Player WHERE Key LIKE 'frame%'");
            written += rows == 20;
            // No rows is fine too: the kill may come before the first write or just after the file
            // was deleted. Twenty rows with 57 are whole, but twelve with 58 and eight with 57
            // have two values and count as broken.
            bool isWhole = (rows == 0 || rows == 20) && save.ExecuteQueryScalar<int>("SELECT COUNT(DISTINCT Value) FROM Player WHERE Key LIKE 'frame%'") <= 1;
            broken += !isWhole || save.ExecuteQueryScalar<std::string>("PRAGMA integrity_check") != "ok" || std::filesystem::exists(folder + "/data.buf.broken1");
            save.Close();
        }
        catch (const std::exception&) { broken++; }
    }
    // If no round ever found all 20 rows, the children wrote nothing that could break, so every
    // round counts as failed.
    return written ? broken : kills;
}
}

BENCH(save)
{
    std::string former = DataFolder().Path();
    SetDataFolder(folder);
    // Comes before the folder is deleted, so that a child goes on with the save that the killed
    // one before it has left.
    if (getenv("SAVE_PLAYER"))
        Live();
    std::filesystem::remove_all(folder);

    DataBaseManager& save = The<DataBaseManager>();
    save.DBConnection();
    Commit("1,000 queued writes", Statements(1000));
    Commit("a frame of 100 writes", Statements(100));
    bench::Measure("opening a current save", 20, "ms", bench::Milliseconds([&] {
        // An open connection would leave nothing to measure, so the time includes closing it.
        save.Close();
        save.DBConnection();
    }));
    save.Close();
    bench::Measure("broken saves after 50 kills", 0, "saves", BrokenAfterKills(50));
    save.Close();
    std::filesystem::remove_all(folder);
    SetDataFolder(former);
}
