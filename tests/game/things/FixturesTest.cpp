/*
 * Checks the things that are placed by hand: the bunker's lift, the trolley that refills, doors
 * and roofs, boards, a gate, and people who talk or trade. Go replaces the whole place, Stand puts
 * a thing into it and runs a frame, and Tell or Use acts on the thing as the game would. What must
 * outlast a place, such as the lift's health or the trolley's contents, is checked by going
 * elsewhere and standing the thing up again. Time moves in two ways: Pass runs frames, while GoOn
 * moves the clock in one leap.
 */
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/sound/Sounds.h"
#include "game/actors/ActorController.h"
#include "game/actors/health/HealthBars.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/times/TimeProviders.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/orders/CollectableInteractionControllers.h"
#include "game/orders/ReplicaController.h"
#include "game/places/scene/BuildingPrefabController.h"
#include "game/player/loot/LootManager.h"
#include "game/run/Runner.h"
#include "game/things/ConctructionDoorControll.h"
#include "game/things/DoorBlockerInteractionController.h"
#include "game/things/RefillableContainerInteractionController.h"
#include "game/things/behaviours/ThingBehaviours.h"
#include "game/things/bubbles/StatusBubbles.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/windows/bag/RefillableLootWindowController.h"
#include "game/world/StageParams.h"
#include "tests/game/windows/Bags.h"

namespace things {

using namespace home;
using namespace orders;
using namespace places;
using namespace interaction;
using actors::BunkerHealthBarController;
using ui::WindowsManager;

// An actor that is not the player's kind of visitor: the test of greetings puts it where a guest
// would be greeted, and no bubble may open.
class Stranger : public actors::ActorController
{
    std::string ToString() const override { return "stranger"; }
};
COMPONENT(Stranger)

// A place with things of the game that are placed by hand.
class Fixtures : public windows::BagsOnScreen
{
protected:
    static constexpr int Coal = 20130, Ore = 20100, Parts = 20150;

    void SetUp() override
    {
        BagsOnScreen::SetUp();
        // The trolley depends on a server's time, so the provider is set before anything is
        // placed.
        SetOnline(true);
        Go("Home");
    }
    // Whatever Stand put into the former place dies with it, so references from Stand must not be
    // used after this call.
    void Go(const std::string& type)
    {
        if (place)
            DestroyNow(*place);
        place = LoadObjectsFrom(R"({ "name": "Place", "StageManager": { "_stageType": ")" + type + R"(" }, "children": [ { "name": "Camera", "position": [0, 10, -10], "angles": [45, 0, 0], "Camera": {} } ] })", "place");
    }
    // `content` is the inside of a JSON object, without its outer braces. The frame lets the thing
    // start before it is used, and a T must be somewhere in it, since the result is dereferenced.
    template<class T> T& Stand(const std::string& content)
    {
        SceneObject& thing = *LoadObjectsFrom("{ " + content + " }", "things", place);
        Frame();
        return *thing.GetInChildren<T>(true);
    }
    static BunkerManager& Bunker() { return *The<run::GameEngine>().BunkerManager(); }
    template<class... Element> static void Tell(IInteractionController& thing, Element... elements)
    {
        // The elements are added in the order of the arguments, and the frame afterwards lets
        // bubbles and windows follow before a test looks at them.
        BaseInteractionInfo info(nullptr, "Test", nullptr);
        (info.AddElement(elements), ...);
        thing.Interact(info);
        Frame();
    }
    static void Use(IInteractionController& thing) { Tell(thing, WorkInteractionInfoElement{}, ActorTypeInfoElement{ActorType::MainPlayer}); }

    // ---- what stands over it
    static ui::CraftInfoBubble* Seen(std::string_view name)
    {
        // Bubbles that are shut or hidden don't count, so null means that the player sees none of
        // that name.
        for (const auto& bubble : FindAll<ui::CraftInfoBubble>())
            if (bubble->IsPopped() && bubble.Object().IsActive() && bubble.Object().Name() == name)
                return bubble.Get();
        return nullptr;
    }

