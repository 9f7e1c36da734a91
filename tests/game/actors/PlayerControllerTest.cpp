/*
 * Puts the player's body on a meadow and drives it frame by frame through sneaking, noise, walking
 * round things, work, wounds, death, the pool, chests, weapons, water and steps. `SetUp` builds
 * the land and its navigation surface first; then a test calls `Embody` for the body, starts what
 * it is about, lets `Frames` pass where time matters and looks at the result. Two tests set a
 * global input manager and reset it at the end, because it belongs to the land of that one test.
 * `Opening` serves as a chest and `Quarry` as a foe.
 */
#include "game/actors/PlayerController.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TriggerListener.h"
#include "engine/sound/Sounds.h"
#include "game/actors/Detour.h"
#include "game/actors/MovementModules.h"
#include "game/actors/NoiseController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/ArmatureController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/UsableItems.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/game/player/Life.h"

namespace actors {

using core::ActorActionInfo;

namespace {

// Counts how often a noise reaches it.
struct Ear : Component, ITriggerListener
{
    int heard = 0;
    // Adds 1 only for a collider whose object has a `NoiseController`, so that bodies and things
    // don't count.
    void TriggerEnter(Collider& other) override { heard += bool(other.Object().Get<NoiseController>()); }
};

class Person : public player::Life
{
protected:
    void SetUp() override
    {
        Life::SetUp();
        // The ear begins 7 metres from the middle, as 10 - 3, so a noise of 9 made there reaches
        // it. The water lies a metre below the meadow until a test raises it.
        place = LoadObjectsFrom(R"({ "name": "Land", "NavigationSurface": {}, "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [58, 58], "_isWaterEnabled": true, "_waterYPosition": -1 } } },
            "children": [ { "name": "Meadow", "BoxCollider": { "_center": [0, -0.5, 0], "_size": [60, 1, 60] } },
                { "name": "Ear", "position": [10, 0, 0], "layer": "ear", "SphereCollider": { "_isTrigger": true, "_radius": 3 }, "Ear": {} } ] })", "land");
        place->Get<NavigationSurface>()->BuildNow();
    }
    // A frame is 0.016 seconds, so that 65 of them are 1.04 seconds.
    static void Frames(int count) { for (int i = 0; i < count; i++) RunFrame(0.016f); }
    static std::shared_ptr<WorkAction> Work() { return std::make_shared<WorkAction>(nullptr, ActorActionInfo{.Distance = 1, .Noise = 9}, player::WorkAnimationType::None); }
};

// An action that opens a box.
struct Opening : WorkAction
{
    bool isOpen = false;
    Opening() : WorkAction(nullptr, {.Distance = 1}, player::WorkAnimationType::InteractLowerInstant) {}
    // Leaves nothing but a mark, by which a test sees whether the action has got as far as this.
    void Perform(bool) override { isOpen = true; }
};

class Quarry : public EnemyTargetCircleShaped
{
public:
    bool isAlive = true;
    bool IsSelectable() const override { return isAlive; }
    Ref<SceneObject> Transform() const override { return Object(); }
};

}
COMPONENT(Ear)
COMPONENT(Quarry)

TEST_F(Person, SneaksSlowlyAndSoftlyAndStandsUpToAct)
{
    PlayerController& person = Embody();
    SoundCapture sounds;
    person.StartAction(Work());
    EXPECT_TRUE(person.ActionController()->IsActing());
    person.SetIsCrouching(true);
    // The second call must change nothing, or the sound would be counted twice below.
    person.SetIsCrouching(true);
    EXPECT_FALSE(person.ActionController()->HasAction()) << "nobody sneaks and works at once";
    // The sound named Off goes with getting down, the one named On with getting up.
    EXPECT_EQ(sounds.Count("Player_Stealth_Off"), 1);
    Frames(2);
    EXPECT_NEAR(person.Object().Get<NavigationAgent>()->Speed(), 2, 0.01f);
    // The result is thrown away, since the check at the end is for what standing up tells.
    Told();
    person.StartAction(Work());
    EXPECT_FALSE(person.IsCrouching());
    EXPECT_EQ(sounds.Count("Player_Stealth_On"), 1);
    EXPECT_TRUE(Told().starts_with("game_window_stealth"));
}

