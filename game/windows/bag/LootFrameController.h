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
    // Somebody's own, as he calls himself.
    void SetOwnerName(const std::string& name) { labelContainerName->SetText(name); }
    void Show();
    void Subscribe(Handler<> onPrevious, Handler<> onNext, Handler<> onTakeAll, Handler<> onGiveAll, Handler<> onSort);
    void Hide() override { container->Hide(); }
    void Unsubscribe() override;
    void Release() override {}
    // As SimpleButton::SetWhyNot.
    void SetButtons(const char* whyNotTake, const char* whyNotGive);
    void SetActiveForContainersButton(bool on);
    void SetInteractableForContainersButton(bool previous, bool next);

    Ref<ui::SimpleButton> btnPreviousContainer, btnNextContainer;
    Ref<ScrollView> scrollLoot;
    Ref<Label> labelContainerName;
    Ref<BaseContainerComponent> container;
    Ref<ui::SimpleButton> btnTakeAll, btnGiveAll, btnSort;
};

// What lies in a box, on a body or in a bag. From one of the player's boxes two arrows lead to the next ones.
class LootFrameController : public ui::InterfaceController<LootFrameView>
{
public:
    // It writes into the config which box it shows.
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

    actors::LootWindowConfig* _config = nullptr;                         // the window's
    bool _isSortOrder = false;                                   // ascending; every sort turns it round
    Handler<> _onLootFinish;                                     // it was emptied at once
    std::optional<std::vector<Ref<player::ContainerModel>>> _storageContainers;   // the player's boxes, the smallest first; found once in each opening
    int _currentStorageContainerId = -1;                         // −1: it is none of them
    BoxMoves moves;
};

}
