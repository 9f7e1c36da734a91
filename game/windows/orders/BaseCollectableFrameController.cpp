/*
 * Holds what the order frames have in common: clearing an order of surplus items, paying for a
 * boost, showing a preview, choosing where double taps move items, and reporting to analytics. The
 * functions keep no state of their own. They read the order they are given, and change its
 * container, the player's mail and currency, or the shared loot target.
 */
#include "game/windows/orders/BaseCollectableFrameController.h"
#include "game/config/balance/Collectable.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/orders/ICollectable.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/Ingredient.h"
#include "game/player/items/ItemAsset.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using namespace player;
using orders::ICollectable;
using ui::NotificationHelper;
namespace Tell = services::AnalyticsHelper::Collectable;

void ReturnForeignItems(const ICollectable& collectable)
{
    // Later statuses are left alone: the contents are compared with the receipt only until the
    // work has begun.
    if (collectable.GetStatus() > orders::CollectableStatus::Started)
        return;
    ContainerModel& order = collectable.GetContainer().GetContainer();
    const std::vector<Ingredient> receipt = collectable.GetModel().GetReceipt();
    std::vector<Ingredient> mailed;
    for (int cell = 0; cell < order.Size(); cell++)
    {
        ItemPtr item = order[cell];
        // Cells and receipt lines are matched by position. An item that the receipt asks for in
        // another line is still foreign in this cell.
        const bool isAsked = size_t(cell) < receipt.size() && receipt[size_t(cell)].Item == &item->ItemAsset();
        // With 7 items in a cell that asks for 5, 2 are mailed; if the cell asks for something
        // else, all 7 are. With only 3 the result is -2, and the cell is skipped.
        const int foreign = item->IsEmpty() ? 0 : item->Amount() - (isAsked ? receipt[size_t(cell)].Count : 0);
        if (foreign <= 0)
            continue;
        // The asset is read while the cell still holds it, since the amount can drop to 0 next.
        const ItemAsset& asset = item->ItemAsset();
        item->SetAmount(item->Amount() - foreign);
        The<PlayerManager>().Inventory().Mail().AddResources(asset, foreign);
        mailed.push_back({&asset, foreign});
    }
    if (mailed.empty())
        return;
    // Two messages are sent, however many cells were cleared: one names the order, the other lists
    // everything mailed.
    NotificationHelper::PushNewsUI("notify.ui.collectable_changed", ui::Localization::Get(collectable.GetModel().GetData().getNameKey()));
    ui::NotificationHelper::PushNewsUI("notify.ui.things_to_mail", ui::SpellList(player::SpellEach(mailed)));
}

bool TakesMore(const ICollectable& collectable) { return collectable.GetStatus() < orders::CollectableStatus::Processed && !MissingItems(collectable).empty(); }
int GetBoostCost(const ICollectable& collectable)
{
    return The<config::RemoteConfig>().Collectable.Get()->GetCost(ToText(collectable.GetModel().GetBase()));
}
bool PayBoost(const ICollectable& collectable)
{
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    // Without a store this is false too, so the callers treat it like a lack of money.
    return store && store->TakeCurrency("boost", collectable.GetModel().GetData().localizationKey, GetBoostCost(collectable));
}
void SendToShop()
{
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    ShopWindowController::OpenOn(ShopPanel::Money);
}

Ref<ObjectPreviewManager> ShowPreview(ICollectable& collectable)
{
    const std::string& name = collectable.GetView().PrewiewPrefabName;
    // The result is null when the view names no prefab, so users of the preview check it before
    // each call.
    Ref<ObjectPreviewManager> preview = name.empty() ? nullptr : core::Game().ObjectPreviewManager;
    if (preview)
        preview->Show(name);
    return preview;
}
// The target is static and shared by all frames, so a frame that sets it has to clear it when it
// hides.
void SetTarget(const ICollectable* collectable) { windows::Inventory::LootContainer = collectable ? Ref<ContainerModel>(collectable->GetContainer().GetContainer()) : nullptr; }

int PlayerLevel() { return The<PlayerManager>().LevelAttribute().CurrentValue(); }
void TellFull(const ICollectable& collectable, const InventoryItem& item)
{
    // The item is the one that was changed last; the report is sent only if the whole container is
    // complete with it.
    if (collectable.GetContainer().IsComplete())
        Tell::collectable_full(collectable.GetModel().GetId(), item.ItemAsset().GetElementName(), PlayerLevel());
}
void TellTransfer(const ICollectable& collectable, bool put, const InventoryItem& item)
{
    const std::vector<Ingredient> receipt = collectable.GetModel().GetReceipt();
    auto line = std::ranges::find(receipt, &item.ItemAsset(), &Ingredient::Item);
    // If the receipt asks for 5, an amount of 5 counts as full, but 4 doesn't. An item outside the
    // receipt is never full.
    const bool isFull = line != receipt.end() && line->Count == item.Amount();
    Tell::collectable_transfer(collectable.GetModel().GetId(), put, item.ItemAsset().GetElementName(), item.Amount(), isFull);
}

}
