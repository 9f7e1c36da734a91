#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace windows {

struct MapTransferSettings
{
    Ref<class BaseStageSettings> startPoint, finishPoint;
    Handler<> OnRunClick = {}, OnWalkClick = {}, OnCancelClick = {};
    DateTime CloseTime;                                          // of the place; the smallest date: it stays open
};

// How to get to another place on the map: on foot, or running for energy.
// Nobody has written this window yet: opening it logs that, and gives none.
class MapTransferPopupController
{
public:
    using Settings = MapTransferSettings;
};

}