// At 60 frames a second, some frames have no physics step, in which noises are heard.
TEST_F(Person, ABlowIsHeardHoweverShortItIs)
{
    PlayerController& person = Embody();
    Ref<Ear> ear = place->GetInChildren<Ear>();
    Ref<SphereCollider> noise = person.Object().GetInChildren<NoiseController>().Object().Get<SphereCollider>();
    Frames(10);
    EXPECT_EQ(ear->heard, 0);
    for (int i = 0; i < 5; i++)
    {
        person.StartAction(std::make_shared<ActorAction>(nullptr, ActorActionInfo{.Distance = 1, .Noise = 9}));
        person.ActionController()->Hit();
        // One, two or three frames, which is 0.016 to 0.048 seconds. The shortest blow can fall
        // between two physics steps, and must be heard all the same.
        Frames(1 + i % 3);
        person.BreakAction(true);
        Frames(5);
        // The ear counts when a noise enters, so exactly one more for each blow also shows that
        // the noise has left it in between.
        EXPECT_EQ(ear->heard, i + 1);
        EXPECT_EQ(noise->Radius(), 0) << "who stands still is silent again";
    }
}

TEST_F(Person, WhoeverCreepsUpIsHeardOnlyWhenHisBlowLands)
{
    PlayerController& person = Embody();
    Ref<core::InputManager> input = LoadObjectsFrom(R"({ "name": "Input", "InputManager": {} })", "input", place)->Get<core::InputManager>();
    core::Game().InputManager = input;
    const Ref<SphereCollider> noise = person.Object().GetInChildren<NoiseController>().Object().Get<SphereCollider>();
    LoadObjectsFrom(R"({ "name": "Quarry", "layer": "body", "position": [0, 0, 4], "SphereCollider": { "_radius": 0.3 }, "Quarry": { "_tag": "Enemy" } })", "beast", place);
    Frames(2);
    person.SetIsCrouching(true);
    input->IsAttackButtonPressed = true;
    float creeping = 0;
    // Lets him creep up to the quarry with the attack button held, for 4.8 seconds at most, and
    // keeps the greatest radius of his noise on the way.
    for (int i = 0; i < 300 && !person.ActionController()->IsActing(); i++, Frames(1))
        creeping = std::max(creeping, noise->Radius());
    EXPECT_GT(creeping, 0);
    ASSERT_TRUE(person.ActionController()->IsActing());
    float rising = 0;
    // The first 0.16 seconds of the blow. He stands up for it, but must not be louder yet than he
    // was on the way.
    for (int i = 0; i < 10; i++, Frames(1))
        rising = std::max(rising, noise->Radius());
    EXPECT_LE(rising, creeping);
    core::Game().InputManager = nullptr;
}

// In whichever direction he is pushed against a thing as broad as a bonfire, he must get past it without going back.
TEST_F(Person, GoesRoundWhatIsNarrowButNeverAgainstTheStick)
{
    LoadObjectsFrom(R"({ "name": "Bonfire", "BoxCollider": { "_center": [0, 0.5, 0], "_size": [1.2, 1, 1.2] } })", "bonfire")->SetParent(place);
    // The surface from `SetUp` was built without the bonfire, so it has to be built again.
    place->Get<NavigationSurface>()->BuildNow();
    PlayerController& person = Embody();
    // At 45 and 225 degrees he comes against a corner of the box, at 0 and 270 against a side, and
    // `aside` shifts him off the middle line.
    for (const float turn : {0.f, 45.f, 100.f, 225.f, 270.f})
        for (const float aside : {-0.3f, 0.f, 0.3f})
        {
            const Vector3 way = Rotation(0, turn, 0) * Vector3{0, 0, 1};
            person.MovementModule()->Warp(way * -2 + Rotation(0, turn, 0) * Vector3{aside, 0, 0});
            float farthest = -Far;
            Detour detour;
            for (int i = 0; i < 80; i++)
            {
                // A step is 4 × 0.02 = 0.08 metres, so 80 steps make 6.4 metres at most. He needs
                // 3.5 in the direction of the stick, from -2 to 1.5, and the rest is for the way
                // round.
                person.MovementModule()->Move(detour.Lead(person.Object().Position(), way * 4) * 0.02f);
                // How far he has come in the direction of the stick. A step sideways leaves it as
                // it is and a step back lowers it, for which only two centimetres are allowed.
                const float at = Dot(person.Object().Position(), way);
                EXPECT_GT(at, farthest - 0.02f) << turn << " " << aside;
                farthest = std::max(farthest, at);
            }
            EXPECT_GT(farthest, 1.5f) << turn << " " << aside;
        }
}

