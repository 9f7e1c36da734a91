/*
 * Shows one container, moves its contents in bulk and lets the player step through his storage
 * boxes. The config is kept by pointer: it has to outlive its use here, and switching boxes
 * changes the container in it for the caller too. Show publishes the container as LootContainer
 * and starts BoxMoves, whose event refreshes the bulk buttons; HideCurrentContainer undoes both. A
 * switch hides and shows the frame again, while the list of boxes and the position in it are kept.
 */
#include "game/windows/bag/LootFrameController.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/windows/WindowsHelper.h"

namespace windows {

using player::ContainerModel;
using player::ContainerType;

COMPONENT(LootFrameView, btnPreviousContainer, btnNextContainer, scrollLoot, labelContainerName, container, btnTakeAll, btnGiveAll, btnSort)
COMPONENT(LootFrameController, view)

// ---------------------------------------------------------------- the view

void LootFrameView::Show()
{
    // Resets the scrolling, so a box doesn't open at the position where the previous one was left.
    scrollLoot->SetPosition({0, 1});
    container->Show();
}
void LootFrameView::Subscribe(Handler<> onPrevious, Handler<> onNext, Handler<> onTakeAll, Handler<> onGiveAll, Handler<> onSort)
{
    btnPreviousContainer->Subscribe(onPrevious);
    btnNextContainer->Subscribe(onNext);
    btnTakeAll->Subscribe(onTakeAll);
    btnGiveAll->Subscribe(onGiveAll);
    btnSort->Subscribe(onSort);
    container->Subscribe();
}
void LootFrameView::Unsubscribe()
{
    for (const Ref<ui::SimpleButton>& button : {btnPreviousContainer, btnNextContainer, btnTakeAll, btnGiveAll, btnSort})
        button->UnsubscribeAll();
    container->Unsubscribe();
}
void LootFrameView::SetButtons(const char* whyNotTake, const char* whyNotGive)
{
    btnTakeAll->SetWhyNot(whyNotTake);
    btnGiveAll->SetWhyNot(whyNotGive);
}
void LootFrameView::SetActiveForContainersButton(bool on)
{
    btnPreviousContainer->SetActive(on);
    btnNextContainer->SetActive(on);
}
void LootFrameView::SetInteractableForContainersButton(bool previous, bool next)
{
    btnPreviousContainer->SetInteractable(previous);
    btnNextContainer->SetInteractable(next);
}

// ---------------------------------------------------------------- shown and hidden

void LootFrameController::Open(actors::LootWindowConfig& config, Handler<> onLootFinish)
{
    _config = &config;
    _onLootFinish = onLootFinish;
    view->Open(_config->Container);
}
void LootFrameController::Show()
{
    windows::Inventory::LootContainer = _config->Container;
    // A Corp container, or one that is itself somebody's equipment, is titled as belonging to an
    // owner; others show a container name.
    const bool hasOwner = _config->Container && (_config->Container->Type() == ContainerType::Corp || dynamic_cast<player::IEquipment*>(_config->Container.Get()));
    if (hasOwner)
        view->SetOwnerName(_config->Container->NameKey);
    else
        view->SetLootContainerName(_config->Container ? _config->Container->NameKey : "");
    moves.Follow(_config->Container);
    moves.OnChange.Add(this, &LootFrameController::RefreshButtons);
    // Called once by hand, because OnChange only tells of later changes.
    RefreshButtons();
    RefreshStorageButtons();
    view->btnGiveAll->SetActive(!_config->IsEnemy && !(_config->Container && _config->Container->Type() == ContainerType::Corp));
    view->Show();
}
void LootFrameController::Subscribe()
{
    using Me = LootFrameController;
    view->Subscribe({this, &Me::SelectPreviousContainer}, {this, &Me::SelectNextContainer}, {this, &Me::OnTakeAllButton}, {this, &Me::OnGiveAllClick}, {this, &Me::OnLootSortClick});
}
void LootFrameController::Hide()
{
    // The list is dropped here and not in HideCurrentContainer, which also runs during a switch
    // and must leave it intact. The next opening builds it anew.
    _storageContainers.reset();
    HideCurrentContainer();
}
void LootFrameController::HideCurrentContainer()
{
    windows::Inventory::LootContainer = nullptr;
    moves.OnChange.Remove(this, &LootFrameController::RefreshButtons);
    moves.Leave();
    view->Hide();
}
void LootFrameController::RefreshButtons()
{
    view->SetButtons(WindowsHelper::WhyNotTakeAll(_config->Container), WindowsHelper::WhyNotGiveAll(_config->Container));
}

// ---------------------------------------------------------------- the player's storage boxes

static std::vector<Ref<ContainerModel>> StoragesBySize()
{
    // A local list, so filtering and sorting it leaves the repository's own order alone.
    std::vector<Ref<ContainerModel>> boxes = The<player::PlayerManager>().Inventory().PermanentRepository().GetContainers();
    std::erase_if(boxes, [](const Ref<ContainerModel>& box) { return box->Type() != ContainerType::Storage; });
    // Boxes of equal size keep their order: sizes 20, 10, 20 become 10, then the first 20, then
    // the second. The arrows therefore lead through them in the same sequence each time.
    std::stable_sort(boxes.begin(), boxes.end(), [](const Ref<ContainerModel>& a, const Ref<ContainerModel>& b) { return a->Size() < b->Size(); });
    return boxes;
}
void LootFrameController::RefreshStorageButtons()
{
    // During a switch the list exists, so the arrows stay visible and the method ends here. On
    // first showing they are hidden until the container proves to be one of the boxes; for an
    // enemy they stay hidden.
    view->SetActiveForContainersButton(_storageContainers.has_value());
    if (_config->IsEnemy || _storageContainers)
        return;
    _storageContainers = StoragesBySize();
    auto current = std::find(_storageContainers->begin(), _storageContainers->end(), _config->Container);
    bool isOne = _config->Container && current != _storageContainers->end();
    // -1 stands for a container that isn't a storage box; the arrows are hidden then.
    _currentStorageContainerId = isOne ? int(current - _storageContainers->begin()) : -1;
    view->SetActiveForContainersButton(isOne);
    RefreshContainerSwitchButtons();
}
void LootFrameController::RefreshContainerSwitchButtons()
{
    // With three boxes, index 0 disables the left arrow, and index 2 the right one, as 2 + 1
    // equals the size. SwitchContainer adds its step without a check and relies on this to stay in
    // the list.
    view->SetInteractableForContainersButton(_currentStorageContainerId != 0, _currentStorageContainerId + 1 != int(_storageContainers->size()));
}
void LootFrameController::SwitchContainer(int step, bool isRight)
{
    windows::Inventory::LetGo();
    _currentStorageContainerId += step;
    services::AnalyticsHelper::Loot::loot_switch_container(isRight);
    ShowContainer();
}
void LootFrameController::ShowContainer()
{
    // The old container is unsubscribed and hidden before the config points to the new one. Show
    // leaves the arrows' state alone while the list exists, hence the refresh at the end.
    Unsubscribe();
    HideCurrentContainer();
    _config->Container = (*_storageContainers)[size_t(_currentStorageContainerId)];
    view->Open(_config->Container);
    Show();
    Subscribe();
    RefreshContainerSwitchButtons();
}

// ---------------------------------------------------------------- buttons for all items at once

void LootFrameController::OnTakeAllButton()
{
    windows::Inventory::LetGo();
    // TakeAll is false without a container, so the type is read only when there is one. Emptying a
    // storage box doesn't finish the looting.
    if (moves.TakeAll() && _config->Container->Type() != ContainerType::Storage)
        _onLootFinish();
}
void LootFrameController::OnGiveAllClick()
{
    windows::Inventory::LetGo();
    moves.PutAll();
}
void LootFrameController::OnLootSortClick()
{
    windows::Inventory::LetGo();
    if (_config->Container)
        _config->Container->Sort(ContainerModel::ItemSortSelector, _isSortOrder);
    // The direction changes with each click, even if there was no container to sort.
    _isSortOrder = !_isSortOrder;
}

}
