#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/Ingredient.h"
#include "game/windows/orders/ObjectPreviewManager.h"
#include "game/windows/orders/OrderWindows.h"

namespace windows {

// ---- what all three do
// The mail gets what isn't asked for any more, and what is too much.
void ReturnForeignItems(const orders::ICollectable& collectable);
// Else nothing is to be put in.
bool TakesMore(const orders::ICollectable& collectable);
// What it costs to have it at once, or another one.
int GetBoostCost(const orders::ICollectable& collectable);
// Whoever can't pay hears of it, and sees where coins come from.
bool PayBoost(const orders::ICollectable& collectable);
void SendToShop();
// A player can turn it; none when nobody knows how it looks.
Ref<ObjectPreviewManager> ShowPreview(orders::ICollectable& collectable);
// Where double taps send things; none: nowhere.
void SetTarget(const orders::ICollectable* collectable);
// ---- for analytics
int PlayerLevel();
void TellFull(const orders::ICollectable& collectable, const player::InventoryItem& item);
void TellTransfer(const orders::ICollectable& collectable, bool put, const player::InventoryItem& item);

// Base of what shows an order. T is its view.
template<class T> class BaseCollectableFrameController : public ui::InterfaceController<T>, public ICollectableController
{
public:
    void Open(Ref<orders::ICollectable> collectable, Handler<orders::ICollectable&> onCollectableChange, int baseId) override
    {
        Collectable = collectable;
        OnCollectableChange = onCollectableChange;
        BaseId = baseId;
        ReturnForeignItems(*Collectable);
    }
    void Hide() override { ui::InterfaceController<T>::Hide(); }
    void Unsubscribe() override { ui::InterfaceController<T>::Unsubscribe(); }
    void Release() override { ui::InterfaceController<T>::Release(); }

protected:
    Ref<orders::ICollectable> Collectable;
    int BaseId = 0;
    Handler<orders::ICollectable&> OnCollectableChange;
};

// Base of those that also show what the order is about.
template<class T> class PreviewedFrameController : public BaseCollectableFrameController<T>
{
public:
    void Hide() override
    {
        if (ObjectPreview)
            ObjectPreview->Hide();
        ObjectPreview = nullptr;
        this->Collectable = nullptr;
        SetTarget(nullptr);
        BaseCollectableFrameController<T>::Hide();
    }

protected:
    virtual void CreatePreview() { ObjectPreview = ShowPreview(*this->Collectable); }
    void OnRotate(float value)
    {
        if (ObjectPreview)
            ObjectPreview->Rotate(value);
    }

    Ref<windows::ObjectPreviewManager> ObjectPreview;
};

}
