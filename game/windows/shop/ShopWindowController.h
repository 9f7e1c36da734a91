#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/shop/StoragePanelView.h"

namespace windows {

// Its tabs.
enum class ShopPanel { Popular = 1, Resources, Equip, Money, Calendar, Storage };

struct ShopWindowSettings
{
    ShopPanel Panel = ShopPanel::Popular;                        // to show first
};

class ShopWindowView : public ui::AbstractWindowView
{
public:
    Ref<StoragePanelView> storage;
    Ref<ui::SimpleButton> btnClose;
};

// What was bought, and waits in the mail. Nothing is sold here yet, so every tab leads there.
class ShopWindowController : public ui::AbstractWindowController<ShopWindowView>, public ui::IOpen<ShopWindowSettings>
{
public:
    using Settings = ShopWindowSettings;

    void Open(const Settings&) override {}
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Unsubscribe() override;

private:
    void Follow(bool isFollowing);
    void Refresh() { view->storage->Refresh(); }
    void OnStorageGetClick(player::InventoryItem& item);
};

}
