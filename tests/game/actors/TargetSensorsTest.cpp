/*
 * Tests which target a sensor selects and whom it tells. The fixture loads an eye with the sensor
 * under test and a pool of marks, then places dummies round it. Look runs one frame and returns
 * the selection, so a change to a dummy shows at the next Look. Changes of the selection are also
 * collected in a list, and selected targets can carry a mark on the ground.
 */
#include "engine/physics/Collider.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/items/EquipableItems.h"
#include <gtest/gtest.h>

namespace actors {

namespace {
class Dummy : public EnemyTargetCircleShaped
{
public:
    // Switched by a test to make a target unfit without moving it.
    bool isSelectable = true;
    bool IsSelectable() const override { return isSelectable; }
    Ref<SceneObject> Transform() const override { return Object(); }
};
}
COMPONENT(Dummy)

class Sensors : public testing::Test
{
protected:
    Mortal listener;
    SceneObject* scene = nullptr;
    Ref<BaseSensor<ICombatTarget>> sensor;
    std::vector<Ref<ICombatTarget>> told;

    // The further settings are put right behind the layer mask inside the same braces, so they
    // have to begin with a comma.
    void Make(const std::string& type, const std::string& settings = "")
    {
        scene = LoadObjectsFrom(R"({ "name": "Place", "children": [ { "name": "Eye", ")" + type + R"(": { "_combatTargetsLayerMask": ["body"])" + settings + R"( } },
            { "like": "/marks" } ] })", "sensors");
        sensor = scene->GetInChildren<BaseSensor<ICombatTarget>>();
        // Wide enough for the dummies placed by the tests, so that nearness, angle or weapon
        // decides.
        sensor->SetSensorRadius(10);
        sensor->OnSelectionChangedEvent.Add({&listener, [this](Ref<ICombatTarget> target) { told.push_back(target); }});
    }
    // The dummy becomes a child of the scene, so TearDown destroys it too.
    Ref<Dummy> Put(Vector3 place)
    {
        Ref<Dummy> target = LoadObjectsFrom(R"({ "name": "Target", "layer": "body", "SphereCollider": { "_radius": 0.2 }, "Dummy": {}, "SelectoinController": { "_groundMarkPrefabName": "foe-mark" } })", "target")->Get<Dummy>();
        target.Object().SetParent(scene);
        target.Object().SetPosition(place);
        return target;
    }
    Ref<ICombatTarget> Look()
    {
        RunFrame(0.02f);
        return sensor->Selection();
    }
    // Counts the marks taken out of the pool, not those waiting in it.
    int Marks() const { return int(scene->GetInChildren<core::PoolMonitor>()->GetActiveObjects().Copy().size()); }
    void TearDown() override
    {
        DestroyNow(*scene);
        RunFrame(0.02f);
    }
};

TEST_F(Sensors, SelectTheNearestThatCanBePicked)
{
    Make("EnemyLookAtSensor");
    // More than a full circle, so direction rules nobody out here.
    dynamic_cast<EnemyLookAtSensor&>(*sensor).SetOverviewAngle(400);
    EXPECT_FALSE(Look());
    EXPECT_TRUE(told.empty());

    Ref<Dummy> far = Put({0, 0, 6}), near = Put({3, 0, 0});
    EXPECT_EQ(Look(), near);
    near->isSelectable = false;
    EXPECT_EQ(Look(), far);
    near->isSelectable = true;
    // It is selectable again and nearer, but being excluded it must not come back.
    sensor->ExcludeCollider(near->Collider());
    Look();
    // Near came first, then far when near was unfit. The third look found far again and told
    // nothing.
    EXPECT_EQ(told, (std::vector<Ref<ICombatTarget>>{near, far})) << "only what is new is told";
    // Six away like the other one, only on another side.
    Ref<Dummy> asFar = Put({-6, 0, 0});
    EXPECT_EQ(Look(), asFar) << "of equals the newest";

    // More colliders than the sensor has room for at first.
    for (int i = 0; i < 40; i++)
        Put({7, 0, 0});
    // Nearer than the 40 others, but put last. The sensor gets five frames to make room for it.
    Ref<Dummy> last = Put({2, 0, 0});
    for (int i = 0; i < 5; i++)
        Look();
    EXPECT_EQ(sensor->Selection(), last);
    // Switching off tells an empty target, so listeners let go of the old one.
    sensor->SetEnabled(false);
    EXPECT_FALSE(told.back());
}

