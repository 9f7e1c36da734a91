#pragma once
#include "game/Game.h"

namespace world {

// Things of a place that were set up together. They come down to its ground at the start. Stands ready: no place has any yet.
class EnviropmentSet : public Component
{
public:
    const std::vector<Box>& EnemySpawnAreas() const { return _enemySpawnAreas; }
    const std::vector<Box>& PrefabScatterAreas() const { return _prefabScatterAreas; }

private:
    void Started() override;
    std::vector<Box> _enemySpawnAreas, _prefabScatterAreas;
};

}
