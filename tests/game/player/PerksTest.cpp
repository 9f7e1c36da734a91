/*
 * Follows perks and new recipes through activation, offers, resets and restarts. Each test changes
 * the running player, compares the result in memory with the rows in the save, and often calls
 * Continue to see whether the loaded player is the same. Continue makes a new player, so
 * containers must be fetched again afterwards, which the small helpers do on each call.
 */
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "tests/game/player/Life.h"

namespace player {

class PerksTest : public Life
{
protected:
    PerquisiteContainer& Perks() { return Player().Perquisites(); }
    LimitedIntValueAttribute& Points() { return Perks().PerquisitePointsAttribute(); }
    static std::string Ids(const PerquisiteContainer::Perquisites& perks)
    {
        std::string ids;
        for (const auto& perk : perks)
            ids += ToText(perk->GetId()) + " ";
        return ids;
    }
    // Gives the same text as Ids, with a space after each id, so both can be compared directly.
    // Without rows GROUP_CONCAT gives NULL, which becomes an empty text. Saved writes waiting
    // changes first.
    std::string Rows(bool offered) { return Saved<std::string>(Format("SELECT IFNULL(GROUP_CONCAT(PerquisiteId, ' ') || ' ', '') FROM Perquisites WHERE IsOffer = {0}", int(offered))); }
    // Reads the player's property that the perk acts on, not a number of the perk itself, so it
    // shows whether the effect has really arrived.
    float Value(const Perquisite& perk) { return Player().Properties()[perk.GetPropertyType()].GetValue(); }
    // Sets both the points left to spend and the total, which is what Reset restores.
    void Earn(int points) { Points().SetValues(points, points); }
    std::shared_ptr<Perquisite> FirstRank() { return Perks().GetInactivePerquisites()[0]; }
};

TEST_F(PerksTest, RanksReplaceEachOtherAndAllPointsComeBack)
{
    Player().LevelAttribute().SetCurrentValue(30);
    Earn(3);
    std::shared_ptr<Perquisite> first = FirstRank();
    float before = Value(*first);
    size_t perks = Perks().GetInactivePerquisites().size();
    // Takes away earlier messages, so that the one found below comes from the activation.
    Told();
    Perks().ActivatePerquisite(first);
    EXPECT_NE(Told().find("skill_activate"), std::string::npos);
    std::shared_ptr<Perquisite> second = first->CreateNextRankPerquisite();
    Perks().ActivatePerquisite(second);
    EXPECT_EQ(Ids(Perks().GetActivePerquisites()), Ids({second}));
    EXPECT_EQ(Rows(false), Ids({second}));
    // One fewer than at the start, not two: both ranks together take up a single place.
    EXPECT_EQ(Perks().GetInactivePerquisites().size(), perks - 1);
    // Each rank costs a point, and replacing the first gives none back: 3 - 1 - 1 = 1.
    EXPECT_EQ(Points().CurrentValue(), 1);
    float after = Value(*second);
    EXPECT_NE(after, before);

    Continue();
    EXPECT_EQ(Ids(Perks().GetActivePerquisites()), Ids({std::make_shared<Perquisite>(Perks().GetActivePerquisites()[0]->GetModel())}));
    EXPECT_EQ(Value(*Perks().GetActivePerquisites()[0]), after);
    EXPECT_EQ(Points().MaxValue(), 3);

    // Returns the points of both ranks, although only the second was still active: from 1 back to
    // 3.
    Perks().Reset();
    EXPECT_EQ(Points().CurrentValue(), 3);
    EXPECT_EQ(Value(*FirstRank()), before);
    EXPECT_EQ(Rows(false), "");
    EXPECT_EQ(Perks().GetInactivePerquisites().size(), perks);
}

TEST_F(PerksTest, AnOfferLastsUntilOneIsTakenAndNobodyTakesARankTwice)
{
    Earn(5);
    Player().LevelAttribute().SetCurrentValue(9);
    Perks().ActivatePerquisite(FirstRank());
    std::string offered = Ids(Perks().OfferPerquisites(3, 1));
    EXPECT_EQ(std::ranges::count(offered, ' '), 3);
    // An id has six digits here, so seven characters are the first id and its space.
    EXPECT_EQ(offered.substr(0, 7), ToText(Perks().GetActivePerquisites()[0]->GetNetxRankId()) + " ") << "a next rank comes first";
    EXPECT_EQ(Rows(true), offered);

    Continue();
    ASSERT_EQ(Ids(Perks().GetOfferedPerquisites()), offered);
    // The third offer, as the first is the next rank of a perk that is already active.
    std::shared_ptr<Perquisite> chosen = Perks().GetOfferedPerquisites()[2];
    Perks().ActivatePerquisite(chosen);
    // Taking one perk ends the whole offer, including the two that weren't chosen.
    EXPECT_EQ(Rows(true), "");
    EXPECT_TRUE(std::ranges::none_of(Perks().GetInactivePerquisites(), [&](const auto& perk) { return perk->GetId() == chosen->GetId(); }));
    // Asks for far more than the three above and repeats it, so that an active perk would hardly
    // slip through by chance.
    for (int i = 0; i < 5; i++)
        for (const auto& perk : Perks().OfferPerquisites(100, 0))
            EXPECT_TRUE(std::ranges::none_of(Perks().GetActivePerquisites(), [&](const auto& active) { return active->GetId() == perk->GetId(); }));
}

TEST_F(PerksTest, ANextRankIsOnOfferEachTime)
{
    Earn(5);
    Player().LevelAttribute().SetCurrentValue(60);
    Perks().ActivatePerquisite(FirstRank());
    const int next = Perks().GetActivePerquisites()[0]->GetNetxRankId();
    // Offers are drawn anew each time and nothing is activated in between, so the next rank must
    // come first in all 20.
    for (int i = 0; i < 20; i++)
        EXPECT_EQ(Perks().OfferPerquisites(3, 1)[0]->GetId(), next);
}

TEST_F(PerksTest, PerksThatAreGoneStayInTheSave)
{
    // Stands for a perk that the game no longer knows. Loading must log it once and skip it.
    Save().ExecuteCommandImmediate("INSERT INTO Perquisites (PerquisiteId, IsOffer) VALUES (5, 0)");
    LogCapture errors;
    Continue();
    EXPECT_TRUE(Perks().GetActivePerquisites().empty());
    EXPECT_EQ(errors.Lines().size(), 1);
    Earn(1);
    Perks().ActivatePerquisite(FirstRank());
    // Removes the row of the perk just taken, but must leave the unknown 5 alone.
    Perks().Reset();
    EXPECT_EQ(Rows(false), "5 ");
}

// ---------------------------------------------------------------- new recipes

using NewBlueprintTest = Life;
using config::BlueprintTypes;

TEST_F(NewBlueprintTest, RecipesAreNewUntilTheyAreLookedAt)
{
    NewBlueprintInspector& fresh = Player().NewBlueprintInspector();
    std::string told;
    // Declared after the text it writes to, so it is destroyed before it.
    Mortal me;
    fresh.OnNewBlueprintCountChangedEvent.Add({&me, [&](BlueprintTypes type, int count) { told += Format("{0} {1} ", type, count); }});
    fresh.AddBlueprintsByLevel(3, true, 0);
    int count = fresh.GetNewBlueprintsCount(BlueprintTypes::Craft);
    // Compares the messages and empties the text in one step, so the next check sees only what
    // comes later. One message per type is expected, however many recipes were added.
    EXPECT_EQ(std::exchange(told, ""), Format("Craft {0} Build {1} ", count, fresh.GetNewBlueprintsCount(BlueprintTypes::Build)));
    constexpr int Plank = 102050;
    EXPECT_TRUE(fresh.HasId(Plank, BlueprintTypes::Craft));
    EXPECT_TRUE(fresh.HasFilterCraft(config::ElementTypes::Resource, BlueprintTypes::Craft, config::CraftPlaceTypes::Backpack));
    EXPECT_TRUE(fresh.HasFilterCraft(config::ElementTypes::Resource, BlueprintTypes::Craft, config::CraftPlaceTypes::WoodBench));
    EXPECT_FALSE(fresh.HasFilterCraft(config::ElementTypes::Resource, BlueprintTypes::Craft, config::CraftPlaceTypes::Furnace));
    EXPECT_TRUE(fresh.HasFilterBuild(config::FilterTypes::Machine, BlueprintTypes::Build));
    EXPECT_FALSE(fresh.HasFilterBuild(config::FilterTypes::Unique, BlueprintTypes::Build));

    fresh.AddBlueprintsByLevel(1000, false, 0);
    EXPECT_EQ(told, "");
    fresh.RemoveId(Plank);
    // The second removal finds nothing and must stay silent, so the text below holds one message,
    // not two.
    fresh.RemoveId(Plank);
    EXPECT_EQ(told, Format("Craft {0} ", count - 1));

    Save().OnLateUpdate();
    // Adds an unknown recipe 5 to the unseen ones in the save; the count after the restart must
    // not include it.
    Save().ExecuteCommandImmediate("INSERT INTO Entitys VALUES (999, 'PLR', 'itemUnseenBpId', '5')");
    Continue();
    // Asks the player again, since the reference above belongs to the game that Continue has
    // ended.
    EXPECT_EQ(Player().NewBlueprintInspector().GetNewBlueprintsCount(BlueprintTypes::Craft), count - 1);
    EXPECT_FALSE(Player().NewBlueprintInspector().HasId(Plank, BlueprintTypes::Craft));
}

}
