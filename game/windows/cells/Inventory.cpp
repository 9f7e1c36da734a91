/*
 * Stores the cell before raising the event, so that handlers already read the new value.
 */
#include "game/windows/cells/BaseCellComponent.h"

namespace windows {

void Inventory::SetSelected(Ref<BaseCellComponent> value)
{
    _selected = value;
    OnItemSelect.Raise(value);
}
void Inventory::SetDragged(Ref<BaseCellComponent> value)
{
    _dragged = value;
    OnItemDrag.Raise(value);
}

}
