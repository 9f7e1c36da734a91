/*
 * Lets the built game play many long lives without a picture, and judges them by the files they
 * leave behind. Worker threads take the lives from a shared counter; each life runs as a process
 * of its own in its own folder, and Life::Read then gathers figures from its log and diary. After
 * all threads have been joined, the diaries become a table of when certain moments were reached,
 * and the worst or summed figures are measured against their limits.
 */
#include "benches/Compare.h"
#include "engine/base/Text.h"
#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <map>
#include <thread>

using namespace engine;
namespace fs = std::filesystem;

namespace {

constexpr int Seeds = 10, Hours = 10, AtOnce = 8;
constexpr const char* Characters[] = {"careful", "hasty", "forgetful"};

// The moments whose minutes are printed, and the minute for which each is planned; "-": there is no plan for it.
struct Moment { const char *name, *entry, *planned; };
constexpr Moment Moments[] = {
    {"first tree", "has item.log", "3"}, {"level 2", "level 2", "5"}, {"first trip", "comes to forest-1", "10"}, {"first won night", "wins night 1", "20"},
    {"bench", "has built building.wood-bench", "60"}, {"wall", "has built building.wood-wall", "60"}, {"bow", "has item.bow", "60"}, {"second forest", "comes to forest-2", "-"},
    {"gas station", "comes to gas-station", "-"}, {"metal", "has item.iron", "300"}};

struct Life
{
    std::string name, log;
    std::map<std::string, double> diary;                 // by entry: the minute in which it happened first
    // The growth of memory as a ratio, the size of the save in MB and a frame's length in ms. All
    // three stay 0 if the log holds no complete toll line.
    double memory = 0, save = 0, frame = 0;
    int errors = 0, lost = 0;

    void Play(int seed, const char* character)
    {
        name = Format("{0}-{1}", character, seed);
        const fs::path folder = fs::path("build/evening") / name;
        fs::create_directories(folder);
        // The life is given in minutes, 10 * 60 = 600. The temporary stream is closed at the end
        // of this statement, so the script is complete before the game starts.
        std::ofstream(folder / "script.txt") << "set date 2031-04-05T16:00:00Z\nuntil btnStart 20\nset online yes\ntap btnStart\nlive " << character << " " << Hours * 60 << "\nquit\n";
        // Each life has its own data folder, so games that run side by side don't share a save.
        // Normal output and errors both go to the log that Read searches.
        const std::string game = Format("build/play/lives --headless --seed {0} --data {1} --scene /main --script {1}/script.txt >{1}/log.txt 2>&1", seed, folder.string());
        // This waits until the game has ended. A failed run counts as one error, and whatever it
        // wrote is still read.
        if (std::system(game.c_str()) != 0)
            errors++;
        Read(folder);
    }

private:
    void Read(const fs::path& folder)
    {
        std::ifstream told(folder / "log.txt"), remembered(folder / "diary.txt");
        for (std::string line; std::getline(told, line);)
        {
            int minutes, megabytes, before;
            double saved, longest;
            // A line counts only if all five values could be read; a later one replaces an earlier
            // one. With 330 MB at the end and 300 MB after five hours, memory becomes 1.1. The
            // lower bound of 1 prevents a division by zero.
            if (std::sscanf(line.c_str(), "toll after %d minutes: %d MB of memory, %d after five hours; %lf MB saved; tenth longest frame %lf ms", &minutes, &megabytes, &before, &saved, &longest) == 5)
                memory = double(megabytes) / std::max(before, 1), save = saved, frame = longest;
            lost += line.find("moving things made") != std::string::npos;
        }
        // A diary line has three fields between tabs, of which the first is the minute and the
        // third the entry. Lines with another number of fields are skipped.
        for (std::string line; std::getline(remembered, line);)
            if (std::vector<std::string> parts = Split(line, '\t'); parts.size() == 3)
                diary[parts[2]] = std::stod(parts[0]);
    }
};

// Gives the largest value of the figure, not the life it belongs to. There must be at least one
// life, since the result of the search is dereferenced.
template<class F> double Most(const std::vector<Life>& lives, F figure) { return figure(*std::ranges::max_element(lives, {}, figure)); }

void PrintMoments(const std::vector<Life>& lives)
{
    std::printf("%-18s %8s %8s %8s %8s %8s\n", "minute", "first", "median", "last", "planned", "never");
    for (const Moment& moment : Moments)
    {
        std::vector<double> minutes;
        for (const Life& life : lives)
            if (auto found = life.diary.find(moment.entry); found != life.diary.end())
                minutes.push_back(found->second);
        std::ranges::sort(minutes);
        // This has to be counted before the placeholder below is added, or a moment that nobody
        // reached would be missed by one life too few.
        const size_t never = lives.size() - minutes.size();
        // Keeps front, back and the middle index valid if nobody reached the moment; the table
        // then shows -1.0 in all three columns.
        if (minutes.empty())
            minutes.push_back(-1);
        // With an even number of values the middle is the upper one: of 30 it is index 15, the
        // sixteenth.
        std::printf("%-18s %8.1f %8.1f %8.1f %8s %8zu\n", moment.name, minutes.front(), minutes[minutes.size() / 2], minutes.back(), moment.planned, never);
    }
}

}

// Thirty automatic players play for ten hours each, like tests/lives. Their diaries and saves are kept in build/evening.
BENCH(evening)
{
    // Logs and diaries of an earlier run must not be read as results of this one.
    fs::remove_all("build/evening");
    std::vector<Life> lives(Seeds * std::size(Characters));
    std::atomic<size_t> next = 0;
    std::vector<std::thread> players;
    for (int i = 0; i < AtOnce; i++)
        players.emplace_back([&] {
            // The atomic counter gives each index to one thread only, and the vector keeps its
            // size meanwhile, so the lives need no lock. Life 7 gets seed 7 / 3 + 1 = 3 and
            // character 7 % 3 = 1, which is "hasty".
            for (size_t life; (life = next++) < lives.size();)
                lives[life].Play(int(life / std::size(Characters)) + 1, Characters[life % std::size(Characters)]);
        });
    // The lives may be read only after all threads have finished writing to them.
    for (std::thread& player : players)
        player.join();

    PrintMoments(lives);
    auto sum = [&](int Life::* figure) {
        int all = 0;
        for (const Life& life : lives)
            all += life.*figure;
        return all;
    };
    bench::Measure("memory after ten hours, against after five", 1.1, "x", Most(lives, [](const Life& life) { return life.memory; }));
    bench::Measure("the save after ten hours", 5, "MB", Most(lives, [](const Life& life) { return life.save; }));
    bench::Measure("the tenth longest frame without its drawing, places being switched left out", 20, "ms", Most(lives, [](const Life& life) { return life.frame; }));
    bench::Measure("moves that lost or doubled things", 0, "moves", sum(&Life::lost));
    bench::Measure("lives that ended with an error", 0, "lives", sum(&Life::errors));
}
