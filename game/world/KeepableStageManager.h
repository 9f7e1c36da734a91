#pragma once
#include "game/save/DatabaseLocation.h"
#include "game/world/GeneralStageManager.h"

namespace world {

// A place that outlasts a restart. So far it only says which one it is.
class KeepableStageManager : public GeneralStageManager
{
public:
    save::DatabaseLocation DataBaseId() const { return _dataBaseId; }
    // Whether this visit finds everything new.
    bool NeedGenerateNewEnvironment() const { return needGenerateNewEnvironment; }

protected:
    save::DatabaseLocation _dataBaseId = save::DatabaseLocation::Home;
    bool needGenerateNewEnvironment = true;
};

}
