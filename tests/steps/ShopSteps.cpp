#include "engine/base/Text.h"
#include "engine/outside/StandIns.h"
#include "engine/script/Script.h"
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"

// Steps of scripts that buy, and that say what the market answers.
namespace debug {

// From a script's first line on, before the game has asked it anything.
static Routine SetMarket(ScriptWords words)
{
    using Outcome = PurchasesStandIn::Outcome;
    static const std::map<std::string_view, Outcome> outcomes{{"bought", Outcome::Bought}, {"refused", Outcome::Failed}, {"deferred", Outcome::Deferred}, {"never", Outcome::Never}};
    PurchasesStandIn& market = StandIns().purchases;
    market.isAvailable = words[0] != "none";
    if (auto outcome = outcomes.find(words[0]); outcome != outcomes.end())
        market.outcome = outcome->second;
    else if (market.isAvailable)
        throw std::invalid_argument("the market answers bought, refused, deferred or never; or there is none");
    market.delay = words.size() > 1 ? ScriptNumber(words[1]) : 0;
    co_return;
}

// What the last purchase for money has come to.
static std::string answer;
static Mortal buyer;
static Routine Pay(ScriptWords words)
{
    const shop::Goods* goods = The<shop::Store>().PurchasesReal().Get(words[0]);
    if (!goods)
        throw std::invalid_argument(Format("\"{0}\" isn't sold for money", words[0]));
    answer = "nothing yet";
    The<shop::Store>().Market().Buy(*goods, {&buyer, [](const shop::Goods&, shop::Response response) { answer = NameOf(response); }});
    co_return;
}
static Routine ExpectAnswer(ScriptWords words)
{
    if (answer != words[0])
        throw std::runtime_error("it is " + answer);
    co_return;
}
static Routine BuyForCoins(ScriptWords words)
{
    if (!The<shop::Store>().Merchant().Buy(words[0]))
        throw std::runtime_error(Format("{0} coins are too few", The<shop::Store>().MoneyCount()));
    co_return;
}
static Routine GiveCoins(ScriptWords words)
{
    The<shop::Store>().GiveCurrency("script", words[0], int(ScriptNumber(words[0])));
    co_return;
}

// As if some had come up already: nothing does by itself on arriving at a place, and for half an hour not on the map either. After btnStart can be seen.
static Routine RestOffers(ScriptWords)
{
    The<save::PlayerDataDb>().SetDateTime(shop::OM::LAST_OFFER, DeviceTime());
    The<save::PlayerDataDb>().SetBool(save::PP::FIRST_OFFERS_SHOW, true);
    co_return;
}

static const bool added = (AddScriptStep("market ANSWER [SECONDS]", SetMarket), AddScriptStep("pay PACK", Pay), AddScriptStep("answer NAME", ExpectAnswer),
    AddScriptStep("buy PACK", BuyForCoins), AddScriptStep("coins COUNT", GiveCoins), AddScriptStep("no-offers", RestOffers), true);

}
