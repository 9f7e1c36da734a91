#pragma once
#include "engine/outside/Outside.h"
#include "engine/web/Request.h"

// What stands in for the outside services on a desktop. Each notes its calls in the journal and answers as it is told to.
namespace engine {

// One JSON line a call, such as {"service": "analytics", "call": "SendEvent", "name": "game_start"}. Begins anew with each
// run; an empty path ends it. Until this is called there is none.
void SetOutsideJournal(const std::string& path);

struct StandIn : Mortal
{
    explicit StandIn(const char* service) : service(service) {}
    const char* service;
    float delay = 0;                // seconds until it answers; below 0: never
};

struct CloudStandIn : StandIn, ICloud
{
    CloudStandIn() : StandIn("cloud") {}
    bool isAvailable = true;
    // The web address or file of a JSON object with a member a key. Empty: offline.
    std::string document;
    float timeout = 10;             // seconds that it may take

    void Start(Handler<bool> then) override;
    void SetDefaults(std::map<std::string, std::string> defaults, Handler<> then) override;
    void Fetch(Handler<bool> then) override;
    std::string Value(const std::string& key) const override;

private:
    void Take(const WebAnswer& answer);

    std::map<std::string, std::string> defaults, values;
    Handler<bool> onFetched;
};

struct AnalyticsStandIn : StandIn, ICloudAnalytics
{
    AnalyticsStandIn() : StandIn("analytics") {}
    void SendEvent(const std::string& name, const std::vector<std::pair<std::string, std::string>>& parameters) override;
    void SetProperty(const std::string& name, const std::string& value) override;
};

struct ProfilesStandIn : StandIn, IProfileAnalytics
{
    ProfilesStandIn() : StandIn("profiles") {}
    std::string deviceId = "desktop";

    void Start(const Settings& settings) override;
    void AskDeviceId(Handler<const std::string&> then) override;
    void SendEvent(const std::string& name, const std::string& details) override;
    void SetAttribute(const std::string& name, const Value& value) override;
    void AddToCounter(const std::string& name, int amount) override;
};

struct CrashReportsStandIn : StandIn, ICrashReports
{
    CrashReportsStandIn() : StandIn("crash reports") {}
    void SetEnabled(bool value) override;
    void SetKey(const std::string& key, const std::string& value) override;
    void SetUser(const std::string& id) override;
};

struct AttributionStandIn : StandIn, IAttribution
{
    AttributionStandIn() : StandIn("attribution") {}
    void Start(const Settings& settings) override;
};

struct AdvertisingStandIn : StandIn, IAdvertising
{
    AdvertisingStandIn() : StandIn("advertising") {}
    bool loads = true, shows = true, rewards = true;

    void Start(Handler<> then) override;
    void Load(AdFormat format) override;
    bool IsReady(AdFormat format) const override { return ready[int(format)]; }
    void Show(AdFormat format) override;
    void ShowDebugger() override;
    std::optional<bool> Consent() const override;
    void SetConsent(bool value) override;
    void SetDoNotSell(bool value) override;

private:
    bool ready[2]{};
};

// The player's answer, and what the advertisements know of it, stand in "consent.json" in the data folder: they outlast the game.
struct ConsentFormsStandIn : StandIn, IConsentForms
{
    ConsentFormsStandIn() : StandIn("consent forms") {}
    Status status = Status::NotRequired; // until the player has answered a form
    bool hasPrivacyOptions = false;
    bool agrees = true;             // what the player answers, as the advertisements hear it
    float reading = 0;              // seconds that he takes
    std::optional<ConsentFormError> error;

    void Update(bool underAge, Answer then) override;
    void ShowIfRequired(Answer then) override;
    void ShowPrivacyOptions(Answer then) override;
    Status ConsentStatus() const override;
    bool ArePrivacyOptionsRequired() const override { return hasPrivacyOptions; }
    bool IsFormShown() const override { return isShown; }
    void Reset() override;

private:
    void ShowForm(bool isNeeded, Answer then);
    bool isShown = false;
};

// What was paid and what is owned stands in "purchases.json" in the data folder. So a purchase whose answer came too late, or that nobody has
// confirmed, is told of after the next start.
struct PurchasesStandIn : StandIn, IPurchases
{
    enum class Outcome { Bought, Failed, Deferred, Never };
    PurchasesStandIn() : StandIn("purchases") {}
    bool isAvailable = true;
    Outcome outcome = Outcome::Bought;  // Never: no answer comes, and nothing is paid

    void Start(std::vector<Product> products, Handler<bool> then) override;
    const Product* Find(const std::string& id) const override;
    void Buy(const std::string& id) override;
    void Confirm(const Product& product) override;
    void Restore(Handler<bool> then) override;

private:
    void TellOfPaid();

    mutable std::vector<Product> products;
};

struct NotificationsStandIn : StandIn, INotifications
{
    struct Notice { std::string title, message; int64_t seconds = 0; };
    NotificationsStandIn() : StandIn("notifications") {}
    bool isAllowed = true;
    std::map<int, Notice> waiting;
    std::optional<int> openedBy;

    void AskPermission(Handler<bool> then) override;
    void Schedule(int id, const std::string& title, const std::string& message, int64_t seconds) override;
    void Cancel(int id) override;
    void CancelAll() override;
    std::optional<int> OpenedBy() const override { return openedBy; }
};

struct SignInStandIn : StandIn, IGameSignIn
{
    SignInStandIn() : StandIn("sign-in") {}
    bool signsIn = true;
    void SignIn(Handler<bool> then) override;
};

struct DevicePreferencesStandIn : StandIn, IDevicePreferences
{
    DevicePreferencesStandIn() : StandIn("preferences") {}
    std::map<std::string, int> numbers;
    std::map<std::string, std::string> texts;

    int GetInt(const std::string& key) const override { return numbers.contains(key) ? numbers.at(key) : 0; }
    std::string GetString(const std::string& key) const override { return texts.contains(key) ? texts.at(key) : ""; }
    void SetInt(const std::string& key, int value) override;
    void SetString(const std::string& key, const std::string& value) override;
};

struct AllStandIns
{
    CloudStandIn cloud;
    AnalyticsStandIn analytics;
    ProfilesStandIn profiles;
    CrashReportsStandIn crashReports;
    AttributionStandIn attribution;
    AdvertisingStandIn advertising;
    ConsentFormsStandIn consentForms;
    PurchasesStandIn purchases;
    NotificationsStandIn notifications;
    SignInStandIn signIn;
    DevicePreferencesStandIn preferences;
};
// To tell them what to answer: StandIns().advertising.loads = false.
AllStandIns& StandIns();

}
