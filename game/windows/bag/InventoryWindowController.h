#pragma once
#include "game/windows/bag/InventoryFrameController.h"
#include "game/windows/bag/PlayerFrameController.h"
#include "game/ui/windowing/AbstractWindowController.h"

// Windows for the contents of bags and boxes, and for the player's equipment.
namespace windows {

class InventoryWindowView : public ui::AbstractWindowView
{
public:
    Ref<InventoryFrameController> inventory;
    Ref<PlayerFrameController> info;
    Ref<ui::SimpleButton> btnClose;
};

// The player's bags, and beside them his equipment and values.
class InventoryWindowController : public ui::AbstractWindowController<InventoryWindowView>
{
public:
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
};

}
