/*
 * Compares the engine's JSON code with nlohmann's on a catalogue of 20,000 records. The catalogue
 * is written to text once, and that text is then the input of the reading comparisons and of the
 * library's document for dumping.
 */
#include "benches/Compare.h"
#include "engine/base/Json.h"
#include <nlohmann/json.hpp>

using namespace engine;

namespace {
enum class Kind { Tool, Food, Weapon };
struct Price { int id = 0, count = 1; };
struct Item
{
    // The benchmark fills these members by position, so their order must match the braces there.
    int id = 0;
    std::string name, description;
    Kind kind = Kind::Tool;
    float weight = 1, chance = 0.5f;
    bool stackable = false;
    std::vector<Price> price;
};
struct Catalogue { std::string version; std::vector<Item> items; };
}

BENCH(json)
{
    Catalogue catalogue{"3.00", {}};
    // For example, i = 3 gives a Tool of weight 1.11 and chance 0.25 that isn't stackable, with
    // the prices {21, 2} and {6, 40}. The quotes in the description make both sides handle
    // escapes.
    for (int i = 0; i < 20000; i++)
        catalogue.items.push_back({i, "item-" + std::to_string(i), "Something \"useful\" to carry home", Kind(i % 3), i * 0.37f, 1.0f / (i + 1), i % 2 == 0,
                                   {{i * 7, 2}, {i + 3, 40}}});
    std::string text = WriteJson(catalogue);

    auto parse = [&] { bench::Use(nlohmann::json::parse(text)); };
    // The document is parsed once, when the lambda is made, so that its calls measure the dump
    // alone.
    auto dump = [json = nlohmann::ordered_json::parse(text)] { bench::Use(json.dump()); };
    bench::Compare("records from " + std::to_string(text.size() / 1000) + " kB, beside the library's plain parse", 1, [&] { bench::Use(ReadJson<Catalogue>(text)); }, parse);
    bench::Compare("document, beside the library's ordered one", 1, [&] { bench::Use(Json::Parse(text)); }, [&] { bench::Use(nlohmann::ordered_json::parse(text)); });
    bench::Compare("records to text, beside the library's dump", 1.5, [&] { bench::Use(WriteJson(catalogue)); }, dump);
}
