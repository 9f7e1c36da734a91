/*
 * Checks the container that holds the elements of a model and two of its elements, health and
 * equipment. Elements are found by their own type or by an interface, and their changes travel
 * upwards: from the health attribute to the element, and from there to the container, as long as
 * the element is in it. The last tests use equipment, first that which the player wears and then a
 * set made from a list of drawn items.
 */
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/equipment/FakeEquipment.h"
#include "tests/game/player/BagsTest.h"

namespace interaction {

using Corpse = EnemyCorpCreationTypeInteractionModelElement;
using Gender = CharacterGenderInteractionModelElement;
using Health = DamageableInteractionModelElement;
using player::HealthAttributive;

TEST(Model, HasOneElementOfAKind)
{
    InteractionModelContainerBase model;
    Mortal listener;
    int changes = 0;
    // Adds 1 only if the container names itself as the sender, so a wrong sender shows as a
    // missing change.
    model.OnElementChangedEvent.Add({&listener, [&](InteractionModelContainerBase& from, IInteractionModelElement&) { changes += &from == &model; }});

    EXPECT_FALSE(model.GetElement<IDamageableInteractionModelElement>());
    auto health = std::make_shared<HealthAttributive>(10);
    Health& element = model.AddElement(std::make_shared<Health>(health));
    // The same question was asked while the model was empty. That answer mustn't be remembered
    // once an element has been added.
    EXPECT_EQ(model.GetElement<IDamageableInteractionModelElement>(), &element) << "it knew of none before";
    EXPECT_THROW(model.AddElement(std::make_shared<Health>(health)), std::invalid_argument);
    EXPECT_THROW(model.AddElement<IInteractionModelElement>(std::make_shared<Gender>(core::PlayerGender::Male)), std::invalid_argument) << "all are such";
    EXPECT_EQ(model.Count(), 1);

    // With one element missing, TryGetElements leaves the rest empty.
    Health* first = nullptr;
    // These pointers are never followed. They merely start as something other than null, so that
    // the check below proves they were cleared.
    Gender* second = reinterpret_cast<Gender*>(&element);
    Corpse* third = reinterpret_cast<Corpse*>(&element);
    EXPECT_FALSE(model.TryGetElements(first, second, third));
    EXPECT_EQ(first, &element);
    EXPECT_FALSE(second || third);
    int calls = 0;
    auto count = [&](auto&, auto&) { calls++; };
    // The function is called when all the named elements are there, and not for a part of them.
    model.Do<Health, Gender>(count);
    EXPECT_EQ(calls, 0);
    model.AddElement(std::make_shared<Gender>(core::PlayerGender::Male));
    model.Do<Health, Gender>(count);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(model.TryGetElements(first, second));

    health->ChangeCurrentValue(-1);
    EXPECT_EQ(changes, 1);
    // A second element on the same health. It is removed while this pointer keeps it alive, so
    // silence afterwards means that the container has stopped listening, not that the element is
    // gone.
    std::shared_ptr<Health> kept = std::make_shared<Health>(health);
    model.RemoveElements<Health>();
    EXPECT_FALSE(model.GetElement<Health>());
    model.AddElement(kept);
    model.RemoveElements<Health>();
    health->ChangeCurrentValue(-1);
    EXPECT_EQ(changes, 1) << "what was removed is no longer heard";
}

TEST(Model, DiesOnce)
{
    auto health = std::make_shared<HealthAttributive>(10);
    Health element(health);
    std::string story;
    Mortal listener;
    element.OnChangedEvent.Add({&listener, [&](Health&) { story += "changed "; }});
    element.OnHealthValueChangedEvent.Add({&listener, [&](int previous, int current, int max, float) { story += Format("{0}-{1}/{2} ", previous, current, max); }});
    element.OnElementChangedEvent.Add({&listener, [&](IInteractionModelElement&) { story += "save "; }});
    element.OnDeadEvent.Add({&listener, [&] { story += "dead"; }});
    // Setting the value it already has isn't a change to the element, so none of its events is
    // raised.
    health->SetCurrentValue(10);
    EXPECT_EQ(story, "");
    // 15 from 10 stops at 0. The order matters too: listeners hear the change and the values
    // first, then the call to save, and death at the end.
    health->ChangeCurrentValue(-15);
    EXPECT_EQ(story, "changed 10-0/10 save dead");
    // At 0 nothing can change any more, so death isn't told a second time.
    health->ChangeCurrentValue(-1);
    EXPECT_EQ(story, "changed 10-0/10 save dead");
    EXPECT_TRUE(element.IsDead());
}

struct ModelOfThings : BagsTest {};

TEST_F(ModelOfThings, HoldWhatIsWorn)
{
    CharacterEquipmentInteractionModelElement worn(Things().Equipment());
    // The same object, not a copy: what the player puts on later is seen through the element as
    // well.
    EXPECT_EQ(worn.Container().Get(), &Things().Equipment());
}

TEST_F(ModelOfThings, DressesAnotherRaider)
{
    // The constructor takes drawn items of a type that is declared here, so what counts is their
    // fields: id, amount and durability.
    struct Drawn { int ItemId, Amount; float Durability; };
    using enum player::ActorPropertyType;
    player::ActorPropertyContainer properties;
    // All properties start at 0, so any armour found below must come from the cap that was put on.
    for (auto type : {ArmorValue, HealthMaxValue, DamagePower, DamagePowerScatterFactor, CriticalHitChance, CriticalHitPowerFactor, StealthDamageFactor, ActionSpeedFactor, AttackActionDistanceValue})
        properties.AddProperty(type, std::make_unique<player::ActorPropertySum>(0.f));
    CharacterEquipmentInteractionModelElement raider("Ann", std::vector<Drawn>{{Cap, 1, 0.5f}, {Branch, 7, 1}}, properties);
    // The second entry isn't worn but still has to be in the container, with all seven pieces.
    EXPECT_EQ(Cells(*raider.Container()), Format("{0}x1 {1}x7 ", Cap, Branch));
    EXPECT_EQ(raider.Container()->NameKey, "Ann");
    EXPECT_NEAR(raider.Equipment()[Slot::Head]->DurabilityNormalized(), 0.5f, 0.05f);
    EXPECT_GT(properties[ArmorValue].GetValue(), 0) << "worn";

    // A raider for whom nothing was drawn is allowed, and simply has an empty container.
    CharacterEquipmentInteractionModelElement poor("Bob", std::vector<Drawn>{}, properties);
    EXPECT_TRUE(poor.Container()->IsEmpty());
}

}
