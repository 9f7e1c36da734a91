/*
 * Shows an inventory of five bags whose things can be selected, dragged and deleted. The data sits
 * in the cells; the icon on top is a view that belongs to one cell for good. A drag moves only
 * that view, OnDrop changes the data of both cells and draws them again, and OnEndDrag puts the
 * view back. The selection is one static reference shared by the window and all things.
 */
#include "game/playground/gallery/Inventory.h"
#include "engine/base/ColorNames.h"
#include "engine/canvas/Canvas.h"

namespace playground {

COMPONENT(GalleryThing, imageIcon, imageRarity, panelCount, imageSelected, labelCount, imageDurability)
COMPONENT(GalleryCell, back, ItemComponent, imageLockIcon, imageDropSlot)
COMPONENT(GalleryBag, _cell, _count)
COMPONENT(GalleryInventory, pockets, belt, backpack, clothes, gear, btnDelete, btnSplit, btnUse, btnClose, btnName, playerName)

Ref<GalleryCell> GalleryInventory::selected;
static Ref<GalleryInventory> Window() { return Find<GalleryInventory>(); }

// The quality picks one of four names, so it must lie within 0 to 3. A single thing shows no
// number. Wear of 0 means no bar at all, while 0.24 gives a bar filled to about a quarter in the
// "careful" colour.
void GalleryThing::Show(const Thing& thing)
{
    static constexpr const char* qualities[] = {"", "quality-rare", "quality-epic", "quality-legendary"};
    imageIcon->SetSprite(SpriteOf(thing.icon));
    imageRarity->SetSprite(SpriteOf(qualities[thing.quality]));
    panelCount->SetActive(thing.amount > 1);
    labelCount->SetText(ToText(thing.amount));
    imageDurability.Object().SetActive(thing.wear > 0);
    imageDurability->SetFill(thing.wear);
    imageDurability->SetColor(ColorOf(thing.wear > 0.5f ? "good" : "careful"));
    imageSelected->SetActive(cell == GalleryInventory::selected);
}
// A click on the selected thing clears the selection.
void GalleryThing::OnPointerClick(Pointer&) { Window()->Select(GalleryInventory::selected == cell ? nullptr : cell); }
void GalleryThing::OnBeginDrag(Pointer& pointer)
{
    Window()->Select(nullptr);
    Window()->SetDragged(true);
    Rect& rect = *Part<Rect>(Object());
    // While dragged, the thing must not catch the pointer itself, or the cell below would not be
    // found for the drop.
    rect.SetTouchable(false);
    // Moved out of its cell to the canvas, so the cell no longer decides its place or drawing
    // order.
    Object().SetParent(&rect.Canvas()->Object());
    Follow(pointer);
}
// Half of 104 is 52, which keeps the middle of the thing under the pointer.
void GalleryThing::Follow(const Pointer& pointer) { Part<Rect>(Object())->PlaceAt({pointer.position.x - 52, pointer.position.y - 52, 104, 104}); }
// Undoes what OnBeginDrag changed, whether or not a cell took the drop. The thing returns to its
// own cell, at its old place among the children.
void GalleryThing::OnEndDrag(Pointer&)
{
    Object().SetParent(&cell.Object());
    Object().SetIndex(2);
    Part<Rect>(Object())->PlaceByParent();
    Part<Rect>(Object())->SetTouchable(true);
    Window()->SetDragged(false);
}

void GalleryCell::Show()
{
    ItemComponent->cell = this;
    // Locked comes before empty, so a locked cell looks locked whatever it holds. The same word
    // names both colours, as in "empty" and "empty-line".
    const char* look = locked ? "locked" : thing.IsEmpty() ? "empty" : "cell";
    back->SetFill(ColorOf(look));
    back->SetLine(ColorOf(std::string(look) + "-line"));
    imageLockIcon->SetActive(locked);
    ItemComponent.Object().SetActive(!thing.IsEmpty());
    if (!thing.IsEmpty())
        ItemComponent->Show(thing);
}
// Without wear, equal icons are merged: wood 14 dropped on wood 20 gives 34 and empties the first
// cell. There is no upper limit to a stack. Otherwise the two cells swap, which also covers a drop
// on an empty cell. Locked cells and the thing's own cell refuse the drop.
void GalleryCell::OnDrop(Pointer& pointer)
{
    Ref<GalleryThing> dropped = pointer.dragged ? pointer.dragged->Get<GalleryThing>() : nullptr;
    if (!dropped || locked || dropped->cell.Get() == this)
        return;
    Thing& from = dropped->cell->thing;
    if (std::string(from.icon) == thing.icon && !from.wear)
        thing.amount += std::exchange(from, {}).amount;
    else
        std::swap(from, thing);
    dropped->cell->Show();
    Show();
}

// Makes _count cells from the template and fills them in order; things beyond that number are not
// shown. The first cells up to open are usable and the rest are locked, so 10 leaves index 9 open
// and locks index 10.
void GalleryBag::Fill(const std::vector<Thing>& things, int open)
{
    for (int i = 0; i < _count; i++)
    {
        GalleryCell& cell = *CopyTree(*_cell, &Object(), nullptr, nullptr).Get<GalleryCell>();
        if (size_t(i) < things.size())
            cell.thing = things[size_t(i)];
        cell.locked = i >= open;
        cell.Show();
        cells.push_back(cell);
    }
}

void GalleryInventory::Created()
{
    // The selection is static and may remain from an earlier window. It is cleared before the bags
    // are filled, because each thing compares its cell with it when drawn.
    selected = nullptr;
    pockets->Fill({{"item/wood", 20}, {"item/wood", 14}, {"item/stone", 12}, {"item/fibre", 9}, {"item/berries", 8},
                   {"item/axe", 1, 0.24f}, {"item/pick", 1, 0.9f}, {"item/bottle-empty", 2}, {"item/meat", 3}}, 10);
    belt->Fill({{"item/bottle-full", 3}, {"item/berries", 8}, {"item/bow", 1, 0.8f, 1}}, 4);
    backpack->Fill({{"item/stone", 20}, {"item/fibre", 20}, {"item/boots", 1, 0.7f, 1}, {"item/pistol", 1, 0.55f, 2},
                    {"item/trap", 2}, {"item/club", 1, 0.95f, 3}, {"item/wood", 6}}, 15);
    clothes->Fill({{"item/cap", 1, 0.6f}, {"item/jacket", 1, 0.8f, 1}, {"item/trousers", 1, 0.45f}}, 4);
    gear->Fill({{"item/club", 1, 0.72f}, {"item/backpack", 1, 0, 1}, {"item/belt", 1}}, 3);
    playerName->SetText("Mara");
    btnDelete->OnClick.Add(this, &GalleryInventory::Delete);
    btnClose->OnClick.Add(this, &GalleryInventory::Close);
    btnName->OnClick.Add(this, &GalleryInventory::Name);
    // Comes after all bags are filled, as it goes through their cells, and leaves the buttons off.
    Select(nullptr);
}
std::vector<Ref<GalleryCell>> GalleryInventory::Cells() const
{
    std::vector<Ref<GalleryCell>> all;
    for (const Ref<GalleryBag>& bag : {pockets, belt, backpack, clothes, gear})
        all.insert(all.end(), bag->cells.begin(), bag->cells.end());
    return all;
}
// Goes through every cell, so the old mark vanishes without being remembered. Null clears
// everything. Splitting needs more than one piece.
void GalleryInventory::Select(Ref<GalleryCell> cell)
{
    selected = cell;
    for (const Ref<GalleryCell>& each : Cells())
        each->ItemComponent->imageSelected->SetActive(cell && each == cell);
    btnUse->SetInteractable(bool(cell));
    btnDelete->SetInteractable(bool(cell));
    btnSplit->SetInteractable(cell && cell->thing.amount > 1);
}
// Marks only the open, empty cells, though OnDrop also takes things on filled ones.
void GalleryInventory::SetDragged(bool any)
{
    for (const Ref<GalleryCell>& cell : Cells())
        cell->imageDropSlot->SetActive(any && !cell->locked && cell->thing.IsEmpty());
}
void GalleryInventory::Delete()
{
    if (!selected)
        return;
    // Select(nullptr) clears the shared reference, so the cell is kept here to be emptied
    // afterwards.
    Ref<GalleryCell> cell = selected;
    Select(nullptr);
    cell->thing = {};
    cell->Show();
}

}
