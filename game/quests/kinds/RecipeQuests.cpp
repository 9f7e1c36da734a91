#include "game/quests/kinds/RecipeQuests.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/Wear.h"
#include "game/player/inspectors/ItemsInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Prey.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/kinds/Spending.h"
#include "game/quests/marks/QuestTip.h"
#include "game/save/tables/BuildingDb.h"
#include "game/ui/cells/Inventory.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingControls.h"
#include "game/windows/building/BuildingReceipts.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/world/Here.h"
#include "game/world/HomeStageManager.h"

namespace windows { class BuildingWindowController; class GameWindowController; class MapWindowController; }

namespace quests {

using ui::WindowsManager;

COMPONENT(UseRecipeQBehaviour, _blueprintIds, _type)
COMPONENT(CraftItemQBehaviour, tagBtnCrafting, tagBtnCraft, offsetBtnCrafting, offsetBtnCraft, offsetItem, rotationCrafting, rotationBtnCraft, rotationItem)
COMPONENT(MakeBeltQBehaviour)
COMPONENT(BuildQBehaviour, _waitsForLift, _floorFirstLocalizationKey, _floorTooLocalizationKey, tagBtnBuilding, tagBtnPlace, tagBtnFilter, offsetBtnBuilding, offsetBtnPlace, offsetItem, offsetBtnFilter, rotationBtnBuilding, rotationBtnPlace, rotationItem,
          rotationBtnFilter)

// ---------------------------------------------------------------- what it takes

void UseRecipeQBehaviour::Created()
{
    const config::DataBase& data = The<player::ItemsDatabase>().Source();
    auto find = [this](const auto& blueprints) {
        for (int id : _blueprintIds)
            for (const auto& blueprint : blueprints)
                if (blueprint.id == id)
                    _blueprints.push_back(&blueprint);
    };
    if (_type == RecipeType::Item)
        find(data.CraftBlueprints);
    else
        find(data.BuildBlueprints);
}
bool UseRecipeQBehaviour::IsOverWithOne()
{
    if (!HasOne())
        return false;
    TellOfBetter();
    Model->SetCompleted(false);
    return true;
}
bool UseRecipeQBehaviour::TestConditions()
{
    _ingridientsArrayMap.clear();
    if (IsOverWithOne())
        return false;
    if (IsTooYoung())
        return false;
    for (const config::BaseBlueprintModel* blueprint : _blueprints)
        _ingridientsArrayMap.push_back(Takes(*blueprint));
    return InspectInventoryQBehaviour::TestConditions() && IsAnyCovered() && (IsUrgent() || !Manager().IsAgainstAwaited(*Model));
}
static std::string ToLevels() { return ". " + ui::Localization::Get("quest.level.from"); }
std::string UseRecipeQBehaviour::SpellLevel() const { return Format(ui::Localization::Get("quest.level"), LowestLevel()); }
bool UseRecipeQBehaviour::IsTooYoung() const { return The<player::PlayerManager>().LevelAttribute().CurrentValue() < LowestLevel(); }
int UseRecipeQBehaviour::LowestLevel() const
{
    int lowest = std::numeric_limits<int>::max();
    for (const config::BaseBlueprintModel* blueprint : _blueprints)
        lowest = std::min(lowest, blueprint->level);
    return lowest;
}
std::string UseRecipeQBehaviour::Awaits() const { return _blueprints.empty() || !IsTooYoung() ? "" : SpellLevel() + ToLevels(); }
int UseRecipeQBehaviour::FromLevel() const { return std::max(LowestLevel(), QuestBehaviour::FromLevel()); }
bool UseRecipeQBehaviour::IsItemCompatable(const player::InventoryItem& item) const
{
    for (const std::vector<player::Ingredient>& ingredients : _ingridientsArrayMap)
        if (std::ranges::any_of(ingredients, [&](const player::Ingredient& each) { return each.Item == &item.ItemAsset(); }))
            return true;
    return false;
}
std::vector<save::ContainerType> UseRecipeQBehaviour::Places() const
{
    using enum player::ContainerType;
    return IsMadeAtHome() || world::IsIn(world::StageType::Home) ? std::vector{PlayerProperty, Storage} : std::vector{PlayerProperty};
}
int UseRecipeQBehaviour::Count(const player::ItemAsset& item) const { return IsMadeAtHome() ? player::CountOwned(item.GetId()) : player::CountAtHand(item.GetId()); }
bool UseRecipeQBehaviour::IsCovered(const std::vector<player::Ingredient>& ingredients) const
{
    return std::ranges::all_of(ingredients, [this](const player::Ingredient& needed) {
        int count = 0;
        for (const player::ItemPtr& item : _itemInspector->GetAllItems([&](const player::InventoryItem& each) { return &each.ItemAsset() == needed.Item; }))
            count += item->Amount();
        return count >= needed.Count;
    });
}
bool UseRecipeQBehaviour::IsAnyCovered() const
{
    return std::ranges::any_of(_ingridientsArrayMap, [this](const auto& ingredients) { return IsCovered(ingredients); });
}
void UseRecipeQBehaviour::OnItemUpdated()
{
    if (!IsAnyCovered())
        Model->Deactivate();
}
std::vector<player::Ingredient> UseRecipeQBehaviour::Takes(const config::BaseBlueprintModel& blueprint) const { return The<player::ItemsDatabase>().GetIngredientAmount(blueprint); }
std::vector<player::Ingredient> UseRecipeQBehaviour::Spends() const { return Takes(*_blueprints.front()); }
std::string UseRecipeQBehaviour::SayCost() const { return Object().ActiveSelf() && !HasItsParts() ? SayTakenFromLift(Spends(), _blueprints.front()->target.id) : ""; }
static bool WorksOn(const config::BaseElementModel& tool, const player::ItemAsset& thing)
{
    const auto* model = dynamic_cast<const config::ToolModel*>(&tool);
    return model && std::ranges::find(model->targetResources, thing.GetId()) != model->targetResources.end();
}
static bool IsMadeAt(const config::BaseElementModel& target, const player::ItemAsset& thing)
{
    const auto* bench = dynamic_cast<const config::BaseConstructionModel*>(&target);
    return bench && std::ranges::any_of(The<player::ItemsDatabase>().BlueprintItems(), [&](const auto& recipe) {
        return &recipe.second->GetTarget() == &thing && recipe.second->GetCraftPlace() == bench->craftPlaceType;
    });
}
bool UseRecipeQBehaviour::LeadsTo(const std::vector<player::Ingredient>& things) const
{
    const config::BaseElementModel& target = *_blueprints.front()->target.Item;
    auto isFirstFor = [&](const player::ItemAsset& thing) {
        auto isOther = [&](const player::InventoryItem& item) { return WorksOn(*item.ItemAsset().GetModel(), thing); };
        return WorksOn(target, thing) && core::Game().Inventory->FindItemsInAllStorages(isOther).empty();
    };
    auto isByIt = [&](const player::Ingredient& thing) { return thing.Item->GetModel() == &target || IsMadeAt(target, *thing.Item) || isFirstFor(*thing.Item); };
    return std::ranges::any_of(things, [&](const player::Ingredient& thing) { return std::ranges::any_of(NeededFor(thing), isByIt); });
}
bool UseRecipeQBehaviour::IsBegun() const
{
    const std::vector<player::Ingredient> needed = Spends();
    return !IsTooYoung() && std::ranges::any_of(needed, [this](const player::Ingredient& each) { return Count(*each.Item) > 0; });
}
bool UseRecipeQBehaviour::IsTrifle() const
{
    if (QuestBehaviour::IsTrifle())
        return true;
    const std::vector<player::Ingredient>& spent = Manager().SpentLast;
    if (spent.empty() || Manager().IsGoingOnWith(*Model))
        return false;
    const TipWords& words = Now();
    auto wasSpent = [&](const player::Ingredient& missing) { return std::ranges::find(spent, missing.Item, &player::Ingredient::Item) != spent.end(); };
    return IsFar(words.Place) && std::ranges::any_of(words.Missing, wasSpent);
}
TipWords UseRecipeQBehaviour::Words() const
{
    TipWords words = QuestBehaviour::Words();
    if (_blueprints.empty())
        return words;
    words.Missing = MissingThings();
    Advice advice = AdviceOn(words.Missing);
    if (IsTooYoung())                                    // whatever he gathers meanwhile brings experience; but he wouldn't find here what lies elsewhere
        advice = {advice.IsNow && IsElsewhere(advice.Place) ? advice.Line : ToLevels() + SayUnknown(words.Missing, ""), false, advice.Place, false};
    const std::vector<std::string> missing = Missing();
    words.Changing = ui::SpellList(missing) + advice.Line;
    if (missing.empty() && (!words.Missing.empty() || IsWaitingHere()))
        words.Key = words.Missing.empty() ? "quest.parts_ready" : "quest.rest_ready", words.About = Subject();
    if (IsTooYoung() && missing.size() == 1)
    {
        words.Key = "quest.from_level";
        words.About = ui::Localization::Get(_blueprints.front()->target.Item->getNameKey());
    }
    words.IsNews = advice.IsReady;
    words.Place = words.Missing.empty() && IsMadeAtHome() && !IsTooYoung() ? AtHome() : advice.Place;
    words.IsNow = advice.IsNow;
    words.Bench = advice.Bench;
    words.IsInTheMaking = advice.IsInTheMaking;
    return words;
}
std::string UseRecipeQBehaviour::Subject() const { return ui::Localization::Get(_blueprints.front()->target.Item->getNameKey()); }
std::vector<player::Ingredient> UseRecipeQBehaviour::MissingThings() const
{
    return StillNeeded(Spends(), [this](const player::ItemAsset& item) { return Count(item); });
}
std::vector<std::string> UseRecipeQBehaviour::Missing() const
{
    std::vector<std::string> missing = SpellLeft(MissingThings());
    if (IsTooYoung())
        missing.push_back(SpellLevel());
    return missing;
}
bool UseRecipeQBehaviour::Makes(int itemId) const
{
    return std::ranges::any_of(_blueprints, [&](const config::BaseBlueprintModel* each) { return each->target.id == itemId; });
}

// ---------------------------------------------------------------- making

void CraftItemQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::CraftItem && Makes(args.Id))
        Model->SetCompleted(false);
}
// One strong blow is worth more than two weak ones.
static float Power(const config::WeaponModel& weapon) { return weapon.attack.damage * weapon.attack.damage / weapon.attack.baseTime; }
// An empty gun is a club, and a few rounds are soon shot.
static bool HasShotsFor(const config::WeaponModel& weapon)
{
    constexpr int Enough = 20;
    return !weapon.Ammo || player::CountOwned(weapon.Ammo->id) >= Enough;
}
// Nobody with a maul needs a bone blade, nor a bone pick who has one of iron.
static bool IsBetter(const config::BaseElementModel& owned, const config::BaseElementModel& wanted)
{
    constexpr float Clearly = 1.2f;
    if (auto *weapon = dynamic_cast<const config::WeaponModel*>(&owned), *other = dynamic_cast<const config::WeaponModel*>(&wanted); weapon && other)
        return weapon->IsMelee() == other->IsMelee() && (weapon->attack.damage > other->attack.damage || Power(*weapon) > Power(*other) * Clearly) &&
               (weapon->Ammo == other->Ammo || HasShotsFor(*weapon));
    if (auto *coat = dynamic_cast<const config::ArmorModel*>(&owned), *other = dynamic_cast<const config::ArmorModel*>(&wanted); coat && other)
        return coat->slot == other->slot && coat->armor > other->armor && coat->addHeals >= other->addHeals;
    if (auto *pack = dynamic_cast<const config::BackpackModel*>(&owned), *other = dynamic_cast<const config::BackpackModel*>(&wanted); pack && other)
        return pack->slot == other->slot && pack->size > other->size;
    auto *tool = dynamic_cast<const config::ToolModel*>(&owned), *other = dynamic_cast<const config::ToolModel*>(&wanted);
    return tool && other && tool->toolType == other->toolType && tool->tier > other->tier;
}
bool CraftItemQBehaviour::IsAsGood(const player::ItemAsset& thing) const
{
    const config::BaseElementModel& made = *thing.GetModel();
    return std::ranges::any_of(Blueprints(), [&](const config::BaseBlueprintModel* each) {
        const config::BaseElementModel& wanted = *each->target.Item;
        return made.localizationKey == wanted.localizationKey || IsBetter(made, wanted);
    });
}
// What he has worked for isn't replaced by something better.
bool CraftItemQBehaviour::IsOne(const player::ItemAsset& thing) const
{
    return Manager().HasWorkedFor(*Model) ? thing.GetNameKey() == Recipe().target.Item->getNameKey() : IsAsGood(thing);
}
const player::ItemAsset* CraftItemQBehaviour::FindOne() const
{
    const std::vector<player::ItemPtr> found = core::Game().Inventory->FindItemsInAllStorages([&](const player::InventoryItem& item) {
        return IsOne(item.ItemAsset()) && item.DurabilityNormalized() > 2 * player::NearlyBroken;
    });
    return found.empty() ? nullptr : &found.front()->ItemAsset();
}
bool CraftItemQBehaviour::HasOne() { return !Model->IsErrand && FindOne(); }
bool CraftItemQBehaviour::IsNeedless() const
{
    constexpr int Plenty = 3;
    return player::CountOwned(Recipe().target.id) >= Plenty;
}
void CraftItemQBehaviour::TellOfBetter() const
{
    const std::string& wanted = Recipe().target.Item->getNameKey();
    if (const player::ItemAsset* one = FindOne(); one && Manager().Tip().Speaker.Get() == this && one->GetNameKey() != wanted)
        ui::NotificationHelper::PushInfoUI("notify.ui.task.better", ui::Localization::Get(wanted), one->GetLocalizedName());
}
// Arrows are nothing without a bow.
bool CraftItemQBehaviour::IsOfUse() const
{
    const auto* ammo = Blueprints().empty() ? nullptr : dynamic_cast<const config::AmmoModel*>(Recipe().target.Item);
    auto shoots = [&](const player::InventoryItem& item) {
        const auto* weapon = dynamic_cast<const config::WeaponModel*>(item.ItemAsset().GetModel());
        return weapon && weapon->Ammo == ammo;
    };
    return !ammo || !core::Game().Inventory->FindItemsInAllStorages(shoots).empty();
}
bool CraftItemQBehaviour::HasRoom() const
{
    const player::CraftBlueprintAsset& recipe = *The<player::ItemsDatabase>().BlueprintItems().at(Recipe().id);
    return player::HasRoomToMake(recipe.GetTarget(), recipe.GetAmount(), recipe.GetIngredients());
}
// What he has collected for this task he may spend.
bool CraftItemQBehaviour::HasToWait() const { return !Manager().IsGoingOnWith(*Model) && TakesFromLift(Spends()); }
bool CraftItemQBehaviour::ArmsForNobody() const
{
    const config::BaseElementModel* thing = Recipe().target.Item;
    return player::BunkerManager::AreNightsOver() && (dynamic_cast<const config::WeaponModel*>(thing) || dynamic_cast<const config::ArmorModel*>(thing));
}
// Once nobody comes any more, he collects for his house before he does for weapons.
bool CraftItemQBehaviour::IsForLater() const
{
    return ArmsForNobody() && std::ranges::any_of(Manager().Object().GetAllInChildren<BuildQBehaviour>(true), [](const Ref<BuildQBehaviour>& each) { return each && each->IsDue(); });
}
bool CraftItemQBehaviour::Misses(const std::vector<player::Ingredient>& spent) const
{
    if (!UseRecipeQBehaviour::IsDue() || !IsOfUse() || ArmsForNobody())
        return false;
    const bool isTool = dynamic_cast<const config::ToolModel*>(Recipe().target.Item);
    return std::ranges::any_of(TakenFrom(Spends(), spent), [isTool](const player::Ingredient& each) { return IsMade(each) && (isTool || HasAll(each)); });
}
bool CraftItemQBehaviour::IsDue() const { return UseRecipeQBehaviour::IsDue() && IsOfUse() && !HasToWait() && !IsForLater(); }
static Ref<windows::CraftWindowView> CraftWindow() { return WindowsManager::GetWindow(*classOf<windows::CraftWindowView>).Object().Get<windows::CraftWindowView>(); }
const config::CraftBlueprintModel& CraftItemQBehaviour::Recipe() const { return dynamic_cast<const config::CraftBlueprintModel&>(*Blueprints().front()); }
bool CraftItemQBehaviour::IsMadeByHand() const { return !Blueprints().empty() && Recipe().craftPlace == config::CraftPlaceTypes::Backpack; }
void CraftItemQBehaviour::LookAtBenches()
{
    if (Blueprints().empty() || IsMadeByHand())
        return;
    if (!world::IsIn(world::StageType::Home))
    {
        // Nothing changes there meanwhile, but he may have been home since this task was last asked.
        if (const Ref<world::StageManager> here = core::Game().StageManager; !here || here != askedIn)
            askedIn = here, hasBench = IsBenchSaved(Recipe().craftPlace), LookAtOrders();
        isBusy = false;
        return;
    }
    askedIn = nullptr;
    LookAtOrders();
    hasBench = isBusy = false;
    bool isAnyFree = false;
    for (const Ref<interaction::BenchInteractionController>& each : FindAll<interaction::BenchInteractionController>())
    {
        if (each->CraftPlace() != Recipe().craftPlace)
            continue;
        hasBench = true;
        const bool isFree = !each->Queue() || each->Queue()->QueueSize() < each->Queue()->QueueMaxSize();
        if (isFree && !isAnyFree && making == Making::None)
            bench = &each.Object();
        isAnyFree = isAnyFree || isFree;
    }
    isBusy = *hasBench && !isAnyFree;
}
void CraftItemQBehaviour::LookAtOrders()
{
    making = Making::None;
    bench = nullptr;
    for (const Ordered& order : AllOrdered())
        if (const Making now = order.Left == 0 ? Making::Done : Making::Going; now > making && IsOne(order.Recipe->GetTarget()))
            making = now, bench = order.Bench, ordered = order.Recipe;
}
// Who has just ordered it still looks at the bench's window.
bool CraftItemQBehaviour::TestConditions()
{
    LookAtBenches();
    const bool isCovered = UseRecipeQBehaviour::TestConditions() && hasBench.value_or(true) && !isBusy && IsOfUse() && !HasToWait();
    return making == Making::None ? isCovered : making == Making::Done || WindowsManager::IsActive<windows::CraftWindowController>();
}
bool CraftItemQBehaviour::IsReady()
{
    if (making != Making::None)
        LookAtBenches();
    return making == Making::Done && HasRoomFor(ordered->GetTarget()) && world::IsIn(world::StageType::Home) && !Manager().IsAtOther(*Model);
}
// What a bench has made takes no parts any more.
bool CraftItemQBehaviour::HasAny() const { return making != Making::None || UseRecipeQBehaviour::HasAny(); }
// What he takes or finds meanwhile may be one.
bool CraftItemQBehaviour::IsItemCompatable(const player::InventoryItem& item) const { return UseRecipeQBehaviour::IsItemCompatable(item) || IsAsGood(item.ItemAsset()); }
void CraftItemQBehaviour::OnItemUpdated()
{
    if (IsOverWithOne())
        return;
    LookAtBenches();
    if (making == Making::None)
        UseRecipeQBehaviour::OnItemUpdated();
}
// "12 planks", but "Bone axe"
std::string CraftItemQBehaviour::SpellOrdered() const
{
    const player::ItemAsset& thing = ordered->GetTarget();
    int amount = 0;
    for (const Ordered& order : AllOrdered())
        if (&order.Recipe->GetTarget() == &thing)
            amount += order.Done + (making == Making::Going ? order.Left : 0);
    return amount > 1 && thing.IsStackable() ? ui::SpellAmount(thing.GetNameKey(), amount) : ui::Localization::Get(thing.GetNameKey());
}
// Far from home he goes on as he was when he came, but reads that it is done.
bool CraftItemQBehaviour::IsMadeMeanwhile() const
{
    return making == Making::Going && std::ranges::none_of(AllOrdered(), [this](const Ordered& order) { return order.Left > 0 && IsOne(order.Recipe->GetTarget()); });
}
std::string CraftItemQBehaviour::SayWhatIsMade() const
{
    if (making == Making::None)
        return UseRecipeQBehaviour::SayWhatIsMade();
    return Format(ui::Localization::Get(making == Making::Done || IsMadeMeanwhile() ? "quest.aside.made" : "quest.aside"), SpellOrdered());
}
TipWords CraftItemQBehaviour::Words() const
{
    const std::string name = ui::Localization::Get(Recipe().target.Item->getNameKey()), place = ui::Localization::Get(Format("window.craft.at.{0}", Recipe().craftPlace));
    if (IsMadeByHand() && Object().ActiveSelf() && !HasRoom())
        return {"quest.no_room", "", name};
    if (making == Making::None && isBusy && MissingThings().empty() && Missing().empty())
        return {"quest.busy", place, name};
    if (making == Making::None && (IsMadeByHand() || !Object().ActiveSelf()))
        return UseRecipeQBehaviour::Words();
    if (making == Making::None)
        return {"quest.at", place, ui::Localization::Get(UseRecipeQBehaviour::Words().Key)};
    const std::string orderedAt = ui::Localization::Get(Format("window.craft.at.{0}", ordered->GetCraftPlace()));
    return {making == Making::Done || IsMadeMeanwhile() ? "quest.made" : "quest.making", orderedAt, SpellOrdered(), false, AtHome(), {}, false, making == Making::Going ? bench : nullptr, making == Making::Going};
}
std::vector<player::Ingredient> CraftItemQBehaviour::Wants() const
{
    if (making != Making::None)
        return {};
    std::vector<player::Ingredient> wanted = UseRecipeQBehaviour::Wants();
    wanted.insert(wanted.begin(), {The<player::ItemsDatabase>().Items().at(Recipe().target.id), 1});
    return wanted;
}
std::vector<std::string> CraftItemQBehaviour::Missing() const
{
    std::vector<std::string> missing = UseRecipeQBehaviour::Missing();
    if (!hasBench.value_or(true))
        for (const config::BaseConstructionModel& machine : The<player::ItemsDatabase>().Source().Machines)
            if (machine.craftPlaceType == Recipe().craftPlace)
                missing.insert(missing.begin(), ui::SpellAmount(machine.getNameKey(), 1));
    return missing;
}
bool CraftItemQBehaviour::TestStageManager() { return IsMadeByHand() ? UseRecipeQBehaviour::TestStageManager() : world::IsIn(world::StageType::Home); }
void CraftItemQBehaviour::Begin()
{
    ui::Inventory::OnReceiptSelect.Add(this, &CraftItemQBehaviour::ClearAll);
    ui::Inventory::OnSwitchVisibleModel.Add(this, &CraftItemQBehaviour::OnSwitchVisibleModel);
    UseRecipeQBehaviour::Begin();
}
void CraftItemQBehaviour::End()
{
    ui::Inventory::OnReceiptSelect.Remove(this, &CraftItemQBehaviour::ClearAll);
    ui::Inventory::OnSwitchVisibleModel.Remove(this, &CraftItemQBehaviour::OnSwitchVisibleModel);
    ClearAll();
    marks.Release();
    UseRecipeQBehaviour::End();
}
void CraftItemQBehaviour::ClearAll() { _arrowCrafting.Clear(), _arrowCraft.Clear(), _arrowItem.Clear(), _arrowTake.Clear(); }
// The cell shows another recipe now, or ours stands in another cell.
void CraftItemQBehaviour::OnSwitchVisibleModel(const player::CraftBlueprintAsset& blueprint, bool)
{
    if (IsOurs(blueprint.GetId()))
        _arrowItem.Clear();
}

