#include "game/windows/things/InfoPointer.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/items/ItemAsset.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/UIManager.h"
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

void InfoPointer::ShowItemInfo(const ItemAsset& item)
{
    UIManager& manager = The<UIManager>();
    DisablePopup();
    _popupInfo = manager.WorldPool().Pop<ItemInfoPopup>(core::StringPoolIdentifier("ItemInfo"), {}, {}, false, &manager.Overlay());
    _popupInfo->Set(item.GetLocalizedName(), ItemDescriptionHelper::GetItemDescription(*item.GetModel(), false), "",
                    core::Game().Presets().ColorPresets->GetRarityColor(item.GetRarity()));
    Rect& rect = *Part<Rect>(Object());
    Vector2 size{rect.Box().width, rect.Box().height};
    _popupInfo->SetPosition(UIManager::ScreenToViewportPoint(rect.ToScreen(size / 2)), size);
    _popupInfo->Enable();
    _isLongClick = true;
    if (Ref<IWindowController> window = WindowsManager::GetCurrentWindow())
        services::AnalyticsHelper::UI::item_info(window->GetViewType().name);
}
void InfoPointer::DisablePopup()
{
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
    _longPress.Stop();
    _longPress = After(longTapTime, this, &InfoPointer::OnLongPress).SetUnscaled();
}
void InfoPointer::OnPointerClick(Pointer& pointer)
{
    _isLongClick = false;
    OnClick.Raise(pointer);
}
void InfoPointer::OnBeginDrag(Pointer& pointer)
{
    EndLongPress();
    pointer.dragged = Object().Parent();
}
void InfoPointer::OnLongPress()
{
    if (Ingredient && Ingredient->Item && !ItemAsset::IsEmpty(*Ingredient->Item))
        ShowItemInfo(*Ingredient->Item);
}

}
