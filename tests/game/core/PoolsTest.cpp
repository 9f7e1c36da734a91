/*
 * Tests object pools: how copies are handed out and taken back, in what order callbacks run, how
 * the monitor finds the copies in use, and what the composite, effect, decal and batching pools
 * add to that. Load builds a pool from JSON and leaves the scene object, the pool and its monitor
 * in the fixture. Test components and listeners add words to one shared story, which Told returns
 * and empties, so a test clears it before the step it wants to judge.
 */
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/sound/Sounds.h"
#include "game/core/Dependency.h"
#include "game/run/GameEngine.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include <gtest/gtest.h>

namespace core {

namespace {
std::string story;
void Tell(std::string_view what) { story += std::string(what) + " "; }
std::string Told() { return std::exchange(story, ""); }
const StringPoolIdentifier wolf("wolf"), bear("bear"), none("none");
}

// Tells what happens to it.
class PoolTeller : public Component, public IPoolable
{
public:
    void Init(const IPoolIdentifier& id) override { IPoolable::Init(id); Tell("Init"); }
    void OnPop(PoolableObject& po) override { IPoolable::OnPop(po); Tell(po.IsPopped() ? "OnPop" : "?"); }
    // A question mark in the story means a wrong moment: a copy must count as popped in OnPop
    // already and in OnPush still. The base call comes last, because PObject is empty once the
    // copy is back and could not be asked.
    void OnPush() override { Tell(!PObject() || PObject()->IsPopped() ? "OnPush" : "?"); IPoolable::OnPush(); }
    void Enabled() override { Tell("on"); }
    void Disabled() override { Tell("off"); }
};
COMPONENT(PoolTeller)

class PoolsTest : public testing::Test
{
protected:
    // Handlers are bound to this. As a member of the fixture it lives until after TearDown, in
    // which the pool goes.
    Mortal listener;
    SceneObject* scene = nullptr;
    Ref<ObjectPoolBase> pool;
    Ref<PoolMonitor> monitor;

