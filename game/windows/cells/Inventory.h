#pragma once
#include "game/player/containers/ContainerModel.h"

namespace player { class CraftBlueprintAsset; }

// Containers on the screen. A BaseContainerComponent shows one as cells. Each cell stands for one place in it, and has an item component,
// which shows the item and can be dragged.
namespace windows {

class BaseCellComponent;

// What all cells have in common, and what windows and tasks watch. The player's items themselves are in player::Inventory.
class Inventory
{
public:
    // Raised when a recipe or a tab of recipes was selected.
    static inline Event<> OnReceiptSelect;
    static void Select() { OnReceiptSelect.Raise(); }
    // Raised when a recipe comes into view in its list (true) or leaves it (false).
    static inline Event<const player::CraftBlueprintAsset&, bool> OnSwitchVisibleModel;
    static void SwitchVisibleCraftModel(const player::CraftBlueprintAsset& bp, bool visible) { OnSwitchVisibleModel.Raise(bp, visible); }

    // The container beside the player's bags: a box, a body or an order. A double tap moves items there. None when the window has no such container.
    static inline Ref<player::ContainerModel> LootContainer;

    // Raised with the selected cell, and with the cell whose item is dragged; or with none. Also raised when that is the same one as before.
    static inline Event<Ref<BaseCellComponent>> OnItemSelect, OnItemDrag;
    static const Ref<BaseCellComponent>& Selected() { return _selected; }
    static const Ref<BaseCellComponent>& Dragged() { return _dragged; }
    static void SetSelected(Ref<BaseCellComponent> value);
    static void SetDragged(Ref<BaseCellComponent> value);
    // Ends selecting and dragging.
    static void LetGo() { SetSelected(nullptr), SetDragged(nullptr); }

private:
    static inline Ref<BaseCellComponent> _selected, _dragged;
};

}
