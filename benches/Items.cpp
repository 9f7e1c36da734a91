/*
 * Plays random item moves and counts what gets lost or doubled, then times sorting and restoring
 * on a save with 20 chests of 100 full stacks each. The random part has its own function, so its
 * Bags is gone before the second part opens another on the same folder. Restoring is compared with
 * ReadRaw, which reads a copy of the saved file. The save is closed for copying and connected
 * again before the first repository is built.
 */
#include "benches/Compare.h"
#include "game/core/Dependency.h"
#include "game/player/containers/PlayerDataDbRepository.h"
#include "tests/game/player/RandomMoves.h"
#include <random>
#include <sqlite3.h>

using namespace player;

namespace {
const std::string folder = "build/bench-items";

void PlayAtRandom()
{
    Bags bags(folder);
    // With SEED set, the same moves are played again; otherwise the seed is new each time, which
    // is why it is printed with the faults.
    int seed = getenv("SEED") ? atoi(getenv("SEED")) : int(std::random_device()());
    RandomMoves moves(bags, seed);
    moves.Play(100000);
    if (!moves.faults.empty())
        printf("SEED=%d\n%s\n", seed, Join(moves.faults, "\n").c_str());
    bench::Measure("lost in 100,000 moves at random", 0, "pieces", moves.lost);
    bench::Measure("doubled in them", 0, "pieces", moves.doubled);
    bench::Measure("other faults in them", 0, "faults", double(moves.faults.size()));
    bench::Measure("statements of one move, at most", 4, "statements", moves.statements);
}

// For comparison: reads the same rows with SQLite alone.
void ReadRaw(sqlite3* raw)
{
    for (const char* query : {"SELECT UUID, Size, ContainerType FROM Container", "SELECT UUID, ItemID, Amount, Durability FROM Items",
                              "SELECT ContainerUUID, CellID, ItemUUID FROM ItemsToContainers ORDER BY ContainerUUID, CellID"})
    {
        sqlite3_stmt* statement;
        sqlite3_prepare_v2(raw, query, -1, &statement, nullptr);
        // Numbers are fetched as text too, so SQLite converts them. Any result but a row ends the
        // loop, an error as well as the end.
        while (sqlite3_step(statement) == SQLITE_ROW)
            for (int column = 0; column < sqlite3_column_count(statement); column++)
                bench::Use(sqlite3_column_text(statement, column));
        // sqlite3_close refuses to close a connection that still has unfinalized statements.
        sqlite3_finalize(statement);
    }
}
}

BENCH(items)
{
    if (!getenv("QUICK")) PlayAtRandom();

    Bags bags(folder);
    std::vector<const ItemAsset*> assets;
    for (auto& [id, asset] : The<ItemsDatabase>().Items())
        if (id != 0)
            assets.push_back(asset);
    // The fixed seed picks the same stacks in each run.
    Random random(1);
    ContainerModel* chest = nullptr;
    for (int i = 0; i < 2000; i++)
    {
        if (i % 100 == 0)
            chest = &bags.Inventory().PermanentRepository().AddContainer<ContainerModel>(100, ContainerType::Storage);
        const ItemAsset& asset = *assets[random.Range(0, int(assets.size()))];
        chest->InstantiateItem(i % 100, asset, asset.GetStackSize());
    }
    bags.Save().OnLateUpdate();
    std::vector<double> sorting;
    int order = 0;
    auto sort = [&] { // uses another order each time, so that nearly all items move
        order += 2;
        // order + 1 is odd (3, 5, 7 and so on), so different hashes stay different after the
        // multiplication. The shift leaves 24 of 64 bits, which fit an int without a sign.
        chest->Sort([&](const InventoryItem& item) { return int(std::hash<Guid>()(item.UUID()) * (order + 1) >> 40); });
    };
    for (int frame = 0; frame < 101; frame++)
    {
        sorting.push_back(bench::Milliseconds(sort, 1));
        bags.Save().OnLateUpdate();
    }
    // Of 101 times, index 50 is the median.
    std::nth_element(sorting.begin(), sorting.begin() + 50, sorting.end());
    bench::Measure("sorting 100 cells", 0.2, "ms", sorting[50]);
    bags.Save().Close();
    // copy_file throws if raw.buf is already there.
    std::filesystem::copy_file(folder + "/data.buf", folder + "/raw.buf");
    sqlite3* raw = nullptr;
    sqlite3_open((folder + "/raw.buf").c_str(), &raw);
    bags.Save().DBConnection();
    std::unique_ptr<PlayerDataDbRepository> restored;
    // The last function frees the former repository. Otherwise the assignment would destroy it
    // within the measured one.
    bench::Compare("restoring 2,000 stacks", 3, [&] { restored = std::make_unique<PlayerDataDbRepository>(); }, [&] { ReadRaw(raw); }, 31, [&] { restored = nullptr; });
    sqlite3_close(raw);
}
