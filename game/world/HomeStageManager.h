#pragma once
#include "game/world/GeneralStageManager.h"

namespace world {

// The player's home, by day and at night: what lies in its boxes is at hand. So far it is a place like others.
class HomeStageManagerBase : public GeneralStageManager {};

// By day.
class HomeStageManagerMain : public HomeStageManagerBase {};

}
