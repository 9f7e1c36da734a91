#include "game/quests/kinds/AimQuests.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/config/balance/Collectable.h"
#include "game/core/Dependency.h"
#include "game/interaction/things/RadioInteractionController.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/CollectableManager.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/LostThings.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Prey.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/marks/QuestTip.h"
#include "game/run/GameEngine.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/Here.h"
#include "game/world/PlayerCorp.h"
#include "game/world/map/StagePoints.h"

namespace quests {

COMPONENT(SeePlaceQBehaviour, _place, _errandLocalizationKey)
COMPONENT(FillOrderQBehaviour, _order, _workLocalizationKey, _readyLocalizationKey)
COMPONENT(WinNightQBehaviour, _fromNight, _night)
COMPONENT(HuntQBehaviour, _places)

// ---------------------------------------------------------------- a place

// The rarest that he can gather there, or what its boxes are known for. Nobody goes that far for stones.
static const player::ItemAsset* BestOf(core::StageIDs place)
{
    const player::ItemAsset* best = nullptr;
    for (const Ref<actors::PlayerTargetResource>& each : FindAll<actors::PlayerTargetResource>())
        if (const player::ItemAsset* gives = each->IsSelectable() && actors::HasToolFor(*each) ? actors::WhatItGives(*each) : nullptr; gives && HasCertainPlace(*gives) && (!best || gives->GetLevel() > best->GetLevel()))
            best = gives;
    return best ? best : KnownFor(place);
}
// He fell there, and left what he had gathered, or had no room for any: he comes back for that, unless he lets it lie for long.
bool SeePlaceQBehaviour::HasToComeBack() const
{
    constexpr double Patience = 1800;                    // seconds
    const Ref<player::ContainerModel> things = world::PlayerCorp::LiesIn(_place) ? world::PlayerCorp::Things() : nullptr;
    return (hadNoRoom || (things && !things->IsEmpty())) && UnscaledTime() - wasThereAt < Patience;
}
bool SeePlaceQBehaviour::HasToUnload() const { return hadNoRoom && !HasRoomFor(*taken); }
// Before he sets out he comes by what it takes.
static Advice ToolForErrand(const QuestModel& errand, core::StageIDs place)
{
    const player::ItemAsset* known = errand.IsErrand && !IsHere(place) ? KnownFor(place) : nullptr;
    return known ? ToolFor(*known) : Advice();
}
core::StageIDs SeePlaceQBehaviour::GoalOnMap() const
{
    if (HasToUnload() && CountLeft() > 0)
        return AtHome();
    const core::StageIDs toTool = ToolForErrand(*Model, _place).Place;
    return toTool == core::StageIDs::Main ? _place : toTool;
}
int SeePlaceQBehaviour::Wanted() const
{
    constexpr int First = 30, More = 10, Most = 60;      // of errands
    return Model->IsErrand ? std::min(First + More * Manager().ErrandRounds(), Most) : Enough;
}
bool SeePlaceQBehaviour::IsNeedless() const
{
    const player::ItemAsset* known = KnownFor(_place);
    return known && player::CountOwned(known->GetId()) >= Wanted();
}
// Whoever has some of it reads where.
static std::string SayStored(const player::ItemAsset& thing)
{
    constexpr player::ContainerType Boxes[] = {player::ContainerType::Storage};
    int count = 0;
    for (const player::ItemPtr& item : core::Game().Inventory->FindItems([&thing](const player::InventoryItem& each) { return &each.ItemAsset() == &thing; }, Boxes))
        count += item->Amount();
    return count > 1 ? ". " + Format(ui::Localization::Get("quest.errand.stored"), count) : "";
}
int SeePlaceQBehaviour::CountLeft() const
{
    const save::Whereabouts& player = The<save::Whereabouts>();
    if (!Model->IsShowed() && !Model->IsErrand)
        return 0;
    if (player.Place() != _place || player.Destination() != _place)
        return Model->IsErrand || HasToComeBack() ? left.value_or(Wanted()) : 0;
    wasThereAt = UnscaledTime();
    if (!IsHere(_place) || !actors::PlayerController::Current())
        return left.value_or(Wanted());                  // he is about to see it
    if (!taken)
        taken = BestOf(_place);
    const int has = taken ? player::CountAtHand(taken->GetId()) : 0;
    had = std::min(had, has);
    const int lacking = had + Wanted() - has;
    hadNoRoom = taken && lacking >= Wanted() && !HasRoomFor(*taken); // else his bags are full of it
    left = hadNoRoom || (taken && !AllWith({{taken, 1}}).empty()) ? lacking : 0;
    return *left;
}
// What the place is known for, and which tool gets it out, unless he carries one.
static std::string SayMissingTool(core::StageIDs place)
{
    const player::ItemAsset* best = KnownFor(place);
    const player::ToolItemAsset* tool = best ? MissingToolFor(*best) : nullptr;
    return tool ? ". " + Format(ui::Localization::Get("quest.tool_for"), ui::SpellInside(best->GetNameKey(), 2), tool->GetLocalizedName()) : "";
}
bool SeePlaceQBehaviour::TestStageManager() { return IsHere(_place) || LeaveHomeLocationQBehaviour::TestStageManager(); }
TipWords SeePlaceQBehaviour::Words() const
{
    const bool isThere = IsHere(_place);
    const int count = Object().ActiveSelf() || !isThere ? CountLeft() : 0;
    if (const Advice tool = ToolForErrand(*Model, _place); !tool.Line.empty())
        return {"quest.errand.tool", tool.Line, ui::SpellAmount(KnownFor(_place)->GetNameKey(), count), tool.IsReady, tool.Place, {}, tool.IsNow, tool.Bench, tool.IsInTheMaking};
    if (const player::ItemAsset* known = Model->IsErrand && !taken && !isThere ? KnownFor(_place) : nullptr)
    {
        const std::string what = ui::SpellAmount(known->GetNameKey(), count), stored = SayStored(*known);
        if (!stored.empty())
            return {.Key = "quest.errand.tool", .Changing = stored + ". " + SayPlace(_place), .About = what, .Place = _place, .IsNow = true};
        return {.Key = _errandLocalizationKey, .About = what, .Place = _place, .IsNow = true};
    }
    if (count <= 0 || !taken)
    {
        TipWords words = LeaveHomeLocationQBehaviour::Words();
        if (Object().ActiveSelf())
            words.Changing = SayMissingTool(_place);
        return words;
    }
    const std::string what = ui::SpellAmount(taken->GetNameKey(), count);
    if (!isThere && HasToUnload())
        return {.Key = "quest.take_along.later", .Changing = ui::Localization::Get("quest.full"), .About = what, .Place = AtHome(), .IsNow = true};
    if (!isThere)
        return {.Key = "quest.take_along.later", .Changing = SayPlace(_place), .About = what, .Place = _place, .IsNow = true};
    return {.Key = HasRoomFor(*taken) ? "quest.take_along" : "quest.no_room", .Changing = SayMissingTool(_place), .About = what, .Missing = {{taken, count}}, .IsNow = true};
}
bool SeePlaceQBehaviour::TestConditions()
{
    if (The<save::PlayerDataDb>().GetInt(world::BaseStagePoint::CountKeyOf(_place)) > 0 && CountLeft() <= 0)
    {
        Model->SetCompleted(false);
        return false;
    }
    return IsDue() && (!Manager().IsGoingOn() || Manager().IsGoingOnWith(*Model)) && ToolForErrand(*Model, _place).Line.empty();
}
int SeePlaceQBehaviour::FromLevel() const
{
    const auto* known = world::BaseStageSettings::EntryOf(_place);
    return known ? known->Level : std::numeric_limits<int>::max();
}
void SeePlaceQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    const bool isThere = type == QuestTriggerType::EnterLocation && args.Id == int(_place);
    const bool takesSome = (type == QuestTriggerType::GeatherResource || type == QuestTriggerType::GameObjectInteract) && IsHere(_place);
    if ((isThere || (takesSome && Object().ActiveSelf())) && CountLeft() <= 0)
        Model->SetCompleted(false);
}

