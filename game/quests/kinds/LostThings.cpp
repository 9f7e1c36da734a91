/*
 * Leads the player back to the things he left where he fell. AreMissed compares their armour with
 * what he wears and decides whether the task is due, may start and goes on. While it runs,
 * LateUpdate keeps the way marks on the body, and End releases them.
 */
#include "game/quests/kinds/LostThings.h"
#include "game/actors/body/PlayerCorpController.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/quests/QuestsManager.h"
#include "game/world/Here.h"
#include "game/world/PlayerCorp.h"

namespace quests {

using player::EquipmentSlot;

COMPONENT(FetchThingsQBehaviour)

static bool IsUsed(const player::ItemPtr& item) { return !item->IsEmpty() && dynamic_cast<const player::EquipableItemAsset*>(&item->ItemAsset()); }
// He can wear only one of each kind.
static float ArmorIn(const player::ContainerModel& things)
{
    const std::vector<player::ItemPtr> items = things.GetItems();
    float all = 0;
    for (const EquipmentSlot slot : {EquipmentSlot::Head, EquipmentSlot::Body, EquipmentSlot::Legs, EquipmentSlot::Feet})
    {
        // Only the best piece for a slot counts: caps of 3 and 5 add 5, not 8.
        float best = 0;
        for (const player::ItemPtr& item : items)
            if (const auto* piece = dynamic_cast<const player::EquipmentItemAsset*>(&item->ItemAsset()); piece && piece->EquipmentSlot() == slot)
                best = std::max(best, piece->Armor());
        all += best;
    }
    return all;
}
// A cap out of a chest doesn't make up for good armour.
bool FetchThingsQBehaviour::AreMissed()
{
    constexpr float Enough = 0.5f;                       // of the armour that he had
    const Ref<player::ContainerModel> things = world::PlayerCorp::Things();
    if (!things || std::ranges::none_of(things->GetItems(), IsUsed))
        return false;
    const float worn = ArmorIn(The<player::PlayerManager>().Inventory().Equipment());
    // With 10 lost, 4 worn is below 5 and the things are missed, while 5 is enough. Wearing no
    // armour is tested apart, since 0 < 0 would fail when the lost things include none.
    return worn == 0 || worn < ArmorIn(*things) * Enough;
}
bool FetchThingsQBehaviour::TestStageManager() { return !world::IsIn(world::StageType::Night); }
bool FetchThingsQBehaviour::TestConditions()
{
    int left = 0;
    for (int id = 0; id < Manager().QuestCount(); id++)
        left += !Manager().IsQuestComplete(id);
    // The one task left is taken to be this one, so it completes instead of starting.
    if (left == 1)
        Model->SetCompleted(false);
    return left > 1 && AreMissed();
}
Ref<SceneObject> FetchThingsQBehaviour::Goal() const
{
    const Ref<actors::PlayerCorpController> body = Find<actors::PlayerCorpController>();
    return body ? &body.Object() : nullptr;
}
TipWords FetchThingsQBehaviour::Words() const
{
    const Ref<world::StageManager> here = core::Game().StageManager;
    const core::StageIDs place = world::PlayerCorp::Place();
    // If he is already at the place, Main is passed in its stead.
    return {"quest.fetch-things.tip", "", world::PlayerCorp::PlaceName(), true, here && here->StageID() == int(place) ? core::StageIDs::Main : place};
}
void FetchThingsQBehaviour::End()
{
    marks.Release();
    QuestBehaviour::End();
}
void FetchThingsQBehaviour::LateUpdate()
{
    if (!AreMissed())
        return Model->Deactivate();
    // Marks are laid anew only when the body changes, also to or from none.
    if (const Ref<SceneObject> body = Goal(); marks.Goal() != body)
        marks.LeadTo(body, "quest-way", "quest-goal", Manager().IsPropsVisible);
    marks.Follow();
}

}
