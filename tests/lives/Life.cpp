#include "tests/lives/Life.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Device.h"
#include "engine/script/Script.h"
#include "engine/storage/Files.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/building/BrickBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/StageIDs.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/Const.h"
#include "game/core/timers/ITimerManager.h"
#include "game/home/BunkerManager.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BuildingAsset.h"
#include "game/run/GameEngine.h"
#include "game/windows/map/MapStageManager.h"
#include "tests/lives/Clocks.h"
#include "tests/lives/Ledger.h"
#include "tests/lives/Toll.h"

namespace lives {

static constexpr Character Characters[] = {
    {"careful", 0.6f, 0.35f, 0.5f, 0.8f, 0},
    {"hasty", 0.3f, 0, 0.25f, 0.1f, 0},
    {"forgetful", 0.45f, 0.2f, 0.2f, 1.5f, 0.3f},
    {"curious", 0.6f, 0.35f, 0.5f, 0.3f, 0, true}};

// ---------------------------------------------------------------- what one sees
bool IsPlaying()
{
    Ref<actors::PlayerController> body = actors::PlayerController::Current();
    return body && body->Object().IsActive() && core::Game().InputManager->IsGameInputEnable();
}
bool IsAtEase() { return IsPlaying() && IsWithinReach("btnInventory"); }
Vector3 Here() { return actors::PlayerController::Current().Object().Position(); }
std::string PlaceHere()
{
    if (core::Game().GetStage<windows::MapStageManager>())
        return "map";
    Ref<places::GeneralStageManager> stage = core::Game().GetStage<places::GeneralStageManager>();
    return stage ? core::PlaceName(core::StageIDs(stage->StageID())) : "";
}
bool IsAtHome() { return IsAtEase() && PlaceHere() == "home"; }
int Level() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }
std::vector<player::ItemPtr> Carried()
{
    std::vector<player::ItemPtr> things;
    for (player::ContainerModel* bag : The<player::PlayerManager>().Inventory().GetContainers())
        if (bag)
            for (const player::ItemPtr& item : bag->GetItems())
                things.push_back(item);
    return things;
}
int Pieces()
{
    int all = 0;
    for (const player::ItemPtr& item : Carried())
        all += item->Amount();
    return all;
}
int FreeCells()
{
    player::Inventory& mine = The<player::PlayerManager>().Inventory();
    return int(mine.Pockets().GetEmptyCells().size() + (mine.Backpack() ? mine.Backpack()->GetEmptyCells().size() : 0));
}

