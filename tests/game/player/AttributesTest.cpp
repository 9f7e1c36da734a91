/*
 * Checks how the numbers of an actor are limited, rounded, saved and told, first one attribute at
 * a time, then in containers, in the save and in whole models. Where order matters, the keeper and
 * the listener write into the same string, so one comparison shows what was saved and told, and in
 * which sequence. Tables hold the cases that differ in nothing but their numbers.
 */
#include "game/core/Dependency.h"
#include "game/player/numbers/ActorModels.h"
#include "game/save/PlayerDataDb.h"
#include "tests/game/save/SaveTest.h"

using namespace player;

namespace {

// A keeper that writes down what it saves.
struct Notes : IAttributiveDataKeeper<int>
{
    int start;
    // Belongs to the listener, which must outlive the attribute that owns this keeper.
    std::string& told;
    Notes(int start, std::string& told) : start(start), told(told) {}
    int LoadCurrentValue() override { return start; }
    void SaveCurrentValue(int value) override { told += "saved " + std::to_string(value) + ", "; }
};
// For tests that don't look at what is saved.
std::unique_ptr<IAttributiveDataKeeper<int>> From(int value) { return std::make_unique<EmptyAttributeDataKeeper<int>>(value); }

// Writes down what an attribute says of itself.
struct Listener : Mortal
{
    std::string told;
    void Follow(ILimitedAttributive<int>& attribute)
    {
        // The listener is the owner of both subscriptions, and catches itself by address, so it
        // mustn't be moved once it follows something.
        attribute.OnMaxValueReachedEvent.Add({this, [this] { told += "full, "; }});
        attribute.OnValueChangedEvent.Add({this, [this](int previous, int current, int max, float) {
            told += std::to_string(previous) + "-" + std::to_string(current) + "/" + std::to_string(max) + ", ";
        }});
    }
};

}

TEST(Attributes, StayWithinTheirLimitsAndTellInOrder)
{
    // A change returns the old value less the new one, so a loss of 30 from 20 returns 20 and a
    // gain of 10 returns -10. Saving comes first, then fullness, then the change. The last two are
    // told even when a full attribute is set to its maximum again. Muting silences the change, but
    // not fullness. With a maximum of 0 the share is 0, and nothing counts as full. A value loaded
    // above its maximum is left alone until something sets it.
    struct { const char* what; int start, max; void (*act)(LimitedIntValueAttribute&); int left; const char* told; } cases[] = {
        {"loss beyond nothing", 20, 100, [](auto& a) { EXPECT_EQ(a.ChangeCurrentValue(-30), 20); }, 0, "saved 0, 20-0/100, "},
        {"gain", 20, 100, [](auto& a) { EXPECT_EQ(a.ChangeCurrentValue(10), -10); }, 30, "saved 30, 20-30/100, "},
        {"full, and full again", 90, 100, [](auto& a) { a.Reset(true), a.SetCurrentValue(200); }, 100, "saved 100, full, 90-100/100, saved 100, full, 100-100/100, "},
        {"muted", 90, 100, [](auto& a) { a.SetIsEventMuted(true), a.SetCurrentValue(100); }, 100, "saved 100, full, "},
        {"a lower maximum", 90, 100, [](auto& a) { a.ChangeMaxValue(-50); }, 50, "saved 50, full, 90-50/50, "},
        {"no maximum", 0, 0, [](auto& a) { a.SetCurrentValue(5); EXPECT_EQ(a.NormalizedValue(), 0); }, 0, "saved 0, 0-0/0, "},
        {"loaded beyond the maximum", 120, 100, [](auto&) {}, 120, ""}};
    for (auto& [what, start, max, act, left, told] : cases)
    {
        Listener listener;
        LimitedIntValueAttribute attribute(std::make_unique<Notes>(start, listener.told), max);
        // Follows after construction, so events from the constructor would go unheard, but a save
        // by it would be noted.
        listener.Follow(attribute);
        act(attribute);
        EXPECT_EQ(attribute.CurrentValue(), left) << what;
        EXPECT_EQ(listener.told, told) << what;
    }
}