void CraftItemQBehaviour::LateUpdate()
{
    if (marks.Goal() != bench)
        marks.LeadTo(bench, "quest-way", "quest-goal", Manager().IsPropsVisible);
    marks.Follow();
    if (IsMadeByHand() && !HasRoom())
        return ClearAll();
    if (IsMadeByHand() && (WindowsManager::IsActive<windows::GameWindowController>() || WindowsManager::IsActive<windows::MapWindowController>()))
        _arrowCrafting.Draw(Manager(), tagBtnCrafting, {offsetBtnCrafting, rotationCrafting});
    else
        _arrowCrafting.Clear();
    if (!WindowsManager::IsActive<windows::CraftWindowController>())
    {
        _arrowCraft.Clear(), _arrowItem.Clear(), _arrowTake.Clear();
        if (std::exchange(isBrought, false) && making == Making::Going)
            Model->Deactivate();
        return;
    }
    Ref<windows::CraftWindowView> window = CraftWindow();
    LookAtBenches();
    if (!std::exchange(isBrought, true) && making == Making::None) // whoever waits for it looks at other things
        isMadeHere = window->frameBlueprintList->Bring(Blueprints().front()->id);
    if (making != Making::None)
    {
        _arrowCraft.Clear(), _arrowItem.Clear();
        return DrawTakeArrow(*window);
    }
    _arrowTake.Clear();
    if (!isMadeHere)
        return;
    const player::CraftBlueprintAsset* chosen = window->GetSelectedBlueprint();
    if (chosen && IsOurs(chosen->GetId()))
    {
        _arrowItem.Clear();
        _arrowCraft.Draw(Manager(), tagBtnCraft, {offsetBtnCraft, rotationBtnCraft});
        return;
    }
    _arrowCraft.Clear();
    DrawRecipeArrow();
}
void CraftItemQBehaviour::DrawTakeArrow(const windows::CraftWindowView& window)
{
    const Ref<ui::SimpleButton> button = window.frameCraftQueue->TakeButton(ordered->GetId());
    Ref<Rect> place = button ? Part<Rect>(button.Object()) : nullptr;
    if (!place)
        _arrowTake.Clear();
    else if (_arrowTake.Target() != place)
        _arrowTake.Draw(Manager(), *place, {offsetBtnTake, rotationBtnTake});
}
void CraftItemQBehaviour::DrawRecipeArrow()
{
    if (_arrowItem)
        return;
    Ref<windows::CraftItem> first;
    for (const Ref<windows::CraftItem>& cell : FindAll<windows::CraftItem>())
        if (cell->Shown() && IsOurs(cell->Shown()->GetId()) && (!first || cell->Shown()->GetId() < first->Shown()->GetId()))
            first = cell;
    const Ref<windows::CraftFilter> tab = first ? nullptr : CraftWindow()->frameBlueprintList->TabOf(Blueprints().front()->id);
    if (first || (tab && !tab->IsSelected()))
        _arrowItem.DrawFramed(Manager(), *Part<Rect>(first ? first.Object() : tab.Object()), {offsetItem, rotationItem});
}

