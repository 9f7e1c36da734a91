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

template<class Asset> static bool Is(const player::ItemPtr& item) { return item && !item->IsEmpty() && dynamic_cast<const Asset*>(&item->ItemAsset()); }
bool FetchThingsQBehaviour::AreMissed()
{
    const Ref<player::ContainerModel> things = world::PlayerCorp::Things();
    const player::Equipment& worn = The<player::PlayerManager>().Inventory().Equipment();
    constexpr EquipmentSlot Clothes[] = {EquipmentSlot::Head, EquipmentSlot::Body, EquipmentSlot::Legs, EquipmentSlot::Feet};
    return things && std::ranges::any_of(things->GetItems(), Is<player::EquipableItemAsset>) && std::ranges::none_of(Clothes, [&](EquipmentSlot slot) { return Is<player::EquipmentItemAsset>(worn[slot]); });
}
bool FetchThingsQBehaviour::TestStageManager() { return !world::IsIn(world::StageType::Night); }
bool FetchThingsQBehaviour::TestConditions()
{
    int left = 0;
    for (int id = 0; id < Manager().QuestCount(); id++)
        left += !Manager().IsQuestComplete(id);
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
    if (const Ref<SceneObject> body = Goal(); marks.Goal() != body)
        marks.LeadTo(body, "quest-way", "quest-goal", Manager().IsPropsVisible);
    marks.Follow();
}

}
