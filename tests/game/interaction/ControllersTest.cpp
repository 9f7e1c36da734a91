/*
 * Checks in which order an interaction controller passes a message on to handlers, events and
 * quests. Scribe, Lid and the listeners append a word to one shared string when they are called,
 * so a single comparison covers both what was called and when. Living() builds a model with
 * health, AddModel() gives it to a controller, and Hit() sends a blow through Interact(). The
 * later tests check that a controller listens to its present model alone, takes its voice from the
 * gender in the model, and reports use to the quests.
 */
#include "game/actors/health/ActorInteractionController.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/run/GameEngine.h"
#include "tests/game/player/Life.h"

namespace interaction {

using actors::EnemyActorInteractionController;
using actors::MainPlayerInteractionController;

namespace {
// Shared by everything that writes here, so it has to be emptied before a test. Controllers does
// so in SetUp(), AtWork at the start of its test.
std::string story;

// Stands beside a controller, and writes down what it is told.
class Scribe : public Component, public IDamageHandler, public IDeathHandler, public IOnAfterInteractHandler
{
public:
    bool leavesAtDeath = false;
    bool IsInvulnerable() const override { return false; }
    void Damage(BaseInteractionInfo& info, const ModelContainer& model) override
    {
        story += "damage ";
        // The health gives back how much really changed. This is added as a newer element and
        // hides the power of the blow, so those who read the message later see 6 when a blow of 50
        // meets a health of 6.
        int dealt = model->GetElement<IDamageableInteractionModelElement>()->Health().ChangeCurrentValue(-info.GetElement<DamagePowerInfoElement>().Power);
        info.AddElement(DamagePowerInfoElement{dealt});
    }
    void OnDeath(BaseInteractionInfo& info, const ModelContainer& model) override
    {
        if (leavesAtDeath)
            Object().Get<InteractionControllerBase>()->RemoveModel();
        story += Format("death of {0} ", model->NameLocalizationKey()) + info.GetElement<SoundInfoElement>().SoundEventBody + " ";
    }
    void OnReset() override {}
    void OnAfterInteract(BaseInteractionInfo& info, const ModelContainer&) override
    {
        DamagePowerInfoElement power;
        // The result isn't needed. Without the element the power is 0, which is why using the box
        // gives "shown 0".
        info.TryGetElement(power);
        story += Format("shown {0} ", power.Power);
    }
};
class Lid : public InteractionBehaviour
{
    void OnInteractionStart() override { story += "opens "; }
    void OnInteractionFinish() override { story += "closes "; }
    void OnReset() override { story += "as new "; }
};
class Box : public WorkInteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
};
}
// Registered under these names, so that the JSON in the tests can put them on objects.
COMPONENT(Scribe)
COMPONENT(Lid)
COMPONENT(Box)

class Controllers : public testing::Test
{
protected:
    SceneObject* scene = LoadObjectsFrom(R"({ "name": "Game", "GameEngine": {}, "children": [
        { "name": "Wolf", "EnemyActorInteractionController": { "_soundEventId": "Wolf" }, "Scribe": {} },
        { "name": "Person", "MainPlayerInteractionController": { "_soundEventId": "Person" }, "Scribe": {} } ] })", "controllers");
    Mortal listener;

    template<class T> T& Part() { return *scene->GetInChildren<T>(); }
    static ModelContainer Living(std::string name, int health)
    {
        auto model = std::make_shared<InteractionModelContainerBase>();
        model->UpdateLocalizationKey(std::move(name));
        model->AddElement(std::make_shared<DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(health)));
        return model;
    }
    static void Hit(IInteractionController& target, int power)
    {
        BaseInteractionInfo info(nullptr, "Test", nullptr);
        info.AddElement(DamagePowerInfoElement{power});
        info.AddElement(SoundInfoElement{.SoundEventPrefix = "Hit", .SoundEventBody = "Axe"});
        target.Interact(info);
    }
    void SetUp() override { story.clear(); }
    void TearDown() override
    {
        // The engine goes with the scene. The instance is cleared afterwards, so that the next
        // test doesn't find the one that was destroyed.
        DestroyNow(*scene);
        run::GameEngine::SetInstance(nullptr);
    }
};

