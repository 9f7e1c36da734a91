/*
 * Sets the cost of asking a filtered property for its value against a bare loop over the same
 * numbers, then counts the allocations of 100,000 such questions. After that it times building the
 * items catalogue from /data, starting in each round without a remote configuration.
 */
#include "benches/Compare.h"
#include "game/config/balance/DataBaseSettings.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorProperty.h"

using namespace player;

BENCH(numbers)
{
    ActorPropertySum damage(10);
    // Braces make this a single element of value 10, not ten elements. With 1 to 19 added, both
    // sides hold 20 numbers, which sum to 200.
    std::vector<float> plain{10};
    for (int item = 1; item < 20; item++)
    {
        // Each modifier lists its own number and 100, and the filter asks for 100, so a question
        // concerns all 19.
        damage.AddModifier(std::make_shared<ActorPropertyModifier>(float(item), nullptr, PropertyFilterKey::ITEM_ID, std::vector<PropertyFilterValue>{item, 100}));
        plain.push_back(float(item));
    }
    const PropertyFilterSet filter{{PropertyFilterKey::ITEM_ID, 100}, {PropertyFilterKey::IS_MELE, true}};
    constexpr int Times = 100000;
    auto ask = [&] { for (int i = 0; i < Times; i++) bench::Use(damage.GetValue(filter)); };
    bench::Compare("a property of 20 modifiers against a loop over 20 numbers", 8, ask, [&] {
        for (int i = 0; i < Times; i++)
        {
            float sum = 0;
            for (float value : plain) sum += value;
            bench::Use(sum);
        }
    });
    size_t before = bench::Allocations();
    ask();
    bench::Measure("its allocations", 0, "calls", double(bench::Allocations() - before));

    // Reads the program's own document, and applies everything that the cloud can change.
    bench::Measure("building the catalogue", 10, "ms", bench::Milliseconds([] {
        config::RemoteConfig::SetInstance(nullptr);
        ForgetContent();
        SceneObject* object = LoadObjectsFrom(R"({ "name": "Items", "ItemsDatabase": { "source": "/data" } })", "items");
        The<ItemsDatabase>().Initialize({});
        DestroyNow(*object);
        ItemsDatabase::SetInstance(nullptr);
    }));
    config::RemoteConfig::SetInstance(nullptr);
}
