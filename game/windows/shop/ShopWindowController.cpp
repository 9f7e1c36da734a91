#include "game/windows/shop/ShopWindowController.h"
#include "game/config/balance/Item.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/ShopCellSettings.h"
#include "game/shop/Store.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Store;

COMPONENT(ShopWindowView, screenId, storage, btnClose)
WINDOW(ShopWindowController)

void ShopWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    view->storage->onGetClick = {this, &ShopWindowController::OnStorageGetClick};
    view->storage->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
}
void ShopWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    Follow(true);
    Refresh();
}
void ShopWindowController::Unsubscribe()
{
    AbstractWindowController::Unsubscribe();
    Follow(false);
}
// What is paid for while the window is open comes into it at once.
void ShopWindowController::Follow(bool isFollowing)
{
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    if (!store)
        return;
    auto follow = [&](auto& event) { isFollowing ? event.Add(this, &ShopWindowController::Refresh) : event.Remove(this, &ShopWindowController::Refresh); };
    follow(store->Market().OnInventoryTake);
    follow(store->Merchant().OnPurchase);
}

void ShopWindowController::OnStorageGetClick(player::InventoryItem& item)
{
    player::Inventory& inventory = *core::Game().Inventory;
    player::ItemPtr taken = item.shared_from_this();
    std::string name = item.ItemAsset().GetLocalizedName();
    int amount = item.Amount();
    if (auto* special = dynamic_cast<const config::SpecialModel*>(item.ItemAsset().GetModel()))
    {
        Ref<shop::LootboxSettings> box = ::Settings<shop::LootboxPresets>("/shop/boxes")->GetLootbox(special->prefabId);
        if (!box)
            return;
        Tell::store_lootbox_show(box->uid, "shop_storage", ToText(amount));
        box->OpenOne(item);
    }
    else if (inventory.SwapInto(inventory.Mail(), item, true, true) > 0)
    {
        ui::NotificationHelper::PushItemUI("notify.ui.item", amount, name);
        Tell::store_storage_get(item.ItemAsset().GetElementName(), amount);
    }
    Refresh();
}

}
