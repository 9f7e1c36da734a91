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

// ---- gathering
static bool AlwaysLeaves(const std::string& creature, const player::ItemAsset& thing)
{
    constexpr int Certain = 1000;                        // items with a greater weight are always drawn
    const auto& lists = core::Game().LootManager().LootListMap;
    const auto left = lists.find(creature);
    return left != lists.end() && std::ranges::any_of(left->second.LootArray, [&thing](const player::LootListElement& each) { return each.ItemID == thing.GetId() && each.Weight > Certain; });
}
// Whether the item lies in this box or body. The player's own boxes don't count, since he already has what lies in them.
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
// The place to which the player goes for an item: an open one, if possible one that isn't as he left it, in whose list the item comes first. When none is open, the first that
// will be. Empty when the item comes from nearly everywhere.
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
        if (const std::tuple worth(isOpen, isNew, isOpen ? int(place.Resources.begin() - row) : -place.Level); !best || worth >= most) // of equal places the later one counts, as home comes first and has the least
            best = &place, most = worth;
    }
    return best;
}
// Either the item lies there, or a creature there always leaves it.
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

// ---- making
// The recipe for an item; empty when the player gathers it. If his level is too low for the recipe, he gathers the item, as long as some place has it.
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
// The recipe for the part, or for the tool that the player needs to gather it; then `part` becomes that tool. Empty when he can gather the part now.
static const player::BlueprintAsset* WhatToMake(Ingredient& part)
{
    if (const player::BlueprintAsset* recipe = RecipeOf(*part.Item))
        return recipe;
    const player::ToolItemAsset* tool = player::MissingToolFor(*part.Item);
    const player::BlueprintAsset* recipe = tool ? RecipeOf(*tool) : nullptr;
    if (!recipe || std::ranges::any_of(recipe->GetIngredients(), [&part](const Ingredient& each) { return each.Item == part.Item; }))
        return nullptr;                                  // the material of the first tools can also be found on the ground
    part = {tool, 1};
    return recipe;
}
// Whether benches hold some of the part, which the player fetches first, or are making all of it. Otherwise subtracts what they are making from its number.
static bool IsOrdered(Lack& lack)
{
    int done = 0, left = 0;
    Ref<SceneObject> first;
    for (const things::Ordered& each : things::AllOrdered())
        if (&each.Recipe->GetTarget() == lack.Part.Item)
            done += each.Done, left += each.Left, first = first ? first : each.Bench;
    if (done > 0)
        lack.Part.Count = std::min(lack.Part.Count, done);
    else if (left < lack.Part.Count)
    {
        lack.Part.Count -= left;
        return false;
    }
    lack.Next = done > 0 ? Lack::Step::Fetch : Lack::Step::Wait;
    lack.At = first;
    return true;
}

// Goes from the first missing item to its parts, until there is something that the player can do now.
Lack LackOf(const std::vector<Ingredient>& needed)
{
    Lack lack{player::MissingOwned(needed)};
    if (lack.Things.empty())
        return lack;
    lack.Part = lack.Things.front();
    std::set<const player::BlueprintAsset*> met;         // in the game's data, recipes may need each other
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
        lack.For = std::exchange(lack.Part, parts.front());
    }
    Gather(lack);
    return lack;
}

// ---- texts
// Tells how to get the part, if that is possible here or nearly everywhere; otherwise tells where.
static std::string SaySource(const Lack& lack)
{
    const std::string how = Localization::Get(lack.Part.Item->GetElementName() + ".from");
    if ((lack.At || lack.Place == Here() || lack.Place == StageIDs::Map) && !how.starts_with('[')) // Get gives a missing text in brackets
        return how;
    const std::string line = Format(Localization::Get(Format("place.{0}.has", core::PlaceName(lack.Place))), ui::SpellInside(lack.Part.Item->GetNameKey(), 2));
    const Place* place = windows::BaseStageSettings::EntryOf(lack.Place);
    return place && place->Level > PlayerLevel() ? Format(Localization::Get("quest.has_from"), line, place->Level) : line;
}
// When the player needs planks, for example: "The dark forest has logs: get 36 for 18 planks".
std::string Lack::SayWhere() const
{
    if (Next == Step::None)
        return "";
    if (Next == Step::Gather && !For.Item)
        return SaySource(*this);
    std::string what = Next == Step::Gather ? ToText(Part.Count) : ui::SpellAmount(Part.Item->GetNameKey(), Part.Count); // its source has named it
    if (For.Item)
        what = Format(Localization::Get("quest.for"), what, ui::SpellAmount(For.Item->GetNameKey(), For.Count));
    if (Next == Step::Gather)
        return Format(Localization::Get("quest.first"), SaySource(*this), what);
    const char* key = Next == Step::Make ? "quest.make" : Next == Step::Wait ? "quest.fetch_soon" : "quest.fetch";
    return Format(Localization::Get(key), Localization::Get(Format("window.craft.at.{0}", PlaceFor(*RecipeOf(*Part.Item)))), what);
}

}