    // ---- time. Servers and devices tell the same
    struct Nobody : core::MockTimeProvider
    {
        // Fails at once and never calls the first handler, so the game learns no server time.
        void SyncTime(Handler<DateTime>, Handler<> onSyncError) override { onSyncError(); }
    };
    static void SetOnline(bool value)
    {
        std::unique_ptr<core::ITimeProvider> server = std::make_unique<Nobody>();
        if (value)
            server = std::make_unique<core::MockTimeProvider>();
        // The new provider has an effect only once Sync has asked it, so the two calls belong
        // together.
        The<core::TimeManager>().SetProvider(std::move(server));
        The<core::TimeManager>().Sync();
    }
    // No frame runs during the leap, so a thing has to catch up on all these hours at its next
    // update or when it is next placed.
    static void GoOn(double hours)
    {
        SetDeviceTime(DeviceTime() + TimeSpan::FromHours(hours));
        The<core::TimeManager>().Sync();
    }
};

// ---------------------------------------------------------------- the lift
static const char* const lift = R"("like": "bunker-lift", "PoolableObject": {}, "StandsByHand": {}, "BunkerWatchdogClient": {})";

TEST_F(Fixtures, TheLiftMendsAndShowsHowFarItIs)
{
    auto& cage = Stand<BunkerInteractionController>(lift);
    EXPECT_EQ(Bunker().InteractionController(), &cage);
    EXPECT_TRUE(Seen("OrderBubble")) << "it is whole";
    EXPECT_FALSE(Seen("MendingBubble"));

    Tell(cage, DamagePowerInfoElement{60});
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 240);
    EXPECT_FALSE(Seen("OrderBubble"));
    ASSERT_TRUE(Seen("MendingBubble"));
    // 60 of 300 points are gone, and 240 / 300 is 0.8.
    EXPECT_FLOAT_EQ(Seen("MendingBubble")->Progress(), 0.8f);
    const auto parts = cage.Object().GetInChildren<BunkerHealthBarController>(true).Object().GetAllInChildren<SpriteRenderer>(true);
    // The fill is taken to be the narrowest sprite of the bar. Its centre must have moved to the
    // left, since a fill that shrank around its middle would stay near 0.
    const auto rest = std::ranges::min_element(parts, {}, [](const Ref<SpriteRenderer>& part) { return part->Size().x; });
    EXPECT_LT((*rest).Object().LocalPosition().x, -0.1f) << "it empties from the right";

    TimeSpan left;
    Mortal me;
    Bunker().OnTimeToFullHPChangedEvent.Add({&me, [&](TimeSpan span) { left = span; }});
    Life::Pass(10.5);
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 245);
    EXPECT_NEAR(left.TotalSeconds(), 119.5, 1);
    // 55 points are still missing, which is 11 steps of 5, so a step may take about 10.45 seconds
    // at most.
    Life::Pass(115);
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 300);
    // The timer must be gone once the lift is whole, or it would go on mending.
    EXPECT_FALSE(Timers().HasTimer("elevator_et"));
    EXPECT_TRUE(Seen("OrderBubble"));
}

// The collider that forbids building there must not stop blows, since players fight in the lift's entrance at night.
TEST_F(Fixtures, WhoeverStandsInTheLiftIsMetByBlows)
{
    auto& cage = Stand<BunkerInteractionController>(lift);
    int parts = 0;
    // Only the lift's parts on layers that stop the player are asked.
    for (const Ref<Collider>& part : FindAll<Collider>())
        if (part.Object().IsPartOf(cage.Object()) && core::Game().PlayerObstacleLayerMask().Has(part.Object().Layer()))
        {
            parts++;
            EXPECT_TRUE(actors::PassesBlows(part.Object(), {}, nullptr, nullptr)) << part.Object().Name();
        }
    // Without this the test would pass if no such part were found.
    EXPECT_GT(parts, 0);
}

// The lift's state belongs to the bunker, not to the place. By day enemies can't destroy it, and at night it isn't mended.
TEST_F(Fixtures, TheLiftKeepsItsHealthFromPlaceToPlace)
{
    auto& byDay = Stand<BunkerInteractionController>(lift);
    // 1000 is far more than the 300 it has, yet by day the last point stays.
    Tell(byDay, DamagePowerInfoElement{1000});
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 1);
    Go("Night");
    // The bunker must let go of the controller that died with the place, or it would keep pointing
    // at it.
    EXPECT_FALSE(Bunker().InteractionController());
    auto& byNight = Stand<BunkerInteractionController>(lift);
    EXPECT_EQ(Bunker().InteractionController(), &byNight);
    EXPECT_FALSE(Seen("MendingBubble") || Seen("OrderBubble"));
    Life::Pass(30);
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 1);

    int deaths = 0;
    Mortal me;
    byNight.DamageableElement()->OnDeadEvent.Add({&me, [&] { deaths++; }});
    // The same blow that by day would leave 1 takes the last point at night.
    Tell(byNight, DamagePowerInfoElement{1});
    EXPECT_EQ(deaths, 1);
    Go("Home");
    Stand<BunkerInteractionController>(lift);
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 0);
    Life::Pass(10.5);
    // Mending starts even from 0 once it stands at home again.
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 5);
}

