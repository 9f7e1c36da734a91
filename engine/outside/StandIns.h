#pragma once
#include "engine/outside/Outside.h"
#include "engine/web/Request.h"

// Replacements for the outside services on a desktop, and in tests. Each writes its calls to a journal, and answers as its fields say:
//     StandIns().advertising.loads = false;
namespace engine {

// Starts the journal, a file with one line for each call, such as {"service": "analytics", "call": "SendEvent", "name": "game_start"}. An older file is
// replaced. An empty path ends the journal.
void SetOutsideJournal(const std::string& path);

struct StandIn : Mortal
{
    explicit StandIn(const char* service) : service(service) {}
    const char* service;
    float delay = 0;                // seconds until it calls back; below 0: never
};

struct CloudStandIn : StandIn, ICloud
{
    CloudStandIn() : StandIn("cloud") {}
    bool isAvailable = true;
    // The web address or path of a JSON file with the values: { "key": "value", … }. Empty: there is no connection.
    std::string document;
    float timeout = 10;             // seconds until Fetch gives up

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

// Keeps the player's answer, and what the advertisements were told of it, in "consent.json" in the data folder.
struct ConsentFormsStandIn : StandIn, IConsentForms
{
    ConsentFormsStandIn() : StandIn("consent forms") {}
    Status status = Status::NotRequired; // before the player has answered a form
    bool hasPrivacyOptions = false;
    bool agrees = true;             // the player's answer to forms
    float reading = 0;              // seconds until he answers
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

// Keeps owned products and unconfirmed purchases in "purchases.json" in the data folder, so that the latter are reported again after
// the next start.
struct PurchasesStandIn : StandIn, IPurchases
{
    enum class Outcome { Bought, Failed, Deferred, Never };
    PurchasesStandIn() : StandIn("purchases") {}
    bool isAvailable = true;
    Outcome outcome = Outcome::Bought;  // Never: there is no answer, and nothing is paid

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
// All stand-ins, to change their answers.
AllStandIns& StandIns();

}
