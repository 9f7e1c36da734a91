/*
 * Measures how quickly the configuration text becomes a usable DataBase, with bare JSON parsing of
 * the same text as the yardstick. The comparison runs on the real document and again on one
 * enlarged by Multiplied, so work that grows faster than the number of elements shows up as a
 * worse ratio. At the end one built DataBase is asked for its items by id, many times over.
 */
#include "benches/Compare.h"
#include "engine/base/Json.h"
#include "engine/storage/Files.h"
#include "game/config/balance/DataBase.h"
#include <nlohmann/json.hpp>

using config::DataBase;

static std::shared_ptr<DataBase> Build(const std::string& text)
{
    std::shared_ptr<DataBase> data = config::ReadDataBase(text);
    data->Initialise();
    data->CreateAssets();
    return data;
}
// The document with each element repeated so many times. The copies get their own ids and names.
static std::string Multiplied(const std::string& text, int times)
{
    nlohmann::ordered_json document = nlohmann::ordered_json::parse(text), grown;
    for (auto& [name, elements] : document.items())
    {
        // The copies are appended to grown while the loop reads from document, so adding them
        // never disturbs the iteration.
        grown[name] = elements;
        // Counting starts at 1 because the original is already there: 20 times means 19 copies.
        // Levels fails the condition at once and stays single.
        for (int copy = 1; copy < times && name != "Levels"; copy++)
            for (auto element : elements)
            {
                // Element 80001 becomes 3080001 in copy 3. Ids stay distinct as long as the
                // original ones lie between 0 and 999999.
                int shift = copy * 1000000;
                element["id"] = element["id"].get<int>() + shift;
                // References move by the same shift, so a copy points at copies and not at
                // originals. A reference of 0 is kept, since shifting would make it point at
                // element 1000000.
                for (const char* key : {"receiptId", "baseId", "nextRankId", "targetItem", "useItem", "targetAmmo", "baseCollectable"})
                    if (element.contains(key) && element[key] != 0) element[key] = element[key].get<int>() + shift;
                if (element.contains("target")) element["target"]["id"] = element["target"]["id"].get<int>() + shift;
                // Levels move in steps of 100: level 7 becomes 207 in copy 2.
                if (element.contains("targetLevel")) element["targetLevel"] = element["targetLevel"].get<int>() + copy * 100;
                if (name == "Collectables") element["level"] = element["level"].get<int>() + copy * 100;
                grown[name].push_back(element);
            }
    }
    return grown.dump();
}

BENCH(data)
{
    const std::string text = ReadResource("Config"), big = Multiplied(text, 20);
    bench::Compare("building the document against parsing it", 2, [&] { bench::Use(Build(text)); }, [&] { bench::Use(nlohmann::json::parse(text)); });
    // If building grew faster than the document, this ratio would be larger than the one before. Parsing suffers as much from the slower memory that more data needs.
    bench::Compare("the same with 20 times as many elements", 1, [&] { bench::Use(Build(big)); }, [&] { bench::Use(nlohmann::json::parse(big)); }, 7);

    std::shared_ptr<DataBase> data = Build(text);
    std::vector<int> ids;
    for (auto& [id, item] : data->Items()) ids.push_back(id);
    constexpr int Rounds = 1000;
    double milliseconds = bench::Milliseconds([&] {
        for (int round = 0; round < Rounds; round++)
            for (int id : ids) bench::Use(data->GetElement(id));
    });
    // Milliseconds become nanoseconds, divided by the number of lookups: 25 ms for 500 ids are
    // 25,000,000 / 1000 / 500 = 50 ns.
    bench::Measure("looking up an element by id", 50, "ns", milliseconds * 1e6 / double(Rounds) / double(ids.size()));
}
