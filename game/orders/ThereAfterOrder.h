#pragma once
#include "game/Game.h"

namespace orders {

struct ICollectable;

// Something is there only once an order has been filled: the trolley can be used when the mine's gate is open.
class ThereAfterOrder : public Component
{
    void Enabled() override;
    void Disabled() override;
    void OnOrderChange(ICollectable& order);

    Ref<SceneObject> _what;
    int _receiptId = 0;
};

}
