/*
 * Searches the game's data for entries that are missing or don't fit together, and lists them as
 * faults graded by harm. CheckBalance makes a BalanceRules, which first indexes the elements of
 * all lists so that its rules can look up an id with the type they expect. The rules then run in
 * turn and append to one shared list. A broken rule doesn't stop the check, so one run can report
 * many faults.
 */
#include "game/config/balance/BalanceCheck.h"
#include "engine/base/Text.h"
#include "game/config/balance/PropertyFilterKey.h"
#include "game/config/balance/Search.h"
#include <set>

namespace config {

namespace {

using Harm = Fault::Harm;

// Meant for a single run: Check moves the list of faults out. The rules only read the data, and
// don't depend on each other's results.
class BalanceRules
{
public:
    // The index is made from pointers into `data`, so its lists must not change or go away while
    // this object lives.
    explicit BalanceRules(const DataBase& data) : data(data), all(AllOf(data)) {}
    std::vector<Fault> Check()
    {
        Ids();
        FixedThings();
        Levels();
        Attacks();
        Bottles();
        Recipes();
        Orders();
        Perks();
        Spawns();
        // A member isn't moved by a plain return, so without the move the whole list would be
        // copied.
        return std::move(faults);
    }

private:
    const DataBase& data;
    ElementIndex all;
    std::vector<Fault> faults;

    static std::vector<const BaseElementModel*> AllOf(const DataBase& data)
    {
        std::vector<const BaseElementModel*> elements;
        // Takes the addresses of the elements themselves, not of copies; the index needs them to
        // stay valid after this call.
        ForLists(data, [&](std::string_view, const AnyElementList& list) { for (size_t i = 0; i < list.size(); i++) elements.push_back(&list.At(i)); });
        return elements;
    }
    void Blame(Harm harm, const BaseElementModel& element, const std::string& why)
    {
        // The text starts with the id and the quoted name, such as: 12 "Axe": there is no recipe
        // 7.
        faults.push_back({harm, &element, Format("{0} \"{1}\": {2}", element.id, element.name, why)});
    }
    // For things that aren't there: the element is null, so whoever reads the faults must allow
    // for that.
    void Miss(Harm harm, const std::string& what) { faults.push_back({harm, nullptr, what}); }

    // One id, one element. A tool is also the weapon of its id, and a box the backpack that tells what it holds.
    void Ids()
    {
        // From each id to the name of the list in which it first appeared.
        std::unordered_map<int, std::string_view> seen;
        ForLists(data, [&](std::string_view name, const AnyElementList& list) {
            for (size_t i = 0; i < list.size(); i++)
            {
                const BaseElementModel& element = list.At(i);
                // If the id is known, emplace changes nothing and `known` points to the first
                // holder, against which later ones are compared.
                auto [known, isNew] = seen.emplace(element.id, name);
                // Counts on the order of the lists: id 5 in Weapons and then in Tools is a pair,
                // but in Tools and then in Weapons it is a fault.
                bool isPair = (known->second == "Weapons" && name == "Tools") || (known->second == "Backpacks" && name == "Furnitures");
                if (!isNew && !isPair)
                    Blame(Harm::Little, element, Format("its id is taken, by one of {0}", known->second));
            }
        });
    }

    // What the game's code asks for by its id.
    void FixedThings()
    {
        // The weapon must exist and must not ask for ammunition; the second can be checked only
        // when the first holds.
        const WeaponModel* fist = all.Find<WeaponModel>(1);
        if (!fist)
            Miss(Harm::Document, "weapon 1 is missing: bare hands");
        else if (fist->targetAmmo)
            Blame(Harm::Document, *fist, "bare hands need no ammunition");

        Expect<BaseItemModel>({0}, "the item of an empty cell");
        Expect<TransmuteModel>({10101}, "the full bottle");
        Expect<AmmoModel>({80003}, "the turret's ammunition");
        Expect<InfluenceModel>({150001, 150002, 150003, 150004, 150005, 150006, 150007, 150008, 150009}, "an influence");
        Expect<BuildBlueprintModel>({100143, 100144}, "a blueprint of the radio");
        Expect<CollectableModel>({200001}, "the order that mends the radio");
        // Among the refused targets are 0 and 1, the empty cell and the bare hands that are
        // expected above.
        for (const CraftBlueprintModel& blueprint : data.CraftBlueprints)
            if (blueprint.target.id == 0 || blueprint.target.id == 1 || blueprint.target.id == 10001)
                Blame(Harm::Element, blueprint, Format("it makes {0}, which nobody can hold", blueprint.target.id));
    }

