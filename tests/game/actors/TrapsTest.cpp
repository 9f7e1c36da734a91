/*
 * Tests the game's traps from laying them to their wearing out. The fixture fills a pool with the
 * trap prefabs, including what is left of a used trap; Lay takes one out at the middle of the
 * arena and Pass lets it work in small frames. Creatures stand near it or are moved onto it, and
 * the tests read their health, their influences and the trap's durability. Standing tells which
 * traps lie there and which have been replaced by their remains.
 */
#include "engine/navigation/NavigationSurface.h"
#include "engine/sound/SoundTable.h"
#include "engine/sound/Sounds.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/health/Influences.h"
#include "game/actors/traps/TrapController.h"
#include "game/actors/traps/TrapInteractionController.h"
#include "game/config/balance/DataBase.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/UsableItems.h"
#include "tests/game/actors/Arena.h"
#include <gtest/gtest.h>

namespace actors {

using core::StringPoolIdentifier;

// A place for the game's own traps.
class Traps : public Arena
{
protected:
    Ref<core::EnviropmentPool> pool;

    void SetUp() override
    {
        Arena::SetUp();
        // Becomes the inside of a JSON list, such as "/traps:spikes", "/traps:snare", with a comma
        // before all but the first.
        std::string templates;
        for (const char* name : {"spikes", "snare", "jaw-trap", "flame-trap", "mine", "venom-trap", "turret", "cold-box", "jaw-trap-sprung", "turret-spent"})
            templates += (templates.empty() ? "\"/traps:" : ", \"/traps:") + std::string(name) + '"';
        LoadObjectsFrom(R"({ "name": "Place", "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [24, 24] } } }, "children": [ { "like": "/effects" },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": [)" + templates + R"(] } } }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {}, "PrefabScatterer": {} } ] })", "/traps-test", arena);
        // Fetched after loading, since the scene above brings the pool.
        pool = core::The<core::PoolsManager>().GetPool<core::EnviropmentPool>();
    }
    // Lays a trap. `left`: the share of its durability that is left.
    Ref<TrapController> Lay(const std::string& name, const std::string& left = "1")
    {
        // The share travels as text because the pool's identifier carries its parameters as
        // strings.
        return pool->Pop<TrapController>(core::PoolIdentifierWithParams(StringPoolIdentifier(name), {left}), {}, {});
    }
    static int Left(Ref<TrapController> trap) { return trap.Object().Get<TrapInteractionController>()->DamageableElement()->Health().CurrentValue(); }
    static int Influences(const Brute& who) { return who.Object().Get<InfluencesContainer>()->Count(); }
    static int Standing(std::string_view name)
    {
        // Asks for IsPopped because objects waiting in the pool may have the same name.
        return int(std::ranges::count_if(FindAll<core::PoolableObject>(), [&](const Ref<core::PoolableObject>& each) { return each->IsPopped() && each.Object().Name() == name; }));
    }
    // The small allowance keeps rounding from adding a frame: 0.1 seconds are five frames of 0.02,
    // though the float sum may end just below 0.1.
    static void Pass(float seconds) { for (float t = 0; t < seconds - 0.001f; t += 0.02f) RunFrame(0.02f); }
};

TEST_F(Traps, EachOfTheGamesDataCanBeLaid)
{
    for (const config::TrapModel& trap : Items().Source().Traps)
    {
        // Goes from the data to the item and on to its prefab, so a missing link in the game's
        // data is reported with the trap's name.
        auto& item = dynamic_cast<const player::TrapItemAsset&>(*Items().Items().at(trap.id));
        ASSERT_TRUE(item.TrapPrefab()) << trap.getElementName();
        Ref<TrapController> laid = Lay(item.TrapPrefab()->Name());
        ASSERT_TRUE(laid) << trap.getElementName();
        EXPECT_EQ(Left(laid), trap.maxDurability) << trap.getElementName();
        EXPECT_EQ(laid->ActionInfo().Distance, trap.attack.distance) << trap.getElementName();
        // Gives the trap back, so the next one is laid on free ground.
        laid->PObject()->Release();
    }
}

