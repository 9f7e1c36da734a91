/*
 * Declares the parts of a sample bag window: the window holds five bags, a bag its cells, and a
 * cell one Thing plus the view for it. That view takes clicks and drags, while the cell under the
 * pointer takes the drop. View and cell refer to each other, and the chosen cell is shared through
 * a static member of the window.
 */
#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/InputField.h"
#include "game/Game.h"

// A window put together from the kit, with made-up things: they are chosen, dragged from cell to cell, thrown away.
namespace playground {

struct Thing
{
    const char* icon = "";
    int amount = 0;
    float wear = 0;                              // above 0: it wears
    int quality = 0;
    // Only the amount decides: a Thing with an icon but amount 0 still counts as empty.
    bool IsEmpty() const { return !amount; }
};

// Declared ahead because GalleryThing and GalleryCell hold references to each other.
class GalleryCell;
class GalleryThing : public View, public IClick, public IDrag
{
public:
    Ref<Image> imageIcon, imageRarity;
    Ref<SceneObject> panelCount, imageSelected;
    Ref<Label> labelCount;
    Ref<Bar> imageDurability;
    Ref<GalleryCell> cell;
    void Show(const Thing& thing);
    void OnPointerClick(Pointer&) override;
    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override { Follow(pointer); }
    void OnEndDrag(Pointer& pointer) override;
private:
    void Follow(const Pointer& pointer);
};
class GalleryCell : public View, public IDrop
{
public:
    Ref<Plate> back;
    Ref<GalleryThing> ItemComponent;
    Ref<SceneObject> imageLockIcon, imageDropSlot;
    Thing thing;
    bool locked = false;
    void Show();
    void OnDrop(Pointer& pointer) override;
};
class GalleryBag : public Component
{
public:
    std::vector<Ref<GalleryCell>> cells;
    void Fill(const std::vector<Thing>& things, int open);
    Ref<SceneObject> _cell;
    int _count = 0;
};
class GalleryInventory : public View
{
public:
    Ref<GalleryBag> pockets, belt, backpack, clothes, gear;
    Ref<Button> btnDelete, btnSplit, btnUse, btnClose, btnName;
    Ref<InputField> playerName;
    // Static, so there is one choice for all bags, and for all windows of this type.
    static Ref<GalleryCell> selected;
    void Created() override;
    void Select(Ref<GalleryCell> cell);
    void SetDragged(bool any);
    std::vector<Ref<GalleryCell>> Cells() const;
    void Delete();
    void Close() { Destroy(Object()); }
    void Name() { playerName->Focus(); }
};

}