// ---------------------------------------------------------------- how a life goes on
static void Print(const char* what, const std::vector<player::ItemPtr>& all)
{
    std::map<std::string, int> things;
    for (const player::ItemPtr& item : all)
        things[item->ItemAsset().GetElementName()] += item->Amount();
    std::printf("%s", what);
    for (const auto& [name, amount] : things)
        std::printf(" %d %s", amount, name.c_str());
    std::printf("\n");
}
// Writes into the diary when he has found gear that is better than all he had.
void Life::NoticeFinds()
{
    for (const player::ItemPtr& item : Carried())
    {
        const player::ItemAsset& asset = item->ItemAsset();
        if (!brought.insert(item.get()).second || !asset.IsEquipable() || asset.IsStackable() || asset.GetTier() < 2)
            continue;
        std::vector<player::ItemPtr> others = Owned();
        std::erase(others, item);
        if (!IsWanted(asset, others))
            continue;
        diary.Note("finds something better");
        diary.Note(Format("finds {0}, the {1}. good thing", asset.GetElementName(), diary.Times("finds something better")));
    }
}
// Writes into the diary what has happened since the last call, most things only the first time.
void Life::Notice()
{
    if (!core::Game().StageManager || !The<run::GameEngine>().BunkerManager())
        return;
    player::PlayerManager& me = The<player::PlayerManager>();
    auto once = [&](const std::string& what) { if (!diary.Times(what)) diary.Note(what); };

    NoticeTask(*this);
    int former = std::exchange(health, me.HealthAttribute().CurrentValue());
    if (former > 0 && health == 0)
    {
        diary.Note("falls");
        grave = isFetching ? "" : place;                 // he goes back for his things, but not twice in a row
        avoided[place] = Time() + Fear;
    }
    once(Format("level {0}", Level()));
    if (int depth = The<run::GameEngine>().BunkerManager()->LevelAttribute().CurrentValue(); std::exchange(floor, depth) < depth && floor > 1)
    {
        once(Format("wins night {0}", depth - 1));
        lostAt = 0;
    }
    if (std::string now = PlaceHere(); now != place && now != "main")
    {
        if (place == "night" && !diary.Times(Format("wins night {0}", night)))
        {
            diary.Note("loses a night");
            diary.Note(Format("loses night {0}", night));
            lostAt = Level();
        }
        place = now;
        night = floor;
        broughtHere = Pieces();
        arrivedWith = me.HealthAttribute().NormalizedValue();
        brought.clear();
        for (const player::ItemPtr& item : Carried())
            brought.insert(item.get());
        isFetching = place == grave;
        if (isFetching)
            grave = "";
        searched.clear();
        seen.clear();
        minded.clear();
        isWorkedOut = false;
        if (!place.empty())
            diary.Note("comes to " + place);
        if (isAloud && place == "home")
            Print("        brings", Carried());
    }
    if (!isFetching && place != "home" && place != "night")
        NoticeFinds();
    for (const player::ItemPtr& item : Carried())
        once((item->ItemAsset().GetRarity() == core::ItemRarity::Regular ? "has " : "has a fine ") + item->ItemAsset().GetElementName());
    if (IsPlaying())
        for (const Ref<actors::EnemyController>& each : FindAll<actors::EnemyController>())
            if (Distance(each.Object().Position(), Here()) < 12)
                once("meets " + each->ToString());
    if (place == "home")
        for (const Ref<building::BrickBase>& piece : FindAll<building::BrickBase>())
            if (piece->Asset && piece->Model())
                once("has built " + piece->Asset->GetElementName());
}

// Where he stands, or how long he still has to walk on the map, which can be ten minutes.
static std::string Whereabouts()
{
    if (IsPlaying())
        return Format(" {0:0} {1:0}", Here().x, Here().z);
    Ref<core::ITimer> way = The<core::ITimerManager>().GetTimer(core::Const::MAP_WAY_TIMER_NAME);
    return way ? Format(" {0:0}", way->LoopRest().TotalSeconds()) : "";
}
// Throws when nothing has changed for a long time, though he does something all the time: then the game has a fault.
void Life::BeSureThatLifeGoesOn()
{
    constexpr double Patience = 300, PatienceToLearn = 3600; // seconds
    player::PlayerManager& me = The<player::PlayerManager>();
    std::string now = place + Whereabouts();
    for (const player::ItemPtr& item : Carried())
        now += Format(" {0}", item->Amount());
    now += Format(" {0}", me.ExperienceAttribute().CurrentValue());
    if (now != signs)
        signs = now, changed = UnscaledTime();
    if (UnscaledTime() - changed > Patience)
        throw std::runtime_error("nothing has changed for five minutes");
    if (const int experience = me.ExperienceAttribute().CurrentValue(); std::exchange(learned, experience) != experience || me.IsLevelCapReached())
        learnedAt = UnscaledTime();
    if (UnscaledTime() - learnedAt > PatienceToLearn)
        throw std::runtime_error("nothing was learned for an hour");
}

