/*
 * Checks both layers of the JSON code: WriteJson and ReadJson, which carry structs to text and
 * back by the names of their members, and Json, the document tree beneath. Loot and Chest are read
 * as plain structs, while Lock names its members through RECORD. The tests cover exact round
 * trips, lenient reading of foreign documents, refusal of malformed ones, and the order and kinds
 * that a tree keeps.
 */
#include "engine/base/Guid.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"
#include <gtest/gtest.h>
#include <map>
#include <memory>

using namespace engine;

namespace {

enum class Rarity : uint8_t { Common, Rare, Unique };
struct Loot
{
    std::string item = "none";
    int count = 1;
    Rarity rarity = Rarity::Common;
    bool operator==(const Loot&) const = default;
};
// Many defaults differ from zero, so a member that kept its default can be told from one that was
// cleared.
struct Chest
{
    Guid id;
    float weight = 0.5f;
    double price = 2;
    bool locked = false;
    int64_t made = -1;
    uint64_t seed = 7;
    std::vector<Loot> loot = {{"dust", 3}};
    std::optional<int> code;
    std::shared_ptr<Loot> best;
    OrderedMap<int, std::vector<int>> prices;
    std::map<std::string, float> shares;
    std::vector<bool> slots;
    Json notes;
    // Written by hand because best must be compared by what it points at: a chest read back owns
    // another Loot. A new member has to be added here, or the round trip won't check it.
    bool operator==(const Chest& o) const
    {
        return id == o.id && weight == o.weight && price == o.price && locked == o.locked && made == o.made && seed == o.seed && loot == o.loot
            && code == o.code && !best == !o.best && (!best || *best == *o.best) && prices == o.prices && shares == o.shares && slots == o.slots && notes == o.notes;
    }
};
struct Base { virtual ~Base() = default; int id = 3; };
class Lock : public Base
{
public:
    int cached = 1;
    int Code() const { return code; }
private:
    int code = 5;
};
// Lists private and inherited members in the order they are written. cached isn't listed, so it is
// neither written nor read.
RECORD(Lock, code, id)

}

TEST(Json, RecordsReadBackEqual)
{
    Chest chest;
    chest.id = Guid::New();
    // This and the next values test exactness: the shortest text of a float, a huge double and the
    // ends of the 64-bit ranges.
    chest.weight = 0.1f;
    chest.price = 1e300;
    chest.made = INT64_MIN;
    chest.seed = UINT64_MAX;
    chest.loot = {{"a \"quoted\\\" \n\x01 tëxt 😀", -5, Rarity::Unique}, {}};
    chest.code = 12;
    chest.best = std::make_shared<Loot>();
    chest.prices[30] = {1, 2};
    chest.prices[-4] = {};
    // JSON has no number for infinity, yet it must come back, and so must an empty key.
    chest.shares = {{"", INFINITY}, {"b", 1e20f}};
    chest.slots = {true, false};
    // 1 and 1.0 are different kinds, and an empty list isn't an empty object. All must survive.
    chest.notes = *Json::Parse(R"([1, 1.0, null, {"x": [], "y": {}}])");
    std::string text = WriteJson(chest);
    std::optional<Chest> back = ReadJson<Chest>(text);
    ASSERT_TRUE(back) << text;
    EXPECT_TRUE(*back == chest) << text << "\n" << WriteJson(*back);
    // Number keys become text and keep the order they were added in, so 3 stands before -5.
    EXPECT_EQ(WriteJson(OrderedMap<int, bool>{{3, true}, {-5, false}}), R"({"3":true,"-5":false})");
    EXPECT_EQ(WriteJson(Loot{"rope", 2, Rarity::Rare}), R"({"item":"rope","count":2,"rarity":1})");
}

