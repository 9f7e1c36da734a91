#pragma once
#include "game/config/balance/Enemy.h"

namespace actors {

// Enemies that come one after another.
struct SubWave
{
    float Delay = 0;                                     // seconds before the first
    float PerSpawnDelay = 0;                             // seconds after each; 0: one a frame
    std::vector<const config::BaseEnemyModel*> EnemyModelArray;
};
struct Wave
{
    float Delay = 0;                                     // not used: the delays of the sub-waves count
    std::vector<SubWave> SubWaveArray;
};

// The list of enemies for a place or a night, in their order. Chance has chosen them when the queue is made.
class SpawnQueue
{
public:
    // A night: exactly the waves of the model.
    explicit SpawnQueue(const config::SpawnConfigModel& model);
    // A place: those with a count always come, the others are drawn from the shared generator. Without a model the queue is empty.
    explicit SpawnQueue(const config::LocationSpawnModel* model);
    // The queue of a place, by the id of its list in the game's data.
    static SpawnQueue OfPlace(int id);
    // The queue of the night for a lift of that level; empty for the deepest one.
    static SpawnQueue OfNight(int level);

    config::SpawnTypes SpawnType() const { return spawnType; }
    int WavesCount() const { return int(waves.size()); }
    const Wave& operator[](int waveIndex) const { return waves.at(size_t(waveIndex)); }
    int SpawnAmountTotal() const;
    // The health of all of them together.
    int SpawnHPTotal() const;

private:
    config::SpawnTypes spawnType = config::SpawnTypes::None;
    std::vector<Wave> waves;
};

}
