/*
 * Tells a long press from a short touch on an item. OnPointerDown starts a timer, and if it runs
 * out, OnLongPress opens the card and sets _isLongClick. Releasing the pointer closes the card but
 * leaves the flag set, so that the click which follows knows that the touch was already answered.
 * A short touch shows a message only if nothing else reacts to it.
 */
#include "game/windows/things/InfoPointer.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/items/ItemAsset.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/things/ItemDescriptionHelper.h"
#include "game/windows/things/ItemInfoPopup.h"

namespace windows {

using player::ItemAsset;
using ui::IWindowController;
using ui::UIManager;
using ui::WindowsManager;

COMPONENT(InfoPointer, longTapTime)

int InfoPointer::GetItemID() const { return Ingredient && Ingredient->Item ? Ingredient->Item->GetId() : -1; }
bool InfoPointer::ShowsItem() const { return Ingredient && Ingredient->Item && !ItemAsset::IsEmpty(*Ingredient->Item); }

void InfoPointer::ShowItemInfo(const ItemAsset& item)
{
    UIManager& manager = The<UIManager>();
    // Gives back a card that is still open, since _popupInfo can hold only one.
    DisablePopup();
    _popupInfo = manager.WorldPool().Pop<ItemInfoPopup>(core::StringPoolIdentifier("ItemInfo"), {}, {}, false, &manager.Overlay());
    _popupInfo->Set(item.GetLocalizedName(), ItemDescriptionHelper::GetItemDescription(*item.GetModel(), false), "",
                    core::Game().Presets().ColorPresets->GetRarityColor(item.GetRarity()));
    Rect& rect = *Part<Rect>(Object());
    Vector2 size{rect.Box().width, rect.Box().height};
    // The card is placed by the middle of this widget, and gets the widget's size as well.
    _popupInfo->SetPosition(UIManager::ScreenToViewportPoint(rect.ToScreen(size / 2)), size);
    _popupInfo->Enable();
    _isLongClick = true;
    if (Ref<IWindowController> window = WindowsManager::GetCurrentWindow())
        services::AnalyticsHelper::UI::item_info(window->GetViewType().name);
}
void InfoPointer::SayItemInfo(const ItemAsset& item)
{
    ui::NotificationHelper::PushInfoUI("notify.ui.touched.item", item.GetLocalizedName(), item.GetModel()->getLocalizedDescription());
}
void InfoPointer::DisablePopup()
{
    // The member is emptied before the release, so a repeated call finds nothing and does no harm.
    Ref<ItemInfoPopup> popup = std::exchange(_popupInfo, nullptr);
    if (popup)
        popup->Release();
}
void InfoPointer::Release()
{
    DisablePopup();
    Ingredient.reset();
}
void InfoPointer::EndLongPress()
{
    _longPress.Stop();
    DisablePopup();
}

void InfoPointer::OnPointerDown(Pointer&)
{
    _isLongClick = false;                                        // no click follows a long press that ends elsewhere
    // A new touch starts the full time again, and the old timer can't open a card during it.
    _longPress.Stop();
    _longPress = After(longTapTime, this, &InfoPointer::OnLongPress).SetUnscaled();
}
void InfoPointer::OnPointerClick(Pointer& pointer)
{
    // The widget is itself an IClick, so only a count above 1 means that another one sits on the
    // same object. Subscribers and clickable parents count as well.
    const bool doesMore = OnClick.Count() > 0 || Object().GetAll<IClick>().size() > 1 || Above<IClick>(Object().Parent());
    // The exchange stands first so that the flag is reset whatever the other conditions say.
    if (!std::exchange(_isLongClick, false) && !doesMore && ShowsItem())
        SayItemInfo(*Ingredient->Item);
    // Subscribers hear of the click after a long press, too.
    OnClick.Raise(pointer);
}
void InfoPointer::OnBeginDrag(Pointer& pointer)
{
    // A drag must not open the card halfway through, and closes one that is already open.
    EndLongPress();
    pointer.dragged = Object().Parent();
}
void InfoPointer::OnLongPress()
{
    if (ShowsItem())
        ShowItemInfo(*Ingredient->Item);
}

}
