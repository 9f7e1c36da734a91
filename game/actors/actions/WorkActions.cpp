#include "game/actors/actions/WorkActions.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/RoomToLie.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/PopFrom.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/IInteractionController.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/interaction/building/Furniture.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/quests/QuestsProxy.h"
#include "game/save/DataBaseManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/hud/WorkProgressController.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/PrefabScatterer.h"

namespace actors {

// ---- by hand
WorkAction::WorkAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType)
    : ActorAction(interactionModule, aaInfo), _workType(workType) {}

bool WorkAction::IsContinuous() const
{
    return _workType == player::WorkAnimationType::InteractUpperContinuous || _workType == player::WorkAnimationType::InteractLowerContinuous;
}
// Only the player sees it.
static Ref<windows::WorkProgressController> ProgressOf(const Ref<Component>& worker)
{
    Ref<PlayerController> player = PlayerController::Current();
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    return interface && player && worker.Get() == player.Get() ? interface->WorkProgress : nullptr;
}
Routine WorkAction::ActionCoroutine()
{
    if (AnimatorController)
        AnimatorController->SetWorkType(_workType);
    if (!IsContinuous())
    {
        co_await ActorAction::ActionCoroutine();
        co_return;
    }
    if (Ref<windows::WorkProgressController> progress = ActionInfo.Interval > 0 ? ProgressOf(Source) : nullptr)
        progress->Begin(ActionInfo.Interval);
    co_await Seconds(ActionInfo.Interval);
    Perform(false);
}
void WorkAction::OnBreak()
{
    if (Ref<windows::WorkProgressController> progress = ProgressOf(Source))
        progress->End();
}

std::shared_ptr<interaction::BaseInteractionInfo> WorkAction::CastWork(player::ToolType toolType)
{
    auto info = Target ? CastTarget(Target, Target.Object().Position()) : nullptr; // it may have gone meanwhile
    if (!info)
        return nullptr;
    info->AddElement(interaction::WorkInteractionInfoElement{GetPower(), toolType});
    info->AddElement(interaction::SoundInfoElement{.SoundEventBody = SoundEventId});
    return info;
}
void WorkAction::Perform(bool)
{
    if (auto info = CastWork(player::ToolType::None))
        Finish(*info);
}
void WorkAction::Finish(interaction::BaseInteractionInfo& info)
{
    _interactionModule->OnInteract(info);
    OnPerformCallback.Raise(*this);
}

void WorkAction::InteractionBegin()
{
    if (Target)
        Target->InteractionController()->OnBeginInteract();
}
void WorkAction::InteractionEnd()
{
    if (Target)
        Target->InteractionController()->OnEndInteract();
}

// ---- with a tool
static const player::ToolItemAsset& ToolOf(const player::ItemPtr& item) { return dynamic_cast<const player::ToolItemAsset&>(item->ItemAsset()); }

ToolWorkAction::ToolWorkAction(Ref<IInteractionModule> interactionModule, player::ItemPtr item)
    : WorkAction(interactionModule, ToolOf(item).WorkActionInfo(), ToolOf(item).WorkType()), Item(std::move(item)) {}

Routine ToolWorkAction::WaitForFinished()
{
    if (!Item->IsBroken())
    {
        co_await NextFrame();
        co_return;
    }
    co_await Seconds(0.5f);
    IsLoopFinished = true;
}
bool ToolWorkAction::AdmitNextLoop() { return WorkAction::AdmitNextLoop() && !Item->IsBroken(); }

// It wears out before anybody hears of the stroke, and also when that meets nothing.
void ToolWorkAction::Perform(bool)
{
    const player::ToolItemAsset& tool = ToolOf(Item);
    auto info = CastWork(tool.ToolType());
    if (!info)
        return;
    info->SourceName = tool.GetElementName();
    if (SharedRandom().Value() < tool.ExtraChance())
        info->AddElement(interaction::CritInfoElement{1});
    info->AddElement(interaction::ItemInfoElement{Item});
    Item->SetDurability(Item->Durability() - Wear(info->Source));
    Finish(*info);
}
int ToolWorkAction::Wear(Ref<Component> source) const
{
    auto* actor = dynamic_cast<ActorController*>(source.Get());
    int deterioration = Item->ItemAsset().Deterioration();
    if (!actor)
        return deterioration;
    const player::PropertyFilterSet filter{{player::PropertyFilterKey::ITEM_ID, Item->ItemAsset().GetId()}, {player::PropertyFilterKey::USE_AS_TOOL, true}};
    return RoundToInt(player::PropertyUtils::RequestLostDurabilityValue(float(deterioration), actor->Properties(), filter));
}

// ---- things that are used
UseItemAction::UseItemAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item)
    : WorkAction(interactionModule, aaInfo, workType), _item(std::move(item)) {}