bool MakeBeltQBehaviour::IsMissed()
{
    const player::Inventory& things = *core::Game().Inventory;
    return !things.Belt() && things.FindBuriedMedicine().Container;
}
bool MakeBeltQBehaviour::IsReady() { return IsMissed() && !IsTooYoung() && MissingThings().empty() && TestStageManager() && !The<player::PlayerManager>().IsFought(); }

// ---------------------------------------------------------------- building

// A mended radio is one, and a steel wall does for a stone one; a wooden wall doesn't.
static bool IsAsGood(const config::BaseConstructModel& built, const config::BaseConstructModel& wanted)
{
    return built.constructionType == wanted.constructionType && built.level >= wanted.level;
}
static const config::BaseConstructModel& Construction(int id) { return *The<player::ItemsDatabase>().Buildings().at(id)->GetModel(); }
bool BuildQBehaviour::IsOne(int buildingId) const
{
    return std::ranges::any_of(Blueprints(), [&](const config::BaseBlueprintModel* each) { return IsAsGood(Construction(buildingId), Construction(each->target.id)); });
}
bool BuildQBehaviour::AwaitsFloor() const
{
    const Ref<world::HomeStageManagerBase> home = _floorFirstLocalizationKey.empty() ? nullptr : core::Game().GetStage<world::HomeStageManagerBase>();
    if (home && home->Buildings())
        awaitsFloor = home->Buildings()->AwaitsFloor(*The<player::ItemsDatabase>().Buildings().at(Blueprints().front()->target.id));
    return awaitsFloor;
}
static const player::BuildBlueprintAsset* FloorFor(const config::BaseBlueprintModel& piece)
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const int tier = items.Buildings().at(piece.target.id)->Tier();
    for (const auto& [id, recipe] : items.BlueprintBuildings())
        if (recipe->GetPlaceType() == config::BuildPlaceTypes::Floor && recipe->GetBuilding().Tier() == tier)
            return recipe;
    return nullptr;
}
std::vector<player::Ingredient> BuildQBehaviour::Takes(const config::BaseBlueprintModel& blueprint) const
{
    std::vector<player::Ingredient> things = UseRecipeQBehaviour::Takes(blueprint);
    const player::BuildBlueprintAsset* floor = AwaitsFloor() ? FloorFor(blueprint) : nullptr;
    for (const player::Ingredient& part : floor ? floor->GetIngredients() : std::vector<player::Ingredient>())
        if (const auto same = std::ranges::find(things, part.Item, &player::Ingredient::Item); same != things.end())
            same->Count += part.Count;
        else
            things.push_back(part);
    return things;
}
bool BuildQBehaviour::IsFor(int made) const
{
    const auto& buildings = The<player::ItemsDatabase>().Buildings();
    const auto piece = buildings.find(made);
    return UseRecipeQBehaviour::IsFor(made) || (piece != buildings.end() && piece->second->Type() == config::BuildPlaceTypes::Floor && AwaitsFloor());
}
TipWords BuildQBehaviour::Words() const
{
    TipWords words = UseRecipeQBehaviour::Words();
    if (!AwaitsFloor())
        return words;
    if (Object().ActiveSelf())
        words.Key = _floorFirstLocalizationKey;
    else if (!ConditionsIsMet && words.Key == QuestBehaviour::Words().Key)
        words.Key = _floorTooLocalizationKey;
    return words;
}
bool BuildQBehaviour::LacksWalls() const
{
    constexpr int Enough = 3;
    if (Construction(Blueprints().front()->target.id).buildPlaceType != config::BuildPlaceTypes::Door)
        return false;
    const Ref<world::HomeStageManagerBase> home = core::Game().GetStage<world::HomeStageManagerBase>();
    if (home && home->Buildings())
        walls = home->Buildings()->CountWalls();
    return walls < Enough;
}
bool BuildQBehaviour::HasToWait() const
{
    if (LacksWalls())
        return true;
    if (!_waitsForLift || Manager().IsGoingOnWith(*Model))
        return false;
    const std::vector<player::Ingredient> spent = Spends();
    auto isMissed = [&spent](const Ref<CraftItemQBehaviour>& each) { return each && each->Misses(spent); };
    return SpendsMadeForLift(spent) || std::ranges::any_of(Manager().Object().GetAllInChildren<CraftItemQBehaviour>(true), isMissed);
}
bool BuildQBehaviour::IsForLooks() const { return _waitsForLift && tagBtnFilter == "furniture" && !player::BunkerManager::AreNightsOver(); }
bool BuildQBehaviour::HasOne()
{
    if (tagBtnFilter == "walls" && player::BunkerManager::AreNightsOver())
        return true;                                     // there is nobody left whom it would hold up
    if (std::exchange(isHouseSearched, true))
        return false;
    const config::BaseConstructModel& wanted = Construction(Blueprints().front()->target.id);
    int likeIt = 0;
    for (const save::SavedBrick& saved : save::BuildingDataDb().Load())
        if (The<player::ItemsDatabase>().Buildings().contains(saved.BuildID))
        {
            if (!_isAgain && IsOne(saved.BuildID))
                return true;
            likeIt += Construction(saved.BuildID).constructionType == wanted.constructionType;
            walls += Construction(saved.BuildID).buildPlaceType == config::BuildPlaceTypes::Wall;
        }
    return wanted.maxCount > 0 && likeIt >= wanted.maxCount;
}
static bool IsHouseFullOf(int recipeId)
{
    const Ref<world::HomeStageManagerBase> home = core::Game().GetStage<world::HomeStageManagerBase>();
    return home && home->Buildings() && home->Buildings()->IsMachineLimit(*The<player::ItemsDatabase>().BlueprintBuildings().at(recipeId));
}
bool BuildQBehaviour::TestStageManager() { return world::IsIn(world::StageType::Home); }
void BuildQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type != QuestTriggerType::Build)
        return;
    const bool isFull = !IsOne(args.Id) && IsHouseFullOf(Blueprints().front()->id);
    if (isFull)
        Model->Deactivate();                             // he hasn't done it
    if (isFull || IsOne(args.Id))
        Model->SetCompleted(false);
}
void BuildQBehaviour::Begin()
{
    ui::Inventory::OnReceiptSelect.Add(this, &BuildQBehaviour::ClearAll);
    UseRecipeQBehaviour::Begin();
}
void BuildQBehaviour::End()
{
    ui::Inventory::OnReceiptSelect.Remove(this, &BuildQBehaviour::ClearAll);
    ClearAll();
    UseRecipeQBehaviour::End();
}
void BuildQBehaviour::ClearAll() { _arrowBuilding.Clear(), _arrowBuild.Clear(), _arrowItem.Clear(), _arrowFilter.Clear(); }

