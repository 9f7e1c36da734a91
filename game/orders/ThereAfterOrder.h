#pragma once
#include "game/Game.h"

namespace orders {

struct ICollectable;

// Shows something only when an order has been completed: the trolley can be used when the mine's gate is open.
class ThereAfterOrder : public Component
{
    void Enabled() override;
    void Disabled() override;
    void OnOrderChange(ICollectable& order);

    Ref<SceneObject> _what;
    int _receiptId = 0;
};

}
