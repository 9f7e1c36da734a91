#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace config { class EnemyModel; }
namespace player { class EnemyModelBase; }

namespace actors {

// Makes a creature's model out of the game's data, and reserves the loot that it leaves.
class EnemyWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    // Saved are the share of its health, and the identity of its loot.
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    static std::shared_ptr<player::EnemyModelBase> MakeActor(const config::EnemyModel& config, float healthShare);

    int _enemyCongigId = 0;                              // in the game's data
    std::string _lootListAlias;
    bool _hideIfEmpty = true;
};

// For the loot of a dead creature. The saved values are the creature's id and the identity of its loot; a third one, false, says that it has died just now.
class EnemyCorpWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;
    bool _hideIfEmpty = true;
};

}