// The thing is as it was, which nobody sees.
void UseItemAction::OnBreak()
{
    WorkAction::OnBreak();
    if (ProgressOf(Source) && core::Game().InputManager->IsDrugingEnoughToMove()) // else he has begun with something else, or was hurt
        ui::NotificationHelper::PushInfoUI("notify.ui.use_broken");
}
void UseItemAction::Perform(bool)
{
    int id = _item->ItemAsset().GetId();
    _item->ItemAsset().Use(*_item);
    if (const auto& quests = core::Game().Quests)
        quests->PostQuestTrigger(quests::QuestTriggerType::ItemUse, {.Id = id});
}

Routine UseConsumableAction::ActionCoroutine()
{
    Perform(false);
    co_return;
}

// ---- traps
static constexpr float TrapRadius = 0.3f;

InstallAction::InstallAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item)
    : UseItemAction(interactionModule, aaInfo, workType, std::move(item)) {}

static constexpr float TrapWidth = 1.05f;               // metres: nearer to each other two would lie in each other
static bool IsOnTrap(Vector3 place)
{
    return std::ranges::any_of(OverlapSphere(place, TrapWidth, core::Game().FindTerrainLayerMask()), [](const Ref<Collider>& each) {
        return bool(each.Object().GetInParents<interaction::TrapInteractionController>());
    });
}
// What is left of others makes way for a new one.
static void ClearRemains(Vector3 place)
{
    for (const Ref<world::EnviropmentObject>& thing : FindAll<world::EnviropmentObject>())
        if (thing.Object().Tag() == "Spent" && Distance(thing.Object().Position(), place) < TrapWidth)
            thing->Release();
}
// Somebody has to stand there who uses a bench, a chest or the lift.
enum class Before { Nothing, Furniture, Lift };
static Before WhatIsUsedFrom(Vector3 place)
{
    constexpr float Clear = 0.9f;                        // metres
    Before what = Before::Nothing;
    for (const Ref<Collider>& each : OverlapSphere(place, Clear, core::Game().FindTerrainLayerMask()))
    {
        const Ref<PlayerTargetWork> thing = each.Object().Get<PlayerTargetWork>();
        if (!thing || dynamic_cast<PlayerTargetResource*>(thing.Get()) || dynamic_cast<PlayerTargetEnemyCorp*>(thing.Get()) || each.Object().GetInParents<interaction::TrapInteractionController>())
            continue;
        what = std::max(what, each.Object().GetInParents<interaction::BunkerInteractionController>() ? Before::Lift : Before::Furniture);
    }
    return what;
}
// It would stick in a wall, a bench, a bush or a log.
static bool IsInSomething(Vector3 place)
{
    constexpr float Floor = 0.15f, Low = 0.25f, Size = 0.75f; // metres: what it may lie on; how high it is; from its middle to its spikes
    constexpr int Sides = 16;
    const LayerMask standing = WhatStands();
    auto isMet = [&](Vector3 middle, float radius) {
        return std::ranges::any_of(OverlapSphere(middle + Vector3{0, Floor + radius, 0}, radius, standing), [](const Ref<Collider>& each) { return !each.Object().Get<PlayerTargetEnemyCorp>(); });
    };
    for (int side = 0; side < Sides; side++)
        if (isMet(place + Rotation(0, 360.f / Sides * float(side), 0) * Vector3{0, 0, Size - Low}, Low))
            return true;
    return isMet(place, Size);
}
// Nobody lays it through a wall, or out of a door.
static bool IsReached(Vector3 here, Vector3 place)
{
    constexpr float Round = 0.15f;                       // metres more than straight
    const NavigationPath way = FindPath(here, place, false);
    return way.status == PathStatus::Complete && way.Length() < Distance(here, place) + Round;
}
static world::PlacingProblemType WhatForbids(Vector3 here, Vector3 place)
{
    if (IsOnTrap(place) || WhatIsUsedFrom(place) == Before::Lift || IsInSomething(place) || !IsReached(here, place))
        return world::PlacingProblemType::OtherObject;
    Ref<world::PrefabScatterer> scatterer = core::Game().Scatterer;
    return scatterer ? scatterer->TestTerrain(place, TrapRadius, true) : world::PlacingProblemType::OtherObject;
}
// As the picture shows it to whoever stands there: behind a bench nobody would see it, or could touch it.
static bool IsBehindFurniture(Vector3 place)
{
    constexpr float Low = 0.1f, Size = 0.7f, Near = 3;   // metres
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return false;
    const Vector3 look = camera.Object().Forward(), nearest = Normalized(Vector3{-look.x, 0, -look.z}) * Size;
    auto isBehind = [&](float turn) {
        const Ray sight{place + Vector3{0, Low, 0} + Rotation(0, turn, 0) * nearest, -look};
        return std::ranges::any_of(RaycastAll(sight, Near, core::Game().FindTerrainLayerMask()), [](const RayHit& hit) { return bool(hit.collider.Object().GetInParents<interaction::BrickFurniture>()); });
    };
    return std::ranges::any_of(std::array{0.f, -45.f, 45.f, -90.f, 90.f}, isBehind);
}
// Where one sees it, and as near as can be to where he looks: whoever stands at a box has no room right there, and perhaps only beside him. Behind him it lies
// only where there is no room before him. In a house full of furniture it may lie where one doesn't see it well, or in the way of whoever works there.
Vector3 InstallAction::GetInstallPosition() const
{
    const Vector3 here = Source.Object().Position(), ahead = Source.Object().Forward() * ActionInfo.Distance;
    std::vector<Vector3> places;
    for (float steps : {1.f, 1.8f, 2.5f})
        for (float turn : {0, 25, -25, 50, -50, 75, -75, 100, -100, 125, -125, 150, -150, 180}) // degrees
            places.push_back(here + Rotation(0, turn, 0) * ahead * steps);
    std::ranges::stable_sort(places, {}, [&](Vector3 place) { return std::pair(Dot(place - here, ahead) < 0, Distance(place, here + ahead)); });
    std::optional<Vector3> makeshift;
    for (const Vector3 place : places)
    {
        if (WhatForbids(here, place) != world::PlacingProblemType::None)
            continue;
        if (WhatIsUsedFrom(place) == Before::Nothing && !IsBehindFurniture(place))
            return place;
        makeshift = makeshift.value_or(place);
    }
    return makeshift.value_or(here + ahead);
}
InstallAction::Side InstallAction::GetInstallSide() const
{
    constexpr float Straight = 0.75f, Back = -0.4f;      // of what lies right ahead
    const Vector3 way = GetInstallPosition() - Source.Object().Position();
    const float ahead = Dot(Normalized(Vector3{way.x, 0, way.z}), Source.Object().Forward());
    return ahead > Straight ? Side::Ahead : ahead > Back ? Side::Beside : Side::Behind;
}

