/*
 * Checks what grows at Home: where resources come back after a night, what keeps a building piece
 * from being placed, and what disappears when a piece is placed or the stage is left. Hold()
 * selects a piece and moves it, the position is then read from the current selection, and
 * PlaceCurrentPrefab() builds it. SleepTillTomorrow() turns the day over and loads Home again,
 * after which FindAll<Resource>() shows what has grown. House() asks the engine for the stage at
 * every call, so it keeps working after such a reload.
 */
#include "engine/navigation/Navigation.h"
#include "engine/sound/Sounds.h"
#include "game/building/BuildingManager.h"
#include "game/core/pools/PoolableObject.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/save/DatabaseLocation.h"
#include "game/save/Whereabouts.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/things/ResourceInteractionController.h"
#include "game/world/Scatter.h"
#include "game/world/land/PrefabScatterer.h"
#include "tests/game/GameTest.h"

// Home's trees, stones and bushes, and the house that stands among them.
class HomeGrowthTest : public HomeTest
{
protected:
    using Resource = things::ResourceInteractionController;
    static constexpr int Full = 18;                      // so many are there on a new morning

    void SleepTillTomorrow()
    {
        // The clock moves on before the stage is left, so that Home finds a new day when it is
        // loaded again. The whereabouts are set to Home first too, because the next arrival is to
        // lead back there.
        SetDeviceTime(DeviceTime() + TimeSpan::FromDays(1));
        The<save::Whereabouts>().GoInto(core::StageIDs::Home);
        Runner()->ResetCurrentScene();
        Runner()->ExitStage();
        Arrive(2);
    }
    static building::BuildingManager& House() { return *Engine().GetStage<home::HomeStageManagerBase>()->Buildings(); }
    // Selects a new piece and moves it there. Returns whether it can be built.
    static bool Hold(const std::string& piece, Vector3 at)
    {
        // The blueprints are searched by the name of their prefab. One that has the right name but
        // can't be selected doesn't end the search, so false means either that no piece could be
        // selected or that the selected one is blocked where it is now.
        for (const auto& [id, plan] : The<player::ItemsDatabase>().BlueprintBuildings())
            if (plan->GetBuilding().Prefab() && plan->GetBuilding().Prefab()->Name() == piece && House().SelectBlueprint(*plan, at))
            {
                House().MoveCurrentSelected(at);
                return !House().HasBlockerSelected(true);
            }
        return false;
    }
    static bool HoldFloor(Vector3 at) { return Hold("wood-floor", at); }
    static bool IsOn(Vector3 floor, Resource& thing)
    {
        // Height is left out. A floor counts as a square with 1.25 to either side of its centre,
        // so floors at x = -7.5 and x = -5 meet at -6.25 without overlapping.
        const Vector3 way = thing.Object().Position() - floor;
        return std::abs(way.x) < 1.25f && std::abs(way.z) < 1.25f;
    }
    static int CountOn(Vector3 floor) { return int(std::ranges::count_if(FindAll<Resource>(), [&](const Ref<Resource>& each) { return IsOn(floor, *each); })); }
};

TEST_F(HomeGrowthTest, MuchComesBackBesideALargeHouse)
{
    // Home is cleared first, so that what is found later has come back and wasn't merely left
    // over.
    for (const Ref<Resource>& each : FindAll<Resource>())
        each.Object().Get<core::PoolableObject>()->Release();
    std::vector<Vector3> floors;
    // Four columns by three rows give twelve places on both sides of the middle. More than six of
    // them must take a floor, or there would be too little house to prove anything.
    for (float x : {-7.5f, -5.f, 5.f, 7.5f})
        for (float z : {-7.5f, -5.f, -2.5f})
            if (HoldFloor({x, 0, z}))
            {
                // The position is taken from the selected piece and not from x and z, so that the
                // later checks use the place where it really stands. It has to be read before
                // placing, while the piece is still the current selection.
                floors.push_back(House().CurrentSelection().Object().Position());
                House().PlaceCurrentPrefab(false, true);
            }
    ASSERT_GT(floors.size(), 6u);
    int kept = 0;                                        // some more comes at the edges with each visit
    SleepTillTomorrow();
    SleepTillTomorrow();
    // This counts the records saved for Home, whatever they hold. With Full at 18 there must be at
    // least 10 of them.
    save::EnvironmentDb::GetRecords([&](const std::string&, int, Vector3, Vector3, const Value::List&) { kept++; }, int(save::DatabaseLocation::Home));
    EXPECT_GT(kept, Full / 2);
    for (Vector3 floor : floors)
        for (const Ref<Resource>& each : FindAll<Resource>())
            EXPECT_FALSE(IsOn(floor, *each)) << each.Object().Name() << " " << each.Object().Position().x << " " << each.Object().Position().z;
    // With j below i, a pair is compared once and nothing is compared with itself.
    const std::vector<Ref<Resource>> all = FindAll<Resource>();
    for (size_t i = 0; i < all.size(); i++)
        for (size_t j = 0; j < i; j++)
            EXPECT_GT(Distance(all[i].Object().Position(), all[j].Object().Position()), 1) << all[i].Object().Name() << " stands in " << all[j].Object().Name();
}

