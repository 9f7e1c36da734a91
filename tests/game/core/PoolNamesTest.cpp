/*
 * Checks that the names by which JSON content and balance tables ask for pooled objects are keys
 * of the pool in question. The fixture loads the pools and notes their keys as text; one test then
 * scans the raw files under content, the other walks the influence and item tables. Both end in
 * Expect, which reports a miss with the file or id that asked and lets the run go on, so one run
 * lists many gaps.
 */
#include "game/config/balance/DataBase.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/items/EquipableItems.h"
#include "tests/game/player/Life.h"
#include <fstream>
#include <regex>

namespace core {

// Code and content name objects of pools. If a pool hasn't got one, it is simply missing in the game, without an error.
class PoolNames : public player::Life
{
protected:
    std::vector<SceneObject*> loaded;
    std::map<std::string, std::set<std::string>> known;       // by pool

    void SetUp() override
    {
        Life::SetUp();
        // The pools must exist before Learn, which uses what GetPool returns without a check.
        for (const char* content : {"/effects", "/marks", "/props"})
            loaded.push_back(LoadObjects(content));
        Learn<EffectsPool>("effects"), Learn<DecalsPool>("marks"), Learn<PropsPool>("props");
    }
    void TearDown() override
    {
        for (SceneObject* each : loaded)
            DestroyNow(*each);
        Life::TearDown();
    }
    template<class Pool> void Learn(const std::string& name)
    {
        for (const std::string& key : The<PoolsManager>().GetPool<Pool>()->Keys())
            known[name].insert(key);
    }
    void Expect(const std::string& pool, const std::string& name, const std::string& who) const { EXPECT_TRUE(known.at(pool).contains(name)) << who << " wants \"" << name << "\" from the " << pool; }
};

// Searches the text without parsing it, at any depth, and only for string values that aren't
// empty. The quotes around the key keep "_splash" from matching "_splashParticleID". The key goes
// into the pattern unescaped, so it must have no special characters of regular expressions.
static std::set<std::string> ValuesOf(const std::string& key, const std::string& text)
{
    std::set<std::string> values;
    const std::regex named("\"" + key + R"re(": *"([^"]+)")re");
    for (std::sregex_iterator at(text.begin(), text.end(), named), end; at != end; ++at)
        values.insert((*at)[1]);
    return values;
}

TEST_F(PoolNames, WhateverContentNamesIsThere)
{
    const std::pair<const char*, const char*> fields[] = {
        {"_interactionParcticlePoolID", "effects"}, {"_healingEffectName", "effects"}, {"_explosionEffectID", "effects"}, {"_explodionEffectID", "effects"}, {"_waveEffectAlias", "effects"},
        {"_effectPoolID", "effects"}, {"_splashParticleID", "effects"}, {"_stepParticleID", "effects"}, {"_attackParticlePoolID", "effects"}, {"_tracerPoolID", "effects"}, {"_arrowPrefab", "effects"},
        {"_buildParticleId", "effects"}, {"_upgradeParticleId", "effects"}, {"_destroyParticleId", "effects"}, {"_groundMarkPrefabName", "marks"}, {"_splash", "marks"}};
    int names = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("content"))
    {
        if (file.path().extension() != ".json")
            continue;
        std::ifstream stream(file.path());
        const std::string text{std::istreambuf_iterator<char>(stream), {}};
        // A value like "$fx" points to the key "fx" of the same file, and the strings found there
        // are checked instead. Only one such step is followed.
        for (const auto& [field, pool] : fields)
            for (const std::string& value : ValuesOf(field, text))
                for (const std::string& name : value.starts_with('$') ? ValuesOf(value.substr(1), text) : std::set{value})
                    if (!name.starts_with('$'))
                        Expect(pool, name, file.path().string() + ", " + field), names++;
    }
    // Without this the test would pass with nothing checked if the pattern or the keys stopped
    // matching.
    EXPECT_GT(names, 20);
}

TEST_F(PoolNames, WhateverTheTablesNameIsThere)
{
    for (const config::InfluenceModel& influence : Items().Source().Influences)
        if (const std::string name = ToLower(influence.particleEffectTag); !name.empty() && name != "none" && name != "default")
            Expect("effects", name, std::to_string(influence.id));
    for (const auto& [id, item] : Items().Items())
    {
        auto* held = dynamic_cast<const player::WeaponItemAsset*>(item);
        auto* worn = dynamic_cast<const player::ContainerItemAsset*>(item);
        // Items that are neither weapon nor container, and those without a prefab, give null and
        // are skipped.
        if (Ref<SceneObject> prop = held ? held->Prefab() : worn ? worn->Prefab() : nullptr)
            Expect("props", prop->Name(), std::to_string(id));
    }
}

}
