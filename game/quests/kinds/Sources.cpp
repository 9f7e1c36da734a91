#include "game/quests/kinds/Sources.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ResourceInteractionController.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/tables/LocationsDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/Here.h"
#include "game/world/LocationStageManagers.h"

namespace quests {

using core::StageIDs;
using player::Ingredient;
using ui::Localization;
using Place = config::MapModel::StageModel;
using Things = std::vector<Ingredient>;

static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }

// ---------------------------------------------------------------- places

// What lies everywhere or is hunted has a text of its own.
static bool HasCertainPlace(const player::ItemAsset& item) { return Localization::Get(item.GetElementName() + ".from").starts_with('['); }
static int AmountIn(const Place& place, const player::ItemAsset& item)
{
    const size_t at = size_t(std::ranges::find(place.Resources, item.GetId()) - place.Resources.begin());
    return at < std::min(place.Resources.size(), place.Amounts.size()) ? place.Amounts[at] : 0;
}
static bool IsHere(const Place& place)
{
    const Ref<world::StageManager> here = core::Game().StageManager;
    return here && here->StageID() == place.StageId;
}
// Where he is he sees whether some is left.
static bool IsLeftHere(const Place& place, const player::ItemAsset& item)
{
    bool isGathered = false;
    for (const Ref<interaction::ResourceInteractionController>& each : FindAll<interaction::ResourceInteractionController>())
    {
        const auto* gives = each->ModelContainer() ? each->ModelContainer()->GetElement<interaction::ItemAssetProviderInteractionModelElement>() : nullptr;
        if (!gives || &gives->ItemAsset != &item || !each->DamageableElement())
            continue;
        if (!each->DamageableElement()->IsDead())
            return true;
        isGathered = true;
    }
    return !isGathered && AmountIn(place, item) > 0 && interaction::LootContainerInteractionController::IsAnyLeft();
}
// Until it has something again; none: never.
static std::optional<int> MinutesUntilNew(const Place& place)
{
    if (IsHere(place))
        return 0;
    if (StageIDs(place.StageId) == StageIDs::GasStation)
        return int(std::ceil(world::GasStationStageManager::UntilNew().TotalMinutes()));
    if (StageIDs(place.StageId) == StageIDs::OldMine && save::LocationsDb::HasRecord(int(save::DatabaseLocation::OldMine)))
        return std::nullopt;
    return 0;
}
struct Choice
{
    const Place* Where = nullptr;
    bool IsOpen = false;
    int Minutes = 0;
    Things Found;                                        // of what is looked for
};
// Where he is; else the one that can be entered, or can be first, has something now, and most of what is looked for. Passing places may be gone when
// one gets there, and home has no more than a tree or two.
static Choice BestPlaceFor(const Things& things)
{
    Choice best;
    auto worth = [&](const Choice& each) { return std::tuple(each.IsOpen, each.IsOpen ? 0 : -each.Where->Level, -each.Minutes, IsHere(*each.Where), each.Found.size(), AmountIn(*each.Where, *each.Found.front().Item)); };
    for (const Place& place : The<config::RemoteConfig>().Map.Get()->Locations)
    {
        if (!IsHere(place) && (place.Disabled || place.OpenTimer > 0 || StageIDs(place.StageId) == StageIDs::Home))
            continue;
        Choice each{&place, PlayerLevel() >= place.Level, 0, {}};
        std::ranges::copy_if(things, std::back_inserter(each.Found), [&](const Ingredient& thing) {
            return HasCertainPlace(*thing.Item) && (IsHere(place) ? IsLeftHere(place, *thing.Item) : AmountIn(place, *thing.Item) > 0);
        });
        const std::optional<int> minutes = each.Found.empty() ? std::nullopt : MinutesUntilNew(place);
        each.Minutes = minutes.value_or(0);
        if (minutes && (!best.Where || worth(each) > worth(best)))
            best = each;
    }
    return best;
}

// ---------------------------------------------------------------- what is made