    // The parts are templates and the list is a JSON array of those that the pool offers. A part
    // that isn't listed can still serve other parts, as "mark" does in MarksKeepTheirScale. The
    // type must be a class derived from ObjectPoolBase, or pool stays without a value.
    void Load(const std::string& parts, const std::string& list, const std::string& type = "ObjectPoolBase")
    {
        scene = LoadObjectsFrom("{ \"name\": \"Pool\", \"" + type + "\": { \"_objectListAsset\": { \"PoolableObjectList\": { \"_objectMap\": " + list + " } } }, \"PoolMonitor\": {}, \"parts\": {" + parts + "} }", "/pools-test");
        pool = scene->Get<ObjectPoolBase>();
        monitor = scene->Get<PoolMonitor>();
    }
    void LoadAnimals()
    {
        // Three wolves are made at once because of _minCount, but no bear. What they tell while
        // being made is dropped below.
        Load(R"("wolf": { "name": "Wolf", "PoolableObject": { "_minCount": 3 }, "PoolTeller": {} }, "bear": { "name": "Bear", "PoolableObject": {} })", R"(["wolf", "bear"])");
        Told();
    }
    size_t Out() { return monitor->GetActiveObjects().Copy().size(); }
    void TearDown() override
    {
        if (scene)
            DestroyNow(*scene);
        // The story outlives the fixture, so words from dying copies are thrown away before the
        // next test begins.
        RunFrame(0.02f);
        Told();
    }
};

TEST(PoolIdentifier, EqualKeysAreOneKey)
{
    // Parameters travel with an identifier but count neither for equality nor for the hash, so a
    // lookup with them finds the same entry as one without. Case doesn't count either.
    PoolIdentifierWithParams withValues(StringPoolIdentifier("WOLF"), {5, "grey"});
    EXPECT_EQ(StringPoolIdentifier("Wolf"), wolf);
    EXPECT_EQ(withValues, wolf);
    EXPECT_EQ(withValues.GetHashCode(), wolf.GetHashCode());
    EXPECT_EQ(withValues.ToString(), "wolf");
    EXPECT_EQ(withValues.Data()->at(1), Value("grey"));
    EXPECT_FALSE(wolf.Data());
    // Both print as 5, but identifiers of different kinds are never equal here, just as a pair
    // doesn't equal its main part.
    EXPECT_FALSE(IntPoolIdentifier(5) == StringPoolIdentifier("5"));
    EXPECT_EQ(IntPoolIdentifier(5).ToString(), "5");
    EXPECT_FALSE(IPoolIdentifier() == wolf);

    CompositePoolIdentifier pair(withValues, bear);
    EXPECT_EQ(pair, CompositePoolIdentifier(wolf, bear));
    EXPECT_FALSE(pair == CompositePoolIdentifier(wolf, wolf));
    EXPECT_FALSE(pair == wolf);
    EXPECT_EQ(pair.MainId().Data()->size(), 2);
    EXPECT_EQ(pair.SubId(), bear);
}

TEST_F(PoolsTest, TellsInOrder)
{
    // The second teller sits on an inactive child. It must get Init, OnPop and OnPush like the
    // first one, but it is never switched on, so those words come twice and "on" and "off" once.
    Load(R"("wolf": { "name": "Wolf", "PoolableObject": {}, "PoolTeller": {}, "children": [ { "name": "Hidden", "active": false, "PoolTeller": {} } ] })", R"(["wolf"])");
    pool->ActiveCountChangedEvent.Add(Handler<bool, PoolableObject&, const IPoolIdentifier&>(&listener, [](bool isAdded, PoolableObject& copy, const IPoolIdentifier& id) {
        EXPECT_EQ(copy.Object().Position(), Vector3(1, 2, 3));
        Tell((isAdded ? "added:" : "removed:") + id.ToString() + (id.Data() ? "+" : ""));
    }));
    EXPECT_EQ(Told(), "");
    Ref<PoolableObject> copy = pool->Pop(PoolIdentifierWithParams(wolf, {1}), {1, 2, 3}, {});
    // The words up to "off" belong to the making of the copy, as none was in store. Then it is
    // handed out: listeners hear of it when it is already in place, each OnPop runs while it is
    // still off, and it is switched on last.
    EXPECT_EQ(Told(), "on Init Init off added:wolf+ OnPop OnPop on ");
    copy->OnReleasedEvent.Add(Handler<>(&listener, [] { Tell("released"); }));
    copy->Release();
    // Going back, the copy is switched off first and its own listeners come last. The identifier
    // is empty by the time the pool's listeners are told, hence nothing after "removed:".
    EXPECT_EQ(Told(), "off OnPush OnPush removed: released ");
    EXPECT_FALSE(copy.Object().Get<PoolTeller>()->PObject());
    // The stored copy is used again, so there is no Init. The last argument leaves it switched
    // off, so there is no "on" either.
    pool->Pop(wolf, {1, 2, 3}, {}, false);
    EXPECT_EQ(Told(), "added:wolf OnPop OnPop ");

    // Destroy doesn't take effect at once, so the copy can still be called. Neither "off" nor
    // "OnPush" nor "removed" follows. The handler added after the first pop still answers, so it
    // has survived the reuse.
    Destroy(copy.Object());
    copy->Release();
    EXPECT_EQ(Told(), "released ") << "the pool refuses it";
}

TEST_F(PoolsTest, TakesBackWhatHungOnAnother)
{
    LoadAnimals();
    const Ref<PoolableObject> first = pool->Pop(wolf), second = pool->Pop(wolf), held = pool->Pop(bear);
    // A later holder replaces the earlier one, and naming the same holder twice does no harm. The
    // bear therefore depends on the second wolf alone.
    for (const Ref<PoolableObject>& holder : {first, first, second})
        held->ReleaseWith(holder.Object());
    first->Release();
    EXPECT_TRUE(held->IsPopped()) << "it hangs on the second one now";
    second->Release();
    EXPECT_FALSE(held->IsPopped());
}

TEST_F(PoolsTest, HandsOutWhatItHas)
{
    LoadAnimals();
    EXPECT_EQ(scene->Children().size(), 3);
    std::vector<Ref<PoolableObject>> wolves;
    SceneObject& forest = Create("Forest", scene);
    // Three wolves are in store, so the fourth one is made on demand.
    for (int i = 0; i < 4; i++)
        wolves.push_back(pool->Pop(wolf, &forest));
    EXPECT_EQ(forest.Children().size(), 4);
    EXPECT_FALSE(wolves[0] == wolves[3]);
    EXPECT_FALSE(pool->Pop(none));
    // A copy is taken, found to have no decal and put back. As all others are out, this is a fifth
    // wolf, and it is now first in line.
    EXPECT_FALSE(pool->Pop<Decal>(wolf)) << "it has none";
    EXPECT_EQ(Out(), 4);

    wolves[2]->Release();
    wolves[0]->Release();
    // The second release of the same copy must change nothing. If it stored the wolf twice, the
    // last pop below would hand out wolves[0] while it is already in use.
    wolves[0]->Release();
    EXPECT_EQ(wolves[0].Object().Parent(), scene);
    EXPECT_EQ(Out(), 2);
    pool->Pop(wolf); // the one that had no decal
    // Copies leave the store in the order in which they came in: the fifth wolf, then wolves[2],
    // then wolves[0]. After that the store is empty and a new one is made.
    EXPECT_EQ(pool->Pop(wolf), wolves[2]);
    EXPECT_EQ(pool->Pop(wolf), wolves[0]);
    EXPECT_FALSE(pool->Pop(wolf) == wolves[0]);

    // No bear is in store, so Reserve makes one, which makes it the last child.
    pool->Reserve(bear);
    Ref<PoolableObject> stored = scene->Children().back()->Get<PoolableObject>();
    DestroyNow(stored.Object());
    EXPECT_TRUE(pool->Pop(bear)) << "one that died where it lay is passed over";
}

TEST_F(PoolsTest, TheMonitorFindsWhatIsOut)
{
    LoadAnimals();
    std::vector<Ref<PoolableObject>> out;
    // Numbers 2 and 5 are bears, the rest are wolves, and each stands at its own number on the x
    // axis, so that a list of copies can be read as digits.
    for (int i = 0; i < 6; i++)
        out.push_back(pool->Pop(i % 3 == 2 ? bear : wolf, {float(i), 0, 0}, {}));
    auto places = [](const auto& objects) {
        std::string text;
        for (auto& object : objects)
            text += ToText(int(object.Object().Position().x));
        return text;
    };
    // Copies are grouped by template and stand in order of their popping within a group: wolves
    // 0134, then bears 25.
    EXPECT_EQ(places(monitor->GetActiveObjects()), "013425");
    EXPECT_EQ(places(monitor->GetActiveObjects({bear, none})), "25");
    EXPECT_EQ(places(monitor->GetActiveObjects<PoolTeller>()), "0134");
    EXPECT_EQ(places(monitor->GetActiveObjects([](PoolableObject& o) { return o.Object().Position().x > 2; })), "345");
    out[1]->Release();
    // A copy that is destroyed instead of released must leave the list too.
    DestroyNow(out[3].Object());
    EXPECT_EQ(places(monitor->GetActiveObjects()), "0425");

    // Number 3 is gone, and 4 and 2 are both one away. The wolf wins because wolves are listed
    // before bears.
    EXPECT_EQ(monitor->GetNearestObject<PoolableObject>({3, 0, 0}), out[4]) << "the first of equals";
    EXPECT_EQ(monitor->GetNearestObject<PoolableObject>({3, 0, 0}, {}, {bear}), out[2]);
    // Only wolves have a PoolTeller. Numbers 0 and 4 are equally far from 2, and the condition
    // rules out 4.
    EXPECT_EQ(monitor->GetNearestObject<PoolTeller>({2, 0, 0}, [](PoolTeller& one) { return one.Object().Position().x < 4; }).Object().Get<PoolableObject>(), out[0]);
    EXPECT_FALSE(monitor->GetNearestObject<Decal>({}));

    monitor->ReleaseAll([](PoolableObject&) { return true; });
    EXPECT_EQ(Out(), 0);
    for (SceneObject* child : scene->Children())
        EXPECT_FALSE(child->IsActive());
}

TEST_F(PoolsTest, OnePoolOfEachClassIsKnown)
{
    PoolsManager& manager = The<PoolsManager>();
    Load(R"("wolf": { "name": "Wolf", "PoolableObject": {} })", R"(["wolf"])", "EffectsPool");
    LogCapture log;
    SceneObject& second = Create("Second");
    second.Add<EffectsPool>();
    EXPECT_TRUE(log.Has("there is a EffectsPool already: Pool"));
    EXPECT_EQ(manager.GetPool<EffectsPool>(), pool);
    EXPECT_EQ(manager.GetMonitor<EffectsPool>(), monitor);
    // Pools are known by their exact class. The EffectsPool is an ObjectPoolBase too, but isn't
    // found as one.
    EXPECT_FALSE(manager.GetPool<ObjectPoolBase>());
    // The end of the refused pool must not remove the first one from the manager.
    DestroyNow(second);
    EXPECT_EQ(manager.GetMonitor(*pool), monitor);

    SceneObject& widgets = Create("Widgets");
    CommonUIPool& later = widgets.Add<CommonUIPool>();
    EXPECT_FALSE(manager.GetPool<CommonUIPool>());
    // This pool becomes known with Initialize and not when it is added, unlike the EffectsPool
    // above.
    later.Initialize();
    EXPECT_TRUE(manager.GetPool<CommonUIPool>());
    DestroyNow(widgets);
    EXPECT_FALSE(manager.GetPool<CommonUIPool>());

    // Names that differ only in case give the same key. The whole pool is refused then, not just
    // the second template.
    LoadObjectsFrom(R"({ "name": "Twice", "PropsPool": { "_objectListAsset": { "PoolableObjectList": { "_objectMap": ["a", "b"] } } },
        "parts": { "a": { "name": "Wolf", "PoolableObject": {} }, "b": { "name": "WOLF", "PoolableObject": {} } } })", "/twice", scene);
    EXPECT_TRUE(log.Has("two templates are called \"wolf\""));
    EXPECT_FALSE(manager.GetPool<PropsPool>());
}

