#include "game/actors/Gathering.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/Watchers.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/modules/WorkInteractionModule.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/containers/Wear.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/SimpleItems.h"
#include "game/player/items/UsableItems.h"
#include "game/quests/QuestsProxy.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/hud/RadarController.h"
#include "game/world/AutoWorkStageComponent.h"
#include "game/world/Here.h"
#include "game/world/enemies/EnemyManager.h"

namespace actors {

using core::Game;
using player::Ingredient;
using player::ItemAsset;
using ui::NotificationHelper;

Vector3 Gathering::Here() const { return he.Object().Position(); }
bool Gathering::IsWalking() const { return he.MovementModule()->IsMoving(); }

static constexpr const char *NoSpace = "notify.ui.auto_harvest_problem.no_space", *Plenty = "notify.ui.auto_harvest_problem.plenty";

// ---- past those who would notice him
// He forgets nobody who leaves the radar when he turns away: else he would turn back at once.
std::vector<Watcher> Gathering::Watchers() const
{
    constexpr float Wary = 1;                            // metres more than they see
    const Ref<world::EnemyManager> foes = Game().Enemys;
    std::vector<Watcher> watchers;
    for (const Ref<world::Spawn>& each : foes ? foes->Spawns() : std::vector<Ref<world::Spawn>>())
        if (auto* foe = each ? dynamic_cast<EnemyController*>(each->Controller().Get()) : nullptr; foe && foe->IsHunting() && !foe->Target())
            if (IsOnRadar(foe->Object()) || std::ranges::find(_knownFoes, each) != _knownFoes.end())
                watchers.push_back({foe->Object().Position(), foe->OverviewDistance() + Wary});
    return watchers;
}
bool Gathering::IsOnRadar(const SceneObject& thing) const { return Distance(thing.Position(), Here()) < windows::RadarController::Range; }
void Gathering::RememberFoes()
{
    for (const Ref<world::Spawn>& each : Game().Enemys ? Game().Enemys->Spawns() : std::vector<Ref<world::Spawn>>())
        if (each && IsOnRadar(each.Object()) && std::ranges::find(_knownFoes, each) == _knownFoes.end())
            _knownFoes.push_back(each);
}
static bool IsGuarded(std::span<const Watcher> watchers, Vector3 here, const IWorkTarget& thing)
{
    constexpr float There = 4;                           // metres: a few steps from where he stands already
    const Vector3 there = thing.Transform()->Position();
    return Distance(here, there) > There && IsWatched(watchers, here, there);
}
bool Gathering::IsGuarded(const IWorkTarget& thing) const { return actors::IsGuarded(Watchers(), Here(), thing); }

// ---- what he would rather gather
// What his task lacks first; none: nothing that is gathered.
static Ingredient WhatTaskLacks()
{
    const quests::Lack lack = Game().Quests ? Game().Quests->Lacks() : quests::Lack();
    return lack.Next == quests::Lack::Step::Gather ? lack.Part : Ingredient();
}
static bool IsAmong(const std::vector<Ingredient>& things, const ItemAsset* item) { return std::ranges::find(things, item, &Ingredient::Item) != things.end(); }
static bool HasPlenty(const ItemAsset& item)
{
    constexpr int Stacks = 2;
    return player::CountAtHand(item.GetId()) >= Stacks * item.GetStackSize();
}
// What breaks is missed when his task needs it.
static bool IsToolSpared(const IWorkTarget& thing, const Ingredient& lacking)
{
    if (thing.ToolType() == player::ToolType::None || lacking.Item == WhatItGives(thing))
        return false;
    auto isSound = [&thing](const player::InventoryItem& item) {
        auto* tool = dynamic_cast<const player::ToolItemAsset*>(&item.ItemAsset());
        return tool && tool->ToolType() == thing.ToolType() && item.DurabilityNormalized() > player::NearlyBroken;
    };
    return !Game().Inventory->ToolsInspector().HasCompatableItem(isSound);
}
static constexpr int Stroke = 4;                         // pieces at most
// The last free place in his bags is for what his task lacks. None: there are others, or none is needed.
static const ItemAsset* LastPlaceIsFor(const ItemAsset& other, const Ingredient& lacking)
{
    if (!lacking.Item || lacking.Item == &other || player::RoomBeside(other) >= Stroke || player::CountFreePlaces(other) != 1)
        return nullptr;
    return player::RoomBeside(*lacking.Item) < lacking.Count ? lacking.Item : nullptr;
}
static bool IsPlaceKeptFrom(const IWorkTarget& thing, const Ingredient& lacking)
{
    const ItemAsset* gives = WhatItGives(thing);
    return gives && LastPlaceIsFor(*gives, lacking);
}
static std::vector<Ref<IWorkTarget>> AllToGather(Vector3 here)
{
    const Ref<world::AutoWorkStageComponent> place = world::StageComponentHere<world::AutoWorkStageComponent>();
    return place ? place->NearestFirst(here) : std::vector<Ref<IWorkTarget>>();
}
// What he has plenty of is for his task, or for whoever began with it or insists.
std::vector<Ref<IWorkTarget>> Gathering::AllFor(const Ingredient& lacking) const
{
    auto isTooMuch = [&](const ItemAsset& gives) { return !_takesPlenty && &gives != _kind.gives && lacking.Item != &gives && HasPlenty(gives); };
    std::vector<Ref<IWorkTarget>> all = AllToGather(Here());
    std::erase_if(all, [&](const Ref<IWorkTarget>& thing) { return !CanHarvest(*thing) || IsToolSpared(*thing, lacking) || IsPlaceKeptFrom(*thing, lacking) || isTooMuch(*WhatItGives(*thing)); });
    return all;
}
// The nearest that his bags are too full for.
static Ref<IWorkTarget> FindWithoutRoom(std::span<const Watcher> watchers, Vector3 here, const std::function<bool(const ItemAsset&)>& isWanted)
{
    for (const Ref<IWorkTarget>& thing : AllToGather(here))
        if (thing->IsSelectable() && HasToolFor(*thing) && !HasRoomFor(*thing) && isWanted(*WhatItGives(*thing)) && !IsGuarded(watchers, here, *thing))
            return thing;
    return nullptr;
}
static bool IsAny(const ItemAsset&) { return true; }
// Nobody crosses the place for the few things that still find room while his bags are too full for what lies around him.
static bool IsOnlyRestFar(std::span<const Watcher> watchers, Vector3 here, const IWorkTarget& next)
{
    constexpr float Far = 15;                            // metres
    const float way = Distance(here, next.Transform()->Position());
    const Ref<IWorkTarget> left = way > Far ? FindWithoutRoom(watchers, here, IsAny) : nullptr;
    return left && Distance(here, left->Transform()->Position()) < way;
}
// What his task lacks comes first, wherever it lies. Of the rest he goes so many metres farther for more of the same, for anything but what he has plenty of, and with
// few places left for what lies in his bags already.
static float Reluctance(const ItemAsset& gives, bool isSame, const Ingredient& lacking)
{
    constexpr float Unasked = 1000, Other = 4, Plenty = 24, NewPlace = 10;
    constexpr int Few = 3;                               // places
    if (lacking.Item == &gives)
        return 0;
    return Unasked + (isSame ? 0 : HasPlenty(gives) ? Plenty : Other) + (player::RoomBeside(gives) > 0 || player::CountFreePlaces(gives) > Few ? 0 : NewPlace);
}
// None: all that is left is guarded, or he has no room for more of what his task lacks.
Ref<IWorkTarget> Gathering::FindNext() const
{
    const Vector3 here = Here();
    const std::vector<Watcher> watchers = Watchers();
    const Ingredient lacking = WhatTaskLacks();
    std::vector<std::pair<float, Ref<IWorkTarget>>> all;
    for (const Ref<IWorkTarget>& thing : AllFor(lacking))
        all.push_back({Distance(here, thing->Transform()->Position()) + Reluctance(*WhatItGives(*thing), IsSame(*thing), lacking), thing});
    std::ranges::stable_sort(all, {}, &std::pair<float, Ref<IWorkTarget>>::first);
    const auto next = std::ranges::find_if(all, [&](const auto& each) { return !actors::IsGuarded(watchers, here, *each.second); });
    if (next == all.end() || lacking.Item == WhatItGives(*next->second))
        return next == all.end() ? nullptr : next->second;
    const bool isFullOfLacking = _begun && !HasRoomFor(*_begun) && lacking.Item == WhatItGives(*_begun);
    return isFullOfLacking || IsOnlyRestFar(watchers, here, *next->second) ? nullptr : next->second;
}
bool Gathering::CanBeLeftTo(const IWorkTarget& thing) const { return CanHarvest(thing) && !IsGuarded(thing); }
// A stroke ends by itself when there is nothing more to strike.
bool Gathering::GoesOnWithBegun() const
{
    const Ingredient lacking = WhatTaskLacks();
    return (he.ActionController()->IsActing() || CanBeLeftTo(*_begun)) && !IsToolSpared(*_begun, lacking) && !IsPlaceKeptFrom(*_begun, lacking);
}
// He doesn't weigh that in each frame, but before each stroke.
bool Gathering::HasToLeaveBegun()
{
    constexpr double Pause = 0.2;                        // seconds
    const bool isBusy = IsWalking() || he.ActionController()->IsActing();
    if (!_begun || he.Target() != _begun || (isBusy && Time() < _weighedAt + Pause))
        return false;
    _weighedAt = Time();
    return !GoesOnWithBegun();
}

// ---- while he gathers
// What he has begun he ends first, unless that was for his task, which now has enough of it.
void Gathering::GoOn()
{
    RememberFoes();
    const Ingredient lacking = WhatTaskLacks();
    auto isEnough = [&](const ItemAsset* gives) { return gives && gives == _lacked && lacking.Item != gives; };
    if (!_begun || !GoesOnWithBegun() || isEnough(WhatItGives(*_begun)))
        _begun = FindNext();
    if (_begun && lacking.Item == WhatItGives(*_begun))
        _lacked = lacking.Item;
    he.SetTarget(_begun);
    if (!_begun)
        return FindWayOn();
    if (!_toldNoRoom)
        TellWhatFindsNoRoom();
    TellLastPlace(*WhatItGives(*_begun));
}
// Nobody is led round them for ever: they walk, too.
void Gathering::FindWayOn()
{
    constexpr int Most = 4;                              // times until he gathers something
    const Vector3 here = Here();
    const std::vector<Watcher> watchers = Watchers();
    const Ingredient lacking = WhatTaskLacks();
    if (FindWithoutRoom(watchers, here, IsAny))
        return TellIdle(NoSpace);
    std::vector<Vector3> places;
    for (const Ref<IWorkTarget>& thing : AllFor(lacking))
        places.push_back(thing->Transform()->Position());
    if (const std::optional<Vector3> corner = _roundsGone < Most ? WayRound(watchers, here, places) : std::nullopt)
    {
        _roundsGone++;
        he.MovementModule()->StartMoving(*corner);
        _isGoingRound = IsWalking();
    }
    if (_isGoingRound)
        return;
    if (places.empty() && std::ranges::any_of(AllToGather(here), [&](const Ref<IWorkTarget>& thing) { return CanHarvest(*thing) && IsToolSpared(*thing, lacking); }))
        return TellIdle("notify.ui.auto_harvest_problem.last_tool");
    if (places.empty() && std::ranges::any_of(AllToGather(here), [&](const Ref<IWorkTarget>& thing) { return CanHarvest(*thing) && !IsPlaceKeptFrom(*thing, lacking); }))
        return TellIdle(Plenty);
    for (const Ref<IWorkTarget>& thing : AllToGather(here))
        if (const ItemAsset* kept = CanHarvest(*thing) ? LastPlaceIsFor(*WhatItGives(*thing), lacking) : nullptr)
            return TellIdle("notify.ui.auto_harvest_problem.last_place", kept);
    TellIdle("notify.ui.auto_harvest_problem.guarded");
}
// ---- what he reads
static std::string SayThing(const ItemAsset* thing) { return thing ? ui::SpellUncounted(thing->GetNameKey()) : ""; }
void Gathering::TellIdle(const std::string& reason, const ItemAsset* about)
{
    _idle = {reason, about, Here()};
    NotificationHelper::PushInfoUI(reason, SayThing(about));
}
void Gathering::ForgetWhyIdle()
{
    constexpr float Step = 1;                            // metres
    if (!_idle.Reason.empty() && Distance(_idle.Where, Here()) > Step)
        _idle = {};
}
std::string Gathering::WhyIdle() const
{
    const bool isStill = !_idle.Reason.empty() && !he.AutoWorkMode() && !he.ActionController()->HasAction();
    const bool isOver = _idle.Reason == NoSpace && !Game().Inventory->IsFull();
    return isStill && !isOver ? Format(ui::Localization::Get(_idle.Reason), SayThing(_idle.About)) : "";
}
// Of what his task lacks, though it lies near. He goes on with what does find some.
void Gathering::TellWhatFindsNoRoom()
{
    const Ingredient lacking = WhatTaskLacks();
    const Ref<IWorkTarget> thing = FindWithoutRoom(Watchers(), Here(), [&](const ItemAsset& item) { return lacking.Item == &item; });
    _toldNoRoom = thing && IsOnRadar(*thing->Transform());
    if (_toldNoRoom)
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_no_room", ui::SpellUncounted(WhatItGives(*thing)->GetNameKey()));
}
static bool IsMeal(const ItemAsset& item) { return dynamic_cast<const player::ConsumableItemAsset*>(&item); }
// He wears something better there, or the same less worn.
static bool IsReplaced(const player::InventoryItem& item)
{
    auto* old = dynamic_cast<const player::EquipmentItemAsset*>(&item.ItemAsset());
    const player::ItemPtr worn = old ? Game().Inventory->Equipment()[old->EquipmentSlot()] : nullptr;
    auto* now = worn && worn.get() != &item ? dynamic_cast<const player::EquipmentItemAsset*>(&worn->ItemAsset()) : nullptr;
    return now && now->AddHealth() >= old->AddHealth() && (now->Armor() > old->Armor() || (now == old && item.Durability() <= worn->Durability()));
}
// By something that he can make now, or a few levels later.
static bool IsSoonTaken(const ItemAsset& item)
{
    constexpr int Soon = 5;                              // levels
    const int level = The<player::PlayerManager>().LevelAttribute().CurrentValue() + Soon;
    return std::ranges::any_of(The<player::ItemsDatabase>().BlueprintItems(), [&](const auto& recipe) {
        return recipe.second->GetLevel() <= level && IsAmong(recipe.second->GetIngredients(), &item);
    });
}
// Clothes that he has replaced; or a meal that he needs, when using it makes room; else the fewest pieces of what neither his task nor a recipe takes, or what he
// has plenty of. None: he needs it all.
static const ItemAsset* FindSpare(const ItemAsset& gathered)
{
    const ItemAsset* lacking = WhatTaskLacks().Item;
    auto isSpare = [&](const player::InventoryItem& item) {
        const ItemAsset& asset = item.ItemAsset();
        const bool isUnused = dynamic_cast<const player::ResourceItemAsset*>(&asset) && &asset != lacking && (HasPlenty(asset) || !IsSoonTaken(asset));
        return &asset != &gathered && (isUnused || IsReplaced(item) || (IsMeal(asset) && asset.IsNeeded() && item.Amount() == 1));
    };
    const std::vector<player::ItemPtr> spare = Game().Inventory->FindItems(isSpare, std::array{player::ContainerType::PlayerProperty});
    const auto least = std::ranges::min_element(spare, {}, [&](const player::ItemPtr& each) { return std::tuple(!IsReplaced(*each), !IsMeal(each->ItemAsset()), !HasPlenty(each->ItemAsset()), each->Amount()); });
    return least == spare.end() ? nullptr : &(*least)->ItemAsset();
}
// He can still make room before he has to stop. Once he has made some, he may hear it again.
void Gathering::TellLastPlace(const ItemAsset& gathered)
{
    auto isNearlyFull = [&gathered] { return player::CountFreePlaces(gathered) <= 1; };
    const bool isKnown = std::exchange(_toldLastPlace, isNearlyFull());
    if (const ItemAsset* spare = _toldLastPlace && !isKnown ? FindSpare(gathered) : nullptr)
        NotificationHelper::PushWhile(isNearlyFull, ui::NotifyType::UiInfo, IsMeal(*spare) ? "notify.ui.nearly_full.use" : "notify.ui.nearly_full", ui::SpellUncounted(spare->GetNameKey()));
}
// ---- how it begins and ends
void Gathering::SetKind(const IWorkTarget& thing) { _kind = {WhatItGives(thing), thing.ToolType()}; }
bool Gathering::IsSame(const IWorkTarget& thing) const { return thing.IsAutoHarvest() && WhatItGives(thing) == _kind.gives && thing.ToolType() == _kind.with; }
void Gathering::BeginWith(const Ref<IWorkTarget>& thing)
{
    SetKind(*thing);
    _begun = thing;
}
// His task lacks it, or nothing else that is here; or he stands at it, and what his task lacks lies farther off, or hardly finds room.
bool Gathering::IsWantedFirst(const IWorkTarget& thing) const
{
    constexpr float AtHand = 2.5f, Near = 12;            // metres
    const Ingredient lacking = WhatTaskLacks();
    const Ref<IWorkTarget> next = lacking.Item == WhatItGives(thing) ? nullptr : FindNext();
    const ItemAsset* wanted = next ? WhatItGives(*next) : nullptr;
    if (!wanted || lacking.Item != wanted)
        return true;
    const bool hasRoom = player::RoomBeside(*wanted) >= Stroke || player::CountFreePlaces(*wanted) > 0;
    return Distance(Here(), thing.Transform()->Position()) < AtHand && !(hasRoom && Distance(Here(), next->Transform()->Position()) < Near);
}
void Gathering::Begin()
{
    constexpr double Forgotten = 600;                    // seconds
    _knownFoes.clear();
    _takesPlenty = _idle.Reason == Plenty;
    _begun = nullptr;
    _lacked = nullptr;
    _toldNoRoom = _isGoingRound = false;
    _roundsGone = 0;
    _idle = {};
    const Ref<IWorkTarget> first = he.WorkSelection();
    if (first && CanHarvest(*first) && IsWantedFirst(*first))
        BeginWith(first);
    else if (first && IsNew(*first) && Time() > _toldLeaves + Forgotten && FindNext())
    {
        _toldLeaves = Time();
        return NotificationHelper::PushInfoUI("notify.ui.auto_harvest_leaves");
    }
}
static bool IsAnyDeadLeft()
{
    return std::ranges::any_of(FindAll<PlayerTargetEnemyCorp>(), [](const Ref<PlayerTargetEnemyCorp>& dead) { return dead->IsSelectable(); });
}
void Gathering::End()
{
    _knownFoes.clear();
    he.SetTarget(nullptr);
    he.MovementModule()->BreakMoving();
    auto* modules = dynamic_cast<HybridInteractionModule*>(he.InteractionModule().Get());
    Ref<WorkInteractionModule> work = modules ? modules->GetModule<WorkInteractionModule>() : nullptr;
    using Problem = WorkInteractionModule::ProblemType;
    const Problem problem = work ? work->GetTargetProblem() : Problem::None;
    if (problem == Problem::NoSpaceInInventory)
        return TellIdle(NoSpace);
    if (problem != Problem::NoResourceForHarvest && problem != Problem::NoToolForHarvest)
        return;
    if (_idle.About)                                     // he reads what it is about
        return;
    const bool isAtDead = dynamic_cast<PlayerTargetEnemyCorp*>(he.WorkSelection().Get());
    if (!isAtDead && interaction::LootContainerInteractionController::IsAnyLeft())
        return TellIdle("notify.ui.auto_harvest_problem.boxes_left");
    if (IsAnyDeadLeft())
        return TellIdle("notify.ui.auto_harvest_problem.dead_left");
    TellIdle(problem == Problem::NoToolForHarvest ? "notify.ui.auto_harvest_problem.no_tool" : "notify.ui.auto_harvest_problem.no_resource");
}

}
