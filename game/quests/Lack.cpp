#include "game/quests/Lack.h"
#include "game/actors/PlayerController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/config/balance/DataBase.h"
#include "game/config/remote/MapModel.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/places/LocationStageManagers.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/things/BenchOrders.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/windows/map/StageSettings.h"
#include "game/world/Here.h"
#include <set>

namespace quests {

using config::CraftPlaceTypes;
using core::StageIDs;
using player::Ingredient;
using ui::Localization;
using Place = config::MapModel::StageModel;

static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }

static StageIDs Here()
{
    const Ref<world::StageManager> here = core::Game().StageManager;
    return here ? StageIDs(here->StageID()) : StageIDs::Main;
}

// ---- what is gathered
static bool AlwaysLeaves(const std::string& creature, const player::ItemAsset& thing)
{
    constexpr int Certain = 1000;                        // a weight beside which the others don't count
    const auto& lists = core::Game().LootManager().LootListMap;
    const auto left = lists.find(creature);
    return left != lists.end() && std::ranges::any_of(left->second.LootArray, [&thing](const player::LootListElement& each) { return each.ItemID == thing.GetId() && each.Weight > Certain; });
}
// Boxes of a place and the dead. What lies in his own he has.
static bool IsFoundIn(const actors::ContainerInteractionControllerBase& box, const player::ItemAsset& thing)
{
    const Ref<player::ContainerModel> inside = box.IsSelectable() ? box.Container() : nullptr;
    return inside && (inside->Type() == player::ContainerType::External || inside->Type() == player::ContainerType::Corp)
        && std::ranges::any_of(inside->GetItems(), [&thing](const player::ItemPtr& item) { return &item->ItemAsset() == &thing; });
}
static std::vector<Ref<SceneObject>> AllWith(const player::ItemAsset& thing)
{
    std::vector<Ref<SceneObject>> all;
    for (const Ref<actors::PlayerTargetResource>& each : FindAll<actors::PlayerTargetResource>())
        if (each->IsSelectable() && actors::WhatItGives(*each) == &thing)
            all.push_back(each->Transform());
    for (const Ref<actors::Spawn>& each : core::Game().Enemys ? core::Game().Enemys->Spawns() : std::vector<Ref<actors::Spawn>>())
        if (AlwaysLeaves(each->GetPrefabPoolIdentifier().ToString(), thing))
            all.push_back(each.Object());
    for (const Ref<actors::ContainerInteractionControllerBase>& each : FindAll<actors::ContainerInteractionControllerBase>())
        if (IsFoundIn(*each, thing))
            all.push_back(each.Object());
    return all;
}
static Ref<SceneObject> NearestWith(const player::ItemAsset& thing)
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const std::vector<Ref<SceneObject>> all = player ? AllWith(thing) : std::vector<Ref<SceneObject>>();
    const auto nearest = std::ranges::min_element(all, {}, [&player](const Ref<SceneObject>& each) { return Distance(each->Position(), player.Object().Position()); });
    return nearest == all.end() ? nullptr : *nearest;
}
// The open place that names it earliest, rather one that isn't as he left it; or else the first that will open. None: it lies or lives nearly everywhere.
static const Place* PlaceOf(const player::ItemAsset& thing)
{
    const Place* best = nullptr;
    std::tuple<bool, bool, int> most;
    for (const Place& place : The<config::RemoteConfig>().Map.Get()->Locations)
    {
        const auto row = std::ranges::find(place.Resources, thing.GetId());
        if (row == place.Resources.end() || place.Disabled || place.OpenTimer > 0)
            continue;
        const bool isOpen = place.Level <= PlayerLevel();
        const bool isNew = isOpen && !places::IsAsLeft(StageIDs(place.StageId));
        if (const std::tuple worth(isOpen, isNew, isOpen ? int(place.Resources.begin() - row) : -place.Level); !best || worth >= most) // home comes first, and has the least
            best = &place, most = worth;
    }
    return best;
}
// It lies there, or one of its creatures always leaves it.
bool Lack::IsIn(StageIDs stage) const
{
    const auto* place = windows::BaseStageSettings::EntryOf(stage);
    if (!Part.Item || !place)
        return !Part.Item;
    player::ItemsDatabase& data = The<player::ItemsDatabase>();
    for (const config::EnemyModel& each : data.Source().Enemies)
        if (AlwaysLeaves(each.prefabId, *Part.Item) && std::ranges::any_of(place->Enemies, [&](int sign) { return data.ItemOf(sign).GetNameKey() == each.getNameKey(); }))
            return true;
    return std::ranges::count(place->Resources, Part.Item->GetId()) + std::ranges::count(place->Items, Part.Item->GetId()) > 0;
}
static void Gather(Lack& lack)
{
    lack.Next = Lack::Step::Gather;
    lack.At = NearestWith(*lack.Part.Item);
    const Place* place = lack.At ? nullptr : PlaceOf(*lack.Part.Item);
    lack.Place = lack.At ? Here() : place ? StageIDs(place->StageId) : StageIDs::Map;
}

