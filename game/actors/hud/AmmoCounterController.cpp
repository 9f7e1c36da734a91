/*
 * Hands itself to UIManager when created, shows the ammunition count as text, and lets a debug
 * setting turn a click on it into more ammunition.
 */
#include "game/actors/hud/AmmoCounterController.h"
#include "engine/base/ColorNames.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/DebugSettings.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/UIManager.h"

namespace actors {

COMPONENT(AmmoCounterController, _ammoCountText, _iconImage)

void AmmoCounterController::Created()
{
    if (Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>())
        interface->AmmoCounter = this;
}
void AmmoCounterController::SetCountText(const std::string& value)
{
    _ammoCountText->SetText(value);
    // The text is compared, not a number: exactly "0" gets the warning colour, while an empty text
    // keeps the usual one.
    _ammoCountText->SetColor(ColorOf(value == "0" ? "bad-text" : "text"));
}
void AmmoCounterController::OnPointerClick(Pointer&)
{
    if (!core::DebugSettings::Current().IsGetAmmoByClickEnabled)
        return;
    player::Inventory& inventory = *core::Game().Inventory;
    const player::ItemAsset& ammo = inventory.AmmoInspector().AmmoAsset();
    // An empty asset means there is no ammunition to hand out, so the click then adds nothing.
    if (!player::ItemAsset::IsEmpty(ammo))
        inventory.InstantiateItem(ammo, ammo.GetStackSize(), 1, false);
}

}
