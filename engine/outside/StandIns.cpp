#include "engine/outside/StandIns.h"
#include "engine/base/Guid.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/canvas/letters/Texts.h"
#include "engine/frame/Tween.h"
#include "engine/input/Device.h"
#include "engine/storage/Files.h"
#include "engine/web/Link.h"
#include <cstdio>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <sys/utsname.h>
#include <unistd.h>

namespace engine {

using nlohmann::json;

namespace {
struct Closer { void operator()(std::FILE* file) const { std::fclose(file); } };
// Null while there is no journal; Note then returns at once.
std::unique_ptr<std::FILE, Closer> journal;

// Add details to a line of the journal, given as names and values in turn.
void Add(std::string&) {}
// Takes one name and value off the front and calls itself with the rest, until the empty overload
// above ends the recursion.
template<class T, class... More> void Add(std::string& line, const char* name, const T& value, const More&... more)
{
    // The name is written unescaped, so it has to be a plain literal. The value is quoted and
    // escaped by the JSON library; `replace` substitutes invalid UTF-8, which would otherwise
    // throw.
    line += std::string(", \"") + name + "\": " + json(value).dump(-1, ' ', false, json::error_handler_t::replace);
    Add(line, more...);
}
// Details come in pairs: Note(*this, "Cancel", "id", 7) gives {"service": "notifications", "call":
// "Cancel", "id": 7}.
template<class... Details> void Note(const StandIn& who, const char* call, const Details&... details)
{
    if (!journal) return;
    std::string line = std::string("{\"service\": \"") + who.service + "\", \"call\": \"" + call + "\"";
    Add(line, details...);
    line += "}\n";
    std::fwrite(line.data(), 1, line.size(), journal.get());
    // Hands over each line at once, so that the journal can be read while the game runs and is
    // complete up to a crash.
    std::fflush(journal.get());
}

// Calls back after the stand-in's delay, as a real service does.
template<class F> void Later(StandIn& who, F answer)
{
    // Below 0 the answer is dropped together with everything it would have done, such as marking
    // an advertisement as ready. Unscaled, so that the game's time scale doesn't stretch the wait.
    if (who.delay >= 0) After(who.delay, Handler<>(&who, std::move(answer))).SetUnscaled();
}
// What a stand-in has written to its file in the data folder.
template<class Notes> Notes ReadNotes(const char* file)
{
    // A missing file is normal before the first write and gives empty notes without a message;
    // only an unreadable one is logged.
    if (!DataFolder().Has(file)) return {};
    if (auto notes = ReadJson<Notes>(DataFolder().Read(file))) return *notes;
    LogError(DataFolder().Of(file) + " can't be read");
    return {};
}
const char* NameOf(AdFormat format) { return format == AdFormat::Rewarded ? "rewarded" : "interstitial"; }
}

void SetOutsideJournal(const std::string& path)
{
    // Closes the former file first, as the new path may be the same one.
    journal.reset();
    if (path.empty()) return;
    std::error_code error;
    // An error here isn't looked at: if the folder is really missing, opening the file fails and
    // is logged below.
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    journal.reset(std::fopen(path.c_str(), "w"));
    if (!journal) LogError(path + " can't be written");
}

// ---- the cloud
void CloudStandIn::Start(Handler<bool> then)
{
    Note(*this, "Start");
    Later(*this, [this, then] { then(isAvailable); });
}
void CloudStandIn::SetDefaults(std::map<std::string, std::string> value, Handler<> then)
{
    Note(*this, "SetDefaults", "count", value.size());
    // Takes effect at once, not after the delay, and replaces the former defaults as a whole.
    defaults = std::move(value);
    Later(*this, [then] { then(); });
}
void CloudStandIn::Fetch(Handler<bool> then)
{
    Note(*this, "Fetch");
    if (document.empty()) return Later(*this, [then] { then(false); });
    onFetched = std::move(then);
    // Anything without "://" is taken for a path and turned into a link, so that both kinds go
    // through the same request.
    bool isAddress = document.find("://") != document.npos;
    Send({.url = isAddress ? document : FileLink(document), .timeout = timeout}, {this, &CloudStandIn::Take});
}
void CloudStandIn::Take(const WebAnswer& answer)
{
    // Without exceptions, a broken or empty text gives a discarded value, which is no object and
    // so counts as a failure.
    json found = json::parse(answer.body, nullptr, false);
    bool isFine = answer.result == WebResult::Success && found.is_object();
    if (isFine)
    {
        // Keys that the new document lacks fall back to their defaults again.
        values.clear();
        // Strings lose their quotes, other values become their JSON text: {"a": "x", "b": 5, "c":
        // true} gives "x", "5" and "true".
        for (auto& [key, value] : found.items()) values[key] = value.is_string() ? value.get<std::string>() : value.dump();
    }
    else LogWarning("the cloud's document can't be read: " + (answer.error.empty() ? "it is no JSON object" : answer.error));
    // The delay comes on top of the time that the request took. The callback is moved out right
    // now, which leaves onFetched empty for the next Fetch.
    Later(*this, [isFine, then = std::exchange(onFetched, {})] { then(isFine); });
}
std::string CloudStandIn::Value(const std::string& key) const
{
    // Fetched values win over defaults, even when they are empty texts.
    for (auto* known : {&values, &defaults})
        if (auto found = known->find(key); found != known->end()) return found->second;
    return "";
}

// ---- analytics
void AnalyticsStandIn::SendEvent(const std::string& name, const std::vector<std::pair<std::string, std::string>>& parameters)
{
    // The map makes the journal show an object with names; a list of pairs would become nested
    // arrays. It sorts by name and keeps the first of equal names.
    if (parameters.empty()) Note(*this, "SendEvent", "name", name);
    else Note(*this, "SendEvent", "name", name, "parameters", std::map<std::string, std::string>(parameters.begin(), parameters.end()));
}
void AnalyticsStandIn::SetProperty(const std::string& name, const std::string& value) { Note(*this, "SetProperty", "name", name, "value", value); }

void ProfilesStandIn::Start(const Settings& settings)
{
    Note(*this, "Start", "sessionTimeout", settings.sessionTimeout, "sends", settings.sends, "reportsCrashes", settings.reportsCrashes,
        "knowsPlace", settings.knowsPlace, "logs", settings.logs, "wasInstalledBefore", settings.wasInstalledBefore);
}
void ProfilesStandIn::AskDeviceId(Handler<const std::string&> then)
{
    Note(*this, "AskDeviceId");
    Later(*this, [this, then] { then(deviceId); });
}
// The details stay one text, so their JSON appears escaped inside a string.
void ProfilesStandIn::SendEvent(const std::string& name, const std::string& details) { Note(*this, "SendEvent", "name", name, "details", details); }
void ProfilesStandIn::SetAttribute(const std::string& name, const Value& value)
{
    json shown;
    // An attribute without a value stays null in the journal; the others keep their type, such as
    // true, 3 or "text".
    std::visit([&](const auto& held) { if constexpr (!std::is_same_v<decltype(held), const std::monostate&>) shown = held; }, value);
    Note(*this, "SetAttribute", "name", name, "value", shown);
}
void ProfilesStandIn::AddToCounter(const std::string& name, int amount) { Note(*this, "AddToCounter", "name", name, "amount", amount); }

void CrashReportsStandIn::SetEnabled(bool value) { Note(*this, "SetEnabled", "value", value); }
void CrashReportsStandIn::SetKey(const std::string& key, const std::string& value) { Note(*this, "SetKey", "key", key, "value", value); }
void CrashReportsStandIn::SetUser(const std::string& id) { Note(*this, "SetUser", "id", id); }
void AttributionStandIn::Start(const Settings& settings)
{
    Note(*this, "Start", "logsPurchases", settings.logsPurchases, "logsSubscriptions", settings.logsSubscriptions, "isSandbox", settings.isSandbox,
        "logsRevenue", settings.logsRevenue, "isDebug", settings.isDebug);
}

// ---- the saved answer to consent forms
namespace {
struct ConsentNotes
{
    std::optional<IConsentForms::Status> status;         // after a form was answered
    std::optional<bool> agrees;                          // what the advertisements were told
    bool operator==(const ConsentNotes&) const = default;
};
constexpr const char* consentNotes = "consent.json";

ConsentNotes ReadConsent() { return ReadNotes<ConsentNotes>(consentNotes); }
// Reads, changes and writes the whole file, so that a change of one field keeps the other. Equal
// notes aren't written again.
template<class F> void ChangeConsent(F change)
{
    ConsentNotes before = ReadConsent(), notes = before;
    change(notes);
    if (notes == before) return;
    try { DataFolder().Write(consentNotes, WriteJson(notes)); }
    catch (const FileError& error) { LogError(error.what()); } // then the player is asked again at the next start
}
}

// ---- advertising
void AdvertisingStandIn::Start(Handler<> then)
{
    Note(*this, "Start");
    Later(*this, [then] { then(); });
}
void AdvertisingStandIn::Load(AdFormat format)
{
    Note(*this, "Load", "format", NameOf(format));
    Later(*this, [this, format] {
        // Set before the event, so that a handler can already call Show. A failed load also takes
        // away an advertisement that was ready.
        ready[int(format)] = loads;
        (loads ? OnLoaded : OnLoadFailed).Raise(format);
    });
}
void AdvertisingStandIn::Show(AdFormat format)
{
    Note(*this, "Show", "format", NameOf(format));
    // Each load is good for one Show. The exchange stands on the left of && so that the
    // advertisement is used up even when `shows` is false.
    bool isShown = std::exchange(ready[int(format)], false) && shows;
    Later(*this, [this, format, isShown] {
        // A failure raises neither OnReward nor OnHidden. Otherwise the reward comes before
        // OnHidden.
        if (!isShown) return OnShowFailed.Raise(format);
        if (format == AdFormat::Rewarded && rewards) OnReward.Raise();
        OnHidden.Raise(format);
    });
}
void AdvertisingStandIn::ShowDebugger() { Note(*this, "ShowDebugger"); }
void AdvertisingStandIn::SetConsent(bool value)
{
    Note(*this, "SetConsent", "value", value);
    ChangeConsent([&](ConsentNotes& notes) { notes.agrees = value; });
}
std::optional<bool> AdvertisingStandIn::Consent() const { return ReadConsent().agrees; }
void AdvertisingStandIn::SetDoNotSell(bool value) { Note(*this, "SetDoNotSell", "value", value); }

// ---- consent
void ConsentFormsStandIn::ShowForm(bool isNeeded, Answer then)
{
    // Two waits follow each other: the delay until the service reacts, then `reading` while the
    // form is open. With an error set, no form opens, even if one is needed.
    Later(*this, [this, isNeeded, then] {
        // The pointer leads into the field `error`, so the receiver shouldn't keep it.
        if (error || !isNeeded) return then(error ? &*error : nullptr);
        isShown = true;
        After(reading, Handler<>(this, [this, then] {
            // All state is settled before the callback, which thus finds the form closed, the
            // status saved and the advertisements informed.
            isShown = false;
            ChangeConsent([](ConsentNotes& notes) { notes.status = Status::Obtained; });
            Outside().advertising->SetConsent(agrees);
            then(nullptr);
        })).SetUnscaled();
    });
}
// A saved status wins over the field, which counts only until a form was answered.
IConsentForms::Status ConsentFormsStandIn::ConsentStatus() const { return ReadConsent().status.value_or(status); }
void ConsentFormsStandIn::Update(bool underAge, Answer then)
{
    Note(*this, "Update", "underAge", underAge);
    // Opens no form; it only reports the error, if one is set.
    ShowForm(false, then);
}
void ConsentFormsStandIn::ShowIfRequired(Answer then)
{
    Note(*this, "ShowIfRequired");
    // Decided at the time of the call, not when the delay ends.
    ShowForm(ConsentStatus() == Status::Required, then);
}
void ConsentFormsStandIn::ShowPrivacyOptions(Answer then)
{
    Note(*this, "ShowPrivacyOptions");
    ShowForm(true, then);
}
void ConsentFormsStandIn::Reset()
{
    Note(*this, "Reset");
    // Saves Required instead of erasing the status, because without one the field would count
    // again, and that may say NotRequired. What the advertisements were told stays.
    ChangeConsent([](ConsentNotes& notes) { if (notes.status) notes.status = Status::Required; });
}

// ---- purchases
namespace {
// The receipt tells apart several purchases of the same product.
struct PaidPurchase { std::string id, receipt; };
struct PurchaseNotes
{
    std::vector<PaidPurchase> paid;                      // paid, but not confirmed yet
    std::vector<std::string> owned;
};
constexpr const char* purchaseNotes = "purchases.json";

PurchaseNotes ReadPurchases() { return ReadNotes<PurchaseNotes>(purchaseNotes); }
// Lets a FileError through to the caller.
void WritePurchases(const PurchaseNotes& notes) { DataFolder().Write(purchaseNotes, WriteJson(notes)); }
}
void PurchasesStandIn::Start(std::vector<Product> wanted, Handler<bool> then)
{
    Note(*this, "Start", "products", wanted.size());
    products = std::move(wanted);
    std::vector<std::string> owned = ReadPurchases().owned;
    for (Product& product : products)
    {
        product.title = product.description = product.id;
        product.currency = "USD";
        product.isOwned = std::find(owned.begin(), owned.end(), product.id) != owned.end();
        product.canBeBought = !product.isOwned;
    }
    // The callback comes first, so the game knows that the store works before earlier purchases
    // are reported.
    Later(*this, [this, then] {
        then(isAvailable);
        if (isAvailable) TellOfPaid();
    });
}
void PurchasesStandIn::TellOfPaid()
{
    // The list is read once and lives until the loop ends, so a handler may call Confirm, which
    // rewrites the file, without disturbing it.
    for (const PaidPurchase& purchase : ReadPurchases().paid)
    {
        const Product* known = Find(purchase.id);
        // A purchase is reported even if its product is no longer in the list; then only id and
        // receipt are filled in.
        Product product = known ? *known : Product{purchase.id};
        product.receipt = purchase.receipt;
        OnBought.Raise(product);
    }
}
const Product* PurchasesStandIn::Find(const std::string& id) const
{
    auto found = std::find_if(products.begin(), products.end(), [&](const Product& product) { return product.id == id; });
    if (found == products.end()) return nullptr;
    found->price = FormatShown("{0:f2} {1}", found->amount, ChosenLanguage() == "de" ? "€" : "$"); // each time, since the language may have changed
    // Points into the list, so it is valid until the next Start replaces that.
    return &*found;
}
void PurchasesStandIn::Buy(const std::string& id)
{
    Note(*this, "Buy", "id", id);
    const Product* known = Find(id);
    if (!known) return Later(*this, [this, id] { OnFailed.Raise(Product{id}, "unknown product"); });
    // A copy, since the list may be replaced before the answer comes.
    Product product = *known;
    switch (outcome)
    {
    case Outcome::Never: return;
    case Outcome::Failed: return Later(*this, [this, product] { OnFailed.Raise(product, "cancelled"); });
    case Outcome::Deferred: return Later(*this, [this, product] { OnDeferred.Raise(product); });
    case Outcome::Bought: break;
    }
    product.receipt = Guid::New().ToText();
    PurchaseNotes notes = ReadPurchases();
    notes.paid.push_back({id, product.receipt});
    try { WritePurchases(notes); }                       // from here on it is paid, even if the game ends now
    catch (const FileError& error) { return Later(*this, [this, product, why = std::string(error.what())] { OnFailed.Raise(product, why); }); }
    // With a delay below 0 the purchase stays paid but unreported, until a later Start with a
    // delay of 0 or more tells of it.
    Later(*this, [this, product] {
        // A Start in between may have reported it through TellOfPaid. Once confirmed, it is gone
        // from the file and isn't raised again.
        std::vector<PaidPurchase> open = ReadPurchases().paid; // it may have been reported and confirmed meanwhile
        if (std::any_of(open.begin(), open.end(), [&](const PaidPurchase& purchase) { return purchase.receipt == product.receipt; })) OnBought.Raise(product);
    });
}
void PurchasesStandIn::Confirm(const Product& bought)
{
    Note(*this, "Confirm", "id", bought.id, "receipt", bought.receipt);
    PurchaseNotes notes = ReadPurchases();
    // Compares receipts, not ids, so other open purchases of the same product stay.
    std::erase_if(notes.paid, [&](const PaidPurchase& purchase) { return purchase.receipt == bought.receipt; });
    // The kind comes from the list, not from the argument. Consumables never become owned and can
    // be bought again.
    for (Product& product : products)
        if (product.id == bought.id && product.kind != Product::Kind::Consumable)
        {
            product.isOwned = true, product.canBeBought = false;
            notes.owned.push_back(product.id);
        }
    WritePurchases(notes);
}
void PurchasesStandIn::Restore(Handler<bool> then)
{
    Note(*this, "Restore");
    // Raises no OnBought: Start has already marked the owned products.
    Later(*this, [this, then] { then(isAvailable); });
}

// ---- notifications, sign-in
void NotificationsStandIn::AskPermission(Handler<bool> then)
{
    Note(*this, "AskPermission");
    Later(*this, [this, then] { then(isAllowed); });
}
void NotificationsStandIn::Schedule(int id, const std::string& title, const std::string& message, int64_t seconds)
{
    Note(*this, "Schedule", "id", id, "title", title, "message", message, "seconds", seconds);
    // A message with the same id is replaced. The seconds are kept as given, for tests to look at.
    waiting[id] = {title, message, seconds};
}
void NotificationsStandIn::Cancel(int id)
{
    Note(*this, "Cancel", "id", id);
    waiting.erase(id);
}
void NotificationsStandIn::CancelAll()
{
    Note(*this, "CancelAll");
    waiting.clear();
}
void SignInStandIn::SignIn(Handler<bool> then)
{
    Note(*this, "SignIn");
    Later(*this, [this, then] { then(signsIn); });
}

void DevicePreferencesStandIn::SetInt(const std::string& key, int value)
{
    Note(*this, "SetInt", "key", key, "value", value);
    // Kept apart from the texts, so one key can have both a number and a text. Neither outlasts
    // the program.
    numbers[key] = value;
}
void DevicePreferencesStandIn::SetString(const std::string& key, const std::string& value)
{
    Note(*this, "SetString", "key", key, "value", value);
    texts[key] = value;
}

AllStandIns& StandIns()
{
    // Made at the first call and the same for all callers, so changed fields affect the objects
    // that Outside points to.
    static AllStandIns all;
    return all;
}
// Facts about this computer. It has OpenGL ES 3.0, which the picture needs.
static DeviceFacts Desktop()
{
    DeviceFacts facts{.model = "desktop", .graphicsVersion = "OpenGL ES 3.0", .shaderLevel = 35};
    if (utsname name{}; uname(&name) == 0) facts.system = std::string(name.sysname) + " " + name.release;
    // Dividing before multiplying keeps the product small: 4194304 pages of 4096 bytes give 4096 *
    // 4096 / 1024 = 16384 megabytes.
    facts.memory = int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024);
    return facts;
}
OutsideServices& Outside()
{
    // Filled once, at the first call. The reference lets the program put other services in place
    // of these; the pointers own nothing.
    static OutsideServices services = [] {
        AllStandIns& s = StandIns();
        return OutsideServices{&s.cloud, &s.analytics, &s.profiles, &s.crashReports, &s.attribution, &s.advertising,
            &s.consentForms, &s.purchases, &s.notifications, &s.signIn, &s.preferences, Desktop()};
    }();
    return services;
}

}
