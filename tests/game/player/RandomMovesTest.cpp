/*
 * Plays 3000 random moves on the bags and expects no fault, loss or doubling; a failure prints its
 * seed, which the SEED variable takes for another run.
 */
#include "tests/game/player/RandomMoves.h"
#include <gtest/gtest.h>
#include <random>

TEST(Bags, NothingIsEverLostOrDoubled)
{
    int seed = int(std::random_device()());
    if (const char* given = getenv("SEED"))
        seed = atoi(given);
    Bags bags(testing::TempDir() + "bags" + std::to_string(getpid()));
    RandomMoves moves(bags, seed);
    moves.Play(3000);
    EXPECT_TRUE(moves.faults.empty() && moves.lost + moves.doubled == 0)
        << "SEED=" << seed << ": " << moves.lost << " lost, " << moves.doubled << " doubled\n" << Join(moves.faults, "\n");
}
