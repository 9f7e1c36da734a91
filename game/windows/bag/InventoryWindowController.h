#pragma once
#include "game/windows/bag/InventoryFrameController.h"
#include "game/windows/bag/PlayerFrameController.h"
#include "game/ui/windowing/AbstractWindowController.h"

// Bags, boxes and what one wears.
namespace windows {

class InventoryWindowView : public ui::AbstractWindowView
{
public:
    Ref<InventoryFrameController> inventory;
    Ref<PlayerFrameController> info;
    Ref<ui::SimpleButton> btnClose;
};

// What the player carries, and who he is.
class InventoryWindowController : public ui::AbstractWindowController<InventoryWindowView>
{
public:
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
};

}
