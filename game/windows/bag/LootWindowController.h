#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/bag/InventoryFrameController.h"
#include "game/windows/bag/LootFrameController.h"

namespace windows {

class LootWindowView : public ui::AbstractWindowView
{
public:
    Ref<InventoryFrameController> inventory;
    Ref<LootFrameController> loot;
    Ref<ui::SimpleButton> btnClose;
};

// A box or a body, and beside it the player's bags. Closes by itself when all was taken at once, except from a storage box.
class LootWindowController : public ui::AbstractWindowController<LootWindowView>, public ui::IOpen<actors::LootWindowConfig>
{
public:
    using Config = actors::LootWindowConfig;

    void Open(const Config& config) override { _config = config; }
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Close() override;
    core::ParameterMap GetOpenParams() const override;

private:
    using AbstractWindowController::Open;
    Config _config;
};

}
