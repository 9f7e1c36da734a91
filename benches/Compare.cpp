/*
 * Runs groups of benchmarks and tells by the exit code whether all values kept their limits. BENCH
 * enters each group into a table before main starts. Run executes a single group in this process,
 * and for several or none named it starts this program again for each group and collects the
 * results. Compare and Measure print a value and leave the verdict to Judge, which remembers a
 * miss for the whole process.
 */
#include "benches/Compare.h"
#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <new>
#include <sys/wait.h>
#include <unistd.h>

// GCC sees malloc in operator new and free in operator delete, and thinks that they don't belong together.
#pragma GCC diagnostic ignored "-Wmismatched-new-delete"
static std::atomic<size_t> allocations = 0;
// Replaces the global operator for the whole program. The library's new[] calls it, too, so arrays
// are counted. Freeing isn't.
void* operator new(size_t size)
{
    // Relaxed is enough, since no other data depends on the order of the count.
    allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace bench {

namespace {
// The map is made at first use, because groups are added while the globals of other files are set
// up, and the order of files isn't fixed.
std::map<std::string, void (*)()>& Groups() { static std::map<std::string, void (*)()> groups; return groups; }
std::string group;
bool missed = false;
std::string slack = "1";                                 // the factor by which values may exceed their limits

double Time(const Piece& piece, const Piece& cleaning = {})
{
    auto start = std::chrono::steady_clock::now();
    piece();
    double time = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    if (cleaning) cleaning();
    return time;
}
// Takes a copy to sort. Of an even number it gives the upper middle, such as 3 for 1, 2, 3, 4.
// There has to be at least one value.
double Median(std::vector<double> values)
{
    std::sort(values.begin(), values.end());
    return values[values.size() / 2];
}
// Ends the line that the caller began. A value equal to its limit holds, a limit of 0 stays 0 with
// any slack, and a NaN misses. Flushing keeps the line if the group crashes later.
void Judge(double value, double limit)
{
    const bool holds = value <= limit * std::stod(slack);
    std::printf("%s\n", holds ? "" : "  MISSED");
    std::fflush(stdout);
    missed |= !holds;
}
// Runs a group in its own process, so that nothing that it leaves behind slows the next one.
bool RunAlone(const std::string& name)
{
    pid_t process = fork();
    if (!process)
    {
        // The new process gets exactly one name, so its Run executes the group instead of starting
        // another process.
        execl("/proc/self/exe", "benchmarks", "--slack", slack.c_str(), name.c_str(), nullptr);
        // Only reached if the program couldn't be started.
        _exit(127);
    }
    int status = 0;
    waitpid(process, &status, 0);
    if (!WIFEXITED(status)) std::printf("%s broke off\n", name.c_str());
    return status == 0;
}
}

bool AddGroup(const char* name, void (*run)()) { return Groups().emplace(name, run).second; }

void Compare(const std::string& name, double limit, const Piece& ours, const Piece& theirs, int rounds, const Piece& cleaning)
{
    std::vector<double> our, their, ratios;
    Time(ours, cleaning), Time(theirs, cleaning); // the first round isn't counted
    for (int i = 0; i < rounds; i++)
    {
        // The order changes, so that neither always finds the other's data in the cache.
        double a, b;
        if (i % 2) a = Time(ours, cleaning), b = Time(theirs, cleaning);
        else b = Time(theirs, cleaning), a = Time(ours, cleaning);
        // Each ratio comes from two neighbouring runs, so a slow moment tends to hit both sides.
        // The printed ratio can therefore differ from the quotient of the two medians.
        our.push_back(a), their.push_back(b), ratios.push_back(a / b);
    }
    double ratio = Median(ratios);
    std::printf("%s %s: %.4g ms, %.4g ms, %.2f, %.2f", group.c_str(), name.c_str(), Median(our), Median(their), ratio, limit);
    Judge(ratio, limit);
}
void Measure(const std::string& name, double limit, const std::string& unit, double value)
{
    std::printf("%s %s: %.4g %s, -, %.4g, %.4g %s", group.c_str(), name.c_str(), value, unit.c_str(), value, limit, unit.c_str());
    Judge(value, limit);
}
double Milliseconds(const Piece& piece, int rounds)
{
    std::vector<double> times;
    piece();
    for (int i = 0; i < rounds; i++) times.push_back(Time(piece));
    return Median(times);
}

size_t Allocations() { return allocations; }

int Run(std::vector<std::string> wanted)
{
    if (wanted.size() > 1 && wanted[0] == "--slack")
    {
        slack = wanted[1];
        wanted.erase(wanted.begin(), wanted.begin() + 2);
    }
    // All names are checked before the first group runs.
    for (const std::string& name : wanted)
        if (!Groups().count(name))
        {
            std::printf("There is no group \"%s\". There are:", name.c_str());
            for (auto& [known, run] : Groups()) std::printf(" %s", known.c_str());
            std::printf("\n");
            return 2;
        }
    if (wanted.size() == 1)
    {
        group = wanted[0];
        Groups()[group]();
        return missed;
    }
    // Goes by the table, so groups run in alphabetical order, and a name given twice runs once.
    for (auto& [name, run] : Groups())
        if (wanted.empty() || std::find(wanted.begin(), wanted.end(), name) != wanted.end()) missed |= !RunAlone(name);
    return missed;
}

}
