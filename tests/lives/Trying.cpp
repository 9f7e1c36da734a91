/*
 * Pairs tests with routines, which belong together in the table at the end. A test looks at the
 * screen or the world and hands on nothing of what it found, so its routine searches again. Most
 * routines begin by writing into life.given when the same thing may be tried next, and the tests
 * read that entry through IsTimeFor. The last part is of another kind: a script step that puts
 * items into the player's mail.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/orders/CollectableInteractionControllers.h"
#include "game/orders/ICollectable.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/containers/ResizableContainer.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/things/BenchInteractionController.h"
#include "game/things/RadioInteractionController.h"
#include "tests/lives/Life.h"

// Habits of a curious player, who tries all that he doesn't need to survive: presents, packs, videos, trades, orders and the radio. He gives random answers.
namespace lives {

// He tries each thing once in ten minutes.
static bool IsTimeFor(Life& life, const std::string& what) { return life.character.isCurious && life.given[what] < UnscaledTime(); }
// Writes the moment that IsTimeFor compares with: a thing left at 100 seconds is due again after
// 700.
static void Leave(Life& life, const std::string& what) { life.given[what] = UnscaledTime() + 600; }
static bool IsFree(Life& life) { return life.character.isCurious && IsAtEase() && !IsAttacked(life) && PlaceHere() != "night"; }

// ---------------------------------------------------------------- offers and questions
static bool IsAnswer(const SeenWidget& widget)
{
    static constexpr std::string_view Answers[] = {"btnShop", "btnAds", "btnBuy", "btnBuyReal", "btnBuyCurrency", "btnReal", "btnGetReward", "btnGet", "btnOpen", "btnMore", "btnBuyMore", "star2", "star5", "btnRate", "btnClose"};
    // Only the last part of the path counts, and as a whole: "btnBuy" doesn't match "btnBuyMore".
    // Without a slash, rfind gives npos, and adding one wraps to 0, so the whole path is the name.
    const std::string_view path = widget.path, name = path.substr(path.rfind('/') + 1);
    return std::ranges::count(Answers, name) || (name == "categories" && !widget.text.empty()); // the shop's tabs bear words only
}
static std::vector<std::pair<std::string, Vector2>> Answers()
{
    std::vector<std::pair<std::string, Vector2>> answers;
    for (const SeenWidget& widget : SeenWidgets())
        if (IsAnswer(widget))
            try { answers.emplace_back(widget.path.substr(widget.path.rfind('/') + 1), TouchPoint(widget)); }
            catch (const std::exception&) {}             // something lies over it
    return answers;
}
// Whether he gives an answer. Now and then he closes the window instead.
static bool IsTempted(Life& life) { return life.character.isCurious && !IsWithinReach("btnInventory") && SharedRandom().Value() < 0.8f && !Answers().empty(); }
static Routine Answer(Life& life)
{
    // The list must not be empty, which IsTempted has checked. Name and point are copied out, so
    // the second touch below goes to the same spot even if the window has changed by then.
    const auto answers = Answers();
    const auto [name, point] = answers[size_t(SharedRandom().Range(0, int(answers.size())))];
    if (name != "categories")
        life.diary.Note("touches " + name);
    co_await TapAt(point);
    co_await Pause(0.5f);
    if (name != "btnBuyCurrency")
        co_return;
    co_await TapAt(point);                               // the first touch only asks whether he is sure
}

static bool IsBored(Life& life) { return IsFree(life) && IsTimeFor(life, "shop") && IsWithinReach("btnShop"); }
static Routine LookRoundShop(Life& life)
{
    // Written before the first wait, so the ten minutes count even if one of the taps fails.
    Leave(life, "shop");
    co_await Tap("btnShop");
    co_await Tap("storageToggle");
    for (int times = 0; times < 8 && FreeCells() > 2 && IsWithinReach("btnGet"); times++)
        co_await Tap("btnGet");
}

// ---------------------------------------------------------------- another language
static bool IsLearning(Life& life) { return IsFree(life) && IsTimeFor(life, "language") && IsWithinReach("btnSettings"); }
static Routine ChangeLanguage(Life& life)
{
    Leave(life, "language");
    co_await Tap("btnSettings");
    // Any choice but "Deutsch" leads to "Deutsch", so the two languages take turns from the second
    // change at the latest.
    const std::string other = FindWidget("dropdownLanguage/labelChoice").text == "Deutsch" ? "English" : "Deutsch";
    co_await Tap("dropdownLanguage");
    co_await Tap(other.c_str());
    co_await CloseWindow();
    life.diary.Note("speaks " + other);
}

// ---------------------------------------------------------------- whoever can't wait
// Whether he could run on the map. He may have too little energy for it.
static bool IsSlow(Life& life) { return PlaceHere() == "map" && IsTimeFor(life, "run") && IsWithinReach("controls/canvas/btnRun"); }
// Not a coroutine: it writes the time as soon as it is called, and hands the routine made by Tap
// to the caller.
static Routine Run(Life& life)
{
    Leave(life, "run");
    return Tap("controls/canvas/btnRun");
}

// The first bench found that is crafting, not the nearest. One without a queue is passed over;
// null means that none is at work.
static Ref<things::BenchInteractionController> BusyBench()
{
    for (const auto& bench : FindAll<things::BenchInteractionController>())
        if (bench->Queue() && bench->Queue()->IsCrafting())
            return bench;
    return nullptr;
}
static bool IsImpatient(Life& life) { return IsFree(life) && IsTimeFor(life, "bench") && BusyBench(); }
static Routine Hurry(Life& life)
{
    Leave(life, "bench");
    co_await Open(BusyBench().Object(), "frameBlueprintCraft");
    // The chance is drawn first. With the lock within reach, both buttons come up about equally
    // often; without it, the choice is btnBoost.
    const char* wish = SharedRandom().Value() < 0.5f && IsWithinReach("btnLock") ? "btnLock" : "btnBoost";
    life.diary.Note(Format("touches {0}", wish));
    co_await Tap(wish);
}

// ---------------------------------------------------------------- the radio
static Ref<things::RadioInteractionController> Voice() { return things::RadioInteractionModelElement::IsRadioActive() ? Find<things::RadioInteractionController>() : nullptr; }
static bool IsSomebodyOnAir(Life& life) { return IsFree(life) && IsTimeFor(life, "radio") && Voice(); }
static Routine Listen(Life& life)
{
    Leave(life, "radio");
    co_await Open(Voice().Object(), "rotateStick");
    Routine tune = ScriptLine("tune");
    co_await tune;
    life.diary.Note("hears a message");
    co_await CloseWindow();
}

// ---------------------------------------------------------------- swaps and orders
using interaction::WorkInteractionControllerBase;
// Null if he has no model container or no such element in it. Asker and Deal take null as having
// no order.
static Ref<orders::ICollectable> OrderOf(const WorkInteractionControllerBase& who)
{
    auto* asks = who.ModelContainer() ? who.ModelContainer()->GetElement<orders::CollectableInteractionModelElement>() : nullptr;
    return asks ? asks->Collectable() : nullptr;
}
// Takes the first match in the order of FindAll, not the nearest. The ten minutes are kept under
// the object's name, so people of the same name share them.
static Ref<WorkInteractionControllerBase> Asker(Life& life)
{
    constexpr float Sight = 25;                          // metres
    for (const auto& each : FindAll<WorkInteractionControllerBase>())
        if (Distance(each.Object().Position(), Here()) < Sight && OrderOf(*each) && IsTimeFor(life, each.Object().Name()))
            return each;
    return nullptr;
}
static bool IsAskedForGoods(Life& life) { return IsFree(life) && Asker(life); }
static player::ItemPtr Wanted(const orders::ICollectable& order)
{
    const std::vector<player::Ingredient>& lines = order.GetModel().GetReceipt();
    for (size_t line = 0; line < lines.size(); line++)
        for (const player::ItemPtr& item : Carried())
            if (&item->ItemAsset() == lines[line].Item && order.GetContainer().GetContainer()[int(line)]->Amount() < lines[line].Count)
                return item;
    return nullptr;
}
// Hands over what an order asks for, and touches some of its buttons. He may never come back for what he has handed over.
static Routine Deal(Life& life)
{
    // Must come before Leave: once the time is written, Asker passes over this very person.
    const Ref<WorkInteractionControllerBase> who = Asker(life);
    Leave(life, who.Object().Name());
    co_await Open(who.Object(), "btnClose");
    // Order and item are looked up again each time, because handing over changes the amounts. The
    // limit of twelve ends the loop should a touch change nothing.
    for (int times = 0; times < 12 && OrderOf(*who) && Wanted(*OrderOf(*who)); times++)
    {
        const player::ItemPtr gift = Wanted(*OrderOf(*who));
        co_await TapCell(gift, 2);
    }
    for (const char* button : {"btnTrade", "btnProcess", "btnComplete", "btnUpdate", "btnBoost"})
        if (IsWithinReach(button) && SharedRandom().Value() < 0.7f)
        {
            life.diary.Note(Format("touches {0} of {1}", button, who.Object().Name()));
            co_await Tap(button);
        }
}

// ---------------------------------------------------------------- a step that sends him things by mail
static Routine Post(ScriptWords words)
{
    // The dot in front makes the last part of the name match as a whole: "Axe" finds ".Axe" at the
    // end, but not ".PickAxe". The first match wins.
    for (const auto& [id, asset] : The<player::ItemsDatabase>().Items())
        if (asset->GetElementName().ends_with("." + words[0]))
        {
            The<player::PlayerManager>().Inventory().Mail().AddResources(*asset, words.size() > 1 ? int(ScriptNumber(words[1])) : 1);
            co_return;
        }
    throw std::invalid_argument("there is no \"" + words[0] + "\"");
}
static const bool added = (AddScriptStep("post ITEM [COUNT]", Post), true);

const std::vector<Habit> Trying = {
    {"answers", IsTempted, Answer},
    {"looks round the shop", IsBored, LookRoundShop},
    {"changes the language", IsLearning, ChangeLanguage},
    {"runs", IsSlow, Run},
    {"hurries a bench", IsImpatient, Hurry},
    {"listens", IsSomebodyOnAir, Listen},
    {"deals", IsAskedForGoods, Deal}};

}
