/*
 * Shows an inventory as bags of cells whose items can be selected, dragged and deleted. Each cell
 * holds its item data and has one item view that points back to it. A drag lifts only the view
 * onto the canvas; the drop changes the data of the two cells, and the end of the drag returns the
 * view to its own cell. The selected cell is a single static shared by window and views, and
 * Select keeps marks and buttons in step with it.
 */
#include "tests/engine/canvas/trial/Inventory.h"
#include "engine/base/ColorNames.h"
#include "engine/canvas/Canvas.h"

namespace trial {

COMPONENT(TrialThing, imageIcon, imageRarity, frame, panelCount, imageSelected, labelCount, imageDurability)
COMPONENT(TrialCell, back, ItemComponent, imageLockIcon, imageDropSlot)
COMPONENT(TrialBag, _cell, _count)
COMPONENT(TrialInventory, pockets, belt, backpack, clothes, gear, btnDelete, btnSplit, btnUse, btnClose, btnName, playerName)

Ref<TrialCell> TrialInventory::selected;
static Ref<TrialInventory> Window() { return Find<TrialInventory>(); }

void TrialThing::Show(const Thing& thing)
{
    // Quality indexes both arrays and must lie in 0 to 3; quality 2 gives the mark "epic" and the
    // colour "news".
    static constexpr const char* marks[] = {"", "rare", "epic", "legendary"};
    static constexpr const char* colors[] = {"clear", "good", "news", "gold"};
    imageIcon->SetSprite(SpriteOf(thing.icon));
    imageRarity->SetSprite(SpriteOf(marks[thing.quality]));
    imageRarity->SetColor(ColorOf(colors[thing.quality]));
    frame->SetLine(ColorOf(colors[thing.quality]));
    panelCount->SetActive(thing.amount > 1);
    labelCount->SetText(ToText(thing.amount));
    // Wear is the share that is left: 0.9 gives a nearly full bar in "good", 0.24 a short one in
    // "careful". Zero means the item has no durability, so the bar is hidden.
    imageDurability.Object().SetActive(thing.wear > 0);
    imageDurability->SetFill(thing.wear);
    imageDurability->SetColor(ColorOf(thing.wear > 0.5f ? "good" : "careful"));
    imageSelected->SetActive(cell == TrialInventory::selected);
}
// A second click on the selected cell clears the selection.
void TrialThing::OnPointerClick(Pointer&) { Window()->Select(TrialInventory::selected == cell ? nullptr : cell); }
void TrialThing::OnBeginDrag(Pointer& pointer)
{
    Window()->Select(nullptr);
    Window()->SetDragged(true);
    Rect& rect = *Part<Rect>(Object());
    // The view hangs under the pointer during the drag and would otherwise take the touch meant
    // for the cell below it.
    rect.SetTouchable(false);
    Object().SetParent(&rect.Canvas()->Object());
    Follow(pointer);
}
// Centres the 104 by 104 view on the pointer: at 300, 200 its corner is placed at 248, 148.
void TrialThing::Follow(const Pointer& pointer) { Part<Rect>(Object())->PlaceAt({pointer.position.x - 52, pointer.position.y - 52, 104, 104}); }
void TrialThing::OnEndDrag(Pointer&)
{
    // The view goes home even after a successful drop, because a drop exchanges data between cells
    // and never their views.
    Object().SetParent(&cell.Object());
    Object().SetIndex(2);
    Part<Rect>(Object())->PlaceByParent();
    Part<Rect>(Object())->SetTouchable(true);
    Window()->SetDragged(false);
}

void TrialCell::Show()
{
    // Has to come before the item's Show, which compares this link with the selected cell.
    ItemComponent->cell = this;
    // Locked wins over the contents. The word names two colours, for example "locked" for the fill
    // and "locked-line" for the border.
    const char* look = locked ? "locked" : thing.IsEmpty() ? "empty" : "cell";
    back->SetFill(ColorOf(look));
    back->SetLine(ColorOf(std::string(look) + "-line"));
    imageLockIcon->SetActive(locked);
    ItemComponent.Object().SetActive(!thing.IsEmpty());
    if (!thing.IsEmpty()) ItemComponent->Show(thing);
}
void TrialCell::OnDrop(Pointer& pointer)
{
    Ref<TrialThing> dropped = pointer.dragged ? pointer.dragged->Get<TrialThing>() : nullptr;
    if (!dropped || locked || dropped->cell.Get() == this) return;
    Thing& from = dropped->cell->thing;
    // Equal icons without wear on the dragged item are stacked: 14 wood dropped on 20 leaves 34
    // here and an empty source, with no upper limit. Otherwise the two cells trade contents, so
    // worn tools never merge.
    if (std::string(from.icon) == thing.icon && !from.wear) thing.amount += std::exchange(from, {}).amount;
    else std::swap(from, thing);
    dropped->cell->Show();
    Show();
}

void TrialBag::Fill(const std::vector<Thing>& things, int open)
{
    for (int i = 0; i < _count; i++)
    {
        TrialCell& cell = *CopyTree(*_cell, &Object(), nullptr, nullptr).Get<TrialCell>();
        if (size_t(i) < things.size()) cell.thing = things[size_t(i)];
        // The first open cells are usable and the rest locked; with open at 15, index 15 is the
        // first locked one. Cells past the end of the list stay empty.
        cell.locked = i >= open;
        cell.Show();
        cells.push_back(cell);
    }
}

void TrialInventory::Created()
{
    // The static outlives a window, so it is cleared before Fill shows items that compare their
    // cell with it.
    selected = nullptr;
    pockets->Fill({{"item/wood", 20}, {"item/wood", 14}, {"item/stone", 12}, {"item/fibre", 9}, {"item/berries", 8}, {"item/axe", 1, 0.24f}, {"item/pick", 1, 0.9f}, {"item/bottle-empty", 2}, {"item/meat", 3}}, 10);
    belt->Fill({{"item/bottle-full", 3}, {"item/berries", 8}, {"item/bow", 1, 0.8f, 1}}, 4);
    backpack->Fill({{"item/stone", 20}, {"item/fibre", 20}, {"item/boots", 1, 0.7f, 1}, {"item/pistol", 1, 0.55f, 2}, {"item/trap", 2}, {"item/club", 1, 0.95f, 3}, {"item/wood", 6}}, 15);
    clothes->Fill({{"item/cap", 1, 0.6f}, {"item/jacket", 1, 0.8f, 1}, {"item/trousers", 1, 0.45f}}, 4);
    gear->Fill({{"item/club", 1, 0.72f}, {"item/backpack", 1, 0, 1}, {"item/belt", 1}}, 3);
    playerName->SetText("Mara");
    btnDelete->OnClick.Add(this, &TrialInventory::Delete);
    btnClose->OnClick.Add(this, &TrialInventory::Close);
    btnName->OnClick.Add(this, &TrialInventory::Name);
    Select(nullptr);
}
std::vector<Ref<TrialCell>> TrialInventory::Cells() const
{
    std::vector<Ref<TrialCell>> all;
    for (const Ref<TrialBag>& bag : {pockets, belt, backpack, clothes, gear}) all.insert(all.end(), bag->cells.begin(), bag->cells.end());
    return all;
}
void TrialInventory::Select(Ref<TrialCell> cell)
{
    selected = cell;
    // Touches only the marks instead of showing every item again. A null cell matches nothing, so
    // it clears them all.
    for (const Ref<TrialCell>& each : Cells()) each->ItemComponent->imageSelected->SetActive(cell && each == cell);
    btnUse->SetInteractable(bool(cell));
    btnDelete->SetInteractable(bool(cell));
    btnSplit->SetInteractable(cell && cell->thing.amount > 1);
}
void TrialInventory::SetDragged(bool any)
{
    // Marks only free cells, although OnDrop also accepts an occupied one and then stacks or
    // swaps.
    for (const Ref<TrialCell>& cell : Cells()) cell->imageDropSlot->SetActive(any && !cell->locked && cell->thing.IsEmpty());
}
void TrialInventory::Delete()
{
    if (!selected) return;
    // Select(nullptr) resets the static, so the cell is held here to be emptied afterwards.
    Ref<TrialCell> cell = selected;
    Select(nullptr);
    cell->thing = {};
    cell->Show();
}

}
