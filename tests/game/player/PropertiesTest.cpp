/*
 * Tests how a property's value is worked out from a starting number and a list of modifiers, each
 * of which may carry filters that say when it applies. A question is itself a set of filters, and
 * the kind of property decides whether the fitting modifiers are added, multiplied, or reduced to
 * the least or greatest. Values are remembered for each question, so several cases ask again after
 * a change to see whether an old answer comes back. The last case covers PropertyUtils, which
 * turns chances and factors into amounts.
 */
#include "game/player/items/ItemKinds.h"
#include "game/player/numbers/MovementType.h"
#include "game/player/numbers/PropertyUtils.h"
#include <gtest/gtest.h>

using namespace player;
using namespace player::PropertyFilterKey;
using player::MovementType;

namespace {
// Takes the filters before the source, the other way round than the constructor, because most
// cases need filters and no source.
std::shared_ptr<ActorPropertyModifier> Modifier(float value, ModifierFilters filters = {}, const void* source = nullptr)
{
    return std::make_shared<ActorPropertyModifier>(value, source, std::move(filters));
}
}

TEST(Properties, CountWhatFitsTheQuestion)
{
    ActorPropertySum damage(10);
    damage.AddModifier(Modifier(5));
    damage.AddModifier(Modifier(3, {{ITEM_ID, {7, 9}}}));
    damage.AddModifier(Modifier(100, {{IS_MELE, {1}}}));
    ActorPropertyProduct speed(2);
    speed.AddModifier(Modifier(0.5f, {{MOVEMENT_TYPE, {MovementType::Crouching}}}));
    speed.AddModifier(Modifier(4, {{MOVEMENT_TYPE, {MovementType::Crouching}}, {ITEM_ID, {3}}}));

    // Unless the question is empty, a modifier counts only if each of its filters is answered.
    // Item 7 gives 10 + 5 + 3 = 18, as the modifier of 100 asks for IS_MELE, which isn't
    // mentioned. Crouching with item 3 gives 2 * 0.5 * 4 = 4, with item 5 only 2 * 0.5 = 1. The
    // text "7" isn't the number 7.
    struct { const ActorProperty& property; PropertyFilterSet filter; float expected; } cases[] = {
        {damage, {}, 118},                                          // asked about nothing, everything counts
        {damage, {ITEM_ID, 7}, 18},
        {damage, {ITEM_ID, 9}, 18},
        {damage, {ITEM_ID, 8}, 15},
        {damage, {ITEM_ID, "7"}, 15},
        {damage, {IS_MELE, true}, 15},                              // 1 isn't true
        {damage, {IS_MELE, MovementType::Crouching}, 15},           // nor the second member of an enumeration
        {damage, {IS_MELE, 1}, 115},
        {speed, {}, 4},
        {speed, {MOVEMENT_TYPE, MovementType::Crouching}, 1},
        {speed, {MOVEMENT_TYPE, MovementType::Normal}, 2},
        {speed, {{ITEM_ID, 5}, {MOVEMENT_TYPE, MovementType::Crouching}}, 1},
        {speed, {{ITEM_ID, 3}, {MOVEMENT_TYPE, MovementType::Crouching}}, 4},
        {speed, {ITEM_ID, 3}, 2}};
    for (int again = 0; again < 2; again++)                         // the second time from memory
        for (auto& [property, filter, expected] : cases)
            EXPECT_EQ(property.GetValue(filter), expected) << filter.ToString();
}

TEST(Properties, CombineTheirModifiersInDifferentWays)
{
    // The starting 3 lies between the modifiers 2 and 5, so both results have to come from a
    // modifier.
    ActorPropertyMin least(3);
    ActorPropertyMax most(3);
    for (ActorProperty* property : {static_cast<ActorProperty*>(&least), static_cast<ActorProperty*>(&most)})
        property->AddModifier(Modifier(2)), property->AddModifier(Modifier(5));
    EXPECT_EQ(least.GetValue(), 2);
    EXPECT_EQ(most.GetValue(), 5);
}

TEST(Properties, ForgetWhatTheyKnewWhenTheirModifiersChange)
{
    ActorPropertySum armour(1);
    Mortal listener;
    std::vector<float> heard;
    // The listener asks for the value during the event, so the remembered one has to be dropped
    // before the event is raised, or it would hear the old number.
    armour.OnModifierListChangedEvent.Add({&listener, [&](ActorProperty& property) { heard.push_back(property.GetValue()); }});
    int hat = 0, boots = 0;
    auto rust = Modifier(-1, {}, &hat);
    armour.AddModifier(Modifier(10, {}, &hat));
    armour.AddModifier(Modifier(20, {}, &boots));
    armour.AddModifier(rust);
    armour.RemoveModifier(*rust);
    armour.RemoveModifiers(&hat);
    armour.AddModifier(nullptr);
    armour.RemoveModifiers(&listener);
    // 1 + 10 = 11, + 20 = 31, - 1 = 30, and without the rust 31 again. Without the hat it is 21,
    // and the last two calls change nothing but are still told, which makes seven entries.
    EXPECT_EQ(heard, (std::vector<float>{11, 31, 30, 31, 21, 21, 21}));
    armour.RemoveModifiers(&boots);
    // Once the boots are gone only the starting 1 is left. It has no source, so removing what
    // belongs to nullptr takes it too and leaves 0.
    armour.RemoveModifiers(nullptr);
    EXPECT_EQ(armour.GetValue(), 0) << "without any modifier";
}