void SeePlaceQBehaviour::Update()
{
    LeaveHomeLocationQBehaviour::Update();
    if (left && *left <= 0 && IsHere(_place))
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- an order

static Ref<ICollectable> Find(int order) { return The<CollectableManager>().GetCollectable(order); }
bool FillOrderQBehaviour::IsDue() const { return The<CollectableManager>().GetCollectableStatus(_order) != CollectableStatus::None; }
bool FillOrderQBehaviour::TestConditions()
{
    Ref<ICollectable> order = Find(_order);
    if (!order)
        return false;
    const CollectableStatus status = order->GetStatus();
    if (status == CollectableStatus::Completed && interaction::RadioInteractionModelElement::WasOn())
    {
        Model->SetCompleted(false);
        return false;
    }
    return status >= CollectableStatus::PendingComplete || (status == CollectableStatus::Started && MissingFor(*order).empty() && !Manager().IsAgainstAwaited(*Model));
}
std::vector<player::Ingredient> FillOrderQBehaviour::Spends() const
{
    const Ref<ICollectable> order = Find(_order);
    return order && order->GetStatus() < CollectableStatus::PendingComplete ? StillTaken(*order) : std::vector<player::Ingredient>{};
}
// Whoever has just completed it has a look at what he gets, before he goes on with anything else.
bool FillOrderQBehaviour::IsReady()
{
    const CollectableStatus status = The<CollectableManager>().GetCollectableStatus(_order);
    return world::IsIn(world::StageType::Home) && (status == CollectableStatus::Completed || (status == CollectableStatus::PendingComplete && !Manager().IsAtOther(*Model)));
}
bool FillOrderQBehaviour::IsBegun() const
{
    const Ref<ICollectable> order = Find(_order);
    return order && HasSomeOf(*order);
}
std::string FillOrderQBehaviour::Subject() const
{
    const Ref<ICollectable> order = Find(_order);
    return order ? ui::Localization::Get(order->GetModel().GetData().getNameKey()) : "";
}
// In minutes.
static std::string SayTimeLeft(const ICollectable& order) { return ToText(order.GetProcessTimer() ? int(std::ceil(order.GetProcessTimer()->LoopRest().TotalMinutes())) : 0); }
std::string FillOrderQBehaviour::SayWhatIsMade() const
{
    const Ref<ICollectable> order = Find(_order);
    return order && order->GetStatus() == CollectableStatus::Processed ? Format(ui::Localization::Get(_workLocalizationKey), SayTimeLeft(*order)) : QuestBehaviour::SayWhatIsMade();
}
TipWords FillOrderQBehaviour::Words() const
{
    TipWords words = InteractFurnitureQBehaviour::Words();
    Ref<ICollectable> order = Find(_order);
    if (!order)
        return words;
    words.Place = AtHome();
    if (order->GetStatus() == CollectableStatus::Processed)
    {
        words.Key = _workLocalizationKey;
        words.Changing = SayTimeLeft(*order);
        words.Bench = TrackingTransform();
        words.IsInTheMaking = true;
    }
    else if (order->GetStatus() >= CollectableStatus::PendingComplete)
        words.Key = _readyLocalizationKey;
    else
    {
        const std::vector<player::Ingredient> missing = MissingFor(*order);
        const Advice advice = AdviceOn(missing);
        words.Changing = ui::SpellList(SpellEach(missing)) + advice.Line;
        if (!missing.empty())
            words.Place = advice.Place;
        words.IsNow = advice.IsNow;
        words.Bench = advice.Bench;
        words.IsInTheMaking = advice.IsInTheMaking;
        words.Missing = missing;
        if (IsWaitingHere() && missing.empty())
            words.Key = "quest.parts_ready", words.About = Subject();
    }
    return words;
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
    if (order.GetModel().GetId() == _order && (order.GetStatus() == CollectableStatus::Completed || order.GetStatus() == CollectableStatus::Processed))
        Model->Deactivate();
}
void FillOrderQBehaviour::Update()
{
    InteractFurnitureQBehaviour::Update();
    if (The<CollectableManager>().GetCollectableStatus(_order) == CollectableStatus::Completed && interaction::RadioInteractionModelElement::WasOn())
        Model->SetCompleted(false);
}

// ---------------------------------------------------------------- a night

static int NextNight()
{
    Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    return lift ? lift->LevelAttribute().CurrentValue() : 0;
}
bool WinNightQBehaviour::IsDue() const { return StartNightQBehaviour::IsDue() && NextNight() >= _fromNight && NextNight() <= _night; }
bool WinNightQBehaviour::TestConditions()
{
    if (NextNight() > _night)
        Model->SetCompleted(false);
    return HasAll() && IsItsTurn();
}
bool WinNightQBehaviour::HasAll() { return IsDue() && StartNightQBehaviour::TestConditions() && MissingFor(OrderOf(*The<run::GameEngine>().BunkerManager())).empty() && !Manager().IsAgainstAwaited(*Model); }
// Whoever has loaded the lift wants it, unless he has come to do something else. Before that, what he is at is done first; the lift's button shows that it is ready.
bool WinNightQBehaviour::IsItsTurn() const
{
    const bool isLoaded = StillTaken(OrderOf(*The<run::GameEngine>().BunkerManager())).empty();
    return isLoaded ? !Manager().IsAboutToDoOther(*Model) : !Manager().IsAtOther(*Model);
}
// Other tasks would spend what was gathered for it.
bool WinNightQBehaviour::IsReady() { return world::IsIn(world::StageType::Home) && HasAll() && IsItsTurn() && !FetchThingsQBehaviour::AreMissed(); }
// He has spent some of it.
void WinNightQBehaviour::Update()
{
    StartNightQBehaviour::Update();
    if (!MissingFor(OrderOf(*The<run::GameEngine>().BunkerManager())).empty())
        Model->Deactivate();
}
TipWords WinNightQBehaviour::Words() const
{
    TipWords words = StartNightQBehaviour::Words();
    if (words.Key == QuestBehaviour::Words().Key && Object().ActiveSelf() && NextNight() < _night)
        words.Key = "quest.night.tip";
    return words;
}

// ---------------------------------------------------------------- a creature

// Each kind is called like its creatures, without their tier: "boar" stands for boar-1 to boar-5.
void HuntQBehaviour::Created()
{
    constexpr int Tiers = 5;
    KillEnemyQBehaviour::Created();
    for (const core::IPoolIdentifier& kind : std::exchange(_aliases, {}))
        for (int tier = 1; tier <= Tiers; tier++)
            _aliases.push_back(core::StringPoolIdentifier(Format("{0}-{1}", kind.ToString(), tier)));
}
bool HuntQBehaviour::IsHere() const
{
    const Ref<world::StageManager> stage = core::Game().StageManager;
    return _places.empty() || (stage && std::ranges::find(_places, core::StageIDs(stage->StageID())) != _places.end());
}
core::StageIDs HuntQBehaviour::Where() const
{
    constexpr double Interval = 2;                       // seconds
    if (const double now = UnscaledTime(); !lookedAt || now < *lookedAt || now > *lookedAt + Interval)
    {
        const bool isEmpty = IsEmptyOf(where, _aliases), isTold = Manager().Tip().Speaker.Get() == this;
        lookedAt = now;
        where = BestPlace([this](const Place& place) {
            const core::StageIDs stage = core::StageIDs(place.StageId);
            const bool isOne = _places.empty() || std::ranges::find(_places, stage) != _places.end();
            const float worth = stage == Manager().LedTo() ? 0.4f : 1; // he has just been there: another one may be further away
            return isOne && CountIn(place, _aliases) > 0 ? worth : 0;
        }, isTold && !isEmpty ? where : core::StageIDs::Main);
    }
    return where;
}
bool HuntQBehaviour::IsNeedless() const { return Manager().HasMetLately(_aliases); }
bool HuntQBehaviour::IsDue() const { return KillEnemyQBehaviour::IsDue() && !Manager().IsAtRest() && (TrackingTransform() || Where() != core::StageIDs::Main); }
TipWords HuntQBehaviour::Words() const
{
    TipWords words = KillEnemyQBehaviour::Words();
    if (Object().ActiveSelf() || Where() == core::StageIDs::Main)
        return words;
    const bool isEmpty = IsEmptyOf(Where(), _aliases);
    return {.Key = "quest.hunt", .Changing = SayPlace(Where(), isEmpty), .About = ui::Localization::Get(TipKey()), .Place = isEmpty ? core::StageIDs::Main : Where()};
}
void HuntQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    const bool isTold = Model->IsShowed() || Manager().Tip().Speaker.Get() == this;
    if (type != QuestTriggerType::EnemyKill || std::ranges::find(_aliases, args.PoolId) == _aliases.end())
        return;
    hasMetOne = hasMetOne || IsHere() || player::BunkerManager::AreNightsOver();
    if (!isTold && (_isAgain || !IsHere()))
        return;
    if (isTold && !Model->IsActive)                      // he met one on his way there
        Reward();
    Model->SetCompleted(false);
}
bool HuntQBehaviour::TestConditions()
{
    if (_isAgain && hasMetOne && KillEnemyQBehaviour::IsDue() && !Model->IsShowed() && IsNeedless())
    {
        Model->SetCompleted(false);
        return false;
    }
    return IsDue() && (!Manager().IsGoingOn() || Manager().IsGoingOnWith(*Model));
}

}