TEST_F(Fixtures, TheLiftAsksForWhatItsLevelNeeds)
{
    auto& order = *Bunker().BunkerModel()->GetElement<BunkerCollectableInteractionModelElement>();
    int first = order.Collectable()->GetModel().GetId();
    order.SelectNextLevel();
    // The orders' ids follow the levels one by one: the first level has `first`, the second
    // `first` + 1, and the fifth `first` + 4.
    EXPECT_EQ(order.Collectable()->GetModel().GetId(), first + 1);
    EXPECT_EQ(order.Collectable()->GetStatus(), CollectableStatus::Started);

    // Empties what was reported so far, so that only the report of the new level is searched.
    Told();
    Bunker().LevelAttribute().SetCurrentValue(5);
    EXPECT_NE(Told().find("bunker_level_up_5"), std::string::npos);
    Continue();
    // After Continue the order is fetched again, because `order` belongs to the run before.
    EXPECT_EQ(Bunker().BunkerModel()->GetElement<BunkerCollectableInteractionModelElement>()->Collectable()->GetModel().GetId(), first + 4);
}

// ---------------------------------------------------------------- the trolley

TEST_F(Fixtures, TheTrolleyFillsByTheHour)
{
    // Here each draw gives one piece, so that one sees how many fit, and a thing that the game's data lacks.
    core::Game().LootManager().LootListMap["trolley"] = {2, 2, {{Coal, 1, 1, 1, 1, 10}, {-1, 1, 1, 1, 1, 10}}};
    // A pointer, because each row with `isAway` leaves the place and puts a new trolley here,
    // which the later rows use.
    auto* trolley = &Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
    // `puts` is added to the first cell before any time passes, and a negative number takes away.
    // `amount` is what must lie in it at the end of the row.
    struct Case { const char* why; int puts; double hours; bool isAway; int amount; };
    auto expect = [&](const std::vector<Case>& cases) {
        for (const auto& [why, puts, hours, isAway, amount] : cases)
        {
            if (puts)
                (*trolley->Container())[0]->SetAmount((*trolley->Container())[0]->Amount() + puts);
            // The windows go first, since the loot window may still be open on a trolley that is
            // about to die.
            if (isAway)
                WindowsManager::Unload(), Go("Forest");
            GoOn(hours);
            if (isAway)
                trolley = &Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
            else
                Life::Pass(2);
            EXPECT_EQ(trolley->ItemsAmountInContainer(), amount) << why;
        }
    };
    // Its hours count only from the first time it is opened, so five hours bring nothing here.
    expect({{"something lies in it from the start", 0, 0, false, 1}, {"nobody has opened it yet", 0, 5, true, 1}});
    Use(*trolley);
    ASSERT_TRUE(WindowsManager::IsOpened<windows::RefillableLootWindowController>());
    // 1 + 2 pieces make 3, and the half hour left over is kept: with another half it makes the
    // 4th. 4 + 93 is 97, and five hours fill it only to 100. Hours while it is full don't count:
    // after the 0.7, taking one piece and waiting 0.9 still leaves 99, and only 0.9 + 0.2 brings
    // the next.
    expect({{"a piece an hour", 0, 2.5, true, 3},
            {"also while one stands there", 0, 0.5, false, 4},
            {"until it is full", 93, 5, true, 100},
            {"it stays full", 0, 5, true, 100},
            {"it is full for a while", 0, 0.7, false, 100},
            {"one piece is taken: a whole hour until the next one", -1, 0.9, false, 99},
            {"that is over", 0, 0.2, false, 100}});
}

