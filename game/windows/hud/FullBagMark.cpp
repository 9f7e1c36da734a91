/*
 * Turns the mark on or off when the inventory reports an updated item, and lets it shrink from
 * double size as it appears.
 */
#include "game/windows/hud/FullBagMark.h"
#include "engine/canvas/Canvas.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/Inventory.h"

namespace windows {

COMPONENT(FullBagMark, _mark)

void FullBagMark::Enabled()
{
    if (!core::Game().Inventory)
        return;
    core::Game().Inventory->OnItemUpdatedtedEvent.Add(this, &FullBagMark::Refresh);
    Refresh();
}
void FullBagMark::Disabled()
{
    if (core::Game().Inventory)
        core::Game().Inventory->OnItemUpdatedtedEvent.Remove(this, &FullBagMark::Refresh);
}
void FullBagMark::Refresh()
{
    const bool isFull = core::Game().Inventory->IsFull();
    // Only a bag that has just become full plays this; further updates while the mark is up don't
    // repeat it.
    if (isFull && !_mark->IsActive())
        Animate(Part<Rect>(*_mark), &Rect::SetScale, 2, 1, 0.4f).SetEase(Ease::Out);
    _mark->SetActive(isFull);
}

}
