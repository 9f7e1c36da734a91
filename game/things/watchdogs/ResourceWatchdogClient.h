#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace things {

// A tree, a rock or a bush. The number of pieces that are left is saved.
class ResourceWatchdogClient : public interaction::WatchdogClientComponent
{
public:
    Value::List GetParams() override;

private:
    interaction::ModelContainer CreateModel(const Value::List* data) override;

    std::string _description;                            // a key of the texts
    int _resourceId = 0, _amount = 1;                    // what it gives, and how many pieces
    int _expGain = 0;                                    // experience for each stroke
};

}