TEST(Json, ReadsWhatOthersWrite)
{
    // Begins with a byte order mark. Brackets inside the strings of an unknown member mustn't end
    // it early, and "Weight" has to find weight.
    std::optional<Chest> chest = ReadJson<Chest>("\xEF\xBB\xBF" R"( { "unknown": [{"a": [1, "]"]}, "}"], "price": "0.5", "Weight": 2, "made": 12.0, "locked": "true",
        "loot": [ {"count": "7", "item": 5, "rarity": 2}, null ], "code": null, "seed": null, "best": null, "shares": {"x": null} } )");
    ASSERT_TRUE(chest);
    EXPECT_EQ(chest->price, 0.5);
    EXPECT_EQ(chest->weight, 2);
    EXPECT_EQ(chest->made, 12);
    EXPECT_TRUE(chest->locked);
    // The list read replaces the default one with its dust, and a null in it becomes a Loot with
    // its defaults.
    EXPECT_EQ(chest->loot, (std::vector<Loot>{{"5", 7, Rarity::Unique}, {}}));
    // A null leaves a plain number at its default.
    EXPECT_EQ(chest->seed, 7u);
    EXPECT_FALSE(chest->code || chest->best);
    EXPECT_EQ(chest->shares.size(), 1u);
    EXPECT_EQ(ReadJson<Lock>(R"({"code": 1, "cached": 9, "id": 4})")->Code(), 1);
    EXPECT_EQ(WriteJson(Lock()), R"({"code":5,"id":3})");
}

TEST(Json, WrongDocumentsGiveNothing)
{
    // One mistake spoils the whole document, even in the unknown member "x". Values that don't fit
    // count as well: 256 for a rarity of one byte, 3000000000 for an int.
    for (const char* wrong : {"", "null", "[]", "{", "{}x", R"({"count": 1)", R"({"count": 1,})", R"({,"count": 1})", R"({"count" 1})", R"({count: 1})", R"({"count": 1.5})",
                              R"({"count": "many"})", R"({"count": 3000000000})", R"({"count": 01})", R"({"count": -})", R"({"count": .5})", R"({"count": 5.})",
                              R"({"count": {}})", R"({"item": "a)", R"({"item": "\q"})", R"({"item": "\u12"})", "{\"item\": \"\n\"}", R"({"rarity": 256})", R"({"count": nul})",
                              R"({"x": [1 2]})", R"({"x": [}]})", R"({"x": tru})", R"({"x": })", R"({"x": NaN})"})
        EXPECT_FALSE(ReadJson<Loot>(wrong)) << wrong;
    // Depth has a limit, so that deep nesting is refused instead of using up the stack. It lies
    // somewhere above 400.
    EXPECT_FALSE(Json::Parse(std::string(100000, '[')));
    EXPECT_TRUE(Json::Parse(std::string(400, '[') + std::string(400, ']')));
}

TEST(Json, DocumentsKeepOrderKindsAndDoubledMembers)
{
    const char* text = R"({"b":10,"a":10.0,"big":99999999999999999999,"least":-9223372036854775808,"b":"\u00e4\ud83d\ude00\ud83dx","list":[true,null]})";
    std::optional<Json> json = Json::Parse(text);
    ASSERT_TRUE(json);
    // "b" stands twice in the text: the first member keeps its 10, while a lookup by name below
    // finds the later one.
    EXPECT_EQ(json->Members()[0].value.Kind(), JsonKind::Whole);
    EXPECT_EQ((*json)["a"].Kind(), JsonKind::Fraction);
    // 10.0 is a fraction, so Whole gives the fallback 7.
    EXPECT_EQ((*json)["a"].Whole(7), 7);
    EXPECT_EQ((*json)["big"].Fraction(), 1e20);
    EXPECT_EQ((*json)["least"].Whole(), INT64_MIN);
    // The pair of surrogates becomes one letter; the lone half before x becomes U+FFFD.
    EXPECT_EQ((*json)["b"].Text(), "ä😀\uFFFDx");
    EXPECT_TRUE((*json)["list"].Items()[1].IsNull());
    // A missing member reads as null, which can be asked further.
    EXPECT_TRUE((*json)["none"]["deeper"].IsNull());
    EXPECT_EQ(Json::Parse(json->ToText()), json);

    Json built;
    // Unlike parsing, Set replaces: "a" becomes 2.0 but keeps its first place.
    built.Set("a", 1).Set("b", "x").Set("a", 2.0).Set("c", Json().Add(true));
    EXPECT_EQ(built.ToText(), R"({"a":2.0,"b":"x","c":[true]})");
}