    // Reports each absent id by itself, so a list with two gaps gives two faults.
    template<class T> void Expect(std::initializer_list<int> ids, const char* what)
    {
        for (int id : ids)
            if (!all.Find<T>(id))
                Miss(Harm::Little, Format("{0} is missing: {1}", id, what));
    }

    // From 1 on without gaps; each asks for more than the one before.
    void Levels()
    {
        if (data.Levels.empty())
            Miss(Harm::Document, "there are no levels");
        for (size_t i = 0; i < data.Levels.size(); i++)
        {
            const LevelModel& level = data.Levels[i];
            // Compared with the place in the list, not with the level before: in 1, 2, 4, 5 both 4
            // and 5 are blamed.
            if (level.level != int(i) + 1)
                Blame(Harm::Document, level, Format("level {0} was expected, not {1}", i + 1, level.level));
            // The first level is compared with 0, so it must ask for more than nothing. Equal
            // values fail too: in 100, 250, 250 the third is blamed.
            if (level.experience <= (i ? data.Levels[i - 1].experience : 0))
                Blame(Harm::Document, level, "its experience must be more than the level's before");
        }
    }

    void Attacks()
    {
        auto needsPause = [this](const BaseElementModel& element, float seconds) {
            // Written as a negation so that NaN is caught as well; `seconds <= 0` would let it
            // pass.
            if (!(seconds > 0))
                Blame(Harm::Element, element, "there must be time between its blows");
        };
        for (const WeaponModel& weapon : data.Weapons)
            needsPause(weapon, weapon.attack.baseTime);
        for (const ToolModel& tool : data.Tools)
        {
            needsPause(tool, tool.action.baseTime);
            // The other side of the exception in Ids: a tool may share its id with a weapon there,
            // and must do so here.
            if (!all.Find<WeaponModel>(tool.id))
                Blame(Harm::Element, tool, "there is no weapon of its id, to strike with");
        }
        for (const TrapModel& trap : data.Traps)
            needsPause(trap, trap.attack.baseTime);
        // The attack may be absent, so it is tested before its time is read.
        for (const EnemyModel& enemy : data.Enemies)
            if (enemy.baseAttack)
                needsPause(enemy, enemy.baseAttack->baseTime);
            else
                Blame(Harm::Element, enemy, "it needs an attack, be it one without harm");
    }

    // An empty one becomes a full one; a full one holds a drink and becomes an empty one.
    void Bottles()
    {
        for (const TransmuteModel& bottle : data.Transmute)
        {
            const TransmuteModel* target = all.Find<TransmuteModel>(bottle.targetItem);
            // A bottle with a `useItem` counts as full, one with 0 as empty. Each gets at most one
            // fault, the first that applies. The last test compares the two as yes or no: an empty
            // one that becomes another empty one is blamed, as is a full one that becomes a full
            // one.
            if (bottle.useItem && !all.Find<FoodModel>(bottle.useItem))
                Blame(Harm::Element, bottle, Format("its drink {0} is no food", bottle.useItem));
            else if (!target)
                Blame(Harm::Element, bottle, Format("it becomes {0}, which is no bottle", bottle.targetItem));
            else if (!bottle.useItem == !target->useItem)
                Blame(Harm::Little, bottle, "full and empty ones must take turns");
        }
    }

    void Recipes()
    {
        for (const ReceiptModel& receipt : data.Receipts)
            for (const Receipt& resource : receipt.resources)
                if (!all.Find<BaseItemModel>(resource.id))
                    Blame(Harm::Element, receipt, Format("it asks for {0}, which is no item", resource.id));
        // Both kinds of blueprint need a recipe; they differ in what they may make, so the type of
        // the target is passed in.
        for (const CraftBlueprintModel& blueprint : data.CraftBlueprints)
            MustMake<BaseItemModel>(blueprint, "item");
        for (const BuildBlueprintModel& blueprint : data.BuildBlueprints)
            MustMake<BaseConstructModel>(blueprint, "construction");
    }
    template<class Target> void MustMake(const BaseBlueprintModel& blueprint, const char* what)
    {
        // The recipe comes first: a blueprint with neither recipe nor proper target is blamed only
        // for the recipe.
        if (!all.Find<ReceiptModel>(blueprint.receiptId))
            Blame(Harm::Element, blueprint, Format("there is no recipe {0}", blueprint.receiptId));
        else if (!all.Find<Target>(blueprint.target.id))
            Blame(Harm::Element, blueprint, Format("it makes {0}, which is no {1}", blueprint.target.id, what));
    }