TEST_F(Traps, AreLaidAheadWhereThereIsRoom)
{
    // The trap would lie 1 ahead, at z = 1. The wall fills z from 0.8 to 1.0 and so takes its
    // room. It is the second child, which is how it is switched off below.
    SceneObject& room = *LoadObjectsFrom(R"({ "name": "Room", "children": [ { "name": "Ground", "BoxCollider": { "_center": [0, -0.5, 0], "_size": [20, 1, 20] } },
        { "name": "Wall", "layer": "solid", "position": [0, 1, 0.9], "BoxCollider": { "_size": [12, 2, 0.2] } } ] })", "room", arena);
    Ref<PlayerController> body = Embody();
    Player().Inventory().InstantiateItem(*Items().Items().at(70010), 1, 1, false);
    const player::ItemPtr spikes = Player().Inventory().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == 70010; }).front();
    InstallAction laying(nullptr, {.Distance = 1}, player::WorkAnimationType::None, spikes);
    laying.Source = body;
    EXPECT_FALSE(laying.CanStartAction());
    room.Children()[1]->SetActive(false);
    EXPECT_TRUE(laying.CanStartAction());
    SoundCapture sounds;
    laying.Perform(false);
    ASSERT_EQ(Standing("spikes"), 1);
    EXPECT_EQ(sounds.Count("Spikes_Put"), 1);
    EXPECT_EQ(FindAll<TrapController>().front().Object().Position(), (Vector3{0, 0, 1}));
    // The item itself is kept by the test, so its amount can still be read after its last piece is
    // used up.
    EXPECT_EQ(spikes->Amount(), 0);
    EXPECT_FALSE(laying.CanStartAction()) << "another one lies there";
}

TEST_F(Traps, EachIsHeardOnceWhenSomebodyComes)
{
    // Near enough for each trap, and with 5000 health it outlives them all.
    Put("Wolf", {0, 0, 0.3f}, 5000);
    for (const config::TrapModel& trap : Items().Source().Traps)
    {
        SoundCapture sounds;
        Ref<TrapController> laid = Lay(trap.prefabId);
        // Several frames go by with the wolf inside, so a sound repeated in each frame would be
        // counted more than once.
        Pass(0.1f);
        const std::string heard = laid.Object().Get<TrapInteractionController>()->GetSoundEventId() + "_Activation";
        EXPECT_EQ(sounds.Count(heard), 1) << heard;
        EXPECT_TRUE(Settings<SoundTable>("/sounds")->Find(heard)) << heard;
        // Traps that lay effects on their victim make it cry out as well; the others don't.
        EXPECT_EQ(sounds.Count("Boar_InTrap_Start"), dynamic_cast<EffectStackTrapController*>(laid.Get()) ? 1 : 0) << heard;
        if (laid->PObject())                             // jaws are gone by now
            laid->PObject()->Release();
    }
}

TEST_F(Traps, JawsSnapOnce)
{
    Brute &wolf = Put("Wolf", {5, 0, 0}, 5000), &next = Put("Next", {-5, 0, 0}, 5000);
    Lay("jaw-trap");
    Pass(0.1f);
    // Nobody is near yet, so a trap that snaps when laid would show here.
    EXPECT_EQ(Health(wolf), 5000);
    wolf.Object().SetPosition({});
    Pass(0.1f);
    int hurt = Health(wolf);
    EXPECT_LT(hurt, 5000);
    EXPECT_EQ(Standing("jaw-trap"), 0);
    EXPECT_EQ(Standing("jaw-trap-sprung"), 1);
    // The second one steps on the same spot, where only the sprung jaws are left. Neither loses
    // any more.
    next.Object().SetPosition({});
    Pass(0.5f);
    EXPECT_EQ(Health(wolf), hurt);
    EXPECT_EQ(Health(next), 5000);
}

