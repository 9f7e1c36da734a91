#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/UIPool.h"
#include "game/windows/shop/ShopPanels.h"

namespace windows {

// An item in the player's mail.
struct StorageModel
{
    player::ItemPtr Item;
    bool HasSpace = false;                                       // whether the player has a free cell for it
    Handler<player::InventoryItem&> OnGetClick;
};

class StorageView : public View, public ui::IViewHolder<StorageModel>
{
public:
    void SetModel(StorageModel& model) override;
    void Hide() override { preview->Release(); }

    Ref<BaseItem> preview;
    Ref<Label> labelName;
    Ref<SceneObject> labelNoSpace;
    Ref<ui::SimpleButton> btnGet, btnOpen;

private:
    void OnGetClick() { onGetClick(*item); }

    player::ItemPtr item;
    Handler<player::InventoryItem&> onGetClick;
};
// The same row for lists that don't scroll, as an object of the UIPool. Stands ready: nothing in the game uses it yet.
class ShopStorageItemView : public ui::UIPoolObject
{
public:
    void Set(StorageModel model);
    void Release() override;

    Ref<StorageView> row;
};
class StorageScrollAdapter : public ui::SimpleScrollAdapter<StorageModel> {};

// The player's mail, where bought and won items wait for him: boxes first, then the newest.
class StoragePanelView : public BaseShopPanel
{
public:
    void Show() override;
    // Shows the current mail. The list stays at its position.
    void Refresh();
    void Open() override { scroll->ScrollBy(-scroll->Offset()); }

    Ref<StorageScrollAdapter> scroll;
    Ref<SceneObject> labelDescription;                           // shown when the mail is empty
    Handler<player::InventoryItem&> onGetClick;

private:
    std::shared_ptr<StorageModel> GenerateModel(int index);

    std::vector<player::ItemPtr> items;
};

}
