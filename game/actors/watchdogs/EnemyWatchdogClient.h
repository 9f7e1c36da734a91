#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace config { class EnemyModel; }
namespace player { class EnemyModelBase; }

namespace actors {

// Makes a creature of what the game's data says about it, and reserves what it leaves when it dies.
class EnemyWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    // The share of its health, and the identity of its loot.
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    static std::shared_ptr<player::EnemyModelBase> MakeActor(const config::EnemyModel& config, float healthShare);

    int _enemyCongigId = 0;                              // in the game's data
    std::string _lootListAlias;
    bool _hideIfEmpty = true;
};

// What a dead creature had on it. The data says which creature it was, and names its loot; a third value, false, says that it has died just now.
class EnemyCorpWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    bool _hideIfEmpty = true;
};

}