// Does anything to its pool at any moment.
class Troublemaker : public Component, public IPoolable
{
public:
    // Static, because the pool makes these components from JSON and the test can't hand them
    // anything. While it is empty, Trouble does nothing.
    static inline Ref<PoolMonitor> monitor;
    // The fixed seed gives the same row of draws in each run, so that a failure can be repeated.
    static inline Random dice{7};
    // One of so many calls does something.
    static void Trouble(int oneIn = 8, bool mayFail = true)
    {
        // The upper bound is never drawn. With oneIn 1 the draw is always 0 and every call acts,
        // with 8 it is one call in eight.
        if (!monitor || dice.Range(0, oneIn))
            return;
        std::vector<Ref<PoolableObject>> out = monitor->GetActiveObjects().Copy();
        Ref<PoolableObject> any = out.empty() ? nullptr : out[size_t(dice.Range(0, int(out.size())))];
        // Of eight draws two release, one destroys, one throws and four pop, so the pool tends to
        // fill. The limit of 20 also ends the recursion, since a pop runs callbacks that may pop
        // again. Two of three pops switch the copy on.
        switch (dice.Range(0, 8))
        {
            case 0: case 1: if (any) any->Release(); break;
            case 2: if (any) Destroy(any.Object()); break;
            case 3: if (mayFail) throw std::runtime_error("trouble"); break;
            default: if (out.size() < 20) monitor.Object().Get<ObjectPoolBase>()->Pop(dice.Range(0, 2) ? wolf : bear, {}, {}, dice.Range(0, 3)); break;
        }
    }
    void OnPop(PoolableObject& po) override { IPoolable::OnPop(po); Trouble(); }
    void OnPush() override { IPoolable::OnPush(); Trouble(); }
    void Enabled() override { Trouble(); }
    void Disabled() override { Trouble(); }
};
COMPONENT(Troublemaker)

