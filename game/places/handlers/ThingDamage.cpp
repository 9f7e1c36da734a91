/*
 * Turns a blow, a repair or a piece of work into a change of a thing's health. Each Damage looks
 * in the info for the elements it understands, changes the health held by the model's element, and
 * leaves the health alone when either is missing. The bunker, walls and traps also write elements
 * back into the same info, so that whoever reads it afterwards learns what came of the blow. A
 * trap has a second path: work done by an actor takes it down and tries to turn it back into an
 * item.
 */
#include "engine/base/Numbers.h"
#include "game/actors/ActorController.h"
#include "game/core/Dependency.h"
#include "game/core/settings/DebugSettings.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/places/handlers/DamageHandlers.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/Here.h"

namespace places {

using namespace interaction;
using player::ActorPropertyType;
using ui::NotificationHelper;

COMPONENT(BunkerDamageHandler)
COMPONENT(ConstructionWallDamageHandler)
COMPONENT(DoorBlockerDamageHandler)
COMPONENT(TrapDamageHandler, _deterioration, _uninstallDeterioration)

void BunkerDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    DamagePowerInfoElement damage;
    HealingInfoElement healing;
    auto* element = model->GetElement<IDamageableInteractionModelElement>();
    // Healing counts only when the info carries no damage; with both, the damage wins. It is
    // handled before the debug switch below, so repairs work with that switch on too.
    if (!info.TryGetElement(damage))
    {
        if (element && info.TryGetElement(healing))
            element->Health().ChangeCurrentValue(healing.RestoreAmount);
        return;
    }
    // The blow is answered with a power of 0 and the health isn't touched.
    if (core::DebugSettings::Current().IsElevatorGodModeEnabled)
        return info.AddElement(DamagePowerInfoElement{0});
    if (!element)
        return;
    // At home a blow leaves at least one point: with 10 health and a power of 25, min(25, 9) takes
    // 9. On any other stage the full 25 is taken.
    element->Health().ChangeCurrentValue(-(world::IsIn(world::StageType::Home) ? std::min(damage.Power, element->Health().CurrentValue() - 1) : damage.Power));
}

void ConstructionWallDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    DamagePowerInfoElement damage;
    auto* element = model->GetElement<DamageableInteractionModelElement>();
    if (!element || !info.TryGetElement(damage))
        return;
    float factor = The<player::PlayerManager>().Properties()[ActorPropertyType::BuildingsDurabilityMaxValueFactor].GetValue();
    // The player's factor scales the blow, not the wall's health: a power of 40 at a factor of 0.5
    // takes 20. The same rounded number goes into the info, so what is told agrees with what was
    // taken.
    int power = RoundToInt(float(damage.Power) * factor);
    element->Health().ChangeCurrentValue(-power);
    info.AddElement(DamagePowerInfoElement{power});
}

void DoorBlockerDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    WorkInteractionInfoElement work;
    // Only work wears a blocker down; a blow that carries just a damage power does nothing here.
    if (auto* element = model->GetElement<DamageableInteractionModelElement>(); element && info.TryGetElement(work))
        element->Health().ChangeCurrentValue(-work.WorkPower);
}

// ---- traps
void TrapDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    auto* element = model->GetElement<DamageableInteractionModelElement>();
    // Uninstall reads both elements without testing them again, so this check has to stay ahead of
    // it.
    if (!element || !model->GetElement<ItemAssetProviderInteractionModelElement>())
        return;
    DeteriorationInfoElement wear;
    // Work that comes with an actor means taking the trap down. It returns at once, so the same
    // info never adds ordinary wear on top.
    if (info.HasElement<WorkInteractionInfoElement>() && info.HasElement<ActorTypeInfoElement>())
        return Uninstall(info, model);
    if (!info.TryGetElement(wear))
        return;
    element->Health().ChangeCurrentValue(-wear.Power * _deterioration);
    info.AddElement(TrapInteractionInfoElement{TrapInteractionType::DETERIORATED});
}
void TrapDamageHandler::Uninstall(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    const player::ItemAsset& item = model->GetElement<ItemAssetProviderInteractionModelElement>()->ItemAsset;
    player::HealthAttributive& health = model->GetElement<DamageableInteractionModelElement>()->Health();
    // Taking it down costs durability, worked out from the actor's own properties for this one
    // item. Without an actor nothing is charged.
    if (Ref<actors::ActorController> who = info.GetElement<ActorTypeInfoElement>().ActorController)
    {
        const player::PropertyFilterSet ofThat(player::PropertyFilterKey::ITEM_ID, item.GetId());
        health.ChangeCurrentValue(-RoundToInt(player::PropertyUtils::RequestLostDurabilityValue(float(_uninstallDeterioration), who->Properties(), ofThat)));
    }
    // Tested after the charge: a trap that the work itself wore out gives no item back.
    if (health.NormalizedValue() <= 0)
    {
        info.AddElement(TrapInteractionInfoElement{TrapInteractionType::DESTROYED});
        return NotificationHelper::PushErrorUI("notify.ui.item_destroy", item.GetLocalizedName());
    }
    // The item takes over the trap's share of health, so 60 of 100 comes back as 0.6. A result
    // above zero is treated as no room: the trap then stays where it is and isn't reported as
    // uninstalled.
    if (The<player::PlayerManager>().Inventory().InstantiateItem(item, 1, health.NormalizedValue(), true) > 0)
        return NotificationHelper::PushInfoUI("notify.ui.no_cell", item.GetLocalizedName());
    info.AddElement(TrapInteractionInfoElement{TrapInteractionType::UNINSTALLED});
    // Comes last, since the trap may only vanish once its item is in the inventory.
    PObject()->Release();
}

}
