#include "game/building/BrickBase.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/UsableItems.h"
#include "tests/lives/Life.h"
#include "tests/lives/Toll.h"

// What he would like to have, the most important first. The game itself tells him what each wish still takes, and where he finds that.
namespace lives {

using namespace player;
using config::ConstructionTypes;
using quests::Lack;
using quests::LackOf;
using quests::PartsFor;

static ConstructionTypes TypeOf(const BuildBlueprintAsset& plan) { return plan.GetBuilding().GetModel()->constructionType; }
// What things are for, the most important first. Of several things with the same use, he only wants the best.
enum Use { Asked, Provision, Blade, Pack, Box, Lift, Armour, Tool = Armour + 4, Bench = Tool + 3, Supply, Gun, Belt, Bottle, Furniture, Material };
static Use UseOf(const ItemAsset& asset)
{
    if (auto* plan = dynamic_cast<const BuildBlueprintAsset*>(&asset))
        return TypeOf(*plan) >= ConstructionTypes::MachineBonfire ? Bench : TypeOf(*plan) == ConstructionTypes::FurnitureBox ? Box : Furniture;
    if (auto* tool = dynamic_cast<const ToolItemAsset*>(&asset))
        return Use(Tool + int(tool->ToolType()));
    if (auto* weapon = dynamic_cast<const WeaponItemAsset*>(&asset))
        return weapon->IsAmmoRequired() ? Gun : Blade;
    if (auto* gear = dynamic_cast<const EquipableItemAsset*>(&asset))
        return gear->EquipmentSlot() == EquipmentSlot::Backpack ? Pack : gear->EquipmentSlot() == EquipmentSlot::Belt ? Belt : Use(Armour + int(gear->EquipmentSlot()));
    return dynamic_cast<const ConsumableItemAsset*>(&asset) ? Provision : dynamic_cast<const FoodTransmuteItemAsset*>(&asset) ? Bottle : IsMaterial(asset) ? Material : Supply;
}

// ---------------------------------------------------------------- buildings
int Standing(ConstructionTypes first, ConstructionTypes last)
{
    return int(std::ranges::count_if(FindAll<building::BrickBase>(), [&](const auto& piece) { return piece->Model() && piece->ConstructionType() >= first && piece->ConstructionType() <= last; }));
}
// Whether he wants to build one more. Everything else needs floors. One wall is enough, since more could bar the way to his boxes.
static bool IsToBuild(const BuildBlueprintAsset& plan)
{
    const ConstructionTypes type = TypeOf(plan);
    if (plan.GetPlaceType() == config::BuildPlaceTypes::BrokenWall || type == ConstructionTypes::ConstructionWindow)
        return false;
    if (type == ConstructionTypes::ConstructionFloor)
        return Standing(type, type) < Standing(ConstructionTypes::FurnitureBox, ConstructionTypes::MachineWater) * 3 / 2 + 3;
    return type == ConstructionTypes::FurnitureBox ? IsShortOfRoom() : Standing(type, type) == 0;
}

// ---------------------------------------------------------------- things
float Worth(const ItemAsset& asset)
{
    if (auto* weapon = dynamic_cast<const WeaponItemAsset*>(&asset))
        return weapon->Power() / std::max(weapon->AttackAction().Interval, 0.1f);
    if (auto* armour = dynamic_cast<const EquipmentItemAsset*>(&asset))
        return armour->Armor();
    auto* pack = dynamic_cast<const ContainerItemAsset*>(&asset);
    return pack ? float(pack->CellsCount()) : 0;
}
static bool IsShotWith(const ItemAsset& ammo, const ItemPtr& item)
{
    auto* weapon = dynamic_cast<const WeaponItemAsset*>(&item->ItemAsset());
    return weapon && weapon->IsAmmoRequired() && weapon->AmmoAsset().GetId() == ammo.GetId();
}
bool IsWanted(const ItemAsset& asset, const std::vector<ItemPtr>& there, float lasts)
{
    static std::map<const ItemAsset*, bool> toBuild;     // away from home, he knows what he lacks there
    if (auto* plan = dynamic_cast<const BuildBlueprintAsset*>(&asset))
        return IsAtHome() ? (toBuild[plan] = IsToBuild(*plan)) : toBuild[plan];
    const Use use = UseOf(asset);
    const bool isAmmo = dynamic_cast<const AmmoItemAsset*>(&asset);
    if (use == Material || (isAmmo && std::ranges::none_of(there, [&](const ItemPtr& item) { return IsShotWith(asset, item); })))
        return false;
    if (use == Provision || use == Supply)
        return Amount(there, asset) < (isAmmo ? 24 : IsMedicine(asset) ? 6 : asset.IsStackable() ? 3 : 1);
    return std::ranges::none_of(there, [&](const ItemPtr& item) { return UseOf(item->ItemAsset()) == use && Worth(item->ItemAsset()) * Lasts(*item) >= Worth(asset) * lasts; });
}

// ---------------------------------------------------------------- the plan
struct Wish { Use use; const ItemAsset* thing; const BlueprintAsset* recipe; };
// All his wishes, in order. Of things with the same use only the best that he can make is left, but what the task asks for always is. The lift's order has no recipe.
static std::vector<Wish> Wishes()
{
    std::vector<Wish> wishes = {{Lift, &ItemAsset::GetEmpty(), nullptr}};
    auto consider = [&wishes, asked = SubjectOfTask()](const BlueprintAsset& recipe, const ItemAsset& thing) {
        const bool isAsked = recipe.GetLocalizedName() == asked;
        if (recipe.IsShow() && recipe.IsReached() && thing.GetRarity() == core::ItemRarity::Regular && (isAsked || IsWanted(thing, Owned())))
            wishes.push_back({isAsked ? Asked : UseOf(thing), &thing, &recipe});
    };
    for (const auto& [id, recipe] : The<ItemsDatabase>().BlueprintItems())
        consider(*recipe, recipe->GetTarget());
    for (const auto& [id, plan] : The<ItemsDatabase>().BlueprintBuildings())
        consider(*plan, *plan);
    std::ranges::stable_sort(wishes, [](const Wish& a, const Wish& b) { return std::pair(a.use, -Worth(*a.thing)) < std::pair(b.use, -Worth(*b.thing)); });
    const auto rest = std::ranges::unique(wishes, [](const Wish& a, const Wish& b) { return a.use == b.use && Worth(*a.thing) > 0; });
    wishes.erase(rest.begin(), rest.end());
    return wishes;
}

const CraftBlueprintAsset* RecipeOf(const ItemAsset& thing)
{
    const auto& recipes = The<ItemsDatabase>().BlueprintItems();
    const auto found = std::ranges::find_if(recipes, [&](const auto& each) { return &each.second->GetTarget() == &thing; });
    return found == recipes.end() ? nullptr : found->second;
}
static std::vector<Lack> plan;                           // what is next for each wish
static std::map<const ItemAsset*, int> kept;             // what the wishes take
static bool hasAllForLift;
static bool HasParts(const BlueprintAsset& recipe, int count);
// Adds the next step towards one more of a thing to the plan, or towards three if it is stackable. What a bench already makes or holds needs no step.
static void See(const BlueprintAsset& recipe, const ItemAsset& thing)
{
    const int count = thing.IsStackable() ? 3 : 1;
    const Lack lack = LackOf({{&thing, Amount(Owned(), thing) + count}});
    const bool isOrdered = lack.Part.Item == &thing && lack.Next != Lack::Step::Make;
    if (!isOrdered && kept[&thing]++ == 0 && HasParts(recipe, count))
        plan.push_back(lack);
}
// Whether he has so much of a part beside what earlier wishes take. If not, adds the next step towards it to the plan.
static bool Has(const Ingredient& part)
{
    if (auto* bench = dynamic_cast<const BuildBlueprintAsset*>(part.Item))
        return See(*bench, *bench), false;
    const Lack lack = LackOf({{part.Item, kept[part.Item] += part.Count}});
    if (lack.Next == Lack::Step::None)
        return true;
    const CraftBlueprintAsset* recipe = lack.Next == Lack::Step::Make ? RecipeOf(*lack.Part.Item) : nullptr;
    if (!recipe || HasParts(*recipe, std::min(part.Count, lack.Part.Count)))
        plan.push_back(lack);
    if (lack.Part.Item != part.Item)                     // such as the ore for iron
        kept[lack.Part.Item] = std::max(kept[lack.Part.Item], Amount(Owned(), *lack.Part.Item) + lack.Part.Count);
    return false;
}
static bool HasParts(const BlueprintAsset& recipe, int count)
{
    bool isReady = true;
    for (const Ingredient& part : PartsFor(recipe, count))
        isReady &= Has(part);
    return isReady;
}
const std::vector<Lack>& Plan()
{
    constexpr double Often = 0.5;                        // seconds
    static double made = -Often;
    if (Time() < made + Often)
        return plan;
    Toll::Thinking thinking;
    made = Time();
    plan.clear(), kept.clear();
    for (const Wish& wish : Wishes())
        if (wish.use == Lift)
        {
            hasAllForLift = !LiftLacks().empty();
            for (const Ingredient& line : LiftLacks())
                hasAllForLift &= Has(line);
        }
        else
            See(*wish.recipe, *wish.thing);
    return plan;
}
std::vector<Lack> Sought()
{
    constexpr size_t AtOnce = 4;                         // more would only fill his bags
    std::vector<Lack> sought;
    for (const Lack& lack : Plan())
        if (lack.Next == Lack::Step::Gather && sought.size() < AtOnce && std::ranges::none_of(sought, [&](const Lack& other) { return other.Part.Item == lack.Part.Item; }))
            sought.push_back(lack);
    return sought;
}
int Spare(const ItemAsset& material) { return Plan(), Amount(Owned(), material) - kept[&material]; }
bool IsWellArmed()
{
    return std::ranges::none_of(Wishes(), [](const Wish& wish) { return wish.use == Blade || (wish.use >= Armour && wish.use < Tool); });
}
bool HasAllForLift() { return Plan(), hasAllForLift; }

}
