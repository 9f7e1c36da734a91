#pragma once
#include "game/config/balance/Attack.h"
#include "game/config/balance/Element.h"
#include <optional>
#include <vector>

// Creatures, where they are met, and the waves of nights.
namespace config {

enum class SpawnTypes { None, Location, Bunker };
enum class SymbioteTypes { Base, SpecialAttack, Friendly };

class BaseEnemyModel : public BaseElementModel
{
public:
    int hp = 0, xp = 0;
    float moveSpeed = 0;                    // in percent of the player's fastest
    float detectionAngle = 0, detectionDistance = 0;
    float selectionSize = 1;
    SymbioteTypes symbioteType = SymbioteTypes::Base;
    BaseCriticalAttack baseAttack;          // without harm unless the document says otherwise
    std::optional<BaseSpecialAttack> specialAttack;
    std::optional<SpecialTrigger> trigger;

protected:
    explicit BaseEnemyModel(ElementTypes type) : BaseElementModel(type) {}
};
class EnemyModel : public BaseEnemyModel
{
public:
    EnemyModel() : BaseEnemyModel(ElementTypes::Enemy) {}
};

// ---- places
struct EnemySource { int count = 0, mass = 0, enemy = 0; };
// `count` of these enemies always come; `mass` is their weight when the others are drawn.
struct EnemyParam { int count = 0, mass = 0; const EnemyModel* enemy = nullptr; };

class LocationSpawnModel : public BaseElementModel
{
public:
    SpawnTypes spawnType = SpawnTypes::Location;
    int minCount = 0, maxCount = 0;
    std::vector<EnemyParam> enemies;
    std::vector<EnemySource> sourceEnemies;

    LocationSpawnModel() : BaseElementModel(ElementTypes::BunkerWave) {}
    void Init(const ElementIndex& elements) override;
};

// ---- nights
struct EnemiesSource { int count = 0, enemy = 0; };
struct Enemies { int count = 0; const BaseEnemyModel* enemy = nullptr; };
struct SubWaveSource { int subWaveIndex = 0; float delay = 0; std::vector<EnemiesSource> Enemies; };
struct SubWave { int subWaveIndex = 0; float delay = 0; std::vector<config::Enemies> Enemies; };

// A wave of a night. In the document each of its parts is an entry of its own; DataBase joins them.
class SpawnModel : public BaseElementModel
{
public:
    SpawnTypes spawnType = SpawnTypes::None;
    int targetLevel = 0;
    int wave = 0;
    int delayBetweenEnemies = 0;            // seconds
    std::vector<SubWave> subWaves;
    float delay = 0;                        // seconds before it begins
    int subWaveNumber = 1;
    std::vector<EnemiesSource> sourceEnemies;
    std::optional<std::vector<SubWaveSource>> sourceSubWaves;

    SpawnModel() : BaseElementModel(ElementTypes::BunkerWave) {}
    void Init(const ElementIndex& elements) override;
    // Adds the other parts of this wave.
    void Associate(const std::vector<const SpawnModel*>& subWaveSpawns);

    // ---- These stand ready: nothing in the game uses them yet.
    bool IsSingleWave() const { return subWaves.size() == 1; }
    int GetDelayBetweenEnemies() const { return delayBetweenEnemies; }
    // Empty when there is no such part.
    const SubWave* GetWaveInfo(int subWaveIndex = 0) const;
};

// All waves of one night.
class SpawnConfigModel : public BaseElementModel
{
public:
    std::vector<const SpawnModel*> Waves;
    SpawnTypes spawnType = SpawnTypes::None;
    int targetLevel = 0;

    explicit SpawnConfigModel(std::vector<const SpawnModel*> waves);
    int GetWavesCount() const { return int(Waves.size()); }
    const SpawnModel& GetWave(int waveNumber) const { return *Waves.at(size_t(waveNumber)); }
    // Compares ids, names and levels, but not the enemies.
    bool operator==(const SpawnConfigModel& other) const;

    // ---- These stand ready: nothing in the game uses them yet.
    const SubWave& GetSubWave(int waveNumber, int subWaveNumber) const { return GetWave(waveNumber).subWaves.at(size_t(subWaveNumber)); }
    int GetSubWavesCount() const;
    int GetEnemyCount() const;
};

}
