#include "game/windows/shop/ShopPanels.h"
#include "game/core/Dependency.h"

namespace windows {

COMPONENT(BaseShopPanel, panel)
COMPONENT(ShopPanelView, scroll, _goods)
COMPONENT(ShopToggle, panelGroup, notificationCounter, clearNotifyOnClick)

static bool IsForSale(const BaseShopCell& cell)
{
    auto* offered = dynamic_cast<const IShopOfferCell*>(&cell);
    return !offered || offered->GetOffer()->IsActive();
}
void ShopPanelView::Show()
{
    SetActive(true);
    if (items.empty())
        LoadGoods();
    for (const Ref<BaseShopCell>& cell : items)
        if (IsForSale(*cell))
            cell->Show();
        else
        {
            cell->Hide();
            cell->Release();
        }
}
// An error in this file is logged, and the other tabs still work.
void ShopPanelView::LoadGoods()
{
    SceneObject* goods = LoadObjects(_goods, &scroll.Object());
    for (SceneObject* child : goods ? goods->Children() : std::vector<SceneObject*>())
        if (Ref<BaseShopCell> cell = child->Get<BaseShopCell>())
            items.push_back(cell);
}
void ShopPanelView::Hide()
{
    for (const Ref<BaseShopCell>& cell : items)
        cell->Hide();
    SetActive(false);
}
void ShopPanelView::Subscribe()
{
    for (const Ref<BaseShopCell>& cell : items)
        cell->Subscribe(onGet, onFail);
}
void ShopPanelView::Unsubscribe()
{
    for (const Ref<BaseShopCell>& cell : items)
        cell->Unsubscribe();
}
void ShopPanelView::Release()
{
    for (const Ref<BaseShopCell>& cell : items)
        cell->Release();
}

void ShopToggle::Subscribe(Handler<ShopToggle&> handler)
{
    onClick = handler;
    SimpleToggle::Subscribe({this, &ShopToggle::OnClick});
}
void ShopToggle::UnsubscribeAll()
{
    onClick = {};
    SimpleToggle::UnsubscribeAll();
}
void ShopToggle::OnClick(bool value)
{
    if (!value)
        return;
    if (clearNotifyOnClick)
        SetNotificationCount(0);
    onClick(*this);
}

}
