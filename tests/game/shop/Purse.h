#pragma once
#include "engine/outside/StandIns.h"
#include "game/core/Dependency.h"
#include "game/shop/OfferManager.h"
#include "game/shop/ShopCellSettings.h"
#include "game/shop/Store.h"
#include "tests/game/player/Life.h"

namespace shop {

// A player with a purse, and a market that answers at once unless a test says otherwise.
class Purse : public player::Life
{
protected:
    std::vector<Response> answers;
    Mortal caller;

    Purse() { hasPurse = true; }
    void SetUp() override
    {
        Forget();
        Life::SetUp();
        Pass(0.1, 0.02f);                                // until the market has started
    }
    void TearDown() override
    {
        Life::TearDown();
        Forget();
    }

    static Store& Shop() { return The<Store>(); }
    static OfferManager& Offers() { return The<OfferManager>(); }
    static PurchasesStandIn& Market() { return StandIns().purchases; }
    // Buys without waiting for the answer.
    void Pay(const char* uid)
    {
        Shop().Market().Buy(*Shop().PurchasesReal().Get(uid), {&caller, [this](const Goods&, Response response) { answers.push_back(response); }});
    }
    void Buy(const char* uid)
    {
        Pay(uid);
        Pass(0.1, 0.02f);
    }
    // Purchases that are paid, but that the game hasn't confirmed to the market.
    static std::string Pending() { return DataFolder().Has("purchases.json") ? DataFolder().Read("purchases.json") : ""; }

    using Things = std::map<int, int>;                   // the number of pieces, by id
    static Things Mail()
    {
        Things things;
        for (const player::ItemPtr& item : core::Game().Inventory->Mail().GetItems())
            things[item->ItemAsset().GetId()] += item->Amount();
        return things;
    }
    static void EmptyMail()
    {
        for (const player::ItemPtr& item : core::Game().Inventory->Mail().GetItems())
            item->SetAmount(0);
    }

private:
    static void Forget()
    {
        Market().outcome = PurchasesStandIn::Outcome::Bought;
        Market().isAvailable = true;
        Market().delay = 0;
    }
};

}
