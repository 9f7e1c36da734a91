/*
 * Tests when the shop's offers appear, how long they last, and which price tier a player belongs
 * to. Triggers such as WriteDeathTrigger note what has happened, FindOffer picks an offer for a
 * place, and StartOffer makes it active. Time is moved in two ways: Return restarts the game after
 * some hours, and Wait sets the clock while it runs. The state of an offer is stored with the
 * player's data, so it must outlast a restart but not a new game.
 */
#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/shop/Offers.h"
#include "tests/game/shop/Purse.h"

namespace shop {

class OffersTest : public Purse
{
protected:
    static constexpr const char* Food = "offer.food";
    static Ref<BaseOffer> Offer(std::string_view uid)
    {
        for (const Ref<BaseOffer>& offer : Offers().OfferList())
            if (offer->uid == uid)
                return offer;
        return nullptr;
    }
    // The uid must be one from the list. For an unknown one Offer gives null, and a search that
    // finds nothing would look like a success.
    static bool IsFound(std::string_view uid) { return Offers().FindOffer({uid}) == Offer(uid); }
    // So many hours pass while the game is closed; with Wait, while it runs.
    void Return(double hours) { Continue(float(hours * 3600)); }
    static void Wait(double hours) { SetDeviceTime(DeviceTime() + TimeSpan::FromHours(hours)); }
};

TEST_F(OffersTest, OneStartsSellsOutRestsAndComesAgain)
{
    EXPECT_FALSE(IsFound(Food));
    Offers().WriteWantTrigger();
    EXPECT_TRUE(IsFound(Food));
    int started = 0;
    Offers().OnOfferActivate.Add({&caller, [&] { started++; }});
    Offers().StartOffer(Food);
    EXPECT_EQ(started, 1);
    EXPECT_EQ(Offers().GetActiveOffers(), std::vector{Offer(Food)});
    // The player's death would call for offer.police, but the running offer is still returned in
    // its place.
    Offers().WriteDeathTrigger();
    EXPECT_EQ(Offers().FindOffer({"offer.police"}), Offer(Food)) << "for half an hour there is no other one";

    Return(5);
    EXPECT_TRUE(Offers().IsOfferActive(Food)) << "it goes on after a restart";
    // Five hours later the half hour is over, and the death is recent enough to count.
    EXPECT_TRUE(IsFound("offer.police"));
    Pass(0.1, 0.02f);
    Buy(Offer(Food)->GetPurchase()->realPurchase.c_str());
    EXPECT_FALSE(Offers().IsOfferActive(Food));
    Offers().WriteWantTrigger();
    EXPECT_FALSE(IsFound(Food)) << "it is sold out";

    // With the 5 hours before, 25 have passed since the start. The timer has run out, but the
    // trigger alone doesn't bring the offer back. After 48 more it does.
    Return(20);
    EXPECT_FALSE(Offers().IsOfferActive(Food));
    EXPECT_FALSE(Offer(Food)->Timer());
    Offers().WriteWantTrigger();
    EXPECT_FALSE(IsFound(Food)) << "it rests";
    Return(48);
    Offers().WriteWantTrigger();
    EXPECT_TRUE(IsFound(Food));
    EXPECT_FALSE(Offers().StartOffer("offer.nothing"));
}

TEST_F(OffersTest, TheDailyGiftOpensByItselfOnceItCanBeFetched)
{
    Data().SetInt(save::PP::RUN_COUNT, 2);
    Data().SetBool(save::PP::FIRST_OFFERS_SHOW, false);
    // Without a provider there is no time to trust, so the calendar isn't ready. It becomes so
    // when the new provider has been synchronised.
    The<core::TimeManager>().SetProvider(nullptr);
    EXPECT_FALSE(Offers().IsCalendarReady());
    The<core::TimeManager>().SetProvider(std::make_unique<core::MockTimeProvider>());
    The<core::TimeManager>().Sync();
    EXPECT_TRUE(Offers().IsCalendarReady());
}

TEST_F(OffersTest, EachWaitsForItsMoment)
{
    for (const Ref<BaseOffer>& offer : Offers().OfferList())
        EXPECT_FALSE(offer->IsTriggered()) << offer->uid;

    Data().SetInt(PP::RUN_COUNT, 2);
    EXPECT_TRUE(IsFound("offer.started"));
    EXPECT_TRUE(IsFound("offer.money"));
    Buy("first-roof");
    EXPECT_FALSE(IsFound("offer.started")) << "the player has that pack";

    // The amounts add up over a sliding span of time: 60 + 39 = 99 isn't enough, and 1 more makes
    // 100. After 20 + 5 = 25 hours the first 60 no longer count, which leaves 40.
    Offers().WriteCraftTrigger(60);
    Wait(20);
    Offers().WriteCraftTrigger(39);
    EXPECT_FALSE(IsFound("offer.resources"));
    Offers().WriteCraftTrigger(1);
    EXPECT_TRUE(IsFound("offer.resources"));
    Wait(5);
    EXPECT_FALSE(IsFound("offer.resources")) << "the first 60 are too long ago";

    player::Equipment& worn = Player().Inventory().Equipment();
    worn.ContainerModel::InstantiateItem(int(player::EquipmentSlot::Body), *Items().Items().at(40220), 1, 1);
    EXPECT_FALSE(IsFound("offer.armor"));
    // Wearing armour isn't enough; it has to be nearly worn out.
    worn[player::EquipmentSlot::Body]->SetDurability(1);
    EXPECT_TRUE(IsFound("offer.armor"));

    Offers().WriteDeathTrigger();
    // After 47 hours the death still counts, after 49 it doesn't.
    Wait(47);
    EXPECT_TRUE(IsFound("offer.police"));
    Wait(2);
    EXPECT_FALSE(IsFound("offer.police"));
}

// The more somebody has paid of late, the higher the tier.
TEST_F(OffersTest, TiersRiseAtOnceAndFallByOneAWeek)
{
    EXPECT_EQ(Offers().GetTier(), ClientTier::NonPayers);
    // A payment of 9.99 raises the tier to Whale at once, and the smaller one after it doesn't
    // lower it.
    for (auto [price, tier] : {std::pair{0.99, ClientTier::Plankton}, {9.99, ClientTier::Whale}, {1.99, ClientTier::Whale}})
    {
        Offers().WritePurchaseTrigger("anything", price);
        EXPECT_EQ(Offers().GetTier(), tier) << price;
    }
    // Eight days hold one whole week, so the tier falls by one step, from Whale to Dolphin. Asking
    // again must not take another step.
    Wait(8 * 24);
    EXPECT_EQ(Offers().GetTier(), ClientTier::Dolphin);
    EXPECT_EQ(Offers().GetTier(), ClientTier::Dolphin) << "asking doesn't count";

    // Only whole weeks count. The tier can fall below that of the latest payment.
    for (auto [weeks, tier] : {std::pair{0, ClientTier::Whale}, {3, ClientTier::Sprat}, {5, ClientTier::Plankton}})
    {
        Data().SetObject(OM::PURCHASE_LIST, std::vector<PurchaseHistory>{{DeviceTime().Ticks(), 1.99}});
        Data().SetInt(OM::SAVED_SEGMENT, int(ClientTier::Whale));
        // The extra hour puts the time just past the week's end. For 3 weeks that is 505 hours,
        // and the tier falls three steps to Sprat, although the payment of 1.99 has only just been
        // made.
        Data().SetDateTime(OM::SAVED_SEGMENT_TIME, DeviceTime() - TimeSpan::FromHours(weeks * 168 + 1));
        EXPECT_EQ(Offers().GetTier(), tier) << weeks;
    }
}

TEST_F(OffersTest, TheSaleOfCoinsCountsAlthoughTheTierRises)
{
    Data().SetInt(PP::RUN_COUNT, 2);
    Offers().StartOffer("offer.money");
    // The name is copied, because the purchase raises the tier and the offer then points to
    // another pack. The sale must still be credited to the offer, which therefore ends.
    std::string pack = Offer("offer.money")->GetPurchase()->realPurchase;
    Buy(pack.c_str());
    EXPECT_NE(Offer("offer.money")->GetPurchase()->realPurchase, pack);
    EXPECT_FALSE(Offers().IsOfferActive("offer.money"));
    // Whatever tier a player gets to, the offer needs a pack for it.
    for (auto [name, tier] : EnumNames<ClientTier>())
        EXPECT_TRUE(dynamic_cast<MoneyOffer&>(*Offer("offer.money")).Purchases[std::string(name)]) << name;
}

TEST_F(OffersTest, ANewGameKnowsNothingOfTheOldOnesOffers)
{
    Offers().StartOffer(Food);
    Buy(Offer(Food)->GetPurchase()->realPurchase.c_str());
    EXPECT_EQ(Offer(Food)->Save().buyCount, 1);
    // The rows are deleted beneath the running game, and the offers in memory are the same ones as
    // before. After Clear they must read their state anew and not go on with the old count and end
    // time.
    Save().ExecuteCommandImmediate("DELETE FROM Player WHERE Key LIKE 'offer%'");
    Data().Clear();
    EXPECT_EQ(Offer(Food)->Save().buyCount, 0);
    EXPECT_EQ(Offer(Food)->EndTime(), DateTime());
}

}
