/*
 * Draws by chance what a raider wears and carries, from the item database and the chances in the
 * settings. Equipment::Prepare empties both containers, then fills EquipContainer with weapon,
 * rounds, armour, tools and bags, and LootContainer with finds. Weapon and armour share out the
 * item level, while tools and bags go by the loot tier. A failed draw gives an empty piece, which
 * LootContainer::Add drops, so results are added without a test. Most steps draw from
 * SharedRandom, so changing their order changes what a given sequence of numbers produces.
 */
#include "game/actors/ghosts/GhostEquipment.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/actors/ghosts/PvpProviders.h"
#include "game/config/balance/DataBase.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/RangeList.h"
#include "game/core/tools/Tools.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"

namespace actors {

using config::EquipmentSlotTypes;
using player::ItemsDatabase;

// ---------------------------------------------------------------- pieces

void LootContainer::Add(const Loot& loot)
{
    if (loot.Amount != 0 && loot.ItemId != 0)
        push_back(loot);
}
// With a count of 1 the third value is random, otherwise it is 1. An empty id with count 1 uses up
// a random number as well.
static Loot CreateItemAsset(int id, int count) { return {id, count, count == 1 ? SharedRandom().Value() : 1}; }

const config::BaseElementModel& ItemUtils::GenerateItemRarity(const config::BaseElementModel& baseElement)
{
    // The weights add up to 1365, so regular has about 73 chances in 100 and legendary about 1.
    static constexpr int MASS[] = {1000, 250, 100, 15};  // from regular to legendary
    const config::DataBase& data = The<ItemsDatabase>().Source();
    auto* item = dynamic_cast<const config::BaseItemModel*>(&baseElement);
    if (!item || !data.GetElement(item->id))
        return baseElement;
    // The four qualities are looked for at consecutive ids: id 102 with quality 2 gives family
    // 100, and then 101 to 104 are tried.
    int family = item->id - int(item->quality);
    core::RangeList<const config::BaseElementModel*> qualities;
    for (int quality = 1; quality <= 4; quality++)
    {
        auto* like = dynamic_cast<const config::BaseItemModel*>(data.GetElement(family + quality));
        // One gap, another type or a quality that doesn't match its id shows that these ids are no
        // such family. The item then stays as it is, and no unrelated neighbour can be drawn.
        if (!like || typeid(*like) != typeid(*item) || int(like->quality) != quality)
            return baseElement;
        qualities.Add(MASS[quality - 1], like);
    }
    return *qualities.Evalute(Random().Value());
}

// ---------------------------------------------------------------- a raider's whole equipment

Equipment::Equipment(const LootTier* loot, const config::Equip& chances) : chances(chances)
{
    // Keeps its own copy of the tier. When this stays empty, Generate and GenerateLoot add
    // nothing.
    if (loot)
        _loot = *loot;
}
LootContainer Equipment::Container() const
{
    actors::LootContainer all;
    for (const auto* part : {&EquipContainer, &LootContainer})
        for (const Loot& loot : *part)
            all.Add(loot);
    return all;
}

int Equipment::Prepare(int iLvl, int iLvlMultiplier, const LootProvider& lootProvider)
{
    using config::BackpackModel, config::ToolModel, config::ToolActionTypes;
    EquipContainer.clear();
    LootContainer.clear();
    const config::DataBase& data = The<ItemsDatabase>().Source();
    GenerateArmor(iLvl, iLvlMultiplier);
    EquipContainer.Add(Generate(lootProvider, data.Tools, +[](const ToolModel& tool) { return tool.toolType == ToolActionTypes::Chop; }, &LootTier::AxeChance));
    EquipContainer.Add(Generate(lootProvider, data.Tools, +[](const ToolModel& tool) { return tool.toolType == ToolActionTypes::Mine; }, &LootTier::PickChance));
    EquipContainer.Add(Generate(lootProvider, data.Backpacks, +[](const BackpackModel& bag) { return bag.slot == EquipmentSlotTypes::Backpack; }, &LootTier::BackpackChance));
    EquipContainer.Add(Generate(lootProvider, data.Backpacks, +[](const BackpackModel& bag) { return bag.slot == EquipmentSlotTypes::Belt; }, &LootTier::BeltChance));
    GenerateLoot(iLvl, iLvlMultiplier);

    int worn = 0;
    // Counts weapon and armour alone, because iLvl is shared out among just these.
    for (const Loot& loot : EquipContainer)
        if (const config::BaseElementModel* model = data.GetElement(loot.ItemId); model && (model->baseType == config::ElementTypes::Armor || model->baseType == config::ElementTypes::Weapon))
            worn += model->level;
    return worn;
}

// ---------------------------------------------------------------- weapon and armour

// Shares out the item level among the slots by chance. Each slot gets SlotWeight of it for sure.
void Equipment::GenerateArmor(int iLvl, int slots)
{
    // slots must be greater than each index that level gets below, or rolls would be read past its
    // end.
    std::vector<float> rolls;
    float sum = 0;
    for (int i = 0; i < slots; i++)
        sum += rolls.emplace_back(SharedRandom().Value());
    auto level = [&](size_t place) {
        // Scales the rolls so that the shares add up to 1. With SlotWeight 0.1 and 5 slots, half
        // is fixed. If the rolls sum to 2, a roll of 0.4 gives 0.4 / (2 / 0.5) + 0.1 = 0.2, and
        // 0.2 of iLvl 52 is 10.4, rounded up to 11. If all rolls are 0, each slot gets SlotWeight
        // only.
        float share = (sum > 0 ? rolls[place] / (sum / (1 - chances.SlotWeight * float(slots))) : 0) + chances.SlotWeight;
        return CeilToInt(share * float(iLvl));
    };
    const config::DataBase& data = The<ItemsDatabase>().Source();
    Loot weapon = GenerateEquipSlot(level(size_t(player::EquipmentSlot::Weapon)), data.Weapons, +[](const config::WeaponModel& model) { return model.id != 1; }); // not the fist
    EquipContainer.Add(weapon);
    // The rounds depend on the weapon, so it has to be drawn first.
    GenerateAmmo(weapon.ItemId);
    EquipContainer.Add(GenerateEquipSlot(level(0), data.Armors, +[](const config::ArmorModel& model) { return model.slot == EquipmentSlotTypes::Head; }));
    EquipContainer.Add(GenerateEquipSlot(level(1), data.Armors, +[](const config::ArmorModel& model) { return model.slot == EquipmentSlotTypes::Body; }));
    EquipContainer.Add(GenerateEquipSlot(level(2), data.Armors, +[](const config::ArmorModel& model) { return model.slot == EquipmentSlotTypes::Legs; }));
    EquipContainer.Add(GenerateEquipSlot(level(3), data.Armors, +[](const config::ArmorModel& model) { return model.slot == EquipmentSlotTypes::Feet; }));
}
// Draws one of the pieces up to that level. The best is tried first, each with the same chance.
template<class Models> Loot Equipment::GenerateEquipSlot(int level, const Models& all, bool (*find)(const typename Models::value_type& model)) const
{
    std::vector<const typename Models::value_type*> offered;
    // Offers regular pieces only, since GenerateItemRarity chooses the quality afterwards.
    for (const auto& model : all)
        if (find(model) && model.level <= level && model.quality == config::ItemQualityTypes::Regular)
            offered.push_back(&model);
    std::ranges::stable_sort(offered, std::greater(), &Models::value_type::level);
    // With EquipChance 0.5 and three pieces, the best comes in 50% of cases, the next in 25%, the
    // last in 12.5%, and in 12.5% the slot stays empty.
    for (const auto* model : offered)
        if (SharedRandom().Value() <= chances.EquipChance)
            return CreateItemAsset(ItemUtils::GenerateItemRarity(*model).id, 1);
    return {};
}
void Equipment::GenerateAmmo(int weaponId)
{
    const auto& items = The<ItemsDatabase>().Items();
    auto* weapon = items.contains(weaponId) ? dynamic_cast<const player::WeaponItemAsset*>(items.at(weaponId)) : nullptr;
    if (!weapon || !weapon->IsAmmoRequired())
        return;
    // AmmoStack is a fraction of a full stack: 0.5 of 30 allows up to 15 rounds. A draw of 0
    // leaves no entry, because Add drops it.
    int most = RoundToInt(chances.AmmoStack * float(weapon->AmmoAsset().GetStackSize()));
    EquipContainer.Add(CreateItemAsset(weapon->AmmoAsset().GetId(), SharedRandom().Range(0, std::max(most, 0))));
}

// ---------------------------------------------------------------- tools, bags and finds

// Draws one of the items of the raider's tier. When he has no luck, the next lower tier is tried. Random numbers are used up in the same way with and without luck.
template<class Models> Loot Equipment::Generate(const LootProvider& lootProvider, const Models& items, bool (*find)(const typename Models::value_type& model), float LootTier::* chance) const
{
    // Starts with his own tier and counts the id down until the provider knows no such tier.
    for (const LootTier* tier = _loot ? &*_loot : nullptr; tier; tier = lootProvider.GetLoot(tier->LootTierId - 1))
    {
        std::vector<int> candidates;
        for (const auto& model : items)
            if (model.tier == tier->EquipmentTier && find(model))
                candidates.push_back(model.id);
        // A tier without fitting items ends the search at once; lower tiers are tried only after
        // bad luck.
        if (candidates.empty())
            return CreateItemAsset(0, 1);
        bool isLucky = SharedRandom().Value() <= tier->*chance;
        int id = core::Tools::GetRandomElement(candidates, SharedRandom());
        if (Loot loot = CreateItemAsset(isLucky ? id : 0, 1); isLucky)
            return loot;
    }
    return {};
}

// Whether another raider can have it. Coins, crates and things that only a quest gives are for the player.
static bool IsCarried(const player::ItemAsset& item)
{
    // The model is checked here because GenerateLoot dereferences it. Better qualities are left
    // out, as they come from GenerateItemRarity.
    return item.GetRarity() == core::ItemRarity::Regular && item.GetModel() && item.GetModel()->baseType != config::ElementTypes::None
        && std::ranges::find(core::Const::ITEMS_APART, item.GetId()) == std::end(core::Const::ITEMS_APART);
}
static int LargestBackpack()
{
    int cells = 0;
    for (const config::BackpackModel& bag : The<ItemsDatabase>().Source().Backpacks)
        if (bag.slot != config::EquipmentSlotTypes::None) // furniture with cells is in this list, too
            cells = std::max(cells, bag.size);
    return cells;
}
void Equipment::GenerateLoot(int iLvl, int iLvlMultiplier)
{
    if (!_loot)
        return;
    // iLvl is a sum over several slots, so it is brought down to the level of one item: 52 / 5
    // gives 10. An iLvl of 3 would give 0 and is raised to 1.
    int level = std::max(iLvl / iLvlMultiplier, 1);
    std::vector<const player::ItemAsset*> singles, stacks;
    for (const auto& [id, item] : The<ItemsDatabase>().Items())
        if (IsCarried(*item) && item->GetLevel() <= level)
            (item->IsStackable() ? stacks : singles).push_back(item);

    for (int left = _loot->Slots.GetRandom(LargestBackpack()); left > 0; left--)
    {
        bool isStack = SharedRandom().Value() <= chances.StackChance;
        const auto& candidates = isStack ? stacks : singles;
        // The cell is used up all the same, so he ends up with fewer finds.
        if (candidates.empty())
            continue;
        const player::ItemAsset& item = *core::Tools::GetRandomElement(candidates, SharedRandom());
        int id = ItemUtils::GenerateItemRarity(*item.GetModel()).id;
        // StackSize 0.25 with stacks of 20 allows up to 5. The lower bound of 1 in the next line
        // keeps a small fraction from giving an empty stack.
        int most = isStack ? RoundToInt(chances.StackSize * float(item.GetStackSize())) : 1;
        LootContainer.Add(CreateItemAsset(id, isStack ? SharedRandom().Range(1, std::max(most, 1)) : 1));
    }
}

}
