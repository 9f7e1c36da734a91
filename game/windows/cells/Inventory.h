#pragma once
#include "game/player/containers/ContainerModel.h"

namespace player { class CraftBlueprintAsset; }

// Containers on the screen. A container component lays one out as cells; each cell stands for one place in it and has an item component,
// which draws what lies there and follows the finger.
namespace windows {

class BaseCellComponent;

// What all cells, and the windows and quests that watch them, share. What the player has is player::Inventory.
class Inventory
{
public:
    // A recipe, or a tab of recipes, was chosen.
    static inline Event<> OnReceiptSelect;
    static void Select() { OnReceiptSelect.Raise(); }
    // A recipe came into view in its list, or left it.
    static inline Event<const player::CraftBlueprintAsset&, bool> OnSwitchVisibleModel;
    static void SwitchVisibleCraftModel(const player::CraftBlueprintAsset& bp, bool visible) { OnSwitchVisibleModel.Raise(bp, visible); }

    // Of the box, body or order beside the player's things: where a double tap sends them. None while there is none.
    static inline Ref<player::ContainerModel> LootContainer;

    // The chosen cell, and the one whose thing is being carried; or none. Each change is told, also to the same.
    static inline Event<Ref<BaseCellComponent>> OnItemSelect, OnItemDrag;
    static const Ref<BaseCellComponent>& Selected() { return _selected; }
    static const Ref<BaseCellComponent>& Dragged() { return _dragged; }
    static void SetSelected(Ref<BaseCellComponent> value);
    static void SetDragged(Ref<BaseCellComponent> value);
    // Nothing is chosen or carried any more.
    static void LetGo() { SetSelected(nullptr), SetDragged(nullptr); }

private:
    static inline Ref<BaseCellComponent> _selected, _dragged;
};

}