TEST_F(Fixtures, AFullTrolleyLacksSomeOfEveryKind)
{
    auto* trolley = &Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
    // It must be opened once, or the year that follows would bring nothing.
    Use(*trolley);
    WindowsManager::Unload();
    Go("Forest");
    GoOn(24 * 365);
    trolley = &Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
    std::map<int, int> found;
    for (const player::ItemPtr& item : trolley->Container()->GetItems())
        found[item->ItemAsset().GetId()] += item->Amount();
    EXPECT_EQ(trolley->Container()->Size(), 14);
    // The totals are exact after a year, so each kind has its own limit and none crowds out the
    // others.
    EXPECT_EQ(found, (std::map<int, int>{{Ore, 180}, {Coal, 180}, {Parts, 36}}));

    // The player can only put back what was in it.
    Container& cells = *trolley->Container();
    // The last argument first puts a log into pocket 0 and then yields 0 as the cell's number;
    // both happen before CanSwap is entered.
    EXPECT_FALSE(cells.CanSwap(0, Pockets(), (Put(Pockets(), 0, Log), 0)));
    EXPECT_FALSE(cells.IsCellSuitable(Asset(Log), 0));
}

// Whoever looks into the empty one hears nothing.
TEST_F(Fixtures, TheTrolleyIsHeardWhenItLeaves)
{
    auto& trolley = Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
    SoundCapture sounds;
    // The first look empties it and sends it off with the sound. The second and third find it
    // empty, so the count stays at 1.
    for (int look = 1; look <= 3; look++)
    {
        Use(trolley);
        for (const player::ItemPtr& item : trolley.Container()->GetItems())
            item->SetAmount(0);
        WindowsManager::Back();
        Frame();
        EXPECT_EQ(sounds.Count("Trolley_Start"), 1) << look;
    }
    Go("Forest");
    Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
    EXPECT_EQ(sounds.Count("Trolley_Start"), 1) << "it had left before he came";
}

TEST_F(Fixtures, ABoxIsHeardToOpenAndToShut)
{
    auto& box = Stand<ContainerInteractionBehaviour>(R"("Animator": { "_machine": "/machines/lid" }, "children": [ { "name": "Lid" },
        { "like": "inside", "LootContainerInteractionController": {} } ])");
    SoundCapture sounds;
    auto look = [&](bool isEmptied) {
        // The box dies after the look has ended but before the lid had time to shut, which must
        // keep it from closing.
        box.OnInteractionStart();
        Life::Pass(2, 0.05f);
        box.OnInteractionFinish();
        if (isEmptied)
            box.OnDead();
        Life::Pass(2, 0.05f);
    };
    look(false);
    EXPECT_TRUE(sounds.Count("Loot_Box_Open") == 1 && sounds.Count("Loot_Box_Close") == 1);
    look(true);
    // The sounds add up over both looks: one more opening, and no second closing.
    EXPECT_TRUE(sounds.Count("Loot_Box_Open") == 2 && sounds.Count("Loot_Box_Close") == 1) << "it stays open";
}

TEST_F(Fixtures, WithoutTheTimeOfAServerTheTrolleyStays)
{
    SetOnline(false);
    auto& trolley = Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
    int amount = trolley.ItemsAmountInContainer();
    Use(trolley);
    // Without a server's time a message comes up in place of the loot window, and the contents
    // stay as they are.
    EXPECT_FALSE(WindowsManager::IsOpened<windows::RefillableLootWindowController>());
    EXPECT_TRUE(WindowsManager::IsOpened<ui::SimplePopupController>());
    EXPECT_EQ(trolley.ItemsAmountInContainer(), amount);
    SetOnline(true);
    WindowsManager::Unload();
    Use(trolley);
    EXPECT_TRUE(WindowsManager::IsOpened<windows::RefillableLootWindowController>());
}

TEST_F(Fixtures, TheTrolleyKeepsTheTimeThatPassedUntilAServerTellsIt)
{
    // Opened while the server still answers, so that its hours have begun to count before the
    // connection is lost.
    Use(Stand<RefillableContainerInteractionController>(R"("like": "trolley")"));
    WindowsManager::Unload();
    Go("Forest");
    SetOnline(false);
    GoOn(24 * 5);
    auto& trolley = Stand<RefillableContainerInteractionController>(R"("like": "trolley")");
    int amount = trolley.ItemsAmountInContainer();
    Life::Pass(40);
    // 120 hours lie behind it, but the device's clock alone adds nothing, even with frames
    // running.
    EXPECT_EQ(trolley.ItemsAmountInContainer(), amount);
    SetOnline(true);
    Life::Pass(2);
    // The hours spent without a server aren't lost: they are added as soon as one tells the time.
    EXPECT_GE(trolley.ItemsAmountInContainer(), 100);
}