bool InstallAction::CanStartAction() const
{
    const world::PlacingProblemType problem = WhatForbids(Source.Object().Position(), GetInstallPosition());
    if (problem == world::PlacingProblemType::None)
        return true;
    ui::NotificationHelper::PushInfoUI(problem == world::PlacingProblemType::Water ? "notify.ui.wrong_place" : "notify.ui.no_room_around", _item->ItemAsset().GetLocalizedName());
    return false;
}
void InstallAction::Perform(bool)
{
    auto& trap = dynamic_cast<const player::TrapItemAsset&>(_item->ItemAsset());
    Ref<world::EnviropmentManager> enviropment = core::Game().Enviropment;
    if (!enviropment || !trap.TrapPrefab())
        return;
    ClearRemains(place);
    core::PoolIdentifierWithParams id(core::StringPoolIdentifier(trap.TrapPrefab()->Name()), {save::DataBaseManager::FloatToString(_item->DurabilityNormalized())});
    if (enviropment->PlacePrefabWithTerrainTest(id, place, Source.Object().Rotation()))
        The<player::PlayerManager>().TakeOne(*_item);
}
void InstallAction::InteractionBegin()
{
    UseItemAction::InteractionBegin();
    place = GetInstallPosition();
    const Vector3 way = place - Source.Object().Position();
    Source.Object().SetRotation(LookRotation({way.x, 0, way.z})); // there may have been no room straight ahead
    mark = core::PopFrom<core::DecalsPool, core::Decal>("begun-mark", place);
}
void InstallAction::InteractionEnd()
{
    UseItemAction::InteractionEnd();
    if (mark && mark->IsPopped())
        mark->Release();
    mark = nullptr;
}

// ---- bottles
TransmuteItemAction::TransmuteItemAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item,
                                         const player::ItemAsset& destItemAsset)
    : UseItemAction(interactionModule, aaInfo, workType, std::move(item)), _destItemAsset(destItemAsset) {}

bool TransmuteItemAction::CanStartAction() const
{
    Ref<world::GeneralStageManager> stage = core::Game().GetStage<world::GeneralStageManager>();
    return stage && stage->StageType() != world::StageType::Home && UseItemAction::CanStartAction();
}

// The last one of a stack leaves its cell to what it becomes.
bool TransmuteItemAction::Exchange()
{
    player::Inventory& things = *core::Game().Inventory;
    if (things.InstantiateItem(_destItemAsset, 1, 1, true) == 0)
    {
        if (_item)
            _item->SetAmount(_item->Amount() - 1);
        return true;
    }
    const std::vector<player::ContainerModel*> places = things.GetInventoryContainers(&_destItemAsset, false);
    if (!_item || _item->Amount() != 1 || std::ranges::none_of(places, [this](player::ContainerModel* each) { return each->GetCell(*_item) >= 0; }))
        return false;
    _item->SetAmount(0);
    return things.InstantiateItem(_destItemAsset, 1, 1, true) == 0;
}
void TransmuteItemAction::Perform(bool)
{
    static constexpr int fullBottle = 10101;
    if (!Exchange())
        return ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    auto& player = The<player::PlayerManager>();
    if (_destItemAsset.GetId() == fullBottle)
        player.IssueExperience(1);
    if (player.Controller())
        ui::NotificationHelper::PushItemNotify(&player.Controller().Object(), "notify.inworld.item", 1, _destItemAsset.GetNameKey(), player::CountAtHand(_destItemAsset.GetId()));
}

}
