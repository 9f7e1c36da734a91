/*
 * Turns the enemy ids read for places and nights into pointers, and sums up a night's waves.
 * Associate gathers the parts of a wave in sourceSubWaves, and Init then builds subWaves from
 * them, so Associate has to come first. The pointers belong to the index's elements, which must
 * outlive these models.
 */
#include "game/config/balance/Enemy.h"
#include "game/config/balance/Search.h"
#include <tuple>

namespace config {

void LocationSpawnModel::Init(const ElementIndex& elements)
{
    // Emptied first, so that a repeated Init doesn't double the enemies.
    enemies.clear();
    for (const EnemySource& source : sourceEnemies)
        if (const EnemyModel* enemy = elements.Seek<EnemyModel>(source.enemy, *this))
            enemies.push_back({source.count, source.mass, enemy});
}

void SpawnModel::Associate(const std::vector<const SpawnModel*>& subWaveSpawns)
{
    auto add = [this](const SpawnModel& spawn) { sourceSubWaves->push_back({spawn.subWaveNumber, spawn.delay, spawn.sourceEnemies}); };
    if (!sourceSubWaves)
    {
        // The list must exist before add writes to it. The wave's own part goes in only now, so a
        // further call doesn't add it twice.
        sourceSubWaves.emplace();
        add(*this);
    }
    for (const SpawnModel* spawn : subWaveSpawns)
        add(*spawn);
    // Stable, so parts with equal numbers stay in the order they were added: own part 2 joined by
    // 1 and another 2 gives 1, own 2, other 2.
    std::stable_sort(sourceSubWaves->begin(), sourceSubWaves->end(), [](const SubWaveSource& a, const SubWaveSource& b) { return a.subWaveIndex < b.subWaveIndex; });
}
void SpawnModel::Init(const ElementIndex& elements)
{
    // With at most 10,000 for each entry, an int holds the sum of over 200,000 entries. Negative
    // counts become 0.
    constexpr int Most = 10'000;                         // so that sums don't overflow
    subWaves.clear();
    if (!sourceSubWaves)
        return;
    for (const SubWaveSource& source : *sourceSubWaves)
    {
        // The part is added even if all its enemies turn out to be missing, so subWaves keeps the
        // same positions as sourceSubWaves.
        SubWave& wave = subWaves.emplace_back(SubWave{source.subWaveIndex, source.delay, {}});
        for (const EnemiesSource& entry : source.Enemies)
            if (const EnemyModel* enemy = elements.Seek<EnemyModel>(entry.enemy, *this))
                wave.Enemies.push_back({std::clamp(entry.count, 0, Most), enemy});
    }
}
const SubWave* SpawnModel::GetWaveInfo(int subWaveIndex) const
{
    // The index is a position from 0 in the sorted list, not the subWaveIndex stored in the part.
    return subWaveIndex >= 0 && size_t(subWaveIndex) < subWaves.size() ? &subWaves[size_t(subWaveIndex)] : nullptr;
}

// Needs at least one wave: at(0) throws on an empty list. The members read Waves, not the
// parameter, which has been moved from by then; this works because Waves is declared before them.
SpawnConfigModel::SpawnConfigModel(std::vector<const SpawnModel*> waves)
    : BaseElementModel(ElementTypes::BunkerWave), Waves(std::move(waves)), spawnType(Waves.at(0)->spawnType), targetLevel(Waves[0]->targetLevel)
{
    const SpawnModel& first = *Waves[0];
    id = first.id, name = first.name, localizationKey = first.localizationKey, level = first.level, sortingOrder = first.sortingOrder, tier = first.tier;
}
int SpawnConfigModel::GetSubWavesCount() const
{
    // Counts the parts as read, so it is right even before Init, while GetEnemyCount needs the
    // linked ones and gives 0 until then.
    size_t count = 0;
    for (const SpawnModel* wave : Waves)
        count += wave->sourceSubWaves ? wave->sourceSubWaves->size() : 0;
    return int(count);
}
int SpawnConfigModel::GetEnemyCount() const
{
    int count = 0;
    for (const SpawnModel* wave : Waves)
        for (const SubWave& part : wave->subWaves)
            for (const config::Enemies& entry : part.Enemies)
                count += entry.count;
    return count;
}
bool SpawnConfigModel::operator==(const SpawnConfigModel& other) const
{
    auto identity = [](const SpawnConfigModel& m) { return std::tie(m.id, m.name, m.localizationKey, m.level, m.sortingOrder, m.tier, m.baseType); };
    return identity(*this) == identity(other);
}

}