// The first habit whose time has come. A forgetful player leaves some out, often for as long as he is in a place, but never trips, nights and fights, and none while he is hurt.
const Habit* Life::Next()
{
    Toll::Thinking thinking;
    Notice();
    diary.Remember();
    BeSureThatLifeGoesOn();
    const bool isHurt = The<player::PlayerManager>().HealthAttribute().NormalizedValue() < character.healsAt;
    for (const std::vector<Habit>* habits : {&Trying, &Caring, &Nights, &Storing, &Making, &Tasks, &Outside})
        for (const Habit& habit : *habits)
        {
            if (tired[habit.name] > UnscaledTime() || !habit.isTime(*this))
                continue;
            if (habits == &Outside || habits == &Nights || isHurt || IsAttacked(*this) || minded.contains(habit.name) || SharedRandom().Range(0.f, 1.f) >= character.forgets)
            {
                minded.insert(habit.name);
                return &habit;
            }
            tired[habit.name] = UnscaledTime() + 30;
        }
    return nullptr;
}
Routine Life::Go()
{
    const Habit* habit = Next();
    if (!habit)
    {
        co_await Pause(0.5f);                            // something is on its way
        co_return;
    }
    if (isAloud)
        std::printf("%6.1f  . %s; level %d, %.0f %% health, %d cells free, in %s\n", diary.Minutes(), habit->name, Level(), The<player::PlayerManager>().HealthAttribute().NormalizedValue() * 100, FreeCells(), place.c_str());
    if (const std::string words = WordsOfTask(); isAloud && !words.empty() && std::exchange(read, words) != words)
        std::printf("        reads: %s\n", words.c_str());
    if (isAloud && IsAtHome() && habit == &Outside.back())
        for (const quests::Lack& lack : Plan())
            std::printf("        %s %d %s: %s\n", std::string(NameOf(lack.Next)).c_str(), lack.Part.Count, lack.Part.Item->GetElementName().c_str(), lack.SayWhere().c_str());
    std::string failure;
    const double begin = UnscaledTime();
    try
    {
        co_await habit->act(*this);
    }
    catch (const std::exception& e) { failure = e.what(); }
    if (!failure.empty())
    {
        tired[habit->name] = UnscaledTime() + 60;
        diary.Note(Format("{0} in vain: {1}", habit->name, failure.substr(0, failure.find('\n')).substr(0, 160)));
    }
    co_await NextFrame();                                // a deed may end at once, and time has to pass
    co_await Pause(IsAttacked(*this) ? 0 : character.hesitates); // in a fight nobody stops to think
    diary.Spend(habit->name, UnscaledTime() - begin);
}

// ---------------------------------------------------------------- the step
static Routine Live(ScriptWords words)
{
    auto character = std::ranges::find_if(Characters, [&](const Character& each) { return each.name == words[0]; });
    if (character == std::end(Characters))
        throw std::invalid_argument("people are careful, hasty, forgetful or curious");
    ThisDevice().targetFrameRate = 30;                   // as on an old phone, so that a long life takes less time
    Life life(*character, words.size() > 2);
    static Ledger ledger;                                // it lives until the game ends, to count also what the script gives, and a last stroke
    Clocks clocks;
    Toll& toll = Create("Toll").Add<Toll>();
    std::string failure;
    for (double end = UnscaledTime() + 60 * ScriptNumber(words[1]); UnscaledTime() < end && failure.empty();)
        try
        {
            co_await life.Go();
            clocks.Look();
        }
        catch (const std::exception& e) { failure = e.what(); }
    if (failure.empty() && IsWithinReach("btnClose"))    // what the script gives next would count as moved in an open box
        co_await CloseWindow();
    life.diary.Print();
    Print("has", Owned());
    toll.Print(life.diary.Minutes());
    Destroy(toll.Object());                              // the script may let him go on, with a new one
    if (failure.empty())
        co_return;
    std::printf("he ended in %s%s\n", PlaceHere().c_str(), Whereabouts().c_str());
    const std::string picture = "picture \"" + DataFolder().Of("end.png") + "\"";
    Routine draw = ScriptLine(picture);
    co_await draw;
    throw std::runtime_error(failure);
}
static const bool added = (AddScriptStep("live CHARACTER MINUTES [aloud]", Live), true);

}
