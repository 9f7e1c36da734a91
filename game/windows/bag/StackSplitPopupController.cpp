/*
 * Lets the player divide a stack in two with a slider and puts the chosen part into a free cell.
 * Show reads the stack and checks for room, the slider's changes go to the view's labels and to
 * the controller, and OnSplit carries the split out. The stack is looked up anew at each step,
 * since it may be gone by then.
 */
#include "game/windows/bag/StackSplitPopupController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/windows/cells/Inventory.h"

namespace windows {

using player::ItemAsset;
using player::ItemPtr;

COMPONENT(StackSplitPopupView, screenId, btnClose, btnSplit, btnLeft, btnRight, labelName, imageLeft, imageRight, labelLeft, labelRight, slider, labelBtnSplit)
WINDOW(StackSplitPopupController)

static player::Inventory& Things() { return The<player::PlayerManager>().Inventory(); }

// ---- the view
void StackSplitPopupView::Set(Sprite icon, int amount, const std::string& itemName, bool active)
{
    _amount = amount;
    imageLeft->SetSprite(icon);
    imageRight->SetSprite(icon);
    // Ends at amount - 1, so that neither side can be empty. The stack needs at least 2 pieces.
    slider->SetRange(1, float(amount - 1));
    // The division drops the remainder: a stack of 7 starts with 3 on the right and 4 on the left.
    slider->SetValue(float(amount / 2));
    // Called directly, so that the labels are filled even when the slider reports no change.
    OnSliderChange(slider->Value());
    labelName->SetText(itemName);
    btnSplit->SetInteractable(active);
    labelBtnSplit->Say(active ? "window.split.split" : "window.split.no_cell");
}
void StackSplitPopupView::OnSliderChange(float value)
{
    labelLeft->SetText(ToText(_amount - int(value)));
    labelRight->SetText(ToText(int(value)));
}
void StackSplitPopupView::MoveSlider(int move)
{
    // During an animation the next move counts from its goal, not from the place reached so far.
    // Two quick moves from 5 thus end at 7, and the clamp keeps the goal within the range.
    _goal = std::clamp((_step.IsRunning() ? _goal : slider->Value()) + float(move), slider->Least(), slider->Most());
    _step = Animate(slider, &Slider::SetValue, slider->Value(), _goal, 0.1f).SetUnscaled();
}
void StackSplitPopupView::Release()
{
    imageLeft->SetSprite({});
    imageRight->SetSprite({});
}

// ---- the controller
bool StackSplitPopupController::HasRoom(const ItemAsset& asset) const
{
    // For the player's own containers a free cell in any place that GetFreeCell offers will do;
    // for another container it must be an empty cell in that same one.
    return _isPlayer ? bool(Things().GetFreeCell(asset, false).Container) : _config.Container->GetEmptyCell() != -1;
}
void StackSplitPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    ItemPtr item = Stack();
    const ItemAsset& asset = item->ItemAsset();
    // Must be set before HasRoom is called below, which chooses its test by it.
    _isPlayer = _config.Container == Things().Backpack() || _config.Container == Things().Belt() || _config.Container.Get() == &Things().Pockets();
    view->Set(asset.GetSprite(), item->Amount(), asset.GetLocalizedName(), HasRoom(asset));
    // The same half as the slider's start, so a split without touching the slider moves what the
    // labels show.
    _size = item->Amount() / 2;
    AbstractWindowController::Show(playAnimation, onComplete);
}
void StackSplitPopupController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Release();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void StackSplitPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->slider->OnChange.Add(view.Get(), &StackSplitPopupView::OnSliderChange);
    view->slider->OnChange.Add(this, &StackSplitPopupController::OnSlider);
    view->btnSplit->Subscribe({this, &StackSplitPopupController::OnSplit});
    view->btnLeft->Subscribe({this, &StackSplitPopupController::OnLeftClick});
    view->btnRight->Subscribe({this, &StackSplitPopupController::OnRightClick});
    view->btnClose->Subscribe({this, &StackSplitPopupController::OnClose});
}
void StackSplitPopupController::OnSplit()
{
    if (ItemPtr item = Stack(); item && !item->IsEmpty())        // the container may no longer exist
    {
        // Reported before the split, while the stack still has its full amount: 7 pieces with a
        // size of 3 are sent as 7 and 4.
        services::AnalyticsHelper::Stack::stack_split(item->ItemAsset().GetElementName(), item->Amount(), item->Amount() - _size);
        Things().SplitItemsStack(*_config.Container, _config.CellId, _size, _isPlayer);
    }
    // The popup closes even if the stack was gone and nothing was split.
    OnClose();
}
void StackSplitPopupController::OnClose()
{
    windows::Inventory::LetGo();
    ui::GoBack();
}
core::ParameterMap StackSplitPopupController::GetOpenParams() const
{
    ItemPtr item = Stack();
    return {{"item_id", item ? item->ItemAsset().GetElementName() : ""}, {"count", item ? item->Amount() : 0}};
}

}
