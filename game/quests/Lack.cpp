#include "game/quests/Lack.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/config/remote/MapModel.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/interaction/BenchOrders.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/Here.h"
#include "game/world/map/StageSettings.h"

namespace quests {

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
static Ref<SceneObject> NearestWith(const player::ItemAsset& thing)
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    Ref<SceneObject> nearest;
    float least = std::numeric_limits<float>::infinity();
    for (const Ref<actors::PlayerTargetResource>& each : player ? FindAll<actors::PlayerTargetResource>() : std::vector<Ref<actors::PlayerTargetResource>>())
        if (each->IsSelectable() && actors::WhatItGives(*each) == &thing)
            if (const float way = Distance(each->Transform()->Position(), player.Object().Position()); way < least)
                nearest = each->Transform(), least = way;
    return nearest;
}
// The open place that has the most of it, or else the first that will open. None: it lies or lives nearly everywhere.
static const Place* PlaceOf(const player::ItemAsset& thing)
{
    const Place* best = nullptr;
    std::pair<bool, int> most;
    for (const Place& place : The<config::RemoteConfig>().Map.Get()->Locations)
    {
        const auto row = std::ranges::find(place.Resources, thing.GetId());
        if (row == place.Resources.end() || place.Disabled || place.OpenTimer > 0)
            continue;
        const bool isOpen = place.Level <= PlayerLevel();
        if (const std::pair worth(isOpen, isOpen ? place.Amounts.at(size_t(row - place.Resources.begin())) : -place.Level); !best || worth > most)
            best = &place, most = worth;
    }
    return best;
}
static void Gather(Lack& lack)
{
    lack.Next = Lack::Step::Gather;
    lack.At = NearestWith(*lack.Part.Item);
    const Place* place = lack.At ? nullptr : PlaceOf(*lack.Part.Item);
    lack.Place = lack.At ? Here() : place ? StageIDs(place->StageId) : StageIDs::Map;
}

// ---- what is made
static const player::CraftBlueprintAsset* RecipeOf(const player::ItemAsset& thing)
{
    for (const auto& [id, recipe] : The<player::ItemsDatabase>().BlueprintItems())
        if (&recipe->GetTarget() == &thing)
            return recipe->GetLevel() <= PlayerLevel() || !PlaceOf(thing) ? recipe : nullptr;
    return nullptr;
}
static bool IsOrdered(Lack& lack)
{
    int done = 0, left = 0;
    for (const interaction::Ordered& each : interaction::AllOrdered())
        if (&each.Recipe->GetTarget() == lack.Part.Item)
            done += each.Done, left += each.Left, lack.At = each.Bench;
    if (done + left < lack.Part.Count)
        return false;
    lack.Next = done < lack.Part.Count ? Lack::Step::Wait : Lack::Step::Fetch;
    return true;
}
static std::vector<Ingredient> PartsFor(const player::CraftBlueprintAsset& recipe, int count)
{
    std::vector<Ingredient> parts = recipe.GetIngredients();
    for (Ingredient& each : parts)
        each.Count *= (count + recipe.GetAmount() - 1) / recipe.GetAmount();
    return player::MissingOwned(parts);
}

// For that thing, or for the tool without which he gets none: then that comes first. None: it is gathered.
static const player::CraftBlueprintAsset* WhatToMake(Ingredient& part)
{
    if (const player::CraftBlueprintAsset* recipe = RecipeOf(*part.Item))
        return recipe;
    const player::ToolItemAsset* tool = player::MissingToolFor(*part.Item);
    const player::CraftBlueprintAsset* recipe = tool ? RecipeOf(*tool) : nullptr;
    if (!recipe || std::ranges::any_of(recipe->GetIngredients(), [&part](const Ingredient& each) { return each.Item == part.Item; }))
        return nullptr;                                  // what the first tools are made of lies about, too
    part = {tool, 1};
    return recipe;
}

// From the first thing down to what he can do something about now.
Lack LackOf(const std::vector<Ingredient>& needed)
{
    Lack lack{player::MissingOwned(needed)};
    if (lack.Things.empty())
        return lack;
    lack.Part = lack.Things.front();
    while (const player::CraftBlueprintAsset* recipe = WhatToMake(lack.Part))
    {
        const bool isByHand = recipe->GetCraftPlace() == config::CraftPlaceTypes::Backpack;
        lack.Place = isByHand ? StageIDs::Main : StageIDs::Home;
        if (IsOrdered(lack))
            return lack;
        const std::vector<Ingredient> parts = PartsFor(*recipe, lack.Part.Count);
        if (parts.empty())
        {
            lack.Next = Lack::Step::Make;
            lack.At = interaction::BenchFor(recipe->GetCraftPlace());
            return lack;
        }
        lack.Part = parts.front();
    }
    Gather(lack);
    return lack;
}

// ---- the words
static std::string SaySource(const Ingredient& thing, StageIDs where)
{
    if (where == StageIDs::Map)
        return Localization::Get(thing.Item->GetElementName() + ".from");
    const std::string line = Format(Localization::Get(Format("place.{0}.has", core::PlaceName(where))), ui::SpellInside(thing.Item->GetNameKey(), 2));
    const Place* place = world::BaseStageSettings::EntryOf(where);
    return place && place->Level > PlayerLevel() ? Format(Localization::Get("quest.has_from"), line, place->Level) : line;
}
std::string Lack::SayWhere() const
{
    if (Next == Step::None)
        return "";
    if (Next == Step::Gather)
        return SaySource(Part, Place);
    const char* key = Next == Step::Make ? "quest.make" : Next == Step::Wait ? "quest.fetch_soon" : "quest.fetch";
    return Format(Localization::Get(key), Localization::Get(Format("window.craft.at.{0}", RecipeOf(*Part.Item)->GetCraftPlace())), ui::SpellAmount(Part.Item->GetNameKey(), Part.Count));
}

}