TEST_F(Person, EndsHisWorkWhenHeGoesBackToThePool)
{
    Ref<PlayerController> person = Embody();
    std::shared_ptr<WorkAction> work = Work();
    int ends = 0, alarms = 0;
    work->OnFinishActionCallback = {&*person, [&](ActorAction&) { ends++; }};
    // On counts 1 and off counts 10, so that 11 means once each.
    person->OnAutoWorkChangedEvent.Add({&*person, [&](bool isOn) { alarms += isOn ? 1 : 10; }});
    person->SetAutoWorkMode(true);
    person->StartAction(work);
    // The release alone has to end the work and the auto work, part him from the player and take
    // away his movement module.
    person->PObject()->Release();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(alarms, 11);
    EXPECT_FALSE(Player().Controller());
    EXPECT_FALSE(person->MovementModule());
    Frames(2);

    const core::PrefabPresets& presets = *core::Game().Presets().PrefabPresets;
    // The pool hands out the same controller again, now at x = 3. He must come without his old
    // action, yet be able to work and walk as before.
    The<core::PoolsManager>().GetPool<core::CompositeObjectPool>()->Pop(presets.GetMainPlayerPoolId(core::Game().PlayerGender()), {3, 0, 0}, {});
    EXPECT_EQ(Player().Controller(), person);
    EXPECT_FALSE(person->ActionController()->HasAction());
    person->StartAction(Work());
    EXPECT_TRUE(person->ActionController()->IsActing());
    person->MovementModule()->StartMoving(Vector3{6, 0, 0});
    Frames(120);
    EXPECT_NEAR(person->Object().Position().x, 6, 0.2f);
}

TEST_F(Person, AWoundInterruptsWorkForASecond)
{
    PlayerController& person = Embody();
    person.StartAction(Work());
    Player().HealthAttribute().ChangeCurrentValue(-5);
    EXPECT_FALSE(person.ActionController()->HasAction());
    person.StartAction(Work());
    EXPECT_FALSE(person.ActionController()->HasAction());
    // 1.04 seconds, just past the second in which a wound keeps him from work.
    Frames(65);
    person.StartAction(Work());
    EXPECT_TRUE(person.ActionController()->HasAction());

    std::string story;
    person.OnAutoWorkChangedEvent.Add({&person, [&](bool isOn) { story += isOn ? "on " : "off "; }});
    // The story keeps the order of events: auto work ends first, and then the death is told while
    // he is still enabled, so that listeners find him working.
    person.OnActorDeadEvent.Add({&person, [&](ActorController& who) { story += who.IsEnabled() ? "dead" : "too late"; }});
    person.SetAutoWorkMode(true);
    Player().HealthAttribute().SetCurrentValue(0);
    EXPECT_EQ(story, "on off dead");
    EXPECT_FALSE(person.IsEnabled());
    person.SetAutoWorkMode(true);
    EXPECT_FALSE(person.AutoWorkMode());
}

TEST_F(Person, LetsGoOfWorkToUseSomething)
{
    PlayerController& person = Embody();
    std::shared_ptr<WorkAction> trap = Work();
    person.StartAction(Work());
    EXPECT_FALSE(person.StartAction(trap)) << "one thing at a time";
    // Goes through the player, whose `StartAction` puts the new action in place of the old one,
    // while the controller's refuses it as long as another is under way.
    Player().StartAction(trap);
    EXPECT_EQ(person.ActionController()->Action(), trap);
}