// None for what is rather found, or can't be made yet.
static const player::CraftBlueprintAsset* RecipeOf(const player::ItemAsset& item)
{
    constexpr int WorthAJourney = 30;                    // pieces
    for (const auto& [id, recipe] : The<player::ItemsDatabase>().BlueprintItems())
        if (&recipe->GetTarget() == &item)
        {
            const Choice found = BestPlaceFor({{&item, 1}});
            const bool isPlenty = found.Where && found.IsOpen && found.Minutes == 0 && AmountIn(*found.Where, item) >= WorthAJourney;
            return isPlenty || (found.Where && recipe->GetLevel() > PlayerLevel()) ? nullptr : recipe;
        }
    return nullptr;
}
static void AddGathered(Things& to, const Ingredient& thing)
{
    const player::CraftBlueprintAsset* recipe = RecipeOf(*thing.Item);
    if (!recipe)
    {
        auto same = std::ranges::find(to, thing.Item, &Ingredient::Item);
        same != to.end() ? void(same->Count += thing.Count) : to.push_back(thing);
        return;
    }
    const int times = (thing.Count + recipe->GetAmount() - 1) / recipe->GetAmount();
    for (const Ingredient& part : recipe->GetIngredients())
        if (const int left = part.Count * times - player::CountOwned(part.Item->GetId()); left > 0)
            AddGathered(to, {part.Item, left});
}
static void PutRarestFirst(Things& things) { std::ranges::stable_sort(things, std::greater(), [](const Ingredient& thing) { return thing.Item->GetLevel(); }); }
std::vector<Ingredient> GatheredFor(const Ingredient& thing)
{
    Things gathered;
    AddGathered(gathered, thing);
    PutRarestFirst(gathered);
    return gathered;
}

// ---------------------------------------------------------------- the words

// "The stone waste has alloy ore and coal for that"
static std::string SayPlace(const Choice& place, const std::string& purpose)
{
    std::vector<std::string> names;
    for (const Ingredient& part : place.Found)
        names.push_back(ui::SpellInside(part.Item->GetNameKey(), part.Count));
    std::string what = ui::SpellList(names);
    if (!purpose.empty())
        what += " " + purpose;
    const std::string line = Format(Localization::Get("place." + core::PlaceName(StageIDs(place.Where->StageId)) + ".has"), what);
    if (!place.IsOpen)
        return Format(Localization::Get("quest.has_from"), line, place.Where->Level);
    return place.Minutes > 0 ? Format(Localization::Get("quest.has_again"), line, place.Minutes) : line;
}
// Each part is told, since whoever hears of one throws the others away.
static Source SourceOf(const Ingredient& thing, bool isOnlyOne)
{
    Things parts = GatheredFor(thing);
    if (parts.empty())
    {
        const std::string bench = Localization::Get(Format("window.craft.at.{0}", RecipeOf(*thing.Item)->GetCraftPlace()));
        return {Format(Localization::Get("quest.make"), bench, ui::SpellAmount(thing.Item->GetNameKey(), thing.Count)), true, true};
    }
    std::string purpose;
    if (parts.front().Item != thing.Item)
        purpose = isOnlyOne ? Localization::Get("quest.for_that") : Format(Localization::Get("quest.for"), ui::SpellInside(thing.Item->GetNameKey(), 2));
    Source source{"", true};
    while (!parts.empty())
    {
        const Choice place = BestPlaceFor(parts);
        if (!source.Line.empty())
            source.Line += ". ";
        if (!place.Where)                                // they lie everywhere, or are hunted
        {
            source.Line += Localization::Get(parts.front().Item->GetElementName() + ".from");
            parts.erase(parts.begin());
            continue;
        }
        source.Line += SayPlace(place, std::exchange(purpose, ""));
        const bool isNow = place.IsOpen && place.Minutes == 0;
        source.IsNow = source.IsNow && isNow;
        if (isNow && source.Place == StageIDs())
            source.Place = StageIDs(place.Where->StageId);
        std::erase_if(parts, [&](const Ingredient& part) { return std::ranges::find(place.Found, part) != place.Found.end(); });
    }
    return source;
}
Source SourceOf(std::vector<Ingredient> things)
{
    PutRarestFirst(things);
    for (const Ingredient& thing : things)
        if (Source source = SourceOf(thing, things.size() == 1); source.IsNow)
            return source;
    return SourceOf(things.front(), things.size() == 1);
}

}