// ---- what is made
// Benches are built; other things that he is still too young to make are gathered, if they lie anywhere.
static const player::BlueprintAsset* RecipeOf(const player::ItemAsset& thing)
{
    if (auto* building = dynamic_cast<const player::BuildBlueprintAsset*>(&thing))
        return building;
    for (const auto& [id, recipe] : The<player::ItemsDatabase>().BlueprintItems())
        if (&recipe->GetTarget() == &thing)
            return recipe->IsReached() || !PlaceOf(thing) ? recipe : nullptr;
    return nullptr;
}
static CraftPlaceTypes PlaceFor(const player::BlueprintAsset& recipe)
{
    auto* made = dynamic_cast<const player::CraftBlueprintAsset*>(&recipe);
    return made ? made->GetCraftPlace() : CraftPlaceTypes::None;
}
std::vector<Ingredient> PartsFor(const player::BlueprintAsset& recipe, int count)
{
    std::vector<Ingredient> parts = recipe.GetIngredients();
    const int atOnce = std::max(recipe.GetAmount(), 1);
    for (Ingredient& each : parts)
        each.Count *= (count + atOnce - 1) / atOnce;
    if (const player::BuildBlueprintAsset* bench = things::MissingBenchFor(PlaceFor(recipe)))
        parts.insert(parts.begin(), {bench, 1});
    return parts;
}
// For that thing, or for the tool without which he gets none: then that comes first. None: it is gathered.
static const player::BlueprintAsset* WhatToMake(Ingredient& part)
{
    if (const player::BlueprintAsset* recipe = RecipeOf(*part.Item))
        return recipe;
    const player::ToolItemAsset* tool = player::MissingToolFor(*part.Item);
    const player::BlueprintAsset* recipe = tool ? RecipeOf(*tool) : nullptr;
    if (!recipe || std::ranges::any_of(recipe->GetIngredients(), [&part](const Ingredient& each) { return each.Item == part.Item; }))
        return nullptr;                                  // what the first tools are made of lies about, too
    part = {tool, 1};
    return recipe;
}
// Benches make or hold all that is missing; else only the rest of it is.
static bool IsOrdered(Lack& lack)
{
    int done = 0, left = 0;
    for (const things::Ordered& each : things::AllOrdered())
        if (&each.Recipe->GetTarget() == lack.Part.Item)
            done += each.Done, left += each.Left, lack.At = each.Bench;
    if (done + left < lack.Part.Count)
    {
        lack.Part.Count -= done + left;
        return false;
    }
    lack.Next = done < lack.Part.Count ? Lack::Step::Wait : Lack::Step::Fetch;
    return true;
}

// From the first thing down to what he can do something about now.
Lack LackOf(const std::vector<Ingredient>& needed)
{
    Lack lack{player::MissingOwned(needed)};
    if (lack.Things.empty())
        return lack;
    lack.Part = lack.Things.front();
    std::set<const player::BlueprintAsset*> met;         // the game's data may lead round in a circle
    for (const player::BlueprintAsset* recipe; (recipe = WhatToMake(lack.Part)) && met.insert(recipe).second;)
    {
        const CraftPlaceTypes place = PlaceFor(*recipe);
        lack.Place = place == CraftPlaceTypes::Backpack ? StageIDs::Main : StageIDs::Home;
        if (IsOrdered(lack))
            return lack;
        const std::vector<Ingredient> parts = player::MissingOwned(PartsFor(*recipe, lack.Part.Count));
        if (parts.empty())
        {
            lack.Next = Lack::Step::Make;
            lack.At = things::BenchFor(place);
            return lack;
        }
        lack.Part = parts.front();
    }
    Gather(lack);
    return lack;
}

// ---- the words
// Of what comes from nearly everywhere, or is here, one reads how it is got; else where.
static std::string SaySource(const Lack& lack)
{
    const std::string how = Localization::Get(lack.Part.Item->GetElementName() + ".from");
    if ((lack.At || lack.Place == Here() || lack.Place == StageIDs::Map) && !how.starts_with('[')) // a text that is missing comes in brackets
        return how;
    const std::string line = Format(Localization::Get(Format("place.{0}.has", core::PlaceName(lack.Place))), ui::SpellInside(lack.Part.Item->GetNameKey(), 2));
    const Place* place = windows::BaseStageSettings::EntryOf(lack.Place);
    return place && place->Level > PlayerLevel() ? Format(Localization::Get("quest.has_from"), line, place->Level) : line;
}
// Where it asks for planks: "The Dark forest has logs. First get 54 logs".
std::string Lack::SayWhere() const
{
    if (Next == Step::None)
        return "";
    if (Next == Step::Gather)
        return Part.Item == Things.front().Item ? SaySource(*this) : Format(Localization::Get("quest.first"), SaySource(*this), ui::SpellAmount(Part.Item->GetNameKey(), Part.Count));
    const char* key = Next == Step::Make ? "quest.make" : Next == Step::Wait ? "quest.fetch_soon" : "quest.fetch";
    return Format(Localization::Get(key), Localization::Get(Format("window.craft.at.{0}", PlaceFor(*RecipeOf(*Part.Item)))), ui::SpellAmount(Part.Item->GetNameKey(), Part.Count));
}

}
