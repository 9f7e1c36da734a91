#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/Ingredient.h"
#include "game/windows/orders/ObjectPreviewManager.h"
#include "game/windows/orders/OrderWindows.h"

namespace windows {

// ---- common to all frames
// Sends to the player's mail what the order doesn't ask for any more, and what is too much.
void ReturnForeignItems(const orders::ICollectable& collectable);
// Whether the player can still put items in.
bool TakesMore(const orders::ICollectable& collectable);
// The price for finishing the order at once, or for another one.
int GetBoostCost(const orders::ICollectable& collectable);
// Takes that price from the player; false when he can't pay it. Then SendToShop tells him so, and opens the shop.
bool PayBoost(const orders::ICollectable& collectable);
void SendToShop();
// Shows a model of what the order is about; none when there is no model.
Ref<ObjectPreviewManager> ShowPreview(orders::ICollectable& collectable);
// Sets the order into which double taps move items. Without one they move nothing.
void SetTarget(const orders::ICollectable* collectable);
// ---- for analytics
int PlayerLevel();
void TellFull(const orders::ICollectable& collectable, const player::InventoryItem& item);
void TellTransfer(const orders::ICollectable& collectable, bool put, const player::InventoryItem& item);

// Base of the frames that show an order. T is the class of the view.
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

// Base of the frames that also show a model of what the order is about.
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

    Ref<ObjectPreviewManager> ObjectPreview;
};

}