TEST_F(Person, OpensAChestHoweverFarTheBlowBeforeHasCome)
{
    PlayerController& person = Embody();
    // Breaks off the blow after 12, 18 and so on up to 72 frames, which is 0.19 to 1.15 seconds,
    // so that the opening begins at many different points of it.
    for (int frames = 12; frames < 75; frames += 6)
    {
        Frames(80);
        person.ActionController()->AnimatorController()->ForgetWork();
        person.StartAction(std::make_shared<ActorAction>(nullptr, ActorActionInfo{.Distance = 1}));
        Frames(frames);
        person.BreakAction(true);
        auto opening = std::make_shared<Opening>();
        person.StartAction(opening);
        Frames(120);
        EXPECT_TRUE(opening->isOpen) << "after " << frames << " frames of the blow";
    }
}

TEST_F(Person, OpensAChestWhateverHeTakesIntoHisHandMeanwhile)
{
    constexpr int StoneAxe = 30010;
    PlayerController& person = Embody();
    player::Equipment& worn = Player().Inventory().Equipment();
    for (int frames : {1, 5, 15, 30})
    {
        Frames(80);
        auto opening = std::make_shared<Opening>();
        person.StartAction(opening);
        Frames(frames);
        // If the box were open already, the axe would come too late and the round would show
        // nothing.
        ASSERT_FALSE(opening->isOpen);
        // With the class named, the call goes to `ContainerModel`'s own version, which here gets
        // the slot as its first argument.
        worn.ContainerModel::InstantiateItem(int(player::EquipmentSlot::Weapon), *Items().Items().at(StoneAxe), 1, 1);
        Frames(120);
        EXPECT_TRUE(opening->isOpen) << "after " << frames << " frames";
        EXPECT_EQ(person.PropController()->RigController().Object().Name(), "stone-axe") << "he holds it then";
        // Empties the hand, so that the next round changes it anew.
        worn[player::EquipmentSlot::Weapon]->SetAmount(0);
    }
}

TEST_F(Person, LeavesHisWorkWhenHeStrikesAtNobody)
{
    PlayerController& person = Embody();
    Ref<core::InputManager> input = LoadObjectsFrom(R"({ "name": "Input", "InputManager": {} })", "input", place)->Get<core::InputManager>();
    core::Game().InputManager = input;
    person.StartAction(Work());
    input->IsAttackButtonPressed = true;
    Frames(1);
    EXPECT_FALSE(person.ActionController()->HasAction()) << "with a weapon in his hands he would never end it";
    core::Game().InputManager = nullptr;
}

TEST_F(Person, StrikesAndShootsOverWhatIsLow)
{
    // The same fence of 1.3 metres and wolf of 1 metre give both results: he strikes over the
    // fence when it is 0.7 metres away, but not when it is 3 metres away and the wolf 1.2 behind
    // it.
    struct { const char* what; float height, at, size, there; bool isShielded; } cases[] = { // metres: of the thing, and of the foe
        {"a bear beyond a chest", 1, 1.4f, 1.7f, 3, false},
        {"a bear behind a wall", 2.6f, 1.4f, 1.7f, 3, true},
        {"a bear right behind a fence", 1.3f, 3, 1.7f, 4.2f, false},
        {"a man far beyond a fence", 1.3f, 3, 1.8f, 9, false},
        {"a wolf behind the fence at which he stands", 1.3f, 0.7f, 1, 2, false},
        {"a wolf far beyond it", 1.3f, 0.7f, 1, 6, false},
        {"a wolf right behind a fence that is far away", 1.3f, 3, 1, 4.2f, true},
        {"a wolf behind a wall at which he stands", 2, 0.7f, 1, 2, true}};
    PlayerController& person = Embody();
    // The cast is not checked at run time, so the player's interaction module has to be a hybrid
    // one.
    const Ref<CombatInteractionModule> blows = static_cast<HybridInteractionModule&>(*person.InteractionModule()).GetModule<CombatInteractionModule>();
    for (const auto& [what, height, at, size, there, isShielded] : cases)
    {
        // The middle is put at half the height, so that the thing stands on the ground; so is the
        // foe's below.
        SceneObject* thing = LoadObjectsFrom(Format(R"({{ "name": "Thing", "layer": "solid", "position": [0, {0}, {2}], "BoxCollider": {{ "_size": [2.5, {1}, 0.3] }} }})", height / 2, height, at), "thing", place);
        SceneObject* foe = LoadObjectsFrom(Format(R"({{ "name": "Quarry", "layer": "body", "position": [0, {0}, {1}], "CapsuleCollider": {{ "_radius": 0.4, "_height": {2} }}, "Quarry": {{ "_tag": "Enemy" }} }})", size / 2, there, size), "beast", place);
        Frames(2);
        EXPECT_EQ(blows->IsShieldedFrom(foe->Get<Quarry>()), isShielded) << what;
        DestroyNow(*thing);
        DestroyNow(*foe);
    }
}

