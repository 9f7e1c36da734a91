/*
 * Shows the item of a cell and lets it be carried to another one. Show(), Replace() and Hide()
 * change the item and its subscriptions, and each change of the item passes through
 * OnItemUpdate(), which draws everything again from Item. A drag moves the object to the overlay,
 * follows the finger, and ends in ReturnToCell(), whether through OnEndDrag(), ResetDrag() or the
 * arrival of another item. Inventory's selection and drag events reach every shown component, and
 * each one checks whether it is meant.
 */
#include "engine/canvas/lists/Scroller.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/cells/BaseCellComponent.h"

namespace windows {

using player::InventoryItem;
using ui::NotificationHelper;
using ui::UIManager;

COMPONENT(BaseItemComponent, backgroundRaycaster, imageDurability, panelDurability, imageSelected, panelItem, dragSize)

void BaseItemComponent::Show(const player::ItemPtr& item)
{
    // Set before the comparison: showing the very item that is being carried leaves it under the
    // finger, while another item or none brings the object back to its cell.
    Item = item;
    if (Item != _carried)
        ReturnToCell();
    // The handler reads Item and not its argument. The shared empty item only stands in because a
    // reference can't be null.
    OnItemUpdate(Item ? *Item : *InventoryItem::GetEmpty());
    if (!Item)
        return;
    if (IsReal())                                                // all empty cells share one item, which never changes
        Item->ItemUpdatedEvent.Add(this, &BaseItemComponent::OnItemUpdate);
    OnItemDragged.Add(this, &BaseItemComponent::OnAnyDragged);
    Inventory::OnItemSelect.Add(this, &BaseItemComponent::SetSelected);
    Inventory::OnItemDrag.Add(this, &BaseItemComponent::SetDrag);
}
void BaseItemComponent::Hide()
{
    if (Item)
    {
        Item->ItemUpdatedEvent.Remove(this, &BaseItemComponent::OnItemUpdate);
        OnItemDragged.Remove(this, &BaseItemComponent::OnAnyDragged);
        Inventory::OnItemSelect.Remove(this, &BaseItemComponent::SetSelected);
        Inventory::OnItemDrag.Remove(this, &BaseItemComponent::SetDrag);
    }
    Item = nullptr;
    // Calls the base version on purpose. The override here would also forget CellComponent, which
    // a later Show() still needs.
    BaseItem::Release();
}
// Ignores the same item, since its ItemUpdatedEvent was already raised. Keeps the subscriptions that don't depend on the item.
void BaseItemComponent::Replace(const player::ItemPtr& item)
{
    if (item == Item)
        return;
    if (!Item || !item)
    {
        // From or to no item, all subscriptions have to be added or removed, which Show() and
        // Hide() do.
        Hide();
        return Show(item);
    }
    DisablePopup();
    // Must come before Item is overwritten, or the old item would go on updating this component.
    Item->ItemUpdatedEvent.Remove(this, &BaseItemComponent::OnItemUpdate);
    Item = item;
    if (Item != _carried)
        ReturnToCell();
    OnItemUpdate(*Item);
    if (IsReal())
        Item->ItemUpdatedEvent.Add(this, &BaseItemComponent::OnItemUpdate);
}
void BaseItemComponent::Release() { CellComponent = nullptr; }

// ---- display
void BaseItemComponent::OnItemUpdate(InventoryItem&)
{
    Object().SetActive(bool(Item));
    if (!Item)
        return;
    BaseItem::Set(player::Ingredient{&Item->ItemAsset(), Item->Amount()}, true);
    if (IsReal() && Item->IsBroken())
        NotificationHelper::PushErrorUI("notify.ui.item_destroy", Item->ItemAsset().GetLocalizedName());
    if (panelItem)
        panelItem->SetActive(IsReal());
    ShowDurability();
    backgroundRaycaster->SetTouchable(IsReal() && !IsDragging); // while it is dragged, it would cover the cell below the finger
    // Read again on each update, because OnItemSelect isn't raised when another item comes into
    // the selected cell.
    const Ref<BaseCellComponent>& selected = Inventory::Selected();
    imageSelected->SetActive(selected && IsReal() && selected->GetItem() == Item);
}
void BaseItemComponent::ShowDurability()
{
    // With a durability below 1 there is no bar at all, rather than an empty one.
    bool wears = IsReal() && Item->Amount() >= 1 && Item->Durability() >= 1 && Item->ItemAsset().IsBreackable();
    float share = wears ? Item->DurabilityNormalized() : 0;
    imageDurability->SetColor(wears ? core::Game().Presets().ColorPresets->DurabilityGradient().At(share) : Color{1, 1, 1, 1});
    imageDurability->SetFill(share);
    panelDurability->SetActive(wears);
}
void BaseItemComponent::SetSelected(Ref<BaseCellComponent> cell)
{
    // The first test matters after Release(): CellComponent is then null and would equal a
    // selection of none, which would light the frame and play the sound.
    bool isChosen = cell && cell == CellComponent;
    imageSelected->SetActive(isChosen);
    if (isChosen)
        core::SrvLogger::PostSoundEventGlobal("UI_Select");
}
void BaseItemComponent::OnAnyDragged(bool any) { backgroundRaycaster->SetTouchable(!any && IsReal()); }

// ---- dragging
// While it is dragged, it is on the layer above all windows.
bool BaseItemComponent::IsCarried() const { return _carried && Object().Parent() == &The<UIManager>().Overlay(); }
void BaseItemComponent::ReturnToCell()
{
    if (IsCarried())
    {
        // The parent comes first, since PlaceByParent() places the rect within the parent it has
        // then.
        Object().SetParent(&CellComponent.Object());
        Part<Rect>(Object())->PlaceByParent();
        BaseCellComponent::ResetDrag();
    }
    _carried = nullptr;
}
void BaseItemComponent::Follow(const Pointer& pointer)
{
    // Centres the item on the finger: with a size of 104, a pointer at (500, 300) gives a corner
    // at (448, 248).
    Part<Rect>(Object())->PlaceAt({pointer.position.x - dragSize.x / 2, pointer.position.y - dragSize.y / 2, dragSize.x, dragSize.y});
}
// Whether a drag scrolls the list: it began at once, and goes about in a direction in which the list can move. Thumbs don't move in straight lines.
bool BaseItemComponent::BelongsToList(const Pointer& pointer) const
{
    constexpr float slant = 0.6f, rest = 0.4f;                   // `rest` is in seconds: a thumb that scrolls may also wait a little before it moves
    Ref<Scroller> list = Above<Scroller>(Object().Parent());
    if (!list || UnscaledTime() - pointer.since >= rest)
        return false;
    // In a list that only moves up and down, a way of (10, 50) scrolls, since 10 < 50 * 0.6 = 30.
    // A way of (40, 50) is too slanted and picks up the item.
    Vector2 way = pointer.position - pointer.start, room = list->Range();
    float across = std::abs(way.x), down = std::abs(way.y);
    return (room.y > 0 && across < down * slant) || (room.x > 0 && down < across * slant);
}

void BaseItemComponent::OnBeginDrag(Pointer& pointer)
{
    if (!IsReal() || BelongsToList(pointer))
        return BaseItem::OnBeginDrag(pointer);                   // passes the drag on to the list
    EndLongPress();
    _carried = Item;
    IsDragging = true;
    OnItemDragged.Raise(true);
    OnDragStart();
    // From here on IsCarried() holds, so OnDrag() moves the item and OnDrop() accepts a drop.
    Object().SetParent(&The<UIManager>().Overlay());
}
void BaseItemComponent::OnDrag(Pointer& pointer)
{
    if (IsCarried())
        Follow(pointer);
}
void BaseItemComponent::OnEndDrag(Pointer& pointer)
{
    // False if the list took the drag or ResetDrag() has already ended it.
    if (!IsDragging)
        return;
    IsDragging = false;
    OnItemDragged.Raise(false);
    // Must come before OnDragEnd(), which may call Inventory::SetDragged(nullptr). SetDrag() would
    // then still find the item carried, and ResetDrag() would clear a selection that was just
    // made.
    ReturnToCell();
    OnDragEnd(pointer);
}
void BaseItemComponent::OnDrop(Ref<player::ContainerModel> container, int cellIndex)
{
    // Needs the drop to arrive before OnEndDrag(), which clears _carried. If the cell got another
    // item during the drag, the drop is ignored, so that the wrong item isn't moved.
    if (IsCarried() && CellComponent->GetItem() == _carried)
        CellComponent->OnDrop(container, cellIndex);
}
void BaseItemComponent::SetDrag(Ref<BaseCellComponent> cell)
{
    if (!cell && IsCarried())
        ResetDrag();
}
void BaseItemComponent::ResetDrag()
{
    IsDragging = false;
    // Clears _carried before LetGo() raises OnItemDrag with none. Otherwise SetDrag() would call
    // ResetDrag() again without end.
    ReturnToCell();
    OnItemDragged.Raise(false);
    BaseCellComponent::ResetDrag();
    Inventory::LetGo();
}
void BaseItemComponent::FocusChanged(bool focused)
{
    BaseItem::FocusChanged(focused);
    // Runs when focus is gained as well as lost. The first component to reset clears the shared
    // selection and drag, so the others usually find nothing left to do.
    if (IsDragging || Inventory::Selected() || Inventory::Dragged())
        ResetDrag();
}

void BaseItemComponent::OnPointerClick(Pointer& pointer)
{
    BaseItem::OnPointerClick(pointer);
    OnPointerClick();
}

}
