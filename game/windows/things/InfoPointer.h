#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/frame/Tween.h"
#include "game/player/items/Ingredient.h"
#include "game/ui/UIPool.h"
#include "game/ui/windowing/AbstractWindowView.h"

// Widgets that show items: in cells, recipes, rewards and offers. They come from the UIPool. Call Release before they are pushed back into it.
namespace windows {

class ItemInfoPopup;

// Base of these widgets. A long press opens the card of the item (ItemInfoPopup), a short touch is a click. Drags go to the list in which the widget is.
class InfoPointer : public ui::UIPoolObject, public IPress, public IHover, public IClick, public IDrag, public ui::IUnsubscribe
{
public:
    Event<Pointer&> OnClick;
    void Subscribe(Handler<Pointer&> eventDataAction) { OnClick.Add(eventDataAction); }
    void Unsubscribe(Handler<Pointer&> eventDataAction) { OnClick.Remove(eventDataAction); }
    void UnsubscribeAll() override { OnClick.RemoveAll(); }

    // Only stores the ingredient, without showing it.
    void Set(const std::optional<player::Ingredient>& ingredient) { Ingredient = ingredient; }
    // −1 without an item.
    int GetItemID() const;
    void ShowItemInfo(const player::ItemAsset& item);
    // Shows the name and description of the item in a message: the answer to a short touch that does nothing else.
    static void SayItemInfo(const player::ItemAsset& item);
    void DisablePopup();
    // Forgets the ingredient.
    void Release() override;

    void OnPointerDown(Pointer& pointer) override;
    void OnPointerUp(Pointer&) override { EndLongPress(); }
    void OnPointerExit(Pointer&) override { _longPress.Stop(); }
    void OnPointerClick(Pointer& pointer) override;
    void OnBeginDrag(Pointer& pointer) override;
    virtual void OnLongPress();
    void Disabled() override { EndLongPress(); }

    float longTapTime = 0.25f;                                   // how many seconds of a press open the card
    std::optional<player::Ingredient> Ingredient;

protected:
    // Ends a long press, and closes the card.
    void EndLongPress();

    bool _isLongClick = false;                                   // a long press has opened the card; the next click resets this

private:
    bool ShowsItem() const;

    Ref<ItemInfoPopup> _popupInfo;
    Tween _longPress;
};

}
