#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/core/timers/ITimerManager.h"
#include "game/things/RefillableContainerInteractionController.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/InterfaceController.h"
#include "game/windows/bag/BoxMoves.h"
#include "game/windows/cells/BaseContainerComponent.h"

namespace windows {

// An item that the trolley can bring.
class RefillableLootPreviewContentItem : public BaseItem
{
public:
    RefillableLootPreviewContentItem() { longTapTime = 0.25f; }
    using BaseItem::Set;
    void Set(const player::ItemAsset& item) { BaseItem::Set(player::Ingredient{&item, 1}, showRarity); }

    bool showRarity = true;
};

class RefillableLootFrameView : public ui::InterfaceComponent
{
public:
    void Open(const things::RefillableLootConfig& config);
    void Show();
    void Subscribe(Handler<> onTakeAll);
    void Hide() override { container->Hide(); }
    void Unsubscribe() override;
    // Gives the items of the preview back to their pool.
    void Release() override;
    void SetButtons(const char* whyNotTake) { btnTakeAll->SetWhyNot(whyNotTake); }
    // The parameters are keys. An empty one leaves its label as it is.
    void SetLootContainerLabels(const std::string& name, const std::string& description, const std::string& timerDescription);
    void UpdateTime(TimeSpan time, float progress);

    Ref<ScrollView> scrollLoot;
    Ref<BaseContainerComponent> container;
    Ref<Label> labelContainerName, labelContainerNameVertical, labelContainerDescription, labelTimerDescription, labelTimer;
    Ref<SceneObject> itemsPanel;                                 // the parent of the preview's rows
    Ref<ui::UIPoolObject> itemsRowPrefab;
    Ref<RefillableLootPreviewContentItem> itemPrefab;
    Ref<ui::SimpleButton> btnTakeAll;

private:
    void ShowPreview();
    std::vector<Ref<ui::UIPoolObject>> _itemsRowList;
    std::vector<Ref<RefillableLootPreviewContentItem>> _itemsList;
    std::string _refillableLootAlias;
};

// The contents of the trolley, the time until it comes back, and a preview of the items that it can bring.
class RefillableLootFrameController : public ui::InterfaceController<RefillableLootFrameView>
{
public:
    void Open(const things::RefillableLootConfig& config, Handler<> onLootFinish);
    void Show() override;
    void Subscribe() override;
    void Hide() override;
    void Unsubscribe() override;

private:
    bool IsRunning() const { return _config.Timer && _config.Timer->IsRunning(); }
    void ShowRest(bool active);
    void RefreshButtons();
    void UpdateTimerDescription(bool active);
    void UpdateLoot(int loops);
    void OnTakeAllButton();

    things::RefillableLootConfig _config;
    Handler<> _onLootFinish;                                     // called when all was taken at once
    BoxMoves moves;
    int shownSize = 0;                                           // the size of the container when its cells were made
};

}