// ---------------------------------------------------------------- doors

// Somebody for whom doors open.
class Guest : public actors::ActorController
{
    std::string ToString() const override { return "guest"; }
    // Keeps the base class from doing anything per frame, so a guest moves only when a test moves
    // it.
    void Update() override {}
};
COMPONENT(Guest)

class Doors : public Fixtures
{
protected:
    ConctructionDoorControll* door = nullptr;
    void SetUp() override
    {
        Fixtures::SetUp();
        door = &Stand<ConctructionDoorControll>(R"("like": "swing-door")");
    }
    // Inside Doors this name hides the class Guest; the JSON text still means the component. The
    // capsule reaches from 0 to 1.8, so the guest stands on the ground at `at`.
    SceneObject& Guest(Vector3 at)
    {
        SceneObject& guest = *LoadObjectsFrom(R"({ "name": "Guest", "layer": "person", "Guest": {}, "ActorControllerProvider": { "_actorController": "." }, "CapsuleCollider": { "_center": [0, 0.9, 0], "_radius": 0.3, "_height": 1.8 } })", "guest", place);
        guest.SetPosition(at);
        return guest;
    }
    // In degrees, from -180 to 180.
    float Angle()
    {
        // An unturned leaf gives exactly 0, which the tests compare without tolerance. Otherwise
        // 255 degrees, for example, becomes -105.
        float angle = door->Object().FindPart("Leaf")->LocalRotation() == Quaternion() ? 0 : door->Object().FindPart("Leaf")->Angles().y;
        return angle > 180 ? angle - 360 : angle;
    }
};
TEST_F(Doors, SwingAwayFromWhoeverComes)
{
    SoundCapture sounds;
    SceneObject &first = Guest({0, 0, 5}), &second = Guest({0, 0, 5});
    Pass(0.2);
    EXPECT_EQ(Angle(), 0);
    first.SetPosition({0, 0, 1});
    Pass(0.2);
    EXPECT_GT(Angle(), 5);
    // After 0.2 seconds it is still on its way to 105, so it swings and doesn't jump.
    EXPECT_LT(Angle(), 100);
    Pass(0.5);
    EXPECT_NEAR(Angle(), 105, 0.1);
    second.SetPosition({0, 0, -1});
    // The door needs time to notice the second guest before the first one leaves, or it would
    // begin to shut.
    Pass(0.1);
    first.SetPosition({0, 0, 5});
    Pass(0.8);
    EXPECT_NEAR(Angle(), 105, 0.1) << "somebody still stands there";
    EXPECT_EQ(sounds.Count("Door_Close"), 0);
    // This guest vanishes instead of walking away, and the door must notice that as well.
    second.SetActive(false);
    Pass(0.8);
    EXPECT_EQ(Angle(), 0);
    EXPECT_EQ(sounds.Count("Door_Close"), 1);
    first.SetPosition({0, 0, -1});
    Pass(0.8);
    // Whoever comes from the other side, at negative z, makes it open to negative angles.
    EXPECT_NEAR(Angle(), -105, 0.1);
}
TEST_F(Doors, AreFoundAsTheyWereLeft)
{
    // No time passes before the check, so a restored door is at its end at once instead of
    // swinging there.
    door->SetState(1);
    EXPECT_NEAR(Angle(), 105, 0.1);
    EXPECT_TRUE(door->IsOpened());
    door->SetState(0);
    EXPECT_EQ(Angle(), 0);
    door->OnBuildingModeChanged(true);
    Guest({0, 0, 1});
    Pass(0.5);
    EXPECT_EQ(Angle(), 0) << "while one builds no door moves";
}
TEST_F(Doors, ARoofIsGoneWhileSomebodyIsUnderIt)
{
    // Any component will do for T, since only the object is needed.
    SceneObject& shack = Stand<Component>(R"("like": "shack", "position": [10, 0, 0])").Object();
    SceneObject &roof = *shack.FindPart("Roof"), &first = Guest({10, 0, 0}), &second = Guest({10, 0, 0.5f});
    Pass(0.1);
    EXPECT_FALSE(roof.IsActive());
    first.SetPosition({10, 0, 5});
    Pass(0.1);
    // The second is still inside, so the roof stays away until both have gone.
    EXPECT_FALSE(roof.IsActive());
    second.SetPosition({10, 0, 5});
    Pass(0.1);
    EXPECT_TRUE(roof.IsActive());
    // The wolf's centre is 1.4 from the shack's and its radius is 0.5, so its side reaches to 0.9
    // while its centre stays outside.
    LoadObjectsFrom(R"({ "name": "Wolf", "layer": "body", "position": [11.4, 0, 0], "CapsuleCollider": { "_center": [0, 0.5, 0], "_radius": 0.5, "_height": 1 } })", "wolf", place);
    Pass(0.1);
    EXPECT_TRUE(roof.IsActive()) << "whoever leans in through the wall is not under it";
}
// The saved number has a digit for each door: open to one side, shut, or open to the other.
TEST_F(Doors, OfAHouseStayAsTheyWereLeft)
{
    world::StageParams& values = place->Add<world::StageParams>();
    // The digits follow the order of `_doors`: 1 is open with sign 1, 2 is shut, 3 is open with
    // sign -1.
    values.SetValue("doors", "123");
    SceneObject& house = Stand<BuildingPrefabController>(R"("position": [20, 0, 0], "BuildingPrefabController": { "_rooms": ["Room"], "_doors": ["One", "Two", "Three"], "_roofInteractionBehaviour": "Roof" }, "children": [
        { "name": "Roof", "ObjectSwitcherInteractionBehaviour": { "_objectsToHide": ["Tiles"], "_objectsToShow": ["../Room"] }, "children": [ { "name": "Tiles" } ] }, { "name": "Room" },
        { "like": "swing-door", "name": "One" }, { "like": "swing-door", "name": "Two", "position": [5, 0, 0] }, { "like": "swing-door", "name": "Three", "position": [10, 0, 0] } ])").Object();
    auto signs = [&] {
        std::vector<float> all;
        for (const Ref<ConctructionDoorControll>& each : house.GetAllInChildren<ConctructionDoorControll>())
            all.push_back(each->IsOpened() ? each->OpenSign() : 0);
        return all;
    };
    // Raised by hand, because no runner activates this place. The house takes the saved digits
    // from it, so they must be set before.
    core::Game().Runner->StageActivatedEvent.Raise(nullptr);
    EXPECT_EQ(signs(), (std::vector<float>{1, 0, -1}));
    EXPECT_TRUE(house.FindPart("Room")->IsActive() && !house.FindPart("Roof/Tiles")->IsActive());

    // The house is at 20 and its second door at 5 within it, so a guest at 25 opens only that door
    // and changes only the middle digit.
    SceneObject& guest = Guest({25, 0, 1});
    Pass(0.8);
    EXPECT_EQ(values.GetValue("doors"), "133");
    guest.SetPosition({25, 0, 5});
    Pass(0.8);
    EXPECT_EQ(values.GetValue("doors"), "123") << "it has shut behind him";
}

