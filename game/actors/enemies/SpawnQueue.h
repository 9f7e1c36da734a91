#pragma once
#include "game/config/balance/Enemy.h"

namespace actors {

// Some who come one after another.
struct SubWave
{
    float Delay = 0;                                     // seconds before the first
    float PerSpawnDelay = 0;                             // after each; 0: a frame
    std::vector<const config::BaseEnemyModel*> EnemyModelArray;
};
struct Wave
{
    float Delay = 0;                                     // as the game's data has it; nobody waits so long
    std::vector<SubWave> SubWaveArray;
};

// Who comes to a place, or at night, and in which order. It is drawn up before the first one comes.
class SpawnQueue
{
public:
    // A night, as it is written down.
    explicit SpawnQueue(const config::SpawnConfigModel& model);
    // A place: some are always there, the others are drawn from the shared generator. Without a model nobody is.
    explicit SpawnQueue(const config::LocationSpawnModel* model);
    // The same, by its id in the game's data.
    static SpawnQueue OfPlace(int id);
    // Who comes for a lift of that level. Nobody comes for the deepest one.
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