TEST_F(Person, ABottleStaysEmptyWhereThereIsNoRoomForAFullOne)
{
    Embody();
    player::Inventory& things = Player().Inventory();
    // The full bottle's `Target` is the empty one. An item of another kind would make the cast
    // throw.
    auto& full = dynamic_cast<const player::TransmuteItemAsset&>(*Items().Items().at(10101));
    const player::ItemAsset& wood = *Items().Items().at(20060);
    auto has = [&](const player::ItemAsset& asset) { return !things.FindItems([&](const player::InventoryItem& each) { return &each.ItemAsset() == &asset; }).empty(); };
    for (const player::ItemPtr& item : things.FindItems([](const player::InventoryItem&) { return true; }))
        item->SetAmount(0);
    things.InstantiateItem(full.Target(), 1, 1, false);
    // Adds wood by twenties until a call returns something other than 0, the sign that not all of
    // it has found room.
    while (things.InstantiateItem(wood, 20, 1, false) == 0) {}
    player::ItemPtr empty = things.FindItems([&](const player::InventoryItem& each) { return &each.ItemAsset() == &full.Target(); }).front();
    // Performs the action directly, with no frames in between, so that the exchange alone is
    // tried.
    auto fill = [&] { TransmuteItemAction(nullptr, {}, player::WorkAnimationType::InteractLowerContinuous, empty, full).Perform(true); };
    fill();
    EXPECT_TRUE(has(full.Target()) && !has(full));
    // One stack of wood goes, which makes the room that the second filling needs.
    things.FindItems([&](const player::InventoryItem& each) { return &each.ItemAsset() == &wood; }).front()->SetAmount(0);
    fill();
    EXPECT_TRUE(!has(full.Target()) && has(full));
}
// On the map his body is still where he has left the place, but switched off.
TEST_F(Person, OnlyWhoStandsInWaterFillsABottle)
{
    PlayerController& person = Embody();
    auto& full = dynamic_cast<const player::TransmuteItemAsset&>(*Items().Items().at(10101));
    auto& empty = dynamic_cast<const player::TransmuteItemAsset&>(full.Target());
    EXPECT_FALSE(empty.CanUse());
    // The water now stands 0.2 above the meadow instead of a metre below it.
    core::Game().Enviropment->LocationSettings()->_waterYPosition = 0.2f;
    EXPECT_TRUE(empty.CanUse());
    person.SetActive(false);
    EXPECT_FALSE(empty.CanUse());
}

TEST_F(Person, StepsSoundLikeTheGround)
{
    PlayerController& person = Embody();
    SceneObject& effects = *LoadObjects("/effects");
    // Gives the number of step sounds and the name of the effect shown with them in one text, such
    // as "1Splash".
    auto step = [&](float weight) {
        SoundCapture sounds;
        person.Armature()->StepLeft(weight);
        Ref<core::ParticleEffect> shown;
        for (const Ref<core::ParticleEffect>& each : FindAll<core::ParticleEffect>())
            if (each->IsPopped())
                shown = each;
        std::string seen = shown ? shown.Object().Name() : "";
        // Gives the effect back, or the next step would find it still popped. Its name has been
        // taken before.
        if (shown)
            shown->Release();
        return std::to_string(sounds.Count("Steps")) + seen;
    };
    EXPECT_EQ(step(0.4f), "0") << "of a clip that is hardly seen";
    EXPECT_EQ(step(1), "1Step");
    core::Game().Enviropment->LocationSettings()->_waterYPosition = 0.2f;
    EXPECT_EQ(step(1), "1Splash");
    DestroyNow(effects);
}

}