void BuildQBehaviour::LateUpdate()
{
    if (WindowsManager::IsActive<windows::GameWindowController>())
        _arrowBuilding.Draw(Manager(), tagBtnBuilding, {offsetBtnBuilding, rotationBtnBuilding});
    else
        _arrowBuilding.Clear();
    PointInWindow();
}
void BuildQBehaviour::PointInWindow()
{
    const bool isAtFloor = Object().ActiveSelf() && AwaitsFloor(); // he touches that, and no recipe
    if (!WindowsManager::IsActive<windows::BuildingWindowController>() || IsTooYoung() || isAtFloor)
    {
        _craftFilterTab = nullptr;
        isInView = false;
        _arrowFilter.Clear(), _arrowItem.Clear(), _arrowBuild.Clear();
        return;
    }
    if (!_craftFilterTab || !_craftFilterTab->IsSelected())
    {
        isInView = false;
        _arrowItem.Clear(), _arrowBuild.Clear();
        _arrowFilter.Draw(Manager(), tagBtnFilter, {offsetBtnFilter, rotationBtnFilter});
        if (_arrowFilter)
            _craftFilterTab = _arrowFilter.Target().Object().Get<windows::BuildFilter>();
        return;
    }
    _arrowFilter.Clear();
    if (!std::exchange(isInView, true))
        Find<windows::BuildingReceipts>()->Bring(Blueprints().front()->id);
    // A row that has left the view, or came back with another recipe, isn't the one any more.
    if (_item && !(_item->Shown() && _item->Shown()->GetId() == Blueprints().front()->id))
    {
        _item = nullptr;
        _arrowItem.Clear();
    }
    if (_item && _item->IsSelected())
    {
        _arrowItem.Clear();
        const Ref<windows::BuildingControls> controls = Find<windows::BuildingControls>();
        if (controls && controls->btnBuild->Interactable())
            _arrowBuild.Draw(Manager(), tagBtnPlace, {offsetBtnPlace, rotationBtnPlace});
        else
            _arrowBuild.Clear();
        return;
    }
    _arrowBuild.Clear();
    DrawRecipeArrow();
}
void BuildQBehaviour::DrawRecipeArrow()
{
    if (_arrowItem)
        return;
    for (const Ref<windows::BuildItem>& row : FindAll<windows::BuildItem>())
        if (row->Shown() && row->Shown()->GetId() == Blueprints().front()->id)
        {
            _item = row;
            return _arrowItem.DrawFramed(Manager(), *Part<Rect>(row.Object()), {offsetItem, rotationItem});
        }
}

}