    // A won night leads from each of the lift's orders to the next, so where there is a night there must be a next one.
    void Orders()
    {
        // The most kinds of goods that one order can ask for; exactly 10 still pass.
        constexpr size_t Cells = 10;
        // Gathered before the orders are checked, so that a next order is found wherever it stands
        // in the list.
        std::set<std::pair<int, int>> levels; // of each family
        std::set<int> nights;
        for (const CollectableModel& order : data.Collectables)
            levels.emplace(order.baseCollectable, order.level);
        // Only waves of the bunker count as nights; their target level is matched with the order's
        // level.
        for (const SpawnModel& wave : data.Spawns)
            if (wave.spawnType == SpawnTypes::Bunker)
                nights.insert(wave.targetLevel);
        for (const CollectableModel& order : data.Collectables)
        {
            const ReceiptModel* receipt = all.Find<ReceiptModel>(order.receiptId);
            if (!receipt)
                Blame(Harm::Element, order, Format("there is no recipe {0}", order.receiptId));
            else if (receipt->resources.size() > Cells)
                Blame(Harm::Element, order, "it asks for more kinds than it has cells");
            // An order counts as the lift's when at least one of its rewards is an upgrade.
            bool isLift = std::any_of(order.Rewards.begin(), order.Rewards.end(), [](const CollectableReward& reward) { return reward.collType == ActionType::Upgrade; });
            bool hasNext = levels.contains({order.baseCollectable, order.level + 1}), hasNight = nights.contains(order.level);
            // With orders for levels 1 to 3 and waves for nights 1 and 2, all is well: the last
            // order has neither a night nor a successor. A wave for night 3 would call for an
            // order of level 4, and without a wave for night 2 the order of level 2 would be
            // blamed.
            if (isLift && hasNight && !hasNext)
                Blame(Harm::Little, order, "a won night needs a next order");
            if (isLift && hasNext && !hasNight)
                Blame(Harm::Little, order, Format("no wave comes in night {0}", order.level));
            // For goods the reward's text is the id of a recipe that lists them. Unreadable text
            // becomes 0 and is looked up like any other id.
            for (const CollectableReward& reward : order.Rewards)
                if (reward.collType == ActionType::Items && !all.Find<ReceiptModel>(ParseInt(reward.Reward).value_or(0)))
                    Blame(Harm::Element, order, Format("there is no list of goods {0}", reward.Reward));
        }
    }

    void Perks()
    {
        // Both calls are made only for the exceptions they may throw; their results are dropped.
        // The try stands inside the loop, so a bad filter doesn't keep the others from being
        // checked.
        for (const PerquisiteFilterModel& filter : data.PerquisiteFilterList)
            try
            {
                PropertyFilterKey::ConvertFilterNameToId(filter.key);
                filter.GetObjectList();
            }
            catch (const std::exception& error) { Blame(Harm::Element, filter, error.what()); }
        for (const PerquisiteModel& perk : data.Perquisites)
        {
            // A filter of 0 means none and is passed over.
            for (int filter : perk.filters)
                if (filter && !all.Find<PerquisiteFilterModel>(filter))
                    Blame(Harm::Element, perk, Format("there is no filter {0}", filter));
            // A next rank of 0 ends the chain.
            if (!perk.nextRankId)
                continue;
            // Ranks that rise by one can't lead round in a circle.
            const PerquisiteModel* next = all.Find<PerquisiteModel>(perk.nextRankId);
            // The next rank must share the base id and be one tier higher: after tier 2 only tier
            // 3 will do.
            if (!next || next->baseId != perk.baseId || next->tier != perk.tier + 1)
                Blame(Harm::Element, perk, Format("{0} is not its next rank", perk.nextRankId));
        }
    }

    void Spawns()
    {
        // The bounds themselves are allowed: 0 and 10,000 pass, -1 and 10,001 don't.
        constexpr int Most = 10'000;
        // Takes any list whose entries have `enemy` and `count`, so waves and places share it. The
        // count of an unknown creature isn't looked at.
        auto check = [this](const BaseElementModel& spawn, const auto& enemies) {
            for (const auto& source : enemies)
                if (!all.Find<EnemyModel>(source.enemy))
                    Blame(Harm::Element, spawn, Format("there is no creature {0}", source.enemy));
                else if (source.count < 0 || source.count > Most)
                    Blame(Harm::Element, spawn, Format("{0} is no number of creatures", source.count));
        };
        for (const SpawnModel& wave : data.Spawns)
            check(wave, wave.sourceEnemies);
        for (const LocationSpawnModel& place : data.LocationSpawns)
            check(place, place.sourceEnemies);
    }
};

}

// The rules object is gone when this returns, but the faults point to elements of `data`, which
// must therefore outlive them.
std::vector<Fault> CheckBalance(const DataBase& data) { return BalanceRules(data).Check(); }

}
