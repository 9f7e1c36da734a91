/*
 * Takes health from boards and traps when something is done to them. Boards lose the WorkPower of
 * a work interaction and ignore the rest. A trap knows two cases: work by an actor takes it up
 * through Uninstall, and a DeteriorationInfoElement wears it. The info gets a
 * TrapInteractionInfoElement when the trap was worn, destroyed or taken up.
 */
#include "engine/base/Numbers.h"
#include "game/actors/ActorController.h"
#include "game/core/Dependency.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/things/handlers/ThingHandlers.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace things {

using namespace interaction;
using ui::NotificationHelper;

COMPONENT(DoorBlockerDamageHandler)
COMPONENT(TrapDamageHandler, _deterioration, _uninstallDeterioration)

void DoorBlockerDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    WorkInteractionInfoElement work;
    if (auto* element = model->GetElement<DamageableInteractionModelElement>(); element && info.TryGetElement(work))
        element->Health().ChangeCurrentValue(-work.WorkPower);
}

// ---- traps
void TrapDamageHandler::Damage(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    auto* element = model->GetElement<DamageableInteractionModelElement>();
    // Both elements are asked for here because Uninstall uses them without asking again.
    if (!element || !model->GetElement<ItemAssetProviderInteractionModelElement>())
        return;
    DeteriorationInfoElement wear;
    // Work by an actor goes first, so an info that also carries wear takes the trap up and doesn't
    // apply that wear.
    if (info.HasElement<WorkInteractionInfoElement>() && info.HasElement<ActorTypeInfoElement>())
        return Uninstall(info, model);
    if (!info.TryGetElement(wear))
        return;
    // With a Power of 3 and a _deterioration of 2, the health falls by 6.
    element->Health().ChangeCurrentValue(-wear.Power * _deterioration);
    info.AddElement(TrapInteractionInfoElement{TrapInteractionType::DETERIORATED});
}
void TrapDamageHandler::Uninstall(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    const player::ItemAsset& item = model->GetElement<ItemAssetProviderInteractionModelElement>()->ItemAsset;
    player::HealthAttributive& health = model->GetElement<DamageableInteractionModelElement>()->Health();
    if (Ref<actors::ActorController> who = info.GetElement<ActorTypeInfoElement>().ActorController)
    {
        const player::PropertyFilterSet ofThat(player::PropertyFilterKey::ITEM_ID, item.GetId());
        health.ChangeCurrentValue(-RoundToInt(player::PropertyUtils::RequestLostDurabilityValue(float(_uninstallDeterioration), who->Properties(), ofThat)));
    }
    // Comes before the inventory, so that a trap worn down to nothing isn't handed out as an item.
    if (health.NormalizedValue() <= 0)
    {
        info.AddElement(TrapInteractionInfoElement{TrapInteractionType::DESTROYED});
        return NotificationHelper::PushErrorUI("notify.ui.item_destroy", item.GetLocalizedName());
    }
    // The item gets the share of health that is left, not the points. A result above 0 is taken as
    // no room: the trap stays, and the info gets no element.
    if (The<player::PlayerManager>().Inventory().InstantiateItem(item, 1, health.NormalizedValue(), true) > 0)
        return NotificationHelper::PushInfoUI("notify.ui.no_cell", item.GetLocalizedName());
    info.AddElement(TrapInteractionInfoElement{TrapInteractionType::UNINSTALLED});
    // Comes last, since item and health refer into the model.
    PObject()->Release();
}

}