// The boards before a door can be broken by work, not by blows. At the next visit they are there again.
TEST_F(Fixtures, BoardsBreakUnderWork)
{
    auto& boards = Stand<DoorBlockerInteractionController>(R"("PoolableObject": {}, "SimpleWatchdogClient": {}, "StandsByHand": {}, "DoorBlockerInteractionController": { "_hitCount": 3 },
        "DoorBlockerDamageHandler": {}, "DoorBlockerDeathHandler": { "_blockable": "Way" }, "children": [ { "name": "Way" } ])");
    SceneObject& way = *boards.Object().FindPart("Way");
    // A blow of 50 would be far beyond `_hitCount` if blows counted, yet the way stays shut.
    Tell(boards, DamagePowerInfoElement{50});
    EXPECT_FALSE(way.ActiveSelf());
    for (int stroke = 1; stroke <= 3; stroke++)
    {
        // Three strokes of 1 use up the `_hitCount` of 3, and until the last one the boards can be
        // chosen.
        EXPECT_TRUE(boards.IsSelectable());
        Tell(boards, WorkInteractionInfoElement{1});
    }
    EXPECT_FALSE(boards.IsSelectable());
    EXPECT_TRUE(way.ActiveSelf());
}

TEST_F(Fixtures, AGateIsClearedOnceAndFreesTheTrolley)
{
    auto& shut = Stand<OldMineGateInteractionController>(R"("like": "mine-gate")");
    // The gate must stand first, since it is what keeps the trolley's handle hidden.
    Ref<SceneObject> handle = Stand<RefillableContainerInteractionController>(R"("like": "trolley")").Object().FindPart("Target");
    EXPECT_FALSE(handle->ActiveSelf());
    ICollectable& order = *shut.ModelContainer()->GetElement<CollectableInteractionModelElement>()->Collectable();
    EXPECT_EQ(order.GetStatus(), CollectableStatus::Started);
    {
        // Catches what Complete logs in a place without land. The block ends the capture right
        // after it, so later messages are not swallowed.
        LogCapture thereIsNoLandHere;
        order.Complete();
    }
    EXPECT_TRUE(handle->ActiveSelf());
    DestroyNow(shut.Object());
    // Not Stand, because it would dereference the controller, and a gate that was cleared before
    // has to remove itself within these two frames.
    LoadObjectsFrom(R"({ "like": "mine-gate" })", "things", place);
    Frame();
    Frame();
    EXPECT_FALSE(Find<OldMineGateInteractionController>());
}

