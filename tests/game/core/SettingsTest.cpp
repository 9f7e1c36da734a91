/*
 * Tests three small parts of the core that don't depend on each other: settings read by key and
 * type, the connection status drawn from a row of answers, and a list of forbidden words. Each
 * test works on plain objects without a scene.
 */
#include "game/core/connection/ConnectionManager.h"
#include "game/core/settings/BlackList.h"
#include "game/core/settings/Settings.h"
#include <gtest/gtest.h>

namespace core {

TEST(Settings, KnowsEachNumberAsWhatItIs)
{
    Settings settings;
    for (const char* key : {"PlayerBaseHealth", "PlayerStartLevel", "PlayerStartExp", "PlayerPocketsSize", "EnergyRegenerationPerTick", "ElevatorStartLevel", "ElevatorMaxLevel",
                            "ElevatorMaxHP", "ElevatorRepairPerTick", "ElevatorRepairCost", "ElevaorRecipeId"})
        EXPECT_GE(settings.Get<int>(key), 0) << key;
    for (const char* key : {"PlayerBaseHunger", "PlayerBaseThirst", "PlayerHungerDecrease", "PlayerThirstDecrease", "PlayerBioCicleTime", "PlayerMaxSpeed", "PlayerCrouchingSpeedFactor",
                            "PlayerNoiseFactor", "PlayerMinTargetDistance", "EnergyGainIntervalSec", "ElevatorHPTickIntervalSec", "LevelCapDefenceRestartIntervalSec",
                            "PlayerAimingSpeedFactor", "PlayerCrouchingNoiseFactor", "PlayerAimingNoiseFactor"})
        EXPECT_GT(settings.Get<float>(key), 0) << key;
    // A UUID written as text has 36 characters: 32 digits and 4 hyphens.
    for (const char* key : {"ElevatorCollectableUUID", "OldMineUUID", "OldMineGateCollectableUUID"})
        EXPECT_EQ(settings.Get<std::string>(key).size(), 36u) << key;
    // A whole number can be read as a float, but a text can't be read as a number. That fails like
    // an unknown key, with an error that names the key.
    EXPECT_EQ(settings.Get<float>("PlayerBaseHealth"), settings.Get<int>("PlayerBaseHealth")) << "a whole number is a number";
    for (const char* key : {"Nothing", "OldMineUUID"})
        try { settings.Get<int>(key); FAIL(); }
        catch (const std::logic_error& error) { EXPECT_TRUE(std::string_view(error.what()).find(key) != std::string::npos) << error.what(); }
}

TEST(ConnectionManager, JudgesByTheLastAnswers)
{
    using S = ConnectionStatus;
    struct Case { std::deque<bool> results; S status, start; };
    // StatusOf needs three equal answers: one is too few, and a mixed three still means Reconnect.
    // StatusStartOf decides after a single answer and is undecided only without any.
    for (const Case& each : {Case{{}, S::Reconnect, S::Reconnect}, {{true}, S::Reconnect, S::Online}, {{false}, S::Reconnect, S::Offline}, {{true, true, false}, S::Reconnect, S::Online},
                             {{true, true, true}, S::Online, S::Online}, {{false, false, false}, S::Offline, S::Offline}})
    {
        EXPECT_EQ(ConnectionManager::StatusOf(each.results), each.status) << each.results.size();
        EXPECT_EQ(ConnectionManager::StatusStartOf(each.results), each.start) << each.results.size();
    }
}

TEST(BlackList, RefusesWhatContainsAnEntry)
{
    BlackList list;
    EXPECT_FALSE(list.InBlackList("big_wolf_01"));
    list.Add("Wolf");
    EXPECT_TRUE(list.InBlackList("big_wolf_01"));
    // The name must contain the entry, not the other way round. Case doesn't count.
    EXPECT_FALSE(list.InBlackList("wol"));
    // Whatever contains "wolfpack" contains "wolf" as well, so the new entry is not added.
    list.Add("wolfpack");
    EXPECT_EQ(list.List().size(), 1u);
}

}
