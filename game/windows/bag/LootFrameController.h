#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/InterfaceController.h"
#include "game/windows/bag/BoxMoves.h"
#include "game/windows/cells/BaseContainerComponent.h"

namespace windows {

class LootFrameView : public ui::InterfaceComponent
{
public:
    void Open(Ref<player::ContainerModel> model) { container->Initialize(model); }
    void SetLootContainerName(const std::string& key) { labelContainerName->Say(key); }
    // For the container of a person, whose name isn't a key.
    void SetOwnerName(const std::string& name) { labelContainerName->SetText(name); }
    void Show();
    void Subscribe(Handler<> onPrevious, Handler<> onNext, Handler<> onTakeAll, Handler<> onGiveAll, Handler<> onSort);
    void Hide() override { container->Hide(); }
    void Unsubscribe() override;
    void Release() override {}
    // The keys are those of SimpleButton::SetWhyNot.
    void SetButtons(const char* whyNotTake, const char* whyNotGive);
    void SetActiveForContainersButton(bool on);
    void SetInteractableForContainersButton(bool previous, bool next);

    Ref<ui::SimpleButton> btnPreviousContainer, btnNextContainer;
    Ref<ScrollView> scrollLoot;
    Ref<Label> labelContainerName;
    Ref<BaseContainerComponent> container;
    Ref<ui::SimpleButton> btnTakeAll, btnGiveAll, btnSort;
};

// The contents of a box, a body or a bag. For the player's own storage boxes, two buttons switch to the next smaller and larger one.
class LootFrameController : public ui::InterfaceController<LootFrameView>
{
public:
    // Changes `config.Container` when the player switches to another box.
    void Open(actors::LootWindowConfig& config, Handler<> onLootFinish);
    void Show() override;
    void Subscribe() override;
    void Hide() override;

private:
    void HideCurrentContainer();
    void RefreshButtons();
    void RefreshStorageButtons();
    void RefreshContainerSwitchButtons();
    void SelectPreviousContainer() { SwitchContainer(-1, false); }
    void SelectNextContainer() { SwitchContainer(1, true); }
    void SwitchContainer(int step, bool isRight);
    void ShowContainer();
    void OnTakeAllButton();
    void OnGiveAllClick();
    void OnLootSortClick();

    actors::LootWindowConfig* _config = nullptr;                 // belongs to the window
    bool _isSortOrder = false;                                   // true: ascending; changes with every sort
    Handler<> _onLootFinish;                                     // called when all was taken at once
    std::optional<std::vector<Ref<player::ContainerModel>>> _storageContainers;   // the player's storage boxes, the smallest first; looked up once in each opening
    int _currentStorageContainerId = -1;                         // the index of the shown box; −1 when it isn't one of them
    BoxMoves moves;
};

}
