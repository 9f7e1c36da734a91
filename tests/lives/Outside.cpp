#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/widgets/Toggle.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/core/timers/ITimerManager.h"
#include "game/player/PlayerManager.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/windows/map/StageControls.h"
#include "game/windows/map/StagePoints.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/lives/Life.h"
#include "tests/lives/Toll.h"
#include "tests/steps/Walking.h"

// Habits for trips: he goes over the map, gathers in a place, and leaves it with full bags.
namespace lives {

using actors::ContainerInteractionControllerBase;

// ---------------------------------------------------------------- the map
static constexpr std::string_view Way = "/controls/canvas/btnCommon", Entrance = "/controls/canvas/btnEnter";
// "scroll/all/land/forest-1/controls/canvas/btnCommon" is forest-1.
static std::vector<std::string> PlacesWith(std::string_view button)
{
    std::vector<std::string> places;
    for (const SeenWidget& widget : SeenWidgets())
        if (std::string_view path = widget.path; path.ends_with(button) && IsWithinReach(widget.path))
        {
            path.remove_suffix(button.size());
            places.emplace_back(path.substr(path.rfind('/') + 1));
        }
    return places;
}
// The sign of a place to which he can go; none when it is closed. It may be out of view, since the map can be dragged.
static Ref<Rect> Sign(const windows::BaseStagePoint& point)
{
    const Ref<ui::SimpleButton>& sign = point.ControlsBase().btnCommon;
    return sign && sign.Object().IsActive() ? Part<Rect>(sign.Object()) : nullptr;
}
static std::vector<std::string> OpenPlaces()
{
    std::vector<std::string> places;
    for (const auto& point : FindAll<windows::BaseStagePoint>())
        if (Sign(*point))
            places.push_back(point.Object().Name());
    return places;
}
// Drags the map until its sign can be touched.
static Routine BringIntoView(const std::string& place)
{
    const Vector2 screen = Canvas::Screen(), middle = screen * 0.55f, reach = screen * 0.3f;
    for (int times = 0; times < 8 && !IsWithinReach(place + std::string(Way)); times++)
        for (const auto& point : FindAll<windows::BaseStagePoint>())
            if (const Ref<Rect> sign = point.Object().Name() == place ? Sign(*point) : nullptr)
            {
                const Vector2 away = middle - sign->ToScreen(Vector2{sign->Box().width, sign->Box().height} / 2);
                const Vector2 half = Vector2{std::clamp(away.x, -reach.x, reach.x), std::clamp(away.y, -reach.y, reach.y)} / 2;
                co_await Slide(middle - half, middle + half, 6, 0.1f);
                co_await Seconds(0.3f);
                break;
            }
}
static const config::MapModel::StageModel* EntryOf(const std::string& place)
{
    const auto& all = The<config::RemoteConfig>().Map.Get()->Locations;
    const auto entry = std::ranges::find(all, place, [](const config::MapModel::StageModel& each) { return core::PlaceName(core::StageIDs(each.StageId)); });
    return entry == all.end() ? nullptr : &*entry;
}
static int LevelOf(const std::string& place) { return EntryOf(place) ? EntryOf(place)->Level : 0; }
static bool Offers(const std::string& place, const quests::Lack& lack) { return EntryOf(place) && lack.IsIn(core::StageIDs(EntryOf(place)->StageId)); }
// Where the task's arrow points on the map.
static std::string Pointed()
{
    const Ref<quests::QuestArrow> arrow = Find<quests::QuestArrow>();
    const Ref<windows::BaseStagePoint> point = arrow ? arrow.Object().GetInParents<windows::BaseStagePoint>() : nullptr;
    return point ? point.Object().Name() : "";
}
// Chooses the next place: home after a trip; otherwise where his things lie, where the task leads, where he has never been, or where there is what he lacks
// most. When he is hurt, he goes to the easiest place.
static std::string Choose(Life& life)
{
    Toll::Thinking thinking;
    std::vector<std::string> places = OpenPlaces();
    for (const std::string& here : PlacesWith(Entrance))
        std::erase(places, here);
    if (std::erase(places, "home"))
        return "home";
    if (std::ranges::count(places, life.grave))
        return life.grave;
    if (places.empty())
        return "";
    if (The<player::PlayerManager>().HealthAttribute().NormalizedValue() < life.character.healsAt)
        return *std::ranges::min_element(places, {}, LevelOf);
    auto isAvoided = [&](const std::string& place) { return life.avoided[place] > Time(); };
    if (!std::ranges::all_of(places, isAvoided))
        std::erase_if(places, isAvoided);
    if (const std::string aim = Pointed(); std::ranges::count(places, aim))
        return aim;
    auto isNew = [&](const std::string& place) { return !life.diary.Times("comes to " + place); };
    if (auto found = std::ranges::find_if(places, isNew); found != places.end())
        return *found;
    const std::string any = places[size_t(SharedRandom().Range(0, int(places.size())))];
    if (SharedRandom().Value() < 0.2f)
        return any;
    for (const quests::Lack& lack : Sought())
        if (const std::string best = core::PlaceName(lack.Place); std::ranges::count(places, best))
            return best;
        else if (auto found = std::ranges::find_if(places, [&](const std::string& place) { return Offers(place, lack); }); found != places.end())
            return *found;
    return any;
}
// Zooms in with two fingers.
static Routine Pinch()
{
    for (const char* line : {"finger 1 0.45 0.5 0.3", "finger 2 0.55 0.5 0.3", "finger 1 0.2 0.5 0.3", "finger 2 0.8 0.5 0.3", "lift 1", "lift 2"})
    {
        Routine step = ScriptLine(line);
        co_await step;
    }
    co_await Seconds(0.5f);
}
static bool IsOnMap(Life&) { return PlaceHere() == "map" && IsWithinReach("btnInventory"); }
static Routine Travel(Life& life)
{
    std::vector<std::string> here = PlacesWith(Entrance);
    if (!life.destination.empty() && std::ranges::count(here, life.destination))
    {
        std::string enter = life.destination + std::string(Entrance);
        life.destination = "";
        co_await Tap(enter.c_str());
        co_return;
    }
    if (here.empty())                                    // still walking, not in view, or closed behind him
    {
        co_await Tap("btnPlayer");
        co_await Pinch();
        if (The<core::ITimerManager>().HasTimer(core::Const::MAP_WAY_TIMER_NAME) || !PlacesWith(Entrance).empty())
            co_return;
    }
    life.destination = Choose(life);
    if (life.destination.empty())
        throw std::runtime_error("no way leads on from here");
    std::string place = life.destination + std::string(Way);
    co_await BringIntoView(life.destination);
    if (!IsWithinReach(place))                           // signs may lie over each other
    {
        co_await Pinch();
        co_await BringIntoView(life.destination);
    }
    co_await Tap(place.c_str());
    std::string cost = FindWidget("labelRun").text;
    std::erase_if(cost, [](char letter) { return !std::isdigit(letter); });
    const char* way = The<player::PlayerManager>().EnergyAttribute().CurrentValue() >= ParseInt(cost).value_or(30) ? "btnRun" : "btnWalk";
    co_await Tap(way);
    co_await Seconds(0.5f);
    if (IsWithinReach(way))                              // it closes before he gets there
    {
        life.avoided[life.destination] = Time() + 3600;
        if (life.grave == life.destination)
            life.grave.clear();
        life.destination.clear();
    }
}

// Whether he can carry more. At home he gathers only if his boxes have room, too.
static bool HasRoom() { return PlaceHere() == "home" ? FreeCells() > 2 && !IsShortOfRoom() : FreeCells() > 0; }

// ---------------------------------------------------------------- boxes
static constexpr float Sight = 25;                       // metres
static std::string NameOf(SceneObject& box) { return Format("{0} {1:0} {2:0}", box.Name(), box.Position().x, box.Position().z); }
static Ref<ContainerInteractionControllerBase> Box(Life& life)
{
    return Nearest<ContainerInteractionControllerBase>(Sight, [&](ContainerInteractionControllerBase& box) {
        return box.IsSelectable() && !life.searched.contains(NameOf(box.Object())) && !dynamic_cast<actors::StorageInteractionController*>(&box);
    });
}
// Whether there is something to search. At home that can be his own body after a night, so he searches it however full his boxes are.
static bool SeesBox(Life& life) { return IsAtEase() && FreeCells() > (PlaceHere() == "home" ? 2 : 0) && Box(life); }
static Routine Search(Life& life)
{
    Ref<ContainerInteractionControllerBase> box = Box(life);
    const std::string name = NameOf(box.Object());
    life.searched.insert(name);
    co_await WalkTo(box.Object().Position(), 1.5f);
    HoldButton("Use", true);
    for (double end = Time() + 5; Time() < end && !IsAttacked(life) && !IsWithinReach("btnTakeAll");)
        co_await NextFrame();
    HoldButton("Use", false);
    if (IsAttacked(life))
    {
        life.searched.erase(name);                       // he tries again later
        co_return;
    }
    if (!IsWithinReach("btnTakeAll") && box)             // something else is closer, so he tries it from other sides
        co_await Open(box.Object(), "btnTakeAll");
    life.diary.Note("searches a box");
    co_await Tap("btnTakeAll");
    if (IsWithinReach("loot/title-bar/btnClose"))
        co_await Tap("loot/title-bar/btnClose");
}

// ---------------------------------------------------------------- gathering
// What he looks for, as far as he sees it: a tree, a rock, a bush or an animal.
static Ref<SceneObject> Find(const Life& life)
{
    for (const quests::Lack& lack : Sought())
        if (lack.At && Distance(lack.At->Position(), Here()) < Sight && !life.searched.contains(NameOf(*lack.At)))
            return lack.At;
    return nullptr;
}
static bool SeesSought(Life& life) { return IsAtEase() && HasRoom() && Find(life); }
static Routine Pick(Life& life)
{
    const Ref<SceneObject> node = Find(life);
    const std::string name = NameOf(*node);
    const int before = Pieces();
    co_await WalkTo(node->Position(), 1.2f);
    HoldButton("Use", true);
    for (double end = Time() + 25, idle = Time() + 5; Time() < end && (Time() < idle || Pieces() > before) && IsPlaying() && Find(life) == node && FreeCells() > 0 && !IsAttacked(life);)
        co_await NextFrame();
    HoldButton("Use", false);
    if (Pieces() == before && !IsAttacked(life))
        life.searched.insert(name);                      // it takes a better tool, or another way there
}

// ---------------------------------------------------------------- looking round
// Where he hasn't been yet in this place, and can go: the middle of the nearest such square. What he looks for may stand there.
static constexpr float Square = 20;                      // metres
static std::pair<int, int> SquareOf(Vector3 point) { return {int(std::floor(point.x / Square)), int(std::floor(point.z / Square))}; }
static std::optional<Vector3> Unseen(const Life& life)
{
    std::optional<Vector3> nearest;
    for (int x = -4; x < 4; x++)
        for (int z = -4; z < 4; z++)
            if (const Vector3 middle{(float(x) + 0.5f) * Square, 0, (float(z) + 0.5f) * Square};
                !life.seen.contains({x, z}) && core::Game().Enviropment->IsPointInLocationBoundaries(middle) && (!nearest || Distance(middle, Here()) < Distance(*nearest, Here())))
                nearest = middle;
    return nearest;
}
static bool IsLooking(Life& life)
{
    if (!IsAtEase() || PlaceHere() == "home" || PlaceHere() == "night" || !HasRoom())
        return false;
    life.seen.insert(SquareOf(Here()));
    return std::ranges::any_of(Sought(), [](const quests::Lack& lack) { return Offers(PlaceHere(), lack); }) && Unseen(life);
}
static Routine LookRound(Life& life)
{
    const Vector3 goal = *Unseen(life);
    life.seen.insert(SquareOf(goal));
    for (double end = Time() + 12, look = 0; Time() < end && IsPlaying() && !IsAttacked(life) && debug::WalkTowards(goal) > 4;)
    {
        if (Time() > look && (Find(life) || Box(life)))
            break;
        look = std::max(look, Time() + 0.5);
        co_await NextFrame();
    }
    debug::LetGoOfStick();
}

// Whether he gathers whatever there is. At home there is little of anything, so he only does that until he has seen the first forest.
static bool CanGather(Life& life) { return IsAtEase() && !life.isWorkedOut && HasRoom() && !(PlaceHere() == "home" && life.diary.Times("comes to forest-1")); }
// Switches automatic work on, and lets it gather. When it finds nothing, the place is worked out.
static Routine Gather(Life& life)
{
    Ref<actors::PlayerController> me = actors::PlayerController::Current();
    if (!me->AutoWorkMode())
        co_await Tap("toggleAutomine");
    int before = Pieces();
    for (double end = Time() + 15; Time() < end && me && !IsAttacked(life);)
        co_await NextFrame();
    if (IsAttacked(life) || !me || Pieces() != before)
        co_return;
    life.isWorkedOut = true;
    if (me->AutoWorkMode())
        co_await Tap("toggleAutomine");
}

// ---------------------------------------------------------------- hunting
static Ref<actors::EnemyController> Prey(const Life& life)
{
    const Ref<SceneObject> found = Find(life);
    return found ? found->Get<actors::EnemyController>() : nullptr;
}
static bool SeesPrey(Life& life) { return SeesSought(life) && Prey(life); }
// Ducks, or stands up again. Animals let a person who ducks come closer.
static Routine Duck(bool isLow)
{
    if (IsWithinReach("steals") && FindWidget("steals").object->Get<Toggle>()->IsOn() != isLow)
        co_await Tap("steals");
}
static Routine Hunt(Life& life)
{
    const Ref<actors::EnemyController> prey = Prey(life);
    co_await Duck(true);
    for (double end = Time() + 25; Time() < end && prey && !prey->IsDead() && IsPlaying() && !IsAttacked(life);)
    {
        StrikeAt(prey.Object().Position());
        co_await NextFrame();
    }
    HoldButton("Jump", false);
    debug::LetGoOfStick();
    co_await Duck(false);
    if (!prey || !prey->IsDead())
        throw std::runtime_error("it got away");
    life.diary.Note("hunts");
}

// ---------------------------------------------------------------- going
// Whether he can leave. At home, not with full bags, unless he needs all of it for the trip.
static bool IsDone(Life&) { return IsAtEase() && PlaceHere() != "night" && (PlaceHere() != "home" || FreeCells() > 0 || !HasSpare()); }
static Routine Leave(Life& life)
{
    constexpr int Little = 10;                           // pieces
    if (PlaceHere() != "home" && FreeCells() > 0 && Pieces() < life.broughtHere + Little)
        life.avoided[PlaceHere()] = Time() + 3600;
    return WalkOut(life);
}

const std::vector<Habit> Outside = {
    {"travels", IsOnMap, Travel},
    {"searches", SeesBox, Search},
    {"hunts", SeesPrey, Hunt},
    {"picks", SeesSought, Pick},
    {"looks round", IsLooking, LookRound},
    {"gathers", CanGather, Gather},
    {"leaves", IsDone, Leave}};

// Brings the player home, from the story, the map or another place.
static Routine ComeHome(ScriptWords)
{
    constexpr double Patience = 300;                     // seconds
    Life life({"homesick", 0, 0, 0, 0, 0}, false);
    for (const double end = UnscaledTime() + Patience; !IsAtHome();)
    {
        if (UnscaledTime() > end)
            throw std::runtime_error(Format("no way leads home from here: \"{0}\"", PlaceHere()));
        life.destination = "home";
        Routine next = IsOnMap(life) ? Travel(life) : IsAtEase() ? WalkOut(life) : IsWithinReach("btnSkip") ? Tap("btnSkip") : GoBack(); // news lie over the map
        co_await next;
        co_await Pause(0.5f);
    }
}
static const bool added = (AddScriptStep("come-home", ComeHome), true);

}
