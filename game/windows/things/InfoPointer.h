#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/frame/Tween.h"
#include "game/player/items/Ingredient.h"
#include "game/ui/UIPool.h"
#include "game/ui/windowing/AbstractWindowView.h"

// Widgets that show a thing: in cells, recipes, rewards and offers. They come from the UIPool; Release clears one, and its pool's Push takes it back.
namespace windows {

class ItemInfoPopup;

// Base of them all: a finger that rests on it opens the thing's card, a short touch is a click. Drags belong to the list that it lies in.
class InfoPointer : public ui::UIPoolObject, public IPress, public IHover, public IClick, public IDrag, public ui::IUnsubscribe
{
public:
    Event<Pointer&> OnClick;
    void Subscribe(Handler<Pointer&> eventDataAction) { OnClick.Add(eventDataAction); }
    void Unsubscribe(Handler<Pointer&> eventDataAction) { OnClick.Remove(eventDataAction); }
    void UnsubscribeAll() override { OnClick.RemoveAll(); }

    // Only keeps it; empty: nothing is shown.
    void Set(const std::optional<player::Ingredient>& ingredient) { Ingredient = ingredient; }
    // −1 without a thing.
    int GetItemID() const;
    void ShowItemInfo(const player::ItemAsset& item);
    void DisablePopup();
    // Shows nothing any more.
    void Release() override;

    void OnPointerDown(Pointer& pointer) override;
    void OnPointerUp(Pointer&) override { EndLongPress(); }
    void OnPointerExit(Pointer&) override { _longPress.Stop(); }
    void OnPointerClick(Pointer& pointer) override;
    void OnBeginDrag(Pointer& pointer) override;
    virtual void OnLongPress();
    void Disabled() override { EndLongPress(); }

    float longTapTime = 0.25f;                                   // seconds until the card opens
    std::optional<player::Ingredient> Ingredient;

protected:
    // The finger does something else: no card opens any more, and an open one closes.
    void EndLongPress();

    bool _isLongClick = false;                                   // the card was opened; the next click clears it

private:
    Ref<ItemInfoPopup> _popupInfo;
    Tween _longPress;
};

}
