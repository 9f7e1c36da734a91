// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

namespace actors {

class Spawn;

enum class WaveType { Instantly, OverTime };

struct RundomSpawnSettings
{
    Ref<actors::Spawn> Spawn;
    std::string EnemyNameTag;
    int Weight = 0, MinAmount = 0;                       // so many come in any case
};

// A wave put together by chance. The game's own nights are lists in its data (SpawnQueue).
struct WaveSettings
{
    actors::WaveType WaveType{};
    float Interval = 0;
    int AmountPerWaveMin = 0, AmountPerWaveMax = 0;
    std::vector<RundomSpawnSettings> RandomSpawnSettings;
    Ref<Spawn> WaveBoss;

    // Below the maximum.
    int AmountPerWaveRandom() const;
    // The names of who comes, in that order.
    std::vector<std::string> CreateSpawnQueue(int amount) const;
};
struct SpawnConfig
{
    int Difficulty = 0;
    float PerWaveInterval = 0;
    std::vector<WaveSettings> Waves;
};

}
