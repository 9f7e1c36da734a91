/*
 * Declares the window that joins the bags and the refillable container. The controller keeps its
 * own copy of the config and hands it to the loot frame on Show.
 */
#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/bag/InventoryFrameController.h"
#include "game/windows/bag/RefillableLootFrameController.h"

namespace windows {

class RefillableLootWindowView : public ui::AbstractWindowView
{
public:
    Ref<InventoryFrameController> inventory;
    Ref<RefillableLootFrameController> loot;
    Ref<ui::SimpleButton> btnClose;
};

// The trolley of the mine, which is filled again after some time, and beside it the player's bags.
class RefillableLootWindowController : public ui::AbstractWindowController<RefillableLootWindowView>, public ui::IOpen<things::RefillableLootConfig>
{
public:
    using Config = things::RefillableLootConfig;

    // Just stores the config and draws nothing, so it has to run before Show and before
    // GetOpenParams.
    void Open(const Config& config) override { _config = config; }
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    core::ParameterMap GetOpenParams() const override;

private:
    using AbstractWindowController::Open;
    Config _config;
};

}