TEST_F(PoolsTest, StaysInOrderWhateverCallbacksDo)
{
    LogCapture log;
    Load(R"("wolf": { "name": "Wolf", "PoolableObject": {}, "Troublemaker": {} }, "bear": { "name": "Bear", "PoolableObject": {}, "Troublemaker": {} })", R"(["wolf", "bear"])");
    Troublemaker::monitor = monitor;
    // Neither this listener nor the test's own calls may throw. Only the components' callbacks do,
    // and the test has no handler for that, so such an error must be stopped before it gets here.
    pool->ActiveCountChangedEvent.Add(Handler<bool, PoolableObject&, const IPoolIdentifier&>(&listener, [](bool, PoolableObject&, const IPoolIdentifier&) { Troublemaker::Trouble(8, false); }));
    for (int i = 0; i < 3000; i++)
    {
        Troublemaker::Trouble(1, false);
        // Frames run in between so that delayed destruction mixes with the calls.
        if (i % 10 == 0)
            RunFrame(0.02f);
        std::vector<Ref<PoolableObject>> out = monitor->GetActiveObjects().Copy();
        for (const Ref<PoolableObject>& copy : scene->GetAllInChildren<PoolableObject>(true))
        {
            // Compares a count with a bool: a popped copy must be listed exactly once, any other
            // not at all.
            ASSERT_EQ(std::count(out.begin(), out.end(), copy), copy->IsPopped()) << i;
            // A copy that lies in the pool must be switched off, unless it is about to be
            // destroyed.
            ASSERT_TRUE(copy->IsPopped() || copy->IsDestroying() || !copy.Object().IsActive()) << i;
        }
    }
    EXPECT_GT(scene->Children().size(), 5);
    // The copies are switched off and destroyed in TearDown, and their callbacks must not start
    // trouble again.
    Troublemaker::monitor = nullptr;
}

