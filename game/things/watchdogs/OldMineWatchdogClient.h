#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace things {

// The trolley of the mine. Its container is saved with those of the player.
class OldMineWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override { return {}; }

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;

    int _maxSize = 1;                                    // cells
    std::string _lootListAlias, _lootListAliasForItemGeneration; // what lies in it at first, and what comes later
    std::string _containerTitleKey, _descriptionKey, _descriptionTimerKey, _descriptionTimerStop; // keys of the texts
};

}
