/*
 * Links furniture to the backpack of its id; null without one.
 */
#include "game/config/balance/Construction.h"
#include "game/config/balance/Search.h"

namespace config {

void FurnitureModel::Init(const ElementIndex& elements) { Backpack = elements.Find<BackpackModel>(id); }

}