// ---- two parts
class Body : public Component, public IInjectDependenciesOnCompose
{
public:
    void InjectDependency(Component& dependency) override { Tell("gets:" + std::string(dependency.ClassName())); }
    // The parts must be joined before the whole is switched on. A question mark would show that it
    // was on too early.
    void OnInjectComplete() override { Tell(Object().IsActive() ? "?" : "complete"); }
    void DropDependencies() override { Tell("drops"); }
    void Enabled() override { Tell("on"); }
};
COMPONENT(Body)

TEST_F(PoolsTest, JoinsTwoParts)
{
    // The man is hung under the body's "Slot", and the component on his "Face" is what the body
    // receives as a dependency.
    Load(R"("body": { "name": "Body", "CharacterMainPoolObject": { "_subModuleParent": "Slot" }, "Body": {}, "children": [ { "name": "Slot", "position": [0, 1, 0] } ] },
            "man": { "name": "Man", "CharacterGenderViewPoolObject": { "_dependensies": ["Face"] }, "children": [ { "name": "Face", "PoolTeller": {} } ] })", R"(["body", "man"])", "CompositeObjectPool");
    // Both parts are made beforehand, so that the story below holds only what the joining tells.
    pool->Reserve(StringPoolIdentifier("body"));
    pool->Reserve(StringPoolIdentifier("man"));
    pool->ActiveCountChangedEvent.Add(Handler<bool, PoolableObject&, const IPoolIdentifier&>(&listener, [](bool isAdded, PoolableObject& copy, const IPoolIdentifier& id) {
        Tell((isAdded ? "+" : "-") + copy.Object().Name() + (id.Data() ? "(1)" : ""));
    }));
    Told();
    CompositePoolIdentifier id(PoolIdentifierWithParams(StringPoolIdentifier("body"), {1}), StringPoolIdentifier("man"));
    Ref<PoolableObject> man = pool->Pop(id, {5, 0, 0}, Rotation(0, 90, 0));
    // The body comes out first and alone carries the parameters. The man follows, his component is
    // passed on, and only the complete thing is switched on. A release goes the other way round:
    // the man leaves, the body drops its dependencies and goes last.
    EXPECT_EQ(Told(), "+Body(1) +Man OnPop gets:PoolTeller complete on on ");
    // What Pop returned is the body, as the man is found beneath it. His place is (5, 0, 0) plus
    // the slot's (0, 1, 0), which a turn about the y axis doesn't change.
    EXPECT_EQ(man.Object().FindPart("Slot/Man")->Position(), Vector3(5, 1, 0));
    man->Release();
    EXPECT_EQ(Told(), "off OnPush -Man drops -Body ");
    // The body is there but its second part isn't, so the pop fails as a whole.
    EXPECT_FALSE(pool->Pop(CompositePoolIdentifier(StringPoolIdentifier("body"), none)));
    EXPECT_EQ(Out(), 0) << "half a thing goes back";
}

