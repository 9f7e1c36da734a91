/*
 * Measures what a player costs while idle, with 50 craft queues running, and when worn armour is
 * put into one mesh. The figures build on each other: the idle time found first is later
 * subtracted from the time with the queues. A temporary data folder and a fixed device time hold
 * for the whole run. The game lives in an inner block, so it is gone before its folder is deleted.
 */
#include "benches/Compare.h"
#include "engine/storage/Files.h"
#include "game/player/PlayerMeshCombiner.h"
#include "game/player/craft/CraftQueue.h"
#include "tests/game/player/Living.h"
#include <filesystem>

using namespace player;

BENCH(player)
{
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / "bench-player";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    SetDeviceTime(DateTime::Of(2031, 4, 5));
    {
        Living living;
        living.Begin();
        living.Embody();
        constexpr int Frames = 60;
        auto frames = [] { for (int i = 0; i < Frames; i++) RunFrame(1 / 60.0f); };
        // This second isn't counted, so that what is set up once at the start doesn't pass for
        // idle work.
        frames();
        size_t queued = The<save::DataBaseManager>().QueuedCount(), before = bench::Allocations();
        frames();
        bench::Measure("allocations of an idle second", 0, "calls", double(bench::Allocations() - before));
        bench::Measure("statements that it leaves", 0, "statements", double(The<save::DataBaseManager>().QueuedCount() - queued));

        double idle = bench::Milliseconds(frames);
        std::vector<std::unique_ptr<CraftQueue>> benches;
        for (int i = 0; i < 50; i++)
        {
            benches.push_back(std::make_unique<CraftQueue>(Guid::New(), 5));
            for (int order = 0; order < 5; order++)
                benches.back()->Add(*living.Items().BlueprintItems().at(102180), 20);
        }
        frames();
        // Both times cover 60 frames, so 90 ms with the queues against 84 ms without them would
        // give 6 / 60 = 0.1 ms a frame.
        bench::Measure("50 benches with full queues, a frame", 0.1, "ms", (bench::Milliseconds(frames) - idle) / Frames);
        benches.clear();

        for (int armour : {40510, 40520, 40530, 40540})
            living.Player().Inventory().InstantiateItem(*living.Items().Items().at(armour), 1, 1, true);
        PlayerMeshCombiner& look = living.Player().PlayerMeshCombiner();
        look.UpdateMesh();
        bench::Measure("putting together what is worn", 2, "ms", bench::Milliseconds([&] {
            // Marked anew in each run, since the call above has already brought the mesh up to
            // date.
            look.SetDirty();
            look.UpdateMesh();
        }));
    }
    SetDeviceTime({});
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
