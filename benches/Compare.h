#pragma once
#include <functional>
#include <string>
#include <vector>

// Every figure stands beside the raw library or a plain loop in the same run, so that a busy machine slows both.
namespace bench {

using Piece = std::function<void()>;

// Runs both in turn and prints "GROUP NAME: ours, theirs, ratio, limit", where the ratio is the median of the rounds.
// What `cleaning` does after each piece isn't timed. Inside a group only.
void Compare(const std::string& name, double limit, const Piece& ours, const Piece& theirs, int rounds = 15, const Piece& cleaning = {});
// A figure with a unit of its own, such as "ms" or "calls".
void Measure(const std::string& name, double limit, const std::string& unit, double value);
// The median time of a piece, in milliseconds.
double Milliseconds(const Piece& piece, int rounds = 15);
// How often memory was asked for so far, on any thread.
size_t Allocations();
// Keeps the optimiser from dropping a result that nobody uses.
template<class T> void Use(const T& value) { asm volatile("" : : "g"(&value) : "memory"); }

int Run(std::vector<std::string> groups);
bool AddGroup(const char* name, void (*run)());

}
// BENCH(heart) { … } makes a group that `./bench heart` runs. One group a file.
#define BENCH(name)                                                    \
    static void Bench_##name();                                        \
    static const bool added_##name = bench::AddGroup(#name, Bench_##name); \
    static void Bench_##name()