TEST_F(HomeGrowthTest, NothingComesBackWhereOneStandsAtAFire)
{
    for (const Ref<Resource>& each : FindAll<Resource>())
        each.Object().Get<core::PoolableObject>()->Release();
    std::vector<Vector3> fires;
    for (float x : {-7.5f, -5.f, 5.f, 7.5f})
        for (float z : {-7.5f, -5.f, -2.5f})
            if (Hold("bonfire", {x, 0, z}))
            {
                fires.push_back(House().CurrentSelection().Object().Position());
                House().PlaceCurrentPrefab(false, true);
            }
    ASSERT_GT(fires.size(), 3u);
    SleepTillTomorrow();
    int grown = 0;
    for (const Ref<Resource>& each : FindAll<Resource>())
    {
        grown++;
        // Unlike the floors, fires are checked by distance: whatever has grown must stand more
        // than 0.8 away from the middle of every fire.
        for (Vector3 fire : fires)
            EXPECT_GT(Distance(each.Object().Position(), fire), 0.8f) << each.Object().Name();
    }
    EXPECT_GT(grown, 8);
}

TEST_F(HomeGrowthTest, NothingIsBuiltWhereSomethingGrowsUntilItIsGathered)
{
    int seen = 0;
    // CountOn() counts the thing itself, so 1 means that nothing else stands within the square of
    // the floor. Otherwise something would still block it after this one is released.
    for (const Ref<Resource>& each : FindAll<Resource>())
        if (const Vector3 at = each.Object().Position(); std::abs(at.x) < 9 && at.z < 0 && CountOn(at) == 1)
        {
            EXPECT_FALSE(HoldFloor(at)) << each.Object().Name();
            each.Object().Get<core::PoolableObject>()->Release();
            seen += HoldFloor(at);                       // unless something else reaches there
        }
    EXPECT_GT(seen, 3);
    House().CancelCurrentSelection();
}
// They stay while the floor is only selected. A trap that still works has to be taken up first.
TEST_F(HomeGrowthTest, StumpsAndSpentTrapsGoWithTheFloorAboveThem)
{
    // The tree comes to (3.9, 0, -1.1) and the spikes to (6.1, 0, 1.1). Both are 1.1 from the
    // middle on either axis, just inside the 1.25 that a floor reaches.
    constexpr Vector3 there{5, 0, 0}, corner{1.1f, 0, 1.1f};
    auto place = [](const char* name, Vector3 at) { return Engine().Scatterer->PlasePrefabSimple(core::StringPoolIdentifier(name), at, {}); };
    const Ref<SceneObject> tree = place("log-tree", there - corner), spikes = place("spikes-sprung", there + corner);
    EXPECT_FALSE(HoldFloor(there));
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    tree->Get<Resource>()->DamageableElement()->Health().SetCurrentValue(0);
    tree->Get<Resource>()->OnDead(blow);
    // The felled tree needs time to fall before it counts as a stump. From here on the working
    // trap is the one thing left that may block the floor.
    Pass(8);
    const Ref<SceneObject> trap = place("spikes", there);
    EXPECT_FALSE(HoldFloor(there));
    trap->Get<core::PoolableObject>()->Release();
    EXPECT_TRUE(HoldFloor(there));
    House().CancelCurrentSelection();
    // Trying a piece and cancelling it must change nothing. The stump and the spent trap disappear
    // when the floor is placed, not when it is selected.
    EXPECT_TRUE(tree->IsActive() && spikes->IsActive());
    EXPECT_TRUE(HoldFloor(there));
    House().PlaceCurrentPrefab(false, true);
    EXPECT_FALSE(tree->IsActive() || spikes->IsActive());
}

TEST_F(HomeGrowthTest, AFelledTreeIsGoneEvenIfOneLeavesWhileItFalls)
{
    // It has to exist before the first blow, or the sounds of felling wouldn't be counted.
    SoundCapture sounds;
    std::vector<Ref<SceneObject>> seen;
    // The names are paired with the child that has to be gone in the end: the trunk of a tree, the
    // pieces of a pile.
    for (const auto& [name, part] : {std::pair("log-tree", "Trunk"), std::pair("log-pile", "Pieces")})
    {
        const Ref<SceneObject> thing = Engine().Scatterer->PlasePrefabSimple(core::StringPoolIdentifier(name), {5, 0, -5}, {});
        interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
        thing->Get<Resource>()->DamageableElement()->Health().SetCurrentValue(0);
        thing->Get<Resource>()->OnDead(blow);
        // The part is looked up now and kept, because it must be asked again after Home has been
        // left and entered once more.
        seen.push_back(thing->FindPart(part));
    }
    EXPECT_EQ(sounds.Count("Tree_Dead"), 2) << "both are of wood";
    Pass(1);
    // Home is left after a single second, in the middle of the fall. The way then leads back to
    // Home, and the long wait at the end gives the fall time to finish if it was still going on.
    Engine().GetStage<home::HomeStageManagerBase>()->OnStageExit();
    Arrive(2);
    Player().SetInt(PP::STAGE_NEXT, int(core::StageIDs::Home));
    Runner()->ExitStage();
    Arrive(3);
    Pass(8);
    for (const Ref<SceneObject>& part : seen)
        EXPECT_FALSE(part->IsActive()) << part->Name();
}

TEST_F(HomeGrowthTest, NobodyStandsInTheHedge)
{
    int things = 0;
    for (const Ref<world::Scatter>& hedge : FindAll<world::Scatter>())
        for (SceneObject* thing : hedge.Object().Children())
            if (hedge.Object().Name() == "Hedge")
            {
                things++;
                // The hedge must have no walkable ground within 0.5 of its plants, so an empty
                // result is the right one.
                EXPECT_FALSE(NearestOnMesh(thing->Position(), 0.5f)) << thing->Position().x << " " << thing->Position().z;
            }
    // Without this count the test would also pass if no hedge were found.
    EXPECT_GT(things, 10);
}