TEST(Properties, FilterSetsAreEqualWhateverTheirOrder)
{
    PropertyFilterSet one{{ITEM_ID, 5}, {IS_MELE, true}}, other{{IS_MELE, true}, {ITEM_ID, 5}};
    // Equal sets need equal hashes, or the same question in another order would miss the
    // remembered value.
    EXPECT_TRUE(one == other && one.Hash() == other.Hash());
    EXPECT_FALSE(one == PropertyFilterSet(ITEM_ID, 5));
    EXPECT_EQ(one.ToString(), "Filter: ([1000] -> 5, ([1200] -> True");
    EXPECT_EQ(PropertyFilterSet().ToString(), "Filter");
    // A key may stand only once in a set, and the same holds for the filters of a modifier.
    EXPECT_THROW(one.AddFilter(ITEM_ID, 6), std::invalid_argument);
    EXPECT_THROW(Modifier(1, {{ITEM_ID, {1}}, {ITEM_ID, {2}}}), std::invalid_argument);

    // When the set of filters changes, the value is computed anew.
    ActorPropertySum damage(10);
    damage.AddModifier(Modifier(5, {{IS_SPECIAL, {true}}}));
    EXPECT_EQ(damage.GetValue(other), 10);
    // Adding a filter to a set already used for a question must make it a different question. It
    // now gives 10 + 5 = 15, while the other set, still without the filter, gives 10.
    other.AddFilter(IS_SPECIAL, true);
    EXPECT_EQ(damage.GetValue(other), 15);
    EXPECT_EQ(damage.GetValue(one), 10);
}

TEST(Properties, PerksNameEnumerationsByTextOrNumber)
{
    ActorPropertyProduct noise(1);
    // FiltersOf turns the names into members of the enumeration, so that they equal the typed
    // values in the questions. The next line gives the slot as a number, which has to work just as
    // well.
    noise.AddModifier(Modifier(0.5f, FiltersOf({{MOVEMENT_TYPE, {std::string("Crouching"), std::string("Aiming")}}})));
    noise.AddModifier(Modifier(3, FiltersOf({{EQUIPMENT_SLOT, {int(EquipmentSlot::Feet)}}, {IS_MELE, {true}}})));
    EXPECT_EQ(noise.GetValue({MOVEMENT_TYPE, MovementType::Aiming}), 0.5f);
    EXPECT_EQ(noise.GetValue({MOVEMENT_TYPE, MovementType::Normal}), 1);
    EXPECT_EQ(noise.GetValue({{EQUIPMENT_SLOT, EquipmentSlot::Feet}, {IS_MELE, true}}), 3);
    EXPECT_EQ(noise.GetValue({{EQUIPMENT_SLOT, EquipmentSlot::Head}, {IS_MELE, true}}), 1);
}

TEST(Properties, ChanceDecidesOnlyBetweenItsEnds)
{
    // At 0 nothing may happen and at 1.5 it must, so no random number can change the result. With
    // the higher chance, 3 pieces become 4 and the loss is 3 * 0.5 = 1.5. With 0 they stay 3 and
    // nothing is lost.
    for (float chance : {0.f, 1.5f})
    {
        ActorPropertyContainer properties;
        properties.AddProperty(ActorPropertyType::GeatheringExtraChanse, std::make_unique<ActorPropertyMax>(chance));
        properties.AddProperty(ActorPropertyType::ItemLostDurabilityChance, std::make_unique<ActorPropertyProduct>(chance));
        properties.AddProperty(ActorPropertyType::ItemLostDurabilityFactor, std::make_unique<ActorPropertyProduct>(0.5f));
        EXPECT_EQ(PropertyUtils::RequestGeatheringExtraChanseAmount(3, properties, {}), chance > 0 ? 4 : 3);
        EXPECT_EQ(PropertyUtils::RequestLostDurabilityValue(3, properties, {}), chance > 0 ? 1.5f : 0);
        EXPECT_THROW(properties[ActorPropertyType::ArmorValue], std::out_of_range);
        // The call has two faults, a type that is already there and a null pointer, and either way
        // the container must refuse it.
        EXPECT_THROW(properties.AddProperty(ActorPropertyType::GeatheringExtraChanse, nullptr), std::invalid_argument);
    }
}