// ---- effects and marks
TEST_F(PoolsTest, EffectsReturnByThemselves)
{
    SoundCapture sounds;
    Load(R"("puff": { "name": "Puff", "ParticleEffect": { "_minCount": 1, "_soundEvent": "Hit_Wood" }, "children": [ { "name": "Spark", "Particles": { "_burst": 1, "_life": { "from": 0.04, "to": 0.04 } } }, { "name": "Dust", "Particles": { "_burst": 8, "_life": { "from": 0.2, "to": 0.3 } } } ] })", R"(["puff"])", "EffectsPool");
    // The copy made in advance must stay silent. The sound belongs to the pop.
    EXPECT_EQ(sounds.Count("Hit_Wood"), 0);
    for (int round = 1; round <= 2; round++)
    {
        Ref<PoolableObject> puff = pool->Pop(StringPoolIdentifier("puff"));
        EXPECT_EQ(sounds.Count("Hit_Wood"), round);
        // After 0.1 seconds the spark is over but the dust, which lasts at least 0.2, is not, so
        // the effect must stay out. The next loop brings it to 0.4 seconds, beyond the longest
        // life of 0.3.
        for (int i = 0; i < 5; i++) RunFrame(0.02f);
        EXPECT_TRUE(puff->IsPopped());
        for (int i = 0; i < 15; i++) RunFrame(0.02f);
        EXPECT_FALSE(puff->IsPopped());
    }
    Ref<PoolableObject> puff = pool->Pop(StringPoolIdentifier("puff"));
    int releases = 0;
    puff->OnReleasedEvent.Add(Handler<>(&listener, [&] { releases++; }));
    puff->Release();
    // An effect that was released early must not release itself a second time when its particles
    // would have ended.
    for (int i = 0; i < 20; i++) RunFrame(0.02f);
    EXPECT_EQ(releases, 1);
    // One copy has served all three pops.
    EXPECT_EQ(scene->Children().size(), 1);
}

TEST_F(PoolsTest, MarksKeepTheirScale)
{
    Load(R"("circle": { "name": "Ring", "Decal": { "_projector": "Mark" }, "children": [ { "like": "mark" } ] },
            "pulse": { "name": "Pulse", "AnimatedDecal": { "_projector": "Mark", "_animationSpeed": 1, "_animationSizeChange": 0.5 }, "children": [ { "like": "mark" } ] },
            "arrow": { "name": "Arrow", "DirectedDecal": { "_projector": "Mark", "_projectorPivot": "Mark" }, "children": [ { "like": "mark" } ] },
            "mark": { "name": "Mark", "DecalRenderer": { "_size": [2, 3] } })", R"(["circle", "pulse", "arrow"])", "DecalsPool");
    // The key comes from the object's name "Ring", not from the part's key "circle".
    Ref<Decal> ring = pool->Pop<Decal>(StringPoolIdentifier("ring"));
    ring->SetScale(2);
    EXPECT_EQ(ring->Projector()->Size(), Vector2(4, 6));
    ring->Release();
    EXPECT_EQ(ring->Projector()->Size(), Vector2(2, 3));
    // Nobody sets a scale this time, yet the size is (4, 6) again: the copy keeps its scale of 2,
    // and the release only put the projector back to its own size.
    pool->Pop(StringPoolIdentifier("ring"), {}, Rotation(0, 50, 0));
    EXPECT_EQ(ring->Projector()->Size(), Vector2(4, 6));
    Decal::ProjectorActive = false;
    RunFrame(0.02f);
    EXPECT_FALSE(ring->Projector()->IsEnabled());
    // A plain mark doesn't keep the 50 degrees with which it was popped.
    EXPECT_EQ(ring.Object().Rotation(), Quaternion());
    // This switch is static and holds for all marks, so it must be on again for the ones below and
    // for other tests.
    Decal::ProjectorActive = true;
    RunFrame(0.02f);
    EXPECT_TRUE(ring->Projector()->IsEnabled());

    Ref<Decal> pulse = pool->Pop<Decal>(StringPoolIdentifier("pulse"));
    for (int i = 0; i < 50; i++) RunFrame(0.02f);
    // Fifty frames of 0.02 make one second, in which the width goes from 2 to 1.5. Switching the
    // mark off restores the full size.
    EXPECT_NEAR(pulse->Projector()->Size().x, 1.5f, 0.01f);
    pulse.Object().SetActive(false);
    EXPECT_EQ(pulse->Projector()->Size(), Vector2(2, 3));

    Ref<DirectedDecal> arrow = pool->Pop<DirectedDecal>(StringPoolIdentifier("arrow"));
    // Height and length of the direction don't matter: (3, 7, 0) points along x. Straight up
    // leaves nothing on the ground, so the next call keeps the old direction.
    arrow->SetDirection({3, 7, 0});
    EXPECT_EQ(arrow->Projector().Object().Forward(), Vector3(1, 0, 0));
    arrow->SetDirection({0, 1, 0});
    EXPECT_EQ(arrow->Projector().Object().Forward(), Vector3(1, 0, 0));

    // Its parent may be turned in another direction.
    Ref<DirectedDecal> turned = pool->Pop<DirectedDecal>(StringPoolIdentifier("arrow"), {}, Rotation(0, 90, 0));
    turned->SetDirection({1, 0, 0});
    RunFrame(0.02f);
    EXPECT_NEAR(turned->Projector().Object().Forward().x, 1, 1e-5f);
}

