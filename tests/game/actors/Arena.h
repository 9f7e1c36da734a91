/*
 * A base for tests of fighting, with creatures that do nothing of their own accord. Put loads a
 * creature from content, builds its model around one health object and gives that model to both
 * the actor and its interaction controller. A test can then send a Blow to the controller and read
 * the result with Health. The creatures hang below one arena object, which goes before the rest of
 * the fixture is taken down.
 */
#pragma once
#include "game/actors/ActorController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/targets/TargetBase.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "tests/game/player/Life.h"

namespace actors {

// An actor who only does what the test tells him.
class Brute : public ActorController
{
public:
    std::string ToString() const override { return Object().Name(); }

private:
    // Empty on purpose: with nothing decided from frame to frame, only the test's own calls move
    // the creature.
    void Update() override {}
};

// An empty place for creatures, with a player and the game's own data.
class Arena : public player::Life
{
protected:
    using Type = player::ActorPropertyType;

    SceneObject* arena = nullptr;
    Mortal listener;

    void SetUp() override
    {
        Life::SetUp();
        arena = &Create("Arena");
    }
    void TearDown() override
    {
        // The creatures go first, while the data set up by Life is still there.
        DestroyNow(*arena);
        Life::TearDown();
    }

    // Properties of an actor. Those that aren't named are 1.
    static player::ActorPropertyContainer Numbers(const std::map<Type, float>& some = {})
    {
        player::ActorPropertyContainer numbers;
        // Runs up to and including the last type named here; one added behind it in the enum would
        // get no property. With {{t, 0.5f}}, t becomes 0.5 and the others 1.
        for (int i = 0; i <= int(Type::DestroyBuildingResourceSafeFactor); i++)
            numbers.AddProperty(Type(i), std::make_unique<player::ActorPropertyProduct>(some.contains(Type(i)) ? some.at(Type(i)) : 1));
        return numbers;
    }
    // Adds a round creature that can strike and be struck; its heart is at 1 m. `more`: further components, written as in content.
    Brute& Put(const std::string& name, Vector3 place, int health = 100, const std::map<Type, float>& numbers = {}, const std::string& more = "")
    {
        // `name` and `more` are pasted into the text as they are: a quote in the name would break
        // it, and `more` has to begin with a comma. Paths such as ".." count from the object they
        // stand in, so the Target finds the controllers on its parent.
        SceneObject& object = *LoadObjectsFrom(R"({ "name": ")" + name + R"(", "Brute": { "_castOrigin": "Heart", "_actionController": ".", "_selfTargetComponent": "Target" },
            "ActionController": { "_component": ".", "_lookAtTransform": "." }, "EnemyActorInteractionController": { "_soundEventId": "Boar" }, "EnemyDamageHandler": {}, "EnemyDeathHandler": {},
            "InfluencesContainer": { "_actorController": ".", "_damagableIntenteractionControlle": "." })" + more + R"(,
            "children": [ { "name": "Heart", "position": [0, 1, 0] },
              { "name": "Target", "layer": "body", "CapsuleCollider": { "_center": [0, 1, 0], "_radius": 0.4, "_height": 2 },
                "EnemyTargetCircleShaped": { "_tag": "Enemy", "_interactionController": "..", "_lookAtTransform": "../Heart", "_arrowAnchor": "..", "_influencesContainerObject": ".." } } ] })", "arena", arena);
        object.SetPosition(place);
        // One object, shared by the attributes and the damageable element below. Were they two, a
        // strike would lower one while Health went on reading the other.
        auto life = std::make_shared<player::HealthAttributive>(health);
        player::ActorAttributeContainer attributes;
        attributes.AddAttribute(player::ActorAttributeType::Health, life);
        // Every creature gets the id 7, so tests must tell them apart by name or reference.
        auto element = std::make_shared<interaction::ActorInteractionModelElement<player::EnemyModelBase>>(
            std::make_shared<player::EnemyModelBase>(7, name, std::move(attributes), Numbers(numbers)));
        auto model = std::make_shared<interaction::InteractionModelContainerBase>();
        model->AddElement(element);
        model->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(life));
        Brute& brute = *object.Get<Brute>();
        // The way back from the model to the actor, for those who are handed only the model.
        model->AddElement(std::make_shared<interaction::ActorControllerProviderInteractionModelElement>(brute));
        brute.AddModel(model);
        // The same model as the brute's, not a second one, so both see the same health.
        object.Get<interaction::InteractionControllerBase>()->AddModel(model);
        return brute;
    }
    static int Health(const ActorController& actor) { return actor.Model()->Health()->CurrentValue(); }
    static interaction::InteractionControllerBase& Controller(const ActorController& actor) { return *actor.Object().Get<interaction::InteractionControllerBase>(); }
    // A strike with no target named; it's up to the test whose controller it goes to. Without
    // `from` it comes from nobody.
    static interaction::BaseInteractionInfo Blow(int power, Ref<Component> from = nullptr)
    {
        interaction::BaseInteractionInfo info(from, "Test", nullptr);
        info.AddElement(interaction::DamagePowerInfoElement{power});
        return info;
    }
};

}
