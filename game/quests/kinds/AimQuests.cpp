#include "game/quests/kinds/AimQuests.h"
#include "game/core/Dependency.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/CollectableManager.h"
#include "game/quests/QuestModel.h"
#include "game/quests/marks/UIArrowTargert.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/world/map/StagePoints.h"

namespace quests {

COMPONENT(SeePlaceQBehaviour, _place)
COMPONENT(FillOrderQBehaviour, _order)
COMPONENT(WinNightQBehaviour, _night)
COMPONENT(HuntQBehaviour)

// ---------------------------------------------------------------- a place

bool SeePlaceQBehaviour::TestConditions()
{
    if (The<save::PlayerDataDb>().GetInt(world::BaseStagePoint::CountKeyOf(_place)) > 0)
    {
        Model->SetCompleted(false);
        return false;
    }
    return IsDue();
}
int SeePlaceQBehaviour::FromLevel() const
{
    const auto* known = world::BaseStageSettings::EntryOf(_place);
    return known ? known->Level : std::numeric_limits<int>::max();
}
void SeePlaceQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (args.Id == int(_place))
        LeaveHomeLocationQBehaviour::OnTrigger(type, args);
}
bool SeePlaceQBehaviour::IsWay(const UIArrowTargert& mark) const
{
    Ref<world::BaseStagePoint> point = mark.Object().GetInParents<world::BaseStagePoint>();
    return point && point->SettingsBase().stageId == _place;
}

// ---------------------------------------------------------------- an order

static bool CanBeFilled(const ICollectable& order)
{
    const std::vector<player::Ingredient>& lines = order.GetModel().GetReceipt();
    for (size_t line = 0; line < lines.size(); line++)
        if (order.GetContainer().GetContainer()[int(line)]->Amount() + player::CountAtHand(lines[line].Item->GetId()) < lines[line].Count)
            return false;
    return true;
}
bool FillOrderQBehaviour::TestConditions()
{
    Ref<ICollectable> order = The<CollectableManager>().GetCollectable(_order);
    if (!order)
        return false;
    const CollectableStatus status = order->GetStatus();
    if (status == CollectableStatus::Completed)
        Model->SetCompleted(false);
    return status == CollectableStatus::Processed || status == CollectableStatus::PendingComplete || (status == CollectableStatus::Started && CanBeFilled(*order));
}
void FillOrderQBehaviour::Begin()
{
    The<CollectableManager>().OnCollectableChange.Add(this, &FillOrderQBehaviour::OnOrderChange);
    InteractFurnitureQBehaviour::Begin();
}
void FillOrderQBehaviour::End()
{
    The<CollectableManager>().OnCollectableChange.Remove(this, &FillOrderQBehaviour::OnOrderChange);
    InteractFurnitureQBehaviour::End();
}
void FillOrderQBehaviour::OnOrderChange(ICollectable& order)
{
    if (order.GetModel().GetId() == _order && order.GetStatus() == CollectableStatus::Completed)
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- a night

bool WinNightQBehaviour::TestConditions()
{
    Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    if (!lift)
        return false;
    const int night = lift->LevelAttribute().CurrentValue();
    if (night > _night)
        Model->SetCompleted(false);
    return night == _night && StartNightQBehaviour::TestConditions() && CanBeFilled(*lift->BunkerModel()->GetElement<interaction::BunkerCollectableInteractionModelElement>()->Collectable());
}

// ---------------------------------------------------------------- a creature

void HuntQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (Model->IsShowed() && std::ranges::find(_aliases, args.PoolId) != _aliases.end())
        KillEnemyQBehaviour::OnTrigger(type, args);
}

}
