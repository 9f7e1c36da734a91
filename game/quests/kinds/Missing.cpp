/*
 * Works out what to tell a player who lacks things: what to fetch, gather, make or unload, and
 * where. AdviceOn is the centre and returns the first answer that applies, from the mail, the
 * benches, full bags and at last SourceOf. The functions for tools and the lift build on it and
 * extend or replace its line. Pieces already on order are subtracted, so that nobody is sent for
 * them twice. A line starts with ". " so that it can follow another sentence, and some functions
 * here cut the text at that mark.
 */
#include "game/quests/kinds/Missing.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/config/balance/Construction.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/containers/Wear.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/Qualities.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/PlaceQuests.h"
#include "game/quests/kinds/Remembered.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/marks/QuestTip.h"
#include "game/quests/orders/ICollectable.h"
#include "game/run/GameEngine.h"
#include "game/save/tables/BuildingDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/Here.h"

namespace quests {

// Adds up the finished pieces over all orders. Items are compared by address, so the caller must
// pass the same asset object that the recipe refers to.
static int CountReady(const player::ItemAsset& thing)
{
    int amount = 0;
    for (const Ordered& each : AllOrdered())
        if (&each.Recipe->GetTarget() == &thing)
            amount += each.Done;
    return amount;
}
std::vector<player::Ingredient> WithoutReady(std::vector<player::Ingredient> things)
{
    // An entry goes only if the finished pieces cover all of it. With 3 of 5 ready it stays, and
    // its count remains 5.
    std::erase_if(things, [](const player::Ingredient& thing) { return CountReady(*thing.Item) >= thing.Count; });
    return things;
}
// "6 iron bars and 45 logs": five of them are for the bars.
static std::vector<player::Ingredient> WithPartsOfOthers(const std::vector<player::Ingredient>& things)
{
    std::vector<player::Ingredient> all = things, toMake = things;
    // Parts are added only for pieces not yet ordered: with 6 needed and 4 ordered, for 2. More
    // orders than needed give 0, not a negative count.
    for (player::Ingredient& each : toMake)
        each.Count = std::max(each.Count - CountOrdered(*each.Item), 0);
    const std::vector<std::vector<player::Ingredient>> gathered = GatheredForEach(toMake);
    // Only parts that are in the list themselves grow. If 6 bars take 5 logs, a list of 6 bars and
    // 40 logs becomes 6 and 45. The last test keeps a thing from being added to itself.
    for (size_t i = 0; i < things.size(); i++)
        for (const player::Ingredient& part : gathered[i])
            if (const auto told = std::ranges::find(all, part.Item, &player::Ingredient::Item); told != all.end() && part.Item != things[i].Item)
                told->Count += part.Count;
    return all;
}
std::vector<std::string> SpellLeft(const std::vector<player::Ingredient>& things)
{
    // True if the orders cover the amount but not all of it is finished yet.
    auto isMade = [](const player::Ingredient& thing) { return CountReady(*thing.Item) < thing.Count && CountOrdered(*thing.Item) >= thing.Count; };
    const std::vector<player::Ingredient> left = WithoutReady(things);
    std::vector<std::string> names = SpellEach(WithPartsOfOthers(left));
    // The remark tells such things apart from the rest, so it is left out when it would apply to
    // each of them. The names keep the order of left, which is why one index serves both.
    if (!std::ranges::all_of(things, isMade))
        for (size_t i = 0; i < left.size(); i++)
            if (isMade(left[i]))
                names[i] = Format(ui::Localization::Get("quest.in_making"), names[i]);
    return names;
}
static std::string SayFetch(const char* text, const std::string& place, const player::ItemAsset& thing, int amount)
{
    return ". " + Format(ui::Localization::Get(text), place, ui::SpellAmount(thing.GetNameKey(), amount));
}
static bool HasRoom(const player::ContainerModel& box) { return !box.IsFull(); }
static bool IsAnyBoxFree()
{
    return std::ranges::any_of(core::Game().Inventory->PermanentRepository().GetContainers(),
        [](const Ref<player::ContainerModel>& box) { return box->Type() == player::ContainerType::Storage && HasRoom(*box); });
}
// Boxes that are full, too, don't help.
static Advice AdviceOnFullBags()
{
    if (!IsAnyBoxFree())
        return {". " + ui::Localization::Get("quest.full.boxes"), true, {}, true, nullptr, true};
    // With a free box the advice can name home and that box as the goal; without one it names
    // neither.
    return {". " + ui::Localization::Get("quest.full"), true, AtHome(), true, OwnBox(HasRoom), true};
}
// What they have made of it, or else what they are making. Nobody is called for a part of what he needs while they make the rest.
static std::optional<Advice> AdviceOnBenches(const std::function<int(const player::ItemAsset&)>& countNeeded, bool isTool = false)
{
    std::vector<Ordered> all;
    for (const Ordered& order : AllOrdered())
    {
        if (countNeeded(order.Recipe->GetTarget()) <= 0)
            continue;
        // Orders of the same recipe are joined, and the bench of the first is kept. With 5 needed,
        // one bench with 2 done and 3 left and another with 3 done give 5 done, which is ready
        // although 3 are still to come.
        const auto same = std::ranges::find(all, order.Recipe, &Ordered::Recipe);
        if (same == all.end())
            all.push_back(order);
        else
            same->Done += order.Done, same->Left += order.Left;
    }
    auto isReady = [&](const Ordered& each) { return each.Left == 0 || each.Done >= countNeeded(each.Recipe->GetTarget()); };
    // Moves what can be fetched to the front and otherwise keeps the order, so that the first
    // entry is the one to speak of.
    std::ranges::stable_partition(all, isReady);
    if (all.empty())
        return std::nullopt;
    const Ordered& first = all.front();
    const bool isDone = isReady(first);
    const std::string place = ui::Localization::Get(Format("window.craft.at.{0}", first.Recipe->GetCraftPlace()));
    // Finished things are named with the pieces done, unfinished ones with the pieces done and
    // left together.
    const std::string line = isTool ? ". " + Format(ui::Localization::Get(isDone ? "quest.fetch_tool" : "quest.fetch_tool_soon"), place, first.Recipe->GetTarget().GetLocalizedName())
                                    : SayFetch(isDone ? "quest.fetch" : "quest.fetch_soon", place, first.Recipe->GetTarget(), first.Done + (isDone ? 0 : first.Left));
    // Room matters only if the things are ready and he is at home. Then the line says both what
    // waits for him and that he has to unload first.
    if (!isDone || AtHome() != core::StageIDs::Main || HasRoomFor(first.Recipe->GetTarget()))
        return Advice{line, isDone, AtHome(), true, first.Bench, false, !isDone};
    Advice full = AdviceOnFullBags();
    full.Line = line + full.Line;
    return full;
}
static bool IsFull(const Ordered& order)
{
    // An order without a bench, or a bench without a queue, counts as having room for more.
    const auto bench = order.Bench ? order.Bench->Get<interaction::BenchInteractionController>() : nullptr;
    return bench && bench->Queue() && bench->Queue()->QueueSize() >= bench->Queue()->QueueMaxSize();
}
// He only has to wait. What else that takes he gathers meanwhile, and where a bench takes more, he orders the rest.
static bool IsInTheMaking(const player::Ingredient& thing)
{
    // Looks only at what the orders don't cover. With 6 needed and 4 ordered, the remaining 2
    // decide.
    const player::Ingredient rest{thing.Item, thing.Count - CountOrdered(*thing.Item)};
    if (rest.Count <= 0)
        return true;
    // If something has to be gathered for the rest, he has work to do and must not be told to
    // wait.
    if (!GatheredFor(rest).empty())
        return false;
    const std::vector<player::Ingredient> needed = NeededFor(rest);
    // For the thing itself, waiting is right only while a bench that makes it has a full queue.
    // For a part of it, an order with pieces left is enough.
    return std::ranges::any_of(AllOrdered(), [&](const Ordered& each) {
        const player::ItemAsset* made = &each.Recipe->GetTarget();
        return made == thing.Item ? IsFull(each) : each.Left > 0 && std::ranges::find(needed, made, &player::Ingredient::Item) != needed.end();
    });
}
// Whoever is far from home takes along what is there before he goes back.
static bool IsMoreHere(const std::vector<player::Ingredient>& things)
{
    // Main as the result of AtHome() means that he is at home already, and then this doesn't
    // apply.
    return AtHome() != core::StageIDs::Main && std::ranges::any_of(things, [](const player::Ingredient& thing) {
        const int left = thing.Count - CountOrdered(*thing.Item);
        return left > 0 && !AllWith(GatheredFor({thing.Item, left})).empty();
    });
}
static bool FitsIn(const player::Ingredient& thing)
{
    // One part with room is enough for him to set out. A thing for which nothing has to be
    // gathered also fits.
    const std::vector<player::Ingredient> parts = GatheredFor(thing);
    return parts.empty() || std::ranges::any_of(parts, [](const player::Ingredient& part) { return HasRoomFor(*part.Item); });
}
// Nobody sets out with full bags: whatever else he finds would have to stay there. Without room at home he goes for what still fits, but not for a few pieces of many.
static bool HasToUnload(const std::vector<player::Ingredient>& things)
{
    if (!core::Game().Inventory->IsFull())
        return false;
    std::vector<player::Ingredient> parts;
    for (const player::Ingredient& thing : things)
    {
        // If one of the things needs no gathering, there is something to do at home without room
        // in the bags, so unloading can wait.
        std::vector<player::Ingredient> gathered = GatheredFor(thing);
        if (gathered.empty())                            // it only has to be made
            return false;
        std::ranges::move(gathered, std::back_inserter(parts));
    }
    constexpr int WorthATrip = 10;                       // pieces
    int missing = 0, taken = 0;
    // Compares the pieces needed with those that still fit beside what he carries, part by part.
    for (const player::Ingredient& part : parts)
        missing += part.Count, taken += std::min(part.Count, player::RoomBeside(*part.Item));
    if (taken == missing && AtHome() != core::StageIDs::Main)
        return false;                                    // nobody goes home for that
    // Without a free box he still goes if the pieces that fit reach the smaller of the need and
    // 10. Of 45 missing, 8 that fit aren't worth it but 10 are; of 6 missing, all 6 must fit. With
    // a free box he unloads unless AllWith finds something for the parts.
    return (IsAnyBoxFree() || taken < std::min(missing, WorthATrip)) && AllWith(parts).empty();
}
Advice AdviceOn(std::vector<player::Ingredient> things)
{
    if (things.empty())
        return {};
    // Remembered before entries are dropped, so that SourceOf can be told below whether the list
    // has become shorter.
    const size_t told = things.size();
    std::vector<player::Ingredient> needed = things;     // iron bars that lie ready also help whoever lacks steel
    // Adds what the pieces not yet ordered take. The things themselves stay in front, so a search
    // by item finds their own count before that of a part.
    for (const player::Ingredient& thing : things)
        if (const int left = thing.Count - CountOrdered(*thing.Item); left > 0)
            std::ranges::move(NeededFor({thing.Item, left}), std::back_inserter(needed));
    for (const player::Ingredient& thing : needed)
    {
        // Several stacks of one item are added up. Mail comes before all else, and the line names
        // the whole amount there, even if fewer are needed.
        int amount = 0;
        for (const player::ItemPtr& item : core::Game().Inventory->Mail().GetItems())
            amount += &item->ItemAsset() == thing.Item ? item->Amount() : 0;
        if (amount > 0)
            return {SayFetch("quest.fetch", ui::Localization::Get("quest.in_mail"), *thing.Item, amount), true};
    }
    auto countNeeded = [&](const player::ItemAsset& made) {
        const auto thing = std::ranges::find(needed, &made, &player::Ingredient::Item);
        return thing == needed.end() ? 0 : thing->Count;
    };
    if (const std::optional<Advice> fetch = AdviceOnBenches(countNeeded))
    {
        std::erase_if(things, IsInTheMaking);            // meanwhile he can get the others
        // What is ready is fetched at once, unless he is far from home and more can be found
        // there. If nothing else is left to do, the bench is the answer, ready or not.
        if ((fetch->IsReady && !IsMoreHere(things)) || things.empty())
            return *fetch;
        // Leaves only what nobody makes yet. The counts stay above 0, because IsInTheMaking has
        // removed each entry that the orders cover.
        for (player::Ingredient& thing : things)
            thing.Count -= CountOrdered(*thing.Item);
    }
    // Has to be asked before the next line, which drops the things without room that this test
    // must count.
    const bool hasToUnload = HasToUnload(things);
    std::erase_if(things, [](const player::Ingredient& thing) { return !FitsIn(thing); });
    if (things.empty() || hasToUnload)
        return AdviceOnFullBags();
    const Source source = SourceOf(things, things.size() < told);
    return {". " + source.Line + SayUnknown(things, source.Line), source.IsReady, source.Place, source.IsNow, source.Bench};
}
std::string SayWhereFrom(const player::Ingredient& thing)
{
    // Each line that AdviceOn gives for a thing begins with ". ", so two characters can be cut
    // off. Advice on full bags wouldn't say where the thing comes from, so the source is asked
    // directly.
    const Advice advice = AdviceOn({thing});
    return advice.AreBagsFull ? SourceOf({thing}).Line : advice.Line.substr(2);
}
std::string SayReady(const std::vector<player::Ingredient>& missing)
{
    // Returns a line only for things that are ready. Unlike AdviceOn it looks at neither the mail
    // nor the parts.
    const std::optional<Advice> fetch = AdviceOnBenches([&](const player::ItemAsset& made) {
        const auto thing = std::ranges::find(missing, &made, &player::Ingredient::Item);
        return thing == missing.end() ? 0 : thing->Count;
    });
    return fetch && fetch->IsReady ? fetch->Line : "";
}
static bool WorksOn(const player::ItemAsset& item, const player::ItemAsset& thing)
{
    auto* tool = dynamic_cast<const player::ToolItemAsset*>(&item);
    return tool && tool->WorksOn(thing.GetId());
}
// Returns null if he carries a tool that works on the thing. Otherwise the result is the weakest
// such tool, and callers must test it for null before use.
const player::ToolItemAsset* MissingToolFor(const player::ItemAsset& thing)
{
    constexpr player::ContainerType Carried[] = {player::ContainerType::PlayerProperty};
    auto isOne = [&](const player::InventoryItem& item) { return WorksOn(item.ItemAsset(), thing); };
    return core::Game().Inventory->FindItems(isOne, Carried).empty() ? player::WeakestToolFor(thing) : nullptr;
}
Advice ToolFor(const player::ItemAsset& thing, bool isNamed)
{
    const player::ToolItemAsset* weakest = MissingToolFor(thing);
    if (!weakest)
        return {};
    auto works = [&](const player::ItemAsset& item) { return WorksOn(item, thing); };
    auto isOne = [&](const player::InventoryItem& item) { return works(item.ItemAsset()); };
    auto hasOne = [&](const player::ContainerModel& box) { return std::ranges::any_of(box.GetItems(), [&](const player::ItemPtr& item) { return isOne(*item); }); };
    const player::Inventory& things = *core::Game().Inventory;
    // A tool in a box comes before one on a bench, and only then is a new one considered.
    if (const std::vector<player::ItemPtr> stored = things.FindItemsInAllStorages(isOne); !stored.empty())
        return {". " + Format(ui::Localization::Get("quest.stored"), stored.front()->ItemAsset().GetLocalizedName()), true, AtHome(), true, OwnBox(hasOne)};
    // The test gives 1 for each fitting tool, so one finished piece makes an order ready.
    if (const std::optional<Advice> fetch = AdviceOnBenches(works, true))
        return *fetch;
    Advice advice = AdviceOn({{weakest, 1}});
    // The search starts at 1 to pass over the leading mark: ". A. B" becomes ". A". Without a
    // second mark find returns npos and the whole line is kept. A line that is ready isn't
    // shortened.
    const std::string first = advice.Line.substr(0, advice.Line.find(". ", 1)); // what else that takes he hears in time
    const std::string name = isNamed ? ". " + Format(ui::Localization::Get("notify.ui.need_mine"), weakest->GetLocalizedName()) : "";
    advice.Line = name + (advice.IsReady ? advice.Line : first);
    return advice;
}
// Either test is enough. For 30 pieces a durability of 61 lasts, while 60 does so only if its
// normalized value is more than twice NearlyBroken.
static bool Lasts(const player::InventoryItem& tool, int count) { return tool.DurabilityNormalized() > 2 * player::NearlyBroken || tool.Durability() > 2 * count; }
Advice NewToolFor(const player::Ingredient& thing)
{
    // Replacing a worn tool is suggested only at home; elsewhere the empty advice means that there
    // is nothing to say.
    const player::ToolItemAsset* weakest = AtHome() == core::StageIDs::Main ? player::WeakestToolFor(*thing.Item) : nullptr;
    if (!weakest)
        return {};
    constexpr player::ContainerType Carried[] = {player::ContainerType::PlayerProperty};
    auto isOne = [&](const player::InventoryItem& item) { return WorksOn(item.ItemAsset(), *thing.Item); };
    auto isGood = [&](const player::InventoryItem& item) { return isOne(item) && Lasts(item, thing.Count); };
    const player::Inventory& things = *core::Game().Inventory;
    // Stays silent if the storages hold no such tool at all, or if one that he carries lasts for
    // the amount.
    if (things.FindItemsInAllStorages(isOne).empty() || !things.FindItems(isGood, Carried).empty())
        return {};
    if (const std::vector<player::ItemPtr> stored = things.FindItemsInAllStorages(isGood); !stored.empty())
    {
        auto hasOne = [&](const player::ContainerModel& box) { return std::ranges::any_of(box.GetItems(), [&](const player::ItemPtr& item) { return isGood(*item); }); };
        return {". " + Format(ui::Localization::Get("quest.stored"), stored.front()->ItemAsset().GetLocalizedName()), true, AtHome(), true, OwnBox(hasOne)};
    }
    Advice advice = AdviceOn({{weakest, 1}});
    // A new tool is only a suggestion here, so it is dropped if it can't be had now or if he would
    // have to unload for it.
    if (!advice.IsReady || advice.AreBagsFull)
        return {};
    advice.Line = ". " + Format(ui::Localization::Get("quest.tool_worn"), weakest->GetLocalizedName()) + advice.Line;
    return advice;
}
std::vector<player::Ingredient> MissingFor(const ICollectable& order)
{
    // Subtracts what the player owns from what the order still takes.
    return StillNeeded(StillTaken(order), [](const player::ItemAsset& item) { return player::CountOwned(item.GetId()); });
}
Advice AdviceOnLift(const ICollectable& order)
{
    Advice advice = AdviceOn(MissingFor(order));
    // Full bags are no obstacle if handing over what the lift still takes makes room. The line
    // then sends him to the lift, which becomes the goal if it is in the scene.
    if (!advice.AreBagsFull || !player::FreesRoom(StillTaken(order)))
        return advice;
    const Ref<actors::PlayerTargetElevator> lift = Find<actors::PlayerTargetElevator>();
    advice.Line = ". " + ui::Localization::Get(lift ? "quest.full.lift" : "quest.full.lift_far");
    if (lift)
        advice.Bench = &lift.Object();
    return advice;
}
// Rounds up, so 2.1 minutes are told as 3 and a started minute isn't told as 0.
std::string SayTimeToWhole(const player::BunkerManager& lift) { return ToText(int(std::ceil(lift.TimeToWhole().TotalMinutes()))); }
bool IsForLift(const QuestBehaviour& task) { return dynamic_cast<const StartNightQBehaviour*>(&task); }
std::string SayReadyLift(const QuestBehaviour& speaker)
{
    // Silent away from home and for the lift's own task, which would only repeat itself. The aside
    // also needs a lift that hasn't arrived and an order that takes nothing more.
    const Ref<player::BunkerManager> lift = world::IsIn(world::StageType::Home) && !IsForLift(speaker) ? The<run::GameEngine>().BunkerManager() : nullptr;
    if (!lift || lift->HasArrived() || !StillTaken(OrderOf(*lift)).empty())
        return "";
    return Format(ui::Localization::Get(lift->IsNeededMoreElevatorHP() ? "quest.aside.lift_soon" : "quest.aside.lift"), lift->LevelAttribute().CurrentValue(), SayTimeToWhole(*lift));
}
bool HasSomeOf(const ICollectable& order)
{
    // The cells of the container follow the order of the recipe, so the index must advance with
    // each entry. One piece is enough, whether handed over or still owned.
    int cell = 0;
    for (const auto& [item, count] : order.GetModel().GetReceipt())
        if (order.GetContainer().GetContainer()[cell++]->Amount() + player::CountOwned(item->GetId()) > 0)
            return true;
    return false;
}
// True if he has a piece at hand for a cell that isn't full, and also if all cells are full. With
// 5 of 5 logs and 0 of 3 stones, one stone at hand gives true, and none gives false.
bool CanAddTo(const ICollectable& order)
{
    int cell = 0;
    bool isFull = true;
    // The index advances inside the condition, so it also moves on past cells that are full.
    for (const auto& [item, count] : order.GetModel().GetReceipt())
        if (order.GetContainer().GetContainer()[cell++]->Amount() < count)
        {
            isFull = false;
            if (player::CountAtHand(item->GetId()) > 0)
                return true;
        }
    return isFull;
}

}
