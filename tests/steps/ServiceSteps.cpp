#include "engine/base/Text.h"
#include "engine/outside/StandIns.h"
#include "engine/script/Script.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/services/consent/ConsentManager.h"
#include "game/shop/Store.h"

// "service market refused" sets what a service outside the game answers from now on.
namespace debug {

// A time server that never answers.
class NoTimeProvider : public core::ITimeProvider
{
public:
    void Init(const std::string&, bool) override {}
    // Reports the failure within the call itself, so nobody has to wait for a timeout.
    void SyncTime(Handler<DateTime>, Handler<> onSyncError) override { onSyncError(); }
    DateTime LastSyncTime() const override { return {}; }
};
// Each manager owns a provider of its own. Sync comes after SetProvider, so that the new one is
// asked.
template<class Provider> static void SetNetwork()
{
    The<core::TimeManager>().SetProvider(std::make_unique<Provider>());
    The<core::TimeManager>().Sync();
    The<core::ConnectionManager>().SetProvider(std::make_unique<Provider>());
}
static void SetMarket(bool isAvailable, PurchasesStandIn::Outcome outcome)
{
    StandIns().purchases.isAvailable = isAvailable;
    StandIns().purchases.outcome = outcome;
}
static void SetVideos(bool load, bool reward)
{
    StandIns().advertising.loads = load;
    StandIns().advertising.rewards = reward;
}

using Outcome = PurchasesStandIn::Outcome;
struct Answer { std::string_view service, answer; void (*set)(); };
static constexpr Answer Answers[] = {
    {"market", "bought", [] { SetMarket(true, Outcome::Bought); }},
    {"market", "refused", [] { SetMarket(true, Outcome::Failed); }},
    {"market", "deferred", [] { SetMarket(true, Outcome::Deferred); }},
    {"market", "never", [] { SetMarket(true, Outcome::Never); }},
    {"market", "none", [] { SetMarket(false, Outcome::Failed); }},
    {"network", "on", SetNetwork<core::MockTimeProvider>},   // the server tells the device's time
    {"network", "off", SetNetwork<NoTimeProvider>},
    {"videos", "watched", [] { SetVideos(true, true); }},
    {"videos", "closed", [] { SetVideos(true, false); }},
    {"videos", "missing", [] { SetVideos(false, false); }},
    {"country", "BR", [] { The<services::ConsentManager>().SetLocation({"BR", ""}); }},
    {"testers", "allowed", [] { The<config::RemoteConfig>().CheatPanel.Set("true", {}); }}}; // windows that open from now on have the testers' button

static Routine SetService(ScriptWords words)
{
    // Both words must fit, as one service has several rows. Unknown words throw before the wait
    // below, so a misspelt line fails at once.
    const auto answer = std::ranges::find_if(Answers, [&](const Answer& each) { return each.service == words[0] && each.answer == words[1]; });
    if (answer == std::end(Answers))
    {
        std::string known;
        for (const Answer& each : Answers)
            known += Format("\n  {0} {1}", each.service, each.answer);
        throw std::invalid_argument("there is only" + known);
    }
    co_await Until([] { return bool(core::Dependency::Get<services::ConsentManager>()); }); // a script's first lines come before the game has asked anybody
    answer->set();
    // Set anew by each market line: after "service market bought 3", a plain "service market
    // refused" brings the delay back to 0.
    if (words[0] == "market")
        StandIns().purchases.delay = words.size() > 2 ? ScriptNumber(words[2]) : 0;
}
// Buys for real money again and again, while the script goes on.
static Routine KeepBuying(ScriptWords words)
{
    struct Customer : Mortal
    {
        std::string goods;
        float pause = 0;
        void Buy()
        {
            if (const Ref<shop::Store> store = core::Dependency::Get<shop::Store>())
                store->Market().Buy(*store->PurchasesReal().Get(goods), {});
            // Set even if there was no store yet, so buying begins once there is one. Unscaled,
            // the pause doesn't depend on the game's pace.
            After(pause, this, &Customer::Buy).SetUnscaled();
        }
    };
    // Static, because the timer calls it after this routine has ended. A later "buy" changes the
    // goods and pause of this same customer.
    static Customer customer;
    customer.goods = words[0];
    customer.pause = ScriptNumber(words[1]);
    customer.Buy();
    co_return;
}
// Expects a notice that the device will show later.
static Routine ExpectReminder(ScriptWords words)
{
    const auto& waiting = StandIns().notifications.waiting;
    const auto found = waiting.find(int(ScriptNumber(words[0])));
    // The text must match exactly; a missing number and a different text give different messages.
    if (found == waiting.end() || found->second.message != words[1])
        throw std::runtime_error(found == waiting.end() ? "there is none" : Format("it says \"{0}\"", found->second.message));
    co_return;
}

static const bool added = (AddScriptStep("service NAME ANSWER [SECONDS]", SetService), AddScriptStep("buy GOODS SECONDS", KeepBuying), AddScriptStep("reminder NUMBER TEXT", ExpectReminder), true);

}
