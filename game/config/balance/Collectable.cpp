/*
 * Links an order to the recipe of the goods it asks for.
 */
#include "game/config/balance/Collectable.h"
#include "game/config/balance/Search.h"

namespace config {

void CollectableModel::Init(const ElementIndex& elements) { receipt = elements.Seek<ReceiptModel>(receiptId, *this); }

}