TEST(Attributes, WeakOnesMayExceedTheirMaximumUntilTheyAreCut)
{
    WeakLimitedIntValueAttribute energy(From(7), 10);
    // Cut takes one maximum off and returns the difference. 7 - 10 is below zero, so the value
    // stays at 7. Later 25 - 10 = 15 is both returned and kept, which is still above the maximum
    // of 10.
    EXPECT_EQ(energy.Cut(), -3);
    EXPECT_EQ(energy.CurrentValue(), 7);
    energy.SetCurrentValue(25);
    // The share isn't held to 1: 25 of 10 is 2.5.
    EXPECT_EQ(energy.NormalizedValue(), 2.5f);
    EXPECT_EQ(energy.Cut(), 15);
    EXPECT_EQ(energy.CurrentValue(), 15);
}

TEST(Attributes, UnlimitedOnesTakeAnyValue)
{
    struct Steps : UnlimitedValueAttribute<int>
    {
        Steps() : UnlimitedValueAttribute(From(5)) {}
        // Returns the old value less the new one, as limited attributes do.
        int ChangeCurrentValue(int delta) override { SetCurrentValue(currentValue + delta); return -delta; }
    } steps;
    Mortal listener;
    int heard = 0;
    steps.OnValueChangedEvent.Add({&listener, [&](int value) { heard = value; }});
    steps.ChangeCurrentValue(-9);
    // 5 - 9: nothing stops it at zero.
    EXPECT_EQ(heard, -4);
    steps.SetIsEventMuted(true);
    steps.SetCurrentValue(1);
    // The value is 1 by now, but a muted attribute doesn't tell, so the last number heard remains.
    EXPECT_EQ(heard, -4);
}

TEST(Attributes, HealthKeepsItsShareWhenItsMaximumChanges)
{
    // The share is kept and then rounded, with halves going to the even number: 1.5 gives 2, 2.5
    // gives 2 and 3.5 gives 4. Nobody dead comes to life by it, and who was unhurt stays so.
    struct { int current, max, next, expected; } cases[] = {{1, 2, 3, 2}, {1, 2, 5, 2}, {0, 2, 9, 0}, {2, 2, 7, 7}, {50, 100, 120, 60}, {5, 10, 7, 4}};
    for (auto& [current, max, next, expected] : cases)
    {
        HealthAttributive health(current, max);
        health.SetMaxValue(next);
        EXPECT_EQ(health.CurrentValue(), expected) << current << " of " << max << ", now of " << next;
    }
}

TEST(Attributes, ExperienceFillsOnceForEachLevel)
{
    // All start with 80 of 100 and gain 250, which makes 330. In the second case 100 goes off,
    // leaving 230, then 150, leaving 80, which doesn't fill 200: two fillings.
    struct { std::vector<int> next; int fillings, left, max; } cases[] = {{{100, 100, 100}, 3, 30, 100}, {{150, 200}, 2, 80, 200}, {{50, 60, 70, 80}, 4, 50, 80}};
    for (auto& [next, fillings, left, max] : cases)
    {
        std::string told;
        ExperienceAttribute experience(std::make_unique<Notes>(80, told), 100);
        Mortal player;
        int levels = 0;
        // The new maximum is set while the event is being told, and has to count for the next
        // filling. One filling too many makes at() throw.
        experience.OnMaxValueReachedEvent.Add({&player, [&] { experience.SetMaxValue(next.at(size_t(levels++))); }});
        experience.ChangeCurrentValue(250);
        EXPECT_EQ(levels, fillings);
        EXPECT_EQ(experience.CurrentValue(), left);
        EXPECT_EQ(experience.MaxValue(), max);
        // The last thing saved must be the remainder, not a sum from halfway through.
        EXPECT_TRUE(told.ends_with("saved " + std::to_string(left) + ", ")) << told;
        // A loss stops at 0 and doesn't reach back into earlier levels.
        experience.ChangeCurrentValue(-1000);
        EXPECT_EQ(experience.CurrentValue(), 0);
    }

    LogCapture log;
    ExperienceAttribute nothing(From(0), 0);
    // Taking off a maximum of 0 would never use up the gain, so it is refused and logged instead
    // of filling for ever.
    nothing.ChangeCurrentValue(10);
    EXPECT_EQ(nothing.CurrentValue(), 0);
    EXPECT_TRUE(log.Has("its maximum is 0"));
}