TEST_F(Traps, AMineHurtsAllFoesAround)
{
    // The distances are 1.1, 2 and 6, so the first is hurt most, the second less and the last not
    // at all. The player stands nearest of all.
    Brute &wolf = Put("Wolf", {0, 0, 1.1f}, 5000), &near = Put("Near", {2, 0, 0}, 5000), &far = Put("Far", {6, 0, 0}, 5000), &player = Put("Player", {-1, 0, 0}, 5000);
    // The layer makes this one a person; the others stay foes.
    player.SelfTargetComponent().Object().SetLayer(core::Layers::Person);
    Lay("mine");
    Pass(0.9f);
    EXPECT_EQ(Health(wolf), 5000) << "whoever lays it has time to go";
    // The mine goes off between 0.9 and 1.2 seconds after it was laid.
    Pass(0.3f);
    EXPECT_LT(Health(wolf), Health(near));
    EXPECT_LT(Health(near), 5000);
    EXPECT_EQ(Health(far), 5000);
    EXPECT_EQ(Health(player), 5000) << "it is his";
    EXPECT_EQ(Standing("mine"), 0);
}

TEST_F(Traps, EffectsGoOrLingerAsOneLeaves)
{
    // The numbers count influences on the wolf. The cold box's single one ends as he leaves, while
    // one of the venom trap's two stays on him.
    const struct { const char* name; int inside, after; } cases[] = {{"cold-box", 1, 0}, {"venom-trap", 2, 1}};
    for (const auto& [name, inside, after] : cases)
    {
        Brute& wolf = Put("Wolf", {0, 0, 1}, 5000);
        Ref<TrapController> trap = Lay(name, "0.5");
        int whole = Left(trap);
        Pass(3);
        EXPECT_EQ(Influences(wolf), inside) << name;
        // Three seconds with somebody inside cost about two points of durability.
        EXPECT_NEAR(Left(trap), whole - 2, 1) << name;
        wolf.Object().SetPosition({9, 0, 0});
        Pass(0.1f);
        EXPECT_EQ(Influences(wolf), after) << name;
        int left = Left(trap);
        Pass(2);
        EXPECT_EQ(Left(trap), left) << name << " wears out with nobody in it";
        // Trap and wolf both go, so the next case starts with an empty place.
        trap->PObject()->Release();
        DestroyNow(wolf.Object());
    }
}

TEST_F(Traps, ATurretNeverStrikesCritically)
{
    Brute& foe = Put("Foe", {20, 0, 0});
    interaction::BaseInteractionInfo shot = Blow(10, Lay("turret"));
    // A crit of 3 must leave the blow at 10, so 90 health remains.
    shot.AddElement(interaction::CritInfoElement{3});
    Controller(foe).Interact(shot);
    EXPECT_EQ(Health(foe), 90);
}
TEST_F(Traps, ATurretShootsWhoCameFirst)
{
    Brute &first = Put("First", {0, 0, 6}, 5000), &second = Put("Second", {20, 0, 0}, 5000);
    Lay("turret", "0.02");                               // six shots
    Pass(1.5f);
    // Now the second is nearer, 4 against 6, but the turret keeps to the one it has.
    second.Object().SetPosition({4, 0, 0});
    Pass(2);
    int hurt = Health(first);
    EXPECT_LT(hurt, 5000);
    EXPECT_EQ(Health(second), 5000);
    // Out of its reach, so the turret has to turn to the other one.
    first.Object().SetPosition({0, 0, 20});
    Pass(3);
    EXPECT_LT(Health(second), 5000);
    Pass(4);
    EXPECT_EQ(Standing("turret"), 0) << "its last shot was its last";
    EXPECT_EQ(Standing("turret-spent"), 1);
    // Remembered after the turret is spent, to see that its remains don't shoot.
    int left = Health(second);
    Pass(3);
    EXPECT_EQ(Health(second), left);
}

}
