/*
 * Turns the lists of the game's data into waves, sub-waves and pointers to enemy models. A night
 * is copied as it stands, while a place is drawn by chance into one wave with one sub-wave. The
 * models are pointed to, not copied, so the data has to outlive the queue.
 */
#include "game/actors/enemies/SpawnQueue.h"
#include "engine/base/Random.h"
#include "game/config/balance/DataBase.h"
#include "game/core/Dependency.h"
#include "game/core/tools/RangeList.h"
#include "game/player/items/ItemsDatabase.h"

namespace actors {

// Remote settings may ask for any number of creatures. No device could move more than that at once.
static constexpr int MostCreatures = 200;
static void AddSome(std::vector<const config::BaseEnemyModel*>& to, int count, const config::BaseEnemyModel* kind)
{
    // With 190 in the list a count of 30 adds 10, and a negative one adds none.
    to.insert(to.end(), size_t(std::clamp(count, 0, MostCreatures - int(to.size()))), kind);
}

SpawnQueue::SpawnQueue(const config::SpawnConfigModel& model) : spawnType(model.spawnType)
{
    for (int i = 0; i < model.GetWavesCount(); i++)
    {
        const config::SpawnModel& source = model.GetWave(i);
        Wave& wave = waves.emplace_back(source.delay);
        for (const config::SubWave& part : source.subWaves)
        {
            SubWave& subWave = wave.SubWaveArray.emplace_back(part.delay, float(source.delayBetweenEnemies));
            for (const config::Enemies& some : part.Enemies)
                AddSome(subWave.EnemyModelArray, some.count, some.enemy);
        }
    }
}

SpawnQueue::SpawnQueue(const config::LocationSpawnModel* model)
{
    // The wave is there even without a model, so an empty queue still counts one wave.
    Wave& wave = waves.emplace_back();
    if (!model)
        return;
    spawnType = model->spawnType;
    std::vector<const config::BaseEnemyModel*> enemies;
    core::RangeList<const config::BaseEnemyModel*> others;
    for (const config::EnemyParam& kind : model->enemies)
    {
        AddSome(enemies, kind.count, kind.enemy);
        others.Add(kind.mass, kind.enemy);
    }
    Random& dice = SharedRandom();
    // A minimum above the maximum is lowered to it: 5 and 3 give 3.
    const int most = std::clamp(model->maxCount, 0, MostCreatures), least = std::clamp(model->minCount, 0, most);
    // The upper end of Range is left out, hence the + 1. The count includes those who come in any
    // case: with 3 of them and a count of 5, two are drawn; with 6 of them, none is drawn and none
    // is cut.
    size_t count = size_t(dice.Range(least, most + 1));
    while (enemies.size() < count && !others.IsEmpty())
        enemies.push_back(others.Evalute(dice.Value()));

    // Each enemy gets a random key and is sorted by it. The keys come from the shared generator
    // too, so another number of draws here changes whatever is drawn from it later.
    std::vector<std::pair<float, const config::BaseEnemyModel*>> shuffled;
    for (const config::BaseEnemyModel* enemy : enemies)
        shuffled.push_back({dice.Value(), enemy});
    std::ranges::stable_sort(shuffled, {}, &std::pair<float, const config::BaseEnemyModel*>::first);
    std::ranges::transform(shuffled, enemies.begin(), &std::pair<float, const config::BaseEnemyModel*>::second);
    wave.SubWaveArray.push_back({0, 0, std::move(enemies)});
}

SpawnQueue SpawnQueue::OfPlace(int id)
{
    for (const config::LocationSpawnModel& model : The<player::ItemsDatabase>().Source().LocationSpawns)
        if (model.id == id)
            return SpawnQueue(&model);
    return SpawnQueue(static_cast<const config::LocationSpawnModel*>(nullptr));
}

SpawnQueue SpawnQueue::OfNight(int level)
{
    for (const config::SpawnConfigModel& night : The<player::ItemsDatabase>().Source().SpawnConfigs)
        if (night.spawnType == config::SpawnTypes::Bunker && night.targetLevel == level)
            return SpawnQueue(night);
    // Nothing fits: one wave in which nobody comes.
    return SpawnQueue(static_cast<const config::LocationSpawnModel*>(nullptr));
}

template<class F> static int Sum(const std::vector<Wave>& waves, F count)
{
    int sum = 0;
    for (const Wave& wave : waves)
        for (const SubWave& subWave : wave.SubWaveArray)
            for (const config::BaseEnemyModel* enemy : subWave.EnemyModelArray)
                sum += count(*enemy);
    return sum;
}
int SpawnQueue::SpawnAmountTotal() const { return Sum(waves, [](const config::BaseEnemyModel&) { return 1; }); }
int SpawnQueue::SpawnHPTotal() const { return Sum(waves, [](const config::BaseEnemyModel& enemy) { return enemy.hp; }); }

}