TEST(Attributes, AreFoundByTypeAndClass)
{
    ActorAttributeContainer attributes;
    attributes.AddAttribute(ActorAttributeType::Health, std::make_shared<HealthAttributive>(10));
    // A second attribute of a type is refused, and the first stays, as its maximum of 10 shows
    // below.
    EXPECT_THROW(attributes.AddAttribute(ActorAttributeType::Health, std::make_shared<HealthAttributive>(20)), std::invalid_argument);
    EXPECT_EQ(attributes.GetAttribute<HealthAttributive>(ActorAttributeType::Health)->MaxValue(), 10);
    // A wrong class gives null, just as a missing type does in the next line.
    EXPECT_FALSE(attributes.GetAttribute<LimitedFloatValueAttribute>(ActorAttributeType::Health));
    EXPECT_FALSE(attributes.GetAttribute(ActorAttributeType::Level));
}

struct KeptAttributes : SaveTest {};
TEST_F(KeptAttributes, AreThereAfterARestart)
{
    save::PlayerDataDb::SetInstance(std::make_unique<save::PlayerDataDb>());
    // Builds the attribute anew, changes it and drops it, so what is read below can come only from
    // the data. 30 is where it starts when nothing has been saved.
    auto energy = [] { return WeakLimitedIntValueAttribute(std::make_unique<PlayerDataDBIntAttributeKeeper>("player_energy", 30), 50).ChangeCurrentValue(-4); };
    auto thirst = [] { return LimitedFloatValueAttribute(std::make_unique<PlayerDataDBFloatAttributeKeeper>("player_thirst", 1), 1).ChangeCurrentValue(-0.25f); };
    EXPECT_EQ(energy(), 4);
    EXPECT_EQ(thirst(), 0.25f);
    EXPECT_EQ(The<save::PlayerDataDb>().GetInt("player_energy"), 26);
    EXPECT_EQ(The<save::PlayerDataDb>().GetFloat("player_thirst"), 0.75f);
    // Leaves no instance behind for the tests that follow.
    save::PlayerDataDb::SetInstance(nullptr);
}

// ---------------------------------------------------------------- models
TEST(ActorModels, MaximaFollowTheirProperties)
{
    ActorAttributeContainer attributes;
    attributes.AddAttribute(ActorAttributeType::Health, std::make_shared<HealthAttributive>(50, 100));
    attributes.AddAttribute(ActorAttributeType::Energy, std::make_shared<WeakLimitedIntValueAttribute>(From(12), 10));
    ActorPropertyContainer properties;
    properties.AddProperty(ActorPropertyType::HealthMaxValue, std::make_unique<ActorPropertySum>(100));
    properties.AddProperty(ActorPropertyType::EnergyMaxValue, std::make_unique<ActorPropertySum>(10));
    MainPlayerModel model(1, "Ada", std::move(attributes), std::move(properties));

    auto health = [&] { return std::pair(model.Health()->CurrentValue(), model.Health()->MaxValue()); };
    int armour = 0;
    // The address of the armour merely marks where the modifier comes from, so that it can be
    // removed by it. Its value isn't used.
    model.Properties()[ActorPropertyType::HealthMaxValue].AddModifier(std::make_shared<ActorPropertyModifier>(20, &armour));
    // Health follows with its share: 50 of 100 becomes 60 of 120, and goes back when the armour
    // does.
    EXPECT_EQ(health(), std::pair(60, 120));
    model.Properties()[ActorPropertyType::HealthMaxValue].RemoveModifiers(&armour);
    EXPECT_EQ(health(), std::pair(50, 100));

    model.Properties()[ActorPropertyType::EnergyMaxValue].AddModifier(std::make_shared<ActorPropertyModifier>(5, nullptr));
    auto& energy = *model.Attributes().GetAttribute<WeakLimitedIntValueAttribute>(ActorAttributeType::Energy);
    // Energy, unlike health, keeps its number when the maximum rises from 10 to 15.
    EXPECT_EQ(energy.CurrentValue(), 12);
    EXPECT_EQ(energy.MaxValue(), 15);

    // A main player can't be made from empty containers, while an enemy can, and then has no
    // health to ask for.
    EXPECT_THROW(MainPlayerModel(1, "", {}, {}), std::out_of_range);
    EXPECT_FALSE(EnemyModelBase(2, "stone", {}, {}).Health());
}