// ---- one mesh for many things
class BatchTest : public PoolsTest
{
protected:
    void SetUp() override
    {
        Game().SetUseDynamicBatching(true);
        Load(R"("tree": { "name": "Tree", "BatchablePoolObject": {}, "MeshRenderer": {} })", R"(["tree"])", "EnviropmentPool");
    }
    void TearDown() override
    {
        // The setting belongs to the game and would otherwise last into other tests.
        Game().SetUseDynamicBatching(false);
        PoolsTest::TearDown();
    }
    // A tree whose mesh has that many vertices.
    Ref<MeshRenderer> Tree(int vertices, Vector3 place = {})
    {
        // Popped switched off, so that the mesh can be exchanged before the tree takes part in
        // batching.
        Ref<MeshRenderer> tree = pool->Pop<MeshRenderer>(StringPoolIdentifier("tree"), place, {}, false);
        auto mesh = std::make_shared<Mesh>();
        mesh->vertices.resize(size_t(vertices));
        mesh->parts = {{0, 1, 2}, {0, 2, 1}};
        tree.Object().Get<BatchablePoolObject>()->Unbatch();
        tree->SetMesh(mesh);
        tree.Object().SetActive(true);
        return tree;
    }
    std::vector<size_t> Batches()
    {
        // Batches are built during a frame, so changes show only after one.
        RunFrame(0.02f);
        std::vector<size_t> sizes;
        for (const Ref<Batch>& batch : scene->GetAllInChildren<Batch>())
            sizes.push_back(batch.Object().Get<MeshRenderer>()->GetMesh()->vertices.size());
        return sizes;
    }
};

TEST_F(BatchTest, MergesWhatFits)
{
    using Sizes = std::vector<size_t>;
    // Together 32767 vertices, the most that this test sees in one batch. One more, as in the
    // giant below, is too many even for a single tree.
    Ref<MeshRenderer> first = Tree(32000, {1, 0, 0}), second = Tree(767, {2, 0, 0});
    EXPECT_EQ(Batches(), Sizes{32767});
    EXPECT_FALSE(first->IsEnabled());
    Ref<SceneObject> batch = scene->GetInChildren<Batch>().Object();
    EXPECT_EQ(batch->Name().substr(0, 6), "Batch_");
    // The last vertex belongs to the second tree and has its place added, as the batch holds trees
    // from different places. The two parts of each mesh have become one.
    EXPECT_EQ(batch->Get<MeshRenderer>()->GetMesh()->vertices.back(), Vector3(2, 0, 0));
    EXPECT_EQ(batch->Get<MeshRenderer>()->GetMesh()->parts.size(), 1);

    Ref<MeshRenderer> third = Tree(1), giant = Tree(32768);
    // The first batch is full, so a single vertex already needs a second batch.
    EXPECT_EQ(Batches(), (Sizes{32767, 1}));
    EXPECT_TRUE(giant->IsEnabled()) << "too large for any";
    second.Object().Get<PoolableObject>()->Release();
    EXPECT_TRUE(second->IsEnabled());
    third.Object().Get<BatchablePoolObject>()->ExcludeRenderer(*third);
    // Without the 767 vertices of the second tree 32000 are left. The other batch has lost its
    // only tree but stays, with an empty mesh.
    EXPECT_EQ(Batches(), (Sizes{32000, 0}));
    third.Object().Get<BatchablePoolObject>()->IncludeRenderer(*third);
    // The tree goes to the first batch with room, not back to the one it came from.
    EXPECT_EQ(Batches(), (Sizes{32001, 0}));
    scene->Get<BatchablePool>()->UnbatchAll();
    EXPECT_TRUE(first->IsEnabled() && third->IsEnabled());
}

}