TEST_F(Controllers, AMessagePassesAllInOrder)
{
    auto& wolf = Part<EnemyActorInteractionController>();
    wolf.OnInteractEvent.Add({&listener, [](BaseInteractionInfo&) { story += "heard "; }});
    wolf.OnDeadEvent.Add({&listener, [] { story += "dead "; }});
    // Even the event stays silent: a controller without a model stops the blow before anybody
    // hears of it.
    Hit(wolf, 1);
    EXPECT_EQ(story, "") << "without a model nothing can hurt it";
    EXPECT_FALSE(wolf.IsSelectable());

    wolf.AddModel(Living("grey", 10));
    EXPECT_TRUE(wolf.IsSelectable());
    Hit(wolf, 4);
    // Compares and empties in one step, so that the next blow starts with a clean string.
    EXPECT_EQ(std::exchange(story, ""), "damage heard shown 4 ");
    Hit(wolf, 50);
    // The handler is called after the dead event and before the general one. Hit() names the axe
    // as the body of the sound, and the controller replaces it with its own id before the handler
    // reads it.
    EXPECT_EQ(std::exchange(story, ""), "damage dead death of grey Wolf heard shown 6 ") << "with its own voice, not the axe's";
    EXPECT_FALSE(wolf.IsSelectable());
    // Dead is as good as without a model: nothing more is told.
    Hit(wolf, 50);
    EXPECT_EQ(story, "");

    // The object may go back to its pool before all handlers were called.
    wolf.AddModel(Living("other", 1));
    Part<Scribe>().leavesAtDeath = true;
    Hit(wolf, 1);
    EXPECT_EQ(story, "damage dead death of other Wolf heard shown 1 ");
}

TEST_F(Controllers, HearOfTheHealthOfTheirModelOnly)
{
    auto& wolf = Part<EnemyActorInteractionController>();
    int changes = 0;
    wolf.OnInteractableValueChangedEvent.Add({&listener, [&](int, int, int, float) { changes++; }});
    ModelContainer former = Living("a", 10), now = Living("b", 10);
    // Sets the health to the 10 it already has, so the controller must pass on a change that
    // changes nothing.
    auto touch = [](const ModelContainer& model) { model->GetElement<IDamageableInteractionModelElement>()->Health().SetCurrentValue(10); };
    wolf.AddModel(former);
    // Adding the same model again mustn't subscribe a second time, or the touch below would count
    // as two.
    wolf.AddModel(former);
    touch(former);
    EXPECT_EQ(changes, 1) << "once, also when it stays the same";
    wolf.AddModel(now);
    // The former model is still alive here, but the controller has to have left it when the new
    // one came.
    touch(former);
    EXPECT_EQ(changes, 1);
    touch(now);
    EXPECT_EQ(changes, 2);
    wolf.RemoveModel();
    touch(now);
    EXPECT_EQ(changes, 2);
}

TEST_F(Controllers, MenAndWomenSoundDifferent)
{
    auto& person = Part<MainPlayerInteractionController>();
    // Without a model there is no gender, so the plain id is used. With one, F or M is added to
    // it.
    EXPECT_EQ(person.GetSoundEventId(), "Person");
    for (auto [gender, sound] : {std::pair(core::PlayerGender::Female, "PersonF"), std::pair(core::PlayerGender::Male, "PersonM")})
    {
        ModelContainer model = Living("main.player", 10);
        model->AddElement(std::make_shared<CharacterGenderInteractionModelElement>(gender));
        person.AddModel(model);
        EXPECT_EQ(person.GetSoundEventId(), sound);
    }
}

class AtWork : public player::Life {};
TEST_F(AtWork, QuestsAreToldWhenAThingIsUsed)
{
    story.clear();
    Mortal listener;
    const BaseInteractionInfo* told = nullptr;
    core::Game().Quests->Quests->OnTriggerEvent.Add({&listener, [&](quests::QuestTriggerType type, const quests::QuestTriggerArgs& args) {
        // The quests write into the same string as the handlers, which shows that they are told
        // after the message was handled and before the interaction ends.
        story += Format("{0} ", type);
        told = args.Info;
    }});
    SceneObject& object = *LoadObjectsFrom(R"({ "name": "Box", "Box": {}, "Scribe": {}, "Lid": {} })", "box");
    Box& box = *object.Get<Box>();
    BaseInteractionInfo info(nullptr, "Test", nullptr);
    // The whole use of a thing: beginning opens the lid, Interact() is shown and told to the
    // quests, ending closes it, and OnPush() resets it.
    box.OnBeginInteract();
    box.Interact(info);
    box.OnEndInteract();
    box.OnPush();
    EXPECT_EQ(story, "opens shown 0 GameObjectInteract closes as new ");
    // The address is compared, so the quests must get the very message that was sent and not a
    // copy.
    EXPECT_EQ(told, &info);
    // Without quests the box must still work. Its handler is called again, and the trigger is
    // missing from the story.
    core::Game().Quests->DestroyQuests();
    box.Interact(info);
    EXPECT_EQ(story, "opens shown 0 GameObjectInteract closes as new shown 0 ") << "all quests are done";
    DestroyNow(object);
}

}
