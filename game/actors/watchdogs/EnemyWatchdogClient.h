#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace config { class EnemyModel; }
namespace player { class EnemyModelBase; }

namespace actors {

// Makes a creature's model out of the game's data, and reserves the loot that it leaves.
class EnemyWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    // What is saved of the creature: its health as a share, and the id of its loot.
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    static std::shared_ptr<player::EnemyModelBase> MakeActor(const config::EnemyModel& config, float healthShare);

    int _enemyCongigId = 0;                              // the creature's id in the game's data
    std::string _lootListAlias;
    bool _hideIfEmpty = true;
};

// For the loot of a dead creature. Its saved values are the creature's id and the id of the loot. When the creature has just died, a third one is false:
// its body lies there already.
class EnemyCorpWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    bool _hideIfEmpty = true;
};

}