// ---------------------------------------------------------------- people

TEST_F(Fixtures, SomebodyGreetsOnceAndThenHasOtherThingsToSay)
{
    SceneObject& marta = Stand<ReplicaController>(R"("like": "marta")").Object();
    SceneObject& guest = *LoadObjectsFrom(R"({ "name": "Guest", "layer": "person", "position": [0, 0, 9], "SphereCollider": {} })", "guest", place);
    // Steps up, reads the open bubble, steps back and only then waits, so `seconds` is the pause
    // before the next visit. No open bubble gives an empty text.
    auto said = [&](double seconds) {
        guest.SetPosition({0, 0, 2});
        Pass(0.2);
        std::string words;
        for (const auto& bubble : FindAll<ui::ReplicaBubble>())
            if (bubble->IsPopped())
                words = bubble.Object().FindPart("Words")->GetInChildren<Label>()->Text();
        guest.SetPosition({0, 0, 9});
        Pass(seconds);
        return words;
    };
    SceneObject& stranger = *LoadObjectsFrom(R"({ "name": "Stranger", "layer": "person", "position": [0, 0, 2], "SphereCollider": {}, "Stranger": {} })", "stranger", place);
    Pass(0.2);
    EXPECT_TRUE(std::ranges::none_of(FindAll<ui::ReplicaBubble>(), [](const auto& bubble) { return bubble->IsPopped(); })) << "another survivor walks by";
    DestroyNow(stranger);
    // The second visit comes one second after the first and so finds the same bubble; the longer
    // pause after it lets the bubble go.
    std::string greeting = said(1), tooSoon = said(10);
    EXPECT_EQ(greeting, ui::Localization::Get("npc.marta.first"));
    EXPECT_EQ(tooSoon, greeting) << "its bubble still stands there";
    std::string last = greeting;
    for (int i = 0; i < 8; i++)
    {
        std::string words = said(12);
        EXPECT_NE(words, "");
        // Two visits in a row never bring the same words, and the greeting doesn't come back.
        EXPECT_NE(words, last);
        EXPECT_NE(words, greeting);
        last = words;
    }
    DestroyNow(marta);
    // A new object with the same name, so what she remembers is kept outside the one that was
    // destroyed.
    Stand<ReplicaController>(R"("like": "marta")");
    EXPECT_NE(said(1), greeting) << "she remembers";
}

TEST_F(Fixtures, ATraderAsksForSomethingElseWhenHisTimeIsOver)
{
    auto& anselm = Stand<TradeInteractionController>(R"("like": "anselm")");
    auto& order = *anselm.ModelContainer()->GetElement<CollectableInteractionModelElement>();
    EXPECT_TRUE(Seen("TradeBubble"));
    for (int i = 0; i < 5; i++)
    {
        int wanted = order.Collectable()->GetModel().GetId();
        // 3.9 hours are not enough for a new wish, but 3.9 + 0.2 are, so the limit lies near four
        // hours. Each wish gets its full time again in the next round.
        SetDeviceTime(DeviceTime() + TimeSpan::FromHours(3.9));
        Life::Pass(2);
        EXPECT_EQ(order.Collectable()->GetModel().GetId(), wanted);
        SetDeviceTime(DeviceTime() + TimeSpan::FromHours(0.2));
        Life::Pass(2);
        EXPECT_NE(order.Collectable()->GetModel().GetId(), wanted);
        // The wanted thing changes, while the base model it is derived from stays the same.
        EXPECT_EQ(order.Collectable()->GetModel().GetBase(), 200301);
    }
}

}
