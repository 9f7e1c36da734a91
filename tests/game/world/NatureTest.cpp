/*
 * Checks how a place gets its natural things, first the list of what to put there and then the
 * place itself. One test hands settings straight to CreateInitResourceQueue and compares the queue
 * that comes back. The other enters a small kept place again and again through Visit, which sets
 * the place up, lets trees appear, notes where they stand and takes it all down. The fixture's
 * save is what joins one visit to the next, so the order of the visits matters.
 */
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/places/KeepableStageManager.h"
#include "game/places/placing/NatureScatterers.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/PrefabScatterer.h"
#include "tests/game/save/SaveTest.h"

using namespace places;
using namespace world;
using enum EnviropmentObjectType;

namespace {

// A using declaration in a struct makes the name public here, so the test can call it without
// building a whole stage.
struct Scatterer : NatureScattererGeneralStageManagerComponent
{
    using NatureScattererGeneralStageManagerComponent::CreateInitResourceQueue;
};

// Which place is kept, and whether it wants all new.
class KeptPlace : public KeepableStageManager
{
public:
    void SetNew(bool value) { needGenerateNewEnvironment = value; }
};

}
COMPONENT(KeptPlace)

TEST(Nature, HasAsManyThingsOfEachKindAsItsSettingsSay)
{
    struct Case { int least, most; std::vector<NatureObject> kinds; std::vector<EnviropmentObjectType> queue; };
    // Least and most are equal in each case, which leaves the total no room to vary. Of five
    // things two are Tree by MinAmount; Tree is then at its MaxAmount, so the other three are
    // Stone. Minimums win over the density: 2 and 1 give three things though the density is 1.
    // Only a density of 0 gives none in spite of a minimum. The order of the queue is compared
    // too.
    const Case cases[] = {
        {0, 0, {{.Type = Tree, .MinAmount = 3}}, {}},
        {5, 5, {{.Type = Tree, .HasMaxAmount = true, .MinAmount = 2, .MaxAmount = 2, .Weigth = 1}, {.Type = Stone, .Weigth = 1}}, {Stone, Stone, Stone, Tree, Tree}},
        {1, 1, {{.Type = Tree, .MinAmount = 2}, {.Type = Brunch, .MinAmount = 1}}, {Brunch, Tree, Tree}},
        {9, 9, {{.Type = Berry, .HasMaxAmount = true, .MaxAmount = 2, .Weigth = 1}}, {Berry, Berry}}, // there are no more
        {9, 9, {{.Type = Berry, .MinAmount = 1}}, {Berry}}};
    for (const Case& each : cases)
    {
        NatureSettings settings;
        settings._densityMin = each.least;
        settings._densityMax = each.most;
        settings._objectsAmountsConfig = each.kinds;
        EXPECT_EQ(Scatterer::CreateInitResourceQueue(settings), each.queue);
    }
}

class KeptNatureTest : public SaveTest
{
protected:
    // Enters the place, and gives where its trees stand.
    std::vector<Vector3> Visit(bool isNew)
    {
        // The ground box is 2 high around y = -1, so its top lies at y = 0, within the height of
        // the scatter area.
        SceneObject* place = LoadObjectsFrom(R"({ "name": "Place", "KeptPlace": {}, "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [40, 40] } } },
            "NatureScattererKeepableStageManagerComponent": { "_nature": { "NatureSettings": { "_densityMin": 8, "_densityMax": 8, "_objectsAmountsConfig": [ { "Type": "Tree", "MinAmount": 8 } ] } },
              "_prefabScatterAreas": [ { "center": [0, 5, 0], "extents": [15, 10, 15] } ] }, "children": [
            { "name": "Ground", "BoxCollider": { "_center": [0, -1, 0], "_size": [40, 2, 40] } },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": [ "tree" ] } } }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {}, "PrefabScatterer": {} } ],
            "parts": { "tree": { "name": "tree", "EnviropmentObject": {}, "SimpleWatchdogClient": {} } } })", "/kept");
        SceneObject* land = LoadObjectsFrom(R"({ "GeneralStageManager": { "_biom": { "BiomSettings": { "_prefabs": [ { "ObjectType": "Tree", "TypeToPrefabArray": [ { "Prefab": "tree" } ] } ] } } }, "parts": { "tree": { "name": "tree" } } })", "/land");
        KeptPlace& stage = *place->Get<KeptPlace>();
        // Must be set before Init, which is handed this stage.
        stage.SetNew(isNew);
        place->Get<EnviropmentManager>()->SetBiom(land->Get<GeneralStageManager>()->Biom());
        auto& nature = *place->Get<NatureScattererKeepableStageManagerComponent>();
        nature.Init(stage);
        auto& watchdog = *place->GetInChildren<interaction::KeepablePoolWatchdogComponent>();
        // The watchdog gets its location and leave to save before anything is scattered.
        watchdog.SetLocation(stage.DataBaseId());
        watchdog.SetNeedSaveData(true);
        nature.Start(nature.Scatter());
        for (int i = 0; i < 4; i++)
            RunFrame(0.02f);
        std::vector<Vector3> trees;
        for (const Ref<EnviropmentObject>& tree : place->GetAllInChildren<EnviropmentObject>())
            trees.push_back(tree.Object().Position());
        // The place has to be gone before the next visit loads its own. The save's late update is
        // called by hand, since the next visit reads what this one left.
        DestroyNow(*place);
        DestroyNow(*land);
        RunFrame(0.02f);
        Save().OnLateUpdate();
        return trees;
    }
};

TEST_F(KeptNatureTest, ComesBackAsItWasUntilAllIsNew)
{
    // SQLite then doesn't wait for the disk at each write. That only risks data when the machine
    // itself fails, which doesn't matter to a test.
    Save().ExecuteCommandImmediate("PRAGMA synchronous=OFF");
    std::vector<Vector3> trees = Visit(true);
    EXPECT_EQ(trees.size(), 8);
    EXPECT_EQ(Visit(false), trees);
    EXPECT_EQ(Visit(false), trees) << "nothing is saved twice";
    // A new place must differ from the kept one and also take its place in the save, so the last
    // visit finds these trees and not the first ones.
    std::vector<Vector3> others = Visit(true);
    EXPECT_EQ(others.size(), 8);
    EXPECT_NE(others, trees);
    EXPECT_EQ(Visit(false), others);
}
