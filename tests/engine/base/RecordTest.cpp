/*
 * Checks that the members of a struct can be visited by name and reference, and that enum values
 * can be turned into names and back. Plain structs are visited as they stand, while classes with
 * bases or private members list theirs in RECORD. The types below are chosen for their awkward
 * shapes.
 */
#include "engine/base/Record.h"
#include <functional>
#include <gtest/gtest.h>
#include <map>
#include <memory>

using namespace engine;

namespace {

// The visitor takes auto&, so it is compiled for each member's type and copies none of them.
template<class T> std::string NamesOf(T&& record)
{
    std::string names;
    ForMembers(record, [&](std::string_view name, auto&) { names += std::string(name) + " "; });
    return names;
}

// Has a negative value and a gap, and both must be found.
enum class Mood { Angry = -1, Calm, Happy, Asleep = 100 };
enum class Kind : uint16_t { None = 0, Ammo = 1, Armor = 2, Wide = 1 << 15 };
enum class Stage { Home = 3, Mine = 500 };
// Stage has a value as high as 500, and this overload tells how far its values go. It must grow if
// a larger one is added.
constexpr int LargestValue(Stage) { return 500; }
enum class Small : uint8_t { First, Last = 255 };
enum Loose : int { LooseOne = 1 };

struct One { std::string only; };
template<class A, class B> struct Two { A first; B second; };
// The unique_ptr makes this struct impossible to copy, so the visit must work on the record
// itself. Pointers to its own type must not lead the visit inwards.
struct Many
{
    int number = 1;
    std::string text = "t";
    std::vector<One> list;
    std::optional<int> maybe;
    std::shared_ptr<Many> shared;
    std::unique_ptr<Many> own;
    std::map<int, std::vector<std::string>> map;
    std::function<void()> call;
    Mood mood = Mood::Calm;
    One one;
};
// 64 members: six letters with ten each, and four of g.
struct Sixty
{
    int a0, a1, a2, a3, a4, a5, a6, a7, a8, a9, b0, b1, b2, b3, b4, b5, b6, b7, b8, b9, c0, c1, c2, c3, c4, c5, c6, c7, c8, c9, d0, d1,
        d2, d3, d4, d5, d6, d7, d8, d9, e0, e1, e2, e3, e4, e5, e6, e7, e8, e9, f0, f1, f2, f3, f4, f5, f6, f7, f8, f9, g0, g1, g2, g3;
};
struct Base { int id = 7; virtual ~Base() = default; };
class Lock : public Base
{
public:
    struct Bolt { virtual ~Bolt() = default; int length = 2, cached = 0; };
    int Code() const { return code; }
private:
    int code = 5, cache = 6;
    std::string name;
};
// Puts code before the inherited id and leaves out cache, so the order and choice come from this
// list and not from the class.
RECORD(Lock, code, id, name)
RECORD(Lock::Bolt, length)

}

TEST(Record, NamesItsMembers)
{
    EXPECT_EQ(NamesOf(One()), "only ");
    EXPECT_EQ(NamesOf(Two<Two<int, float>, std::map<int, int>>()), "first second ");
    EXPECT_EQ(NamesOf(Many()), "number text list maybe shared own map call mood one ");
    std::string sixty = NamesOf(Sixty());
    // Compares the first and last six characters, which hold two names at each end.
    EXPECT_EQ(sixty.substr(0, 6) + sixty.substr(sixty.size() - 6), "a0 a1 g2 g3 ");
    EXPECT_EQ(NamesOf(Lock()), "code id name ");
    EXPECT_EQ(NamesOf(Lock::Bolt()), "length ");
}

TEST(Record, GivesTheMembersThemselves)
{
    Sixty many{};
    int value = 0;
    // Numbers the members through their references. g3 gets 64 only if none was skipped or visited
    // twice.
    ForMembers(many, [&](std::string_view, int& member) { member = ++value; });
    EXPECT_EQ(many.a0, 1);
    EXPECT_EQ(many.g3, 64);

    Lock lock;
    ForMembers(lock, [](std::string_view name, auto& member) {
        // The lambda is compiled for every member, the string too. The type test keeps the
        // assignment to int members.
        if constexpr (std::is_same_v<decltype(member), int&>) if (name == "code") member = 99; });
    EXPECT_EQ(lock.Code(), 99);
}

TEST(Enumeration, NamesAndValuesInOrder)
{
    std::string all;
    for (auto [name, value] : EnumNames<Mood>()) all += std::string(name) + "=" + std::to_string(int(value)) + " ";
    EXPECT_EQ(all, "Angry=-1 Calm=0 Happy=1 Asleep=100 ");

    EXPECT_EQ(NameOf(Mood::Asleep), "Asleep");
    // A value without a name gives empty text, and below a name in the wrong case gives no value.
    EXPECT_EQ(NameOf(Mood(5)), "");
    EXPECT_EQ(ParseEnum<Mood>("Happy"), Mood::Happy);
    EXPECT_EQ(ParseEnum<Mood>("happy"), std::nullopt);
    EXPECT_EQ(EnumNames<Kind>().size(), 4u);
    EXPECT_EQ(ParseEnum<Kind>("Wide"), Kind::Wide);
    EXPECT_EQ(NameOf(Stage::Mine), "Mine");
    EXPECT_EQ(EnumNames<Small>().size(), 2u);
    EXPECT_EQ(NameOf(Small::Last), "Last");
    EXPECT_EQ(NameOf(LooseOne), "LooseOne");
}
