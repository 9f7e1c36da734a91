/*
 * Builds the list of names for one wave: first the minimum of each kind, then draws by weight up
 * to the amount, then a shuffle by random keys.
 */
#include "game/actors/enemies/WaveSettings.h"
#include "engine/base/Random.h"

namespace actors {

int WaveSettings::AmountPerWaveRandom() const { return SharedRandom().Range(AmountPerWaveMin, AmountPerWaveMax); }

std::vector<std::string> WaveSettings::CreateSpawnQueue(int amount) const
{
    size_t size = size_t(std::max(amount, 0));
    std::vector<std::string> names;
    int weights = 0;
    for (const RundomSpawnSettings& each : RandomSpawnSettings)
    {
        weights += each.Weight;
        // The amount limits the minimums too: with 3 places and two kinds that want 2 each, the
        // second gets one.
        for (int i = 0; i < each.MinAmount && names.size() < size; i++)
            names.push_back(each.EnemyNameTag);
    }
    while (names.size() < size && !RandomSpawnSettings.empty())
    {
        // The number drawn is at most the sum of all weights, so the search below ends on an
        // entry.
        int drawn = SharedRandom().Range(0, weights + 1), sum = 0;
        names.push_back(std::ranges::find_if(RandomSpawnSettings, [&](const RundomSpawnSettings& each) { return (sum += each.Weight) >= drawn; })->EnemyNameTag);
    }

    std::vector<std::pair<int, std::string>> mixed;
    for (std::string& name : names)
        mixed.emplace_back(SharedRandom().Range(0, 1000), std::move(name));
    std::ranges::stable_sort(mixed, {}, &std::pair<int, std::string>::first);
    std::ranges::transform(mixed, names.begin(), [](auto& each) { return std::move(each.second); });
    return names;
}

}
