#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/UIPool.h"
#include "game/windows/shop/ShopPanels.h"

namespace windows {

// A stack that waits in the mail.
struct StorageModel
{
    player::ItemPtr Item;
    bool HasSpace = false;                                       // a whole cell of the player's is free for it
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
// The same row for lists that don't scroll: it comes from the pool, and goes back there.
class ShopStorageItemView : public ui::UIPoolObject
{
public:
    void Set(StorageModel model);
    void Release() override;

    Ref<StorageView> row;
};
class StorageScrollAdapter : public ui::SimpleScrollAdapter<StorageModel> {};

// What was bought or won, and waits to be taken: boxes first, then the newest.
class StoragePanelView : public BaseShopPanel
{
public:
    void Show() override;
    // Until the shop is opened anew, the list stays where the player reads.
    void Refresh();
    void Open() override { scroll->ScrollBy(-scroll->Offset()); }

    Ref<StorageScrollAdapter> scroll;
    Ref<SceneObject> labelDescription;                           // nothing waits
    Handler<player::InventoryItem&> onGetClick;

private:
    std::shared_ptr<StorageModel> GenerateModel(int index);

    std::vector<player::ItemPtr> items;
};

}
