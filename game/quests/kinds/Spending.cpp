/*
 * Works out what the player would fall short of, for the lift or for a task, if he spent certain
 * things now, and words it as a warning. Lists of what is wanted are set against what he owns less
 * what he spends; what remains is then spelled as the missing amounts. Nothing is taken from him
 * here: the counts are read afresh on each call, so the questions have to be asked before the
 * things are spent, or they would be deducted twice.
 */
#include "game/quests/kinds/Spending.h"
#include "game/core/CurrentGame.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/marks/QuestTip.h"
#include "game/quests/orders/ICollectable.h"
#include "game/run/GameEngine.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"

namespace quests {

std::vector<player::Ingredient> SpentOn(const ICollectable& order)
{
    // What is still to be taken, but no more than he owns: of 8 still due with 5 in his
    // possession, 5 are spent. A part he has none of stays in the list with a count of 0.
    std::vector<player::Ingredient> spent = StillTaken(order);
    for (player::Ingredient& each : spent)
        each.Count = std::min(each.Count, player::CountOwned(each.Item->GetId()));
    return spent;
}

// Keeps what is wanted and also spent, if too little would be left. Of 10 owned with 4 spent, 6
// remain: a wish for 6 is dropped, a wish for 7 stays. It stays with its full count of 7, not with
// the 1 that lacks; SpellLacking works that out. What was short before the spending stays, too.
std::vector<player::Ingredient> TakenFrom(std::vector<player::Ingredient> wanted, const std::vector<player::Ingredient>& spent)
{
    std::erase_if(wanted, [&](const player::Ingredient& each) {
        const auto part = std::ranges::find(spent, each.Item, &player::Ingredient::Item);
        return part == spent.end() || player::CountOwned(each.Item->GetId()) - part->Count >= each.Count;
    });
    return wanted;
}
bool IsMade(const player::Ingredient& thing)
{
    // Compares addresses, so the item has to be the same asset object that the recipe points to.
    return std::ranges::any_of(The<player::ItemsDatabase>().BlueprintItems(), [&](const auto& recipe) { return &recipe.second->GetTarget() == thing.Item; });
}
bool HasAll(const player::Ingredient& wanted) { return player::CountOwned(wanted.Item->GetId()) >= wanted.Count; }
// What benches make needn't come out of his boxes.
static std::vector<player::Ingredient> WithoutOrdered(std::vector<player::Ingredient> wanted)
{
    for (player::Ingredient& each : wanted)
        each.Count -= CountOrdered(*each.Item);
    // More may be ordered than is wanted, which leaves a negative count; such entries go, like
    // those at zero.
    std::erase_if(wanted, [](const player::Ingredient& each) { return each.Count <= 0; });
    return wanted;
}
static std::vector<player::Ingredient> WantedByLift()
{
    const Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    if (!lift || player::BunkerManager::AreNightsOver())
        return {};
    std::vector<player::Ingredient> wanted = StillTaken(OrderOf(*lift));
    // One thing that is short is enough to have orders deducted from all of them. With 5 wanted, 2
    // on order and 4 owned, 3 are kept for the lift, so 1 may be spent without a word; once
    // everything is there, the full 5 count.
    const bool isAllReady = std::ranges::all_of(wanted, HasAll); // then he would have to wait for what they make
    return isAllReady ? wanted : WithoutOrdered(std::move(wanted));
}
static std::vector<player::Ingredient> TakenFromLift(const std::vector<player::Ingredient>& spent) { return TakenFrom(WantedByLift(), spent); }
bool SpendsMadeForLift(const std::vector<player::Ingredient>& spent) { return std::ranges::any_of(TakenFromLift(spent), IsMade); }
// Before the first night is his task, nobody has told him that the lift wants anything, unless he has loaded it already.
static bool KnowsOfLift()
{
    const auto& tasks = core::Game().Quests;
    return !tasks || !tasks->Quests || tasks->Quests->WasTold("start-night") || OrderOf(*The<run::GameEngine>().BunkerManager()).GetContainer().GetContainer().FilledCellsCount() > 0;
}
static bool CanLoadLift()
{
    const Ref<player::BunkerManager> lift = The<run::GameEngine>().BunkerManager();
    // With nothing wanted any more, all_of is true, so the lift counts as ready to load.
    return lift && !lift->IsNeededMoreElevatorHP() && KnowsOfLift() && std::ranges::all_of(WantedByLift(), HasAll);
}
// What lies about is found again, unless he would have to set out for it once more, who could begin the night now.
bool TakesFromLift(const std::vector<player::Ingredient>& spent)
{
    const bool canLoad = CanLoadLift();
    return std::ranges::any_of(TakenFromLift(spent), [canLoad](const player::Ingredient& each) {
        // What he was short of already isn't taken from the lift by this spending, so it doesn't
        // count. The search of the surroundings comes last and is done just for things without a
        // recipe, when he could load now.
        return HasAll(each) && (IsMade(each) || (canLoad && AllWith({each}).empty()));
    });
}
// All of it, also what he was short of before.
static std::string SpellLacking(std::vector<player::Ingredient> lacking, const std::vector<player::Ingredient>& spent)
{
    // Each entry has to be among the spent things, since the result of the search is used
    // unchecked; TakenFrom sees to that. With 7 wanted, 10 owned and 4 spent, 7 - 6 = 1 is
    // lacking.
    for (player::Ingredient& each : lacking)
        each.Count -= std::max(player::CountOwned(each.Item->GetId()) - std::ranges::find(spent, each.Item, &player::Ingredient::Item)->Count, 0);
    return ui::SpellList(SpellEach(lacking));
}
// Of what he spends: how much is wanted, and if he has that, too, how much it takes to make the rest. What he makes for it right now isn't lost.
static std::vector<player::Ingredient> WantedOf(const std::vector<player::Ingredient>& spent, const std::vector<player::Ingredient>& wanted, int made)
{
    auto isMade = [made](const player::Ingredient& part) { return part.Item->GetId() == made; };
    std::vector<player::Ingredient> all;
    for (const player::Ingredient& part : spent)
    {
        // Say 3 planks are wanted, and 2 crates of 4 planks each that he has none of: direct is 3,
        // used is 8. With 12 planks he is held to 11. With 9 he couldn't make the crates anyway,
        // so just the 3 count.
        int direct = 0, used = 0;
        // The part itself counts in full, because what he owns is deducted later by the callers;
        // of other things, just those still to be made use up parts. A thing that needs what he is
        // making now is left out, as the parts go into it anyway.
        for (const player::Ingredient& each : wanted)
            if (const player::Ingredient rest{each.Item, each.Count - player::CountOwned(each.Item->GetId())}; each.Item == part.Item)
                direct += each.Count;
            else if (rest.Count > 0 && std::ranges::none_of(NeededFor(rest), isMade))
                used += UsedUp(*part.Item, rest);
        if (const player::Ingredient both{part.Item, direct + used}; both.Count > 0 && HasAll(both))
            all.push_back(both);
        else if (direct > 0)
            all.push_back({part.Item, direct});
    }
    return all;
}
std::string LackAfter(const std::vector<player::Ingredient>& spent, int made)
{
    return KnowsOfLift() ? SpellLacking(TakenFrom(WantedOf(spent, WantedByLift(), made), spent), spent) : "";
}
std::string SayTakenFromLift(const std::vector<player::Ingredient>& spent, int made)
{
    const std::vector<player::Ingredient> taken = TakenFromLift(spent);
    std::vector<player::Ingredient> parts = spent;
    // Keeps the parts of which the lift's share was complete until now, so that older shortages
    // aren't blamed on this spending.
    std::erase_if(parts, [&taken](const player::Ingredient& part) {
        const auto wanted = std::ranges::find(taken, part.Item, &player::Ingredient::Item);
        return wanted == taken.end() || !HasAll(*wanted);
    });
    const std::string lacking = LackAfter(parts, made);
    return lacking.empty() ? "" : Format(ui::Localization::Get("window.craft.lift_lacks"), lacking);
}
// Whoever makes more parts than the task takes may lack something else for it.
static bool TakesAll(const QuestBehaviour& task, const std::vector<player::Ingredient>& spent, int made)
{
    int count = 0;
    const player::ItemAsset* thing = nullptr;
    // Adds up how many of the made thing the task still needs, whether it asks for it directly or
    // as a part of something else.
    for (const player::Ingredient& missing : StillNeeded(task.Spends(), [](const player::ItemAsset& item) { return player::CountOwned(item.GetId()); }))
        for (const player::Ingredient& part : NeededFor(missing))
            if (part.Item->GetId() == made)
                thing = part.Item, count += part.Count;
    // If 4 are needed and 1 is on order, 3 are left to make; at 2 of a part each, up to 6 may be
    // spent for the task, and 8 is too much. If the made thing isn't among what is needed, there
    // is nothing to compare and the answer is yes.
    return !thing || std::ranges::all_of(spent, [&](const player::Ingredient& part) { return part.Count <= UsedUp(*part.Item, {thing, count - CountOrdered(*thing)}); });
}
// A night, or a thing or building: by his task, or by the one that he reads meanwhile.
static bool IsAskedFor(const std::vector<player::Ingredient>& spent, int made)
{
    const auto& tasks = core::Game().Quests;
    // A `made` of 0 stands for the night, which just a task for the lift asks for.
    auto asks = [&](const Ref<QuestBehaviour>& task) { return task && (made == 0 ? IsForLift(*task) : task->IsFor(made) && TakesAll(*task, spent, made)); };
    return tasks && tasks->Quests && (asks(tasks->Quests->Purpose()) || asks(tasks->Quests->Tip().Speaker));
}
static std::string SayLackOf(const Ref<QuestBehaviour>& task, const std::vector<player::Ingredient>& spent, int made)
{
    if (!task || IsForLift(*task))                       // what the lift collects is told as what that lacks
        return "";
    // Orders are always deducted here, unlike for the lift, where they stop counting once all is
    // there.
    const std::string lacking = SpellLacking(TakenFrom(WantedOf(spent, WithoutOrdered(task->Spends()), made), spent), spent);
    return lacking.empty() ? "" : Format(ui::Localization::Get("window.craft.task_lacks"), lacking, task->Subject());
}
std::string SayLackOfTask(const std::vector<player::Ingredient>& spent, int made)
{
    const auto& tasks = core::Game().Quests;
    if (!tasks || !tasks->Quests || IsAskedFor(spent, made))
        return "";
    // The task he is being told comes first; his purpose is looked at just when that one lacks
    // nothing.
    const std::string lack = SayLackOf(tasks->Quests->Told(), spent, made);
    return lack.empty() ? SayLackOf(tasks->Quests->Purpose(), spent, made) : lack;
}
std::string SayLack(const std::vector<player::Ingredient>& spent, int made)
{
    // Asked here as well as in SayLackOfTask, because what his task demands shouldn't bring up the
    // lift either.
    if (IsAskedFor(spent, made))
        return "";
    const std::string lacking = LackAfter(spent, made), ofTask = SayLackOfTask(spent, made);
    if (lacking.empty())
        return ofTask;
    // If both lack something, the finished sentence about the task goes into the one about the
    // lift as its first argument.
    return ofTask.empty() ? Format(ui::Localization::Get("window.craft.lift_lacks"), lacking) : Format(ui::Localization::Get("window.craft.lift_lacks_too"), ofTask, lacking);
}

}