TEST_F(Sensors, CreaturesSeeWhatIsBeforeThem)
{
    Make("EnemyLookAtSensor");
    dynamic_cast<EnemyLookAtSensor&>(*sensor).SetOverviewAngle(90);
    Ref<Dummy> target = Put({0, 0, 5});
    // An overview of 90 degrees means 45 to each side, so 44 is seen and 45.01 is not. Height
    // doesn't count, as the case 3 up shows.
    struct { float angle, height; bool isSeen; } cases[] = {{0, 0, true}, {44, 0, true}, {-44, 3, true}, {45.01f, 0, false}, {180, 0, false}};
    for (auto [angle, height, isSeen] : cases)
    {
        target.Object().SetPosition(Rotation(0, angle, 0) * Vector3{0, height, 5});
        EXPECT_EQ(bool(Look()), isSeen) << angle;
    }
    // There is no sideways direction to measure an angle from, and it still counts as seen.
    target.Object().SetPosition({0, 1, 0});
    EXPECT_TRUE(Look()) << "right above it";
}

TEST_F(Sensors, PeopleReachAsFarAsTheirWeapon)
{
    Make("PlayerCombatTargetSensor");
    auto& people = dynamic_cast<CharacterCombatTargetSensor&>(*sensor);
    people.SetMinCombatTargetDistance(5);
    Ref<Dummy> target = Put({0, 0, 4.9f});
    EXPECT_TRUE(Look());
    target.Object().SetPosition({0, 0, 7.9f});
    EXPECT_FALSE(Look());

    config::WeaponModel model;
    // The weapon's 8 replaces the least distance of 5, so a target at 7.9 comes into reach;
    // without a weapon it is 5 again.
    model.attack.distance = 8;
    player::WeaponItemAsset bow(model);
    auto& anyRig = reinterpret_cast<RigController&>(*scene); // nobody looks at it
    people.OnRigControllerChanged(anyRig, &bow);
    EXPECT_TRUE(Look());
    people.OnRigControllerChanged(anyRig, nullptr);
    EXPECT_FALSE(Look());
}

TEST_F(Sensors, MarkWhatTheySelect)
{
    Make("PlayerCombatTargetSensor", R"(, "_needShowSelection": true)");
    dynamic_cast<CharacterCombatTargetSensor&>(*sensor).SetMinCombatTargetDistance(9);
    Ref<Dummy> target = Put({0, 0, 5});
    EXPECT_FALSE(target.Object().Get<SelectoinController>()->IsSelected());
    Look();
    EXPECT_EQ(Marks(), 1);
    target.Object().SetPosition({0, 0, 6});
    Look();
    // The mark goes along with its target.
    EXPECT_EQ(scene->GetInChildren<core::Decal>().Object().Position(), Vector3(0, 0, 6));

    Ref<Dummy> nearer = Put({0, 0, 1});
    Look();
    // The old mark is given back when the new one is set, so there is still one.
    EXPECT_EQ(Marks(), 1);
    EXPECT_TRUE(nearer.Object().Get<SelectoinController>()->IsSelected());
    EXPECT_FALSE(target.Object().Get<SelectoinController>()->IsSelected());
    Destroy(nearer.Object());
    Look();
    EXPECT_EQ(Marks(), 1) << "the other one's";
    sensor->SetEnabled(false);
    EXPECT_EQ(Marks(), 0);
}

}
