#pragma once
#include <functional>
#include <string>
#include <vector>

// Tools for benchmarks. Most of them compare the engine with the plain library or a simple loop in the same run, so that a busy machine slows both.
namespace bench {

using Piece = std::function<void()>;

// Runs both in turn, and prints "GROUP NAME: ours, theirs, ratio, limit" with the median of the ratios. The benchmark fails when that is above the limit.
// `cleaning` runs after each piece, and isn't timed. Only call it inside of BENCH.
void Compare(const std::string& name, double limit, const Piece& ours, const Piece& theirs, int rounds = 15, const Piece& cleaning = {});
// Prints and checks a value with a unit, such as "ms" or "calls".
void Measure(const std::string& name, double limit, const std::string& unit, double value);
// The median time of a piece, in milliseconds.
double Milliseconds(const Piece& piece, int rounds = 15);
// How often memory was allocated so far, on all threads.
size_t Allocations();
// Keeps the optimiser from dropping a result that nobody uses.
template<class T> void Use(const T& value) { asm volatile("" : : "g"(&value) : "memory"); }

int Run(std::vector<std::string> groups);
bool AddGroup(const char* name, void (*run)());

}
// BENCH(heart) { … } defines a group of benchmarks, which `./bench heart` runs. Each file has one group.
#define BENCH(name)                                                    \
    static void Bench_##name();                                        \
    static const bool added_##name = bench::AddGroup(#name, Bench_##name); \
    static void Bench_##name()
