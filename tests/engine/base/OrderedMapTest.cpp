/*
 * Checks that OrderedMap walks its keys in the order they were added, and that copies and moved
 * maps are independent.
 */
#include "engine/base/OrderedMap.h"
#include <gtest/gtest.h>
#include <string>

using namespace engine;

static std::string Walk(const OrderedMap<std::string, int>& map)
{
    std::string text;
    for (auto& [key, value] : map) text += key + std::to_string(value) + " ";
    return text;
}

TEST(OrderedMap, KeepsTheOrderOfItsKeys)
{
    OrderedMap<std::string, int> map{{"z", 1}, {"a", 2}, {"m", 3}};
    // This reference must stay valid while a hundred other keys come and go.
    int& first = map["z"];
    for (int i = 0; i < 100; i++) map["x" + std::to_string(i)];
    for (int i = 0; i < 100; i++) EXPECT_EQ(map.erase("x" + std::to_string(i)), 1u);
    first = 9;
    map["b"] = 4;
    EXPECT_EQ(Walk(map), "z9 a2 m3 b4 ");
    EXPECT_EQ(map.erase("none"), 0u);
    // Erased and added again, a key goes to the end. Assigning to one that exists keeps its place.
    map.erase("a");
    map["a"] = 5;
    EXPECT_EQ(Walk(map), "z9 m3 b4 a5 ");
    EXPECT_THROW(map.at("none"), std::out_of_range);
}

TEST(OrderedMap, CopiesAreTheirOwn)
{
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}}, copy = map;
    copy["b"] = 7;
    copy.erase("a");
    EXPECT_EQ(Walk(map), "b1 a2 ");
    OrderedMap<std::string, int> moved = std::move(map);
    // A map that was moved from can be assigned and used again.
    map = copy;
    map["c"] = 3;
    EXPECT_EQ(Walk(moved) + Walk(map), "b1 a2 b7 c3 ");
    EXPECT_EQ(moved.at("a"), 2);
}
