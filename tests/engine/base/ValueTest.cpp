/*
 * Checks how Value compares and gives out what it holds. Two values are equal only when kind and
 * content both agree, and As gives the content back for the type that was put in, otherwise
 * nothing. A Ref inside a Value doesn't keep its target alive.
 */
#include "engine/base/Value.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {
enum class Slot { Head, Hand };
enum class Move { Walk, Run };
struct Wolf : Mortal { int teeth = 42; };
struct Bear : Mortal {};
}

TEST(Value, EqualOnlyWhenKindAndValueAre)
{
    Wolf wolf, other;
    // The zeros, false and the empty texts differ by kind alone, and the two wolves by identity
    // alone, so a comparison that converts fails here.
    Value values[] = {{}, 0, int64_t(0), 0.0f, 0.0, false, "", Slot::Head, Move::Walk, Guid(), Vector3(), Ref<Wolf>(wolf), Ref<Wolf>(other), Value::List{}, Value::List{0}, 1, "0"};
    for (size_t a = 0; a < std::size(values); a++)
        for (size_t b = 0; b < std::size(values); b++) EXPECT_EQ(values[a] == values[b], a == b) << a << " " << b;
}

TEST(Value, GivesWhatItHolds)
{
    EXPECT_EQ(Value(5).As<int>(), 5);
    EXPECT_EQ(Value(5).As<float>(), std::nullopt);
    EXPECT_EQ(Value("x").As<std::string>(), "x");
    EXPECT_EQ(Value(Slot::Hand).As<Slot>(), Slot::Hand);
    EXPECT_EQ(Value(Slot::Hand).As<Move>(), std::nullopt);
    EXPECT_EQ(Value(Slot::Hand).Kind(), ValueKind::Enum);
    EXPECT_EQ(Value(Value::List{1, "a"}).As<Value::List>()->at(1), Value("a"));

    Value reference;
    {
        Wolf wolf;
        reference = Ref<Wolf>(wolf);
        EXPECT_EQ(reference.As<Ref<Wolf>>().value()->teeth, 42);
        EXPECT_FALSE(reference.As<Ref<Bear>>());
    }
    // The wolf ended with the block above, so the reference gives nothing instead of a dangling
    // pointer.
    EXPECT_FALSE(reference.As<Ref<Wolf>>());
}
