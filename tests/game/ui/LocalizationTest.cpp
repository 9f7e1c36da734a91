/*
 * Checks how a language is chosen, stored and changed while labels are on screen, and how times,
 * amounts and lists are spelled. The second half reads the shipped language files: it gathers the
 * keys that code, content and balance data use and expects a text for them in each language, then
 * compares places to fill in, tags and numbers. The first tests share the device's language and
 * the stored setting, so these are put back after each one. The data tests read folders by
 * relative paths and need the project's root as working directory.
 */
#include "engine/base/Json.h"
#include "engine/canvas/letters/Font.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/input/Device.h"
#include "engine/object/ContentDocuments.h"
#include "engine/storage/Files.h"
#include "game/config/balance/DataBaseSettings.h"
#include "game/config/balance/Item.h"
#include "game/config/remote/MapModel.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/SettingsManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "tests/engine/canvas/CanvasFixture.h"
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
using namespace engine;

namespace ui {

class Languages : public CanvasFixture
{
protected:
    // The device's language and the stored choice outlive the fixture; left as they are, they
    // would decide the language of the tests that follow.
    void TearDown() override
    {
        ThisDevice().language = "en";
        Forget();
        CanvasFixture::TearDown();
    }
    static void Forget() { The<save::PlayerDataDb>().Delete("settings_language"); }
    // Begins as after a fresh start of the game. The old choice is dropped first, so that an empty
    // `chosen` means that the player has not chosen, and both inputs must be in place before
    // Initialize picks the language from them.
    static void StartIn(const std::string& chosen, const std::string& device)
    {
        Forget();
        if (!chosen.empty()) services::SettingsManager::SetLanguage(chosen, false);
        ThisDevice().language = device;
        Localization().Initialize({});
    }
    static std::string Stored() { return services::SettingsManager::GetLanguage("none"); }
};

TEST_F(Languages, AreChosenByThePlayerThenByTheDevice)
{
    struct Case { const char* chosen; const char* device; const char* result; };
    // French isn't spoken, so a French device gets "en". A stored choice that can't be used, such
    // as "zh-tw", leads to "en" as well and not to the device's "de"; codes are compared by case,
    // so "DE" is such a choice, too.
    for (auto [chosen, device, result] : {Case{"", "de", "de"}, {"", "fr", "en"}, {"de", "en", "de"}, {"zh-tw", "de", "en"}, {"DE", "de", "en"}})
    {
        StartIn(chosen, device);
        // Initialize is expected to leave its result in the settings, also where nothing was
        // stored before.
        EXPECT_EQ(Stored(), result) << chosen << " on " << device;
        EXPECT_EQ(LanguageHelper::GetLanguageCode(Localization::Controller()->GetActual()), result);
    }
}
TEST_F(Languages, ChangeWhileTheGameRuns)
{
    StartIn("en", "en");
    // Four ways for a label to get its text: from a key, from words that are no key, from code,
    // and from a key while the object is inactive.
    Load(R"({ "name": "seen", "row": [
        { "name": "key", "Label": { "_text": "notify.ui.no_money" } }, { "name": "own", "Label": { "_text": "87" } },
        { "name": "set", "Label": {} }, { "name": "hidden", "active": false, "Label": { "_text": "notify.ui.no_money" } } ] })");
    auto label = [&](const char* name) { return root->FindPart("seen")->FindPart(name)->Get<Label>(); };
    // The label has to remember the key and the number, not the finished text: 5.5 is spelled
    // again as "5,5" once German is set.
    label("set")->Say("notify.ui.need_level", 5.5f);
    int told = 0;
    Localization::OnLanguageChange.Add({root, [&] { told++; }});
    Localization::Controller()->SetLanguage(SystemLanguage::French);     // it isn't spoken: nothing happens
    EXPECT_EQ(told, 0);
    Localization::Controller()->SetLanguage(SystemLanguage::German);
    // This label was inactive during the change, so it has to take up the new language when it
    // wakes.
    label("hidden")->Object().SetActive(true);
    // One call for German and none for the refused French.
    EXPECT_EQ(told, 1);
    EXPECT_EQ(label("key")->Text(), "Nicht genug Münzen");
    EXPECT_EQ(label("hidden")->Text(), "Nicht genug Münzen");
    EXPECT_EQ(label("set")->Text(), "Dafür brauchst du Stufe 5,5");
    EXPECT_EQ(label("own")->Text(), "87");
    config::ResourceModel bone;
    bone.localizationKey = "item.bone";
    EXPECT_EQ(bone.getLocalizedName(), "Knochen");
    // An unknown key comes back in brackets, so that it is noticed on screen, and an empty key
    // gives an empty text. Joined, only the brackets remain.
    EXPECT_EQ(Localization::Get("no.such.text") + Localization::Get(""), "[no.such.text]");
    EXPECT_EQ(Stored(), "en");                                           // whoever lets the player choose stores it
    Localization::Controller()->ResetLanguage();
    // The device still speaks "en", so "de" can only come from the language set above.
    EXPECT_EQ(Stored(), "de");
}
TEST_F(Languages, SpellTimesAndNumbersOfThings)
{
    StartIn("de", "de");
    // Leading parts that are zero are dropped, but the last one stays, so {0, 0} is "0 min".
    // Minutes behind hours have two digits: {1, 5} gives "05".
    EXPECT_EQ(SpellSpan("format.timer.hh_mm", {0, 1}) + ", " + SpellSpan("format.timer.hh_mm", {1, 5}) + ", " + SpellSpan("format.timer.hh_mm", {0, 0}), "1 min, 1 h 05 min, 0 min");
    // Only the leading zero goes: no days are told, while the zero minutes at the end stay.
    EXPECT_EQ(SpellSpan("format.timer.dd_hh_mm", {0, 20, 0}), "20 h 00 min");
    // The count picks the form of the word. Coal has the same one for 2 as a thing that can't be
    // counted.
    EXPECT_EQ(SpellName("item.log.name", 2) + ", " + SpellName("item.log.name", 1) + ", " + SpellName("item.coal.name", 2) + ", " + SpellName("item.berries.name", 1) + ", " + SpellName("item.berries.name", 2),
              "Baumstämme, Baumstamm, Kohle, Beere, Beeren");
    EXPECT_EQ(SpellList({SpellAmount("item.log.name", 2), SpellAmount("item.log.name", 1), "Stufe 3"}), "2 Baumstämme, 1 Baumstamm und Stufe 3");
    // Meat needs a word of measure from 2 on, "2 Stück", which 1 does without. SpellInside gives
    // the name as it stands within a sentence, without the number.
    EXPECT_EQ(SpellList({SpellAmount("item.meat.name", 1), SpellAmount("item.meat.name", 2), SpellInside("item.empty-bottle.name", 1)}), "1 rohes Fleisch, 2 Stück rohes Fleisch und leere Flasche");
    StartIn("en", "en");
    // An empty list is an empty text, so it adds nothing behind "2 logs".
    EXPECT_EQ(SpellList({SpellAmount("item.log.name", 2)}) + SpellList({}), "2 logs");
}
TEST(LocalizationData, RefusesBrokenFiles)
{
    // In turn: no JSON at all, no list, an entry without a key, and a key that comes twice.
    for (const char* file : {"", "{}", R"({"localizationList":[{"value":"x"}]})", R"({"localizationList":[{"key":"a","value":"x"},{"key":"a","value":"y"}]})"})
        EXPECT_THROW(LocalizationData{file}, std::invalid_argument) << file;
    // Members that aren't known are passed over, and an empty value counts as a text: Find must
    // point to it rather than tell that the key is missing.
    EXPECT_EQ(*LocalizationData(R"({"localizationList":[{"key":"a","note":1,"value":""}]})").Find("a"), "");
}

// ---- every language is whole
namespace {
std::vector<std::string> Matches(const std::string& text, const char* pattern)
{
    const std::regex sought(pattern);
    std::vector<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), sought), end; match != end; ++match) found.push_back(match->str());
    // Languages order their words differently, so "{1} of {0}" and "{0}: {1}" must give the same
    // list. Repeated matches are kept, so a place that is used twice in one text has to be used
    // twice in the other.
    std::sort(found.begin(), found.end());
    return found;
}
// Reads the bare file, since the tests below need to walk over all keys, and gives them sorted by
// key.
std::map<std::string, std::string> ReadAll(const LocalizationSource& source)
{
    std::map<std::string, std::string> texts;
    const std::optional<Json> file = Json::Parse(ReadShippedFile(source.langFile));
    for (const Json& entry : (*file)["localizationList"].Items()) texts[entry["key"].Text()] = entry["value"].Text();
    return texts;
}
// Texts in quotes that look like keys, in all files of a folder with that ending.
void CollectKeys(const std::string& folder, const std::string& ending, std::set<std::string>& keys)
{
    // Capitals, spaces and slashes don't match, which leaves out most sentences and paths. The
    // regex is static because the iterators below refer to it and building it for each file would
    // be slow.
    static const std::regex quoted("\"([a-z0-9_.-]+)\"");
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
    {
        if (!entry.path().string().ends_with(ending) || std::regex_search(entry.path().string(), std::regex("/(resources|texts)/"))) continue;
        std::ifstream file(entry.path());
        std::string text(std::istreambuf_iterator<char>(file), {});
        for (std::sregex_iterator match(text.begin(), text.end(), quoted), end; match != end; ++match)
            if (std::string key = (*match)[1]; IsTextKey(key)) keys.insert(key);
    }
}
// The balance data's: whatever has an element of these kinds has a name, and most a description.
void CollectKeys(const Json& data, std::set<std::string>& keys)
{
    // Goes down through objects here and through arrays below, so the depth at which a
    // "localizationKey" stands doesn't matter.
    for (const Json::Member& member : data.Members())
    {
        if (member.name == "localizationKey")
        {
            const std::string& key = member.value.Text();
            // The part before the first dot: "item.log" is of the kind "item" and asks for
            // "item.log.name" and "item.log.description". A key without a dot is its own kind,
            // since substr then takes it whole.
            std::string kind = key.substr(0, key.find('.'));
            if (key.empty() || kind == "night" || kind == "level") continue;      // never shown
            keys.insert(key + ".name");
            if (kind == "item" || kind == "building" || kind == "perk" || kind == "order" || kind == "pack") keys.insert(key + ".description");
            if (kind == "pack") keys.insert(key + ".ribbon");
        }
        CollectKeys(member.value, keys);
    }
    for (const Json& item : data.Items()) CollectKeys(item, keys);
}
}
TEST(LocalizationData, HasEveryTextInEveryLanguage)
{
    std::set<std::string> keys;
    CollectKeys("game", ".cpp", keys);
    CollectKeys("game", ".h", keys);
    CollectKeys("content", ".json", keys);
    // Quoted names of files and of some other things have the same form as keys, so they are
    // sorted out by how they begin or end.
    std::erase_if(keys, [](const std::string& key) { return key.starts_with("gallery.") || key.starts_with("grip.") || std::regex_search(key, std::regex("\\.(cfg|buf|json|txt|ogg|jsonl|db)$")); });
    keys.erase("ads_lootbox.ads");                               // a timer
    keys.erase("foot.l");                                        // a bone
    for (const char* offer : {"started", "money", "resources", "police", "food", "armor"})       // known by a name that begins its texts
    {
        // The code quotes only the beginning, such as "offer.food", which has no text of its own.
        // It is replaced by the three keys that are built from it.
        std::string uid = std::string("offer.") + offer;
        keys.erase(uid);
        for (const char* text : {".title", ".subtitle", ".description"}) keys.insert(uid + text);
    }
    std::vector<std::string> messages{"location.settlement"};   // of the radio
    // The numbers are filled up to three digits: 7 stands for "radio.message.007.name" and
    // "radio.message.007.description".
    for (int id = 0; id < core::Const::RADIO_MESSAGES_COUNT; id++) messages.push_back(Format("{0:d3}", id));
    for (const std::string& message : messages)
    {
        keys.erase("radio.message." + message);
        for (const char* text : {".name", ".description"}) keys.insert("radio.message." + message + text);
    }
    // The built folder tells which shop files there are, so the content must have been built
    // before this test runs.
    for (auto& entry : std::filesystem::directory_iterator("build/made/shop"))
        CollectKeys(Json::Parse(ReadShippedFile("shop/" + entry.path().filename().string())).value(), keys);
    // Counted before the balance data is added, so that the two expectations below check each
    // source by itself. A search that finds nothing would otherwise let the loop over the
    // languages pass without a check.
    size_t named = keys.size();
    std::optional<Json> data = Json::Parse(ReadResource("Config"));
    ASSERT_TRUE(data);
    CollectKeys(*data, keys);
    EXPECT_GT(named, 30u);
    EXPECT_GT(keys.size(), named + 300);
    Ref<LocalizationSettings> settings = Settings<LocalizationSettings>("/languages");
    for (SystemLanguage language : settings->GetLanguagesList())
    {
        std::shared_ptr<const LocalizationData> texts = settings->GetLocalization(language);
        for (const std::string& key : keys) EXPECT_TRUE(texts->Find(key)) << NameOf(language) << " lacks \"" << key << "\"";
        // Line breaks and soft hyphens steer how a text is broken and need no picture in the font.
        std::string letters = Replace(Replace(texts->Letters(), "\n", ""), "\u00AD", "");
        // Glyph 0 is what a font gives for a letter it doesn't have. Four bytes are enough to show
        // any letter in UTF-8, though shorter ones bring their neighbours along.
        for (const Glyph& glyph : SetLetters(letters, true)->glyphs) EXPECT_TRUE(glyph.id) << "the font lacks a letter of " << letters.substr(glyph.at, 4);
    }
}
// The same keys, and in each text the same places to fill in and the same colours.
TEST(LocalizationData, SaysTheSameInEveryLanguage)
{
    const std::vector<LocalizationSource>& sources = Settings<LocalizationSettings>("/languages")->localizationItems;
    // The first language is the measure. The others are compared both ways, since a key too many
    // is as wrong as one that is missing.
    const std::map<std::string, std::string> first = ReadAll(sources.at(0));
    for (const LocalizationSource& source : sources)
    {
        const std::map<std::string, std::string> texts = ReadAll(source);
        for (auto& [key, text] : texts) EXPECT_TRUE(first.contains(key)) << "only " << source.langFile << " has \"" << key << "\"";
        for (auto& [key, text] : first)
            if (auto said = texts.find(key); said == texts.end()) ADD_FAILURE() << source.langFile << " lacks \"" << key << "\"";
            else
            {
                // A text may be empty on purpose, but then in all languages.
                EXPECT_EQ(said->second.empty(), text.empty()) << source.langFile << ": " << key;
                // Takes places such as "{0}" and whole tags in angle brackets, so a tag with
                // another colour in it counts as a difference.
                EXPECT_EQ(Matches(said->second, "\\{[^}]*\\}|<[^>]*>"), Matches(text, "\\{[^}]*\\}|<[^>]*>")) << source.langFile << ": " << key;
            }
    }
}
// The tasks of a new player, each with all that it is "like".
static std::vector<JsonNode> Tasks()
{
    static const std::string file = "/quests";
    const JsonNode& parts = ContentDocuments::Get(file)["parts"];
    std::vector<JsonNode> tasks;
    // Parts with "takes" are no tasks themselves. Whole still gets the full list of parts, in
    // which it can look up what a task is "like".
    for (const JsonNode& part : parts)
        if (!part.contains("takes")) tasks.push_back(ContentDocuments::Whole(part, &parts, {file}));
    return tasks;
}
// Numbers stand in texts, too: those of perks and places must be the balance's. Tasks that take things count by themselves what is missing.
TEST(LocalizationData, TellsTheNumbersOfTheBalance)
{
    config::DataBase& data = Settings<config::DataBaseSettings>("/data")->dataBase();
    std::map<std::string, std::vector<std::string>> numbers;
    for (const config::PerquisiteModel& perk : data.Perquisites)
    {
        // A chance, a factor below or above 1, or points.
        float value = perk.value, shown = value < 0.5f ? value * 100 : value < 1 ? (1 - value) * 100 : value < 2 ? (value - 1) * 100 : value;
        // For example 0.15 is told as 15, 0.8 as 20, 1.25 as 25, and 5 stays 5. Rounding is needed
        // because 1 - 0.8 isn't exactly 0.2 as a float.
        numbers[perk.getDescriptionKey()] = {std::to_string(std::lround(shown))};
    }
    // Adds the numbers a text must tell about one blueprint: the count of each ingredient, and the
    // level if it is above 1, since the first level goes without saying.
    auto recipe = [&](const std::string& text, const auto& blueprints, int id) {
        for (const auto& blueprint : blueprints)
            if (blueprint.id == id)
            {
                for (const config::Receipt& part : blueprint.receipt->resources)
                    numbers[text].push_back(std::to_string(part.count));
                if (blueprint.level > 1)
                    numbers[text].push_back(std::to_string(blueprint.level));
            }
    };
    std::set<std::string> counting;
    const std::optional<config::MapModel> map = ReadJson<config::MapModel>(ReadResource("Configs/Map"));
    recipe("quest.bandage.await", data.CraftBlueprints, 101210);
    for (const JsonNode& task : Tasks())
        for (const JsonNode& kind : task)
            if (kind.is_object() && kind.contains("_blueprintIds") && kind.contains("_awaitTopLocalisationKey"))
                counting.insert(kind["_awaitTopLocalisationKey"]);
    // Sorted as strings, because Matches sorts its finds that way, too: "10" stands before "5" in
    // both.
    for (auto& [key, counts] : numbers) std::ranges::sort(counts);
    std::set<std::string> sources;                       // of what is neither made nor found in a certain place
    std::set<int> made;
    for (const auto& blueprint : data.CraftBlueprints)
        made.insert(blueprint.target.id);
    auto isFound = [&](int id) {
        return std::ranges::any_of(map->Locations, [id](const auto& place) { return place.OpenTimer == 0 && std::ranges::find(place.Resources, id) != place.Resources.end(); });
    };
    // An ingredient that no craft blueprint makes and that no place with an OpenTimer of 0 holds
    // needs a text that tells its source. The key is made from that of its name: "item.x.name"
    // becomes "item.x.from".
    auto hasToComeFromSomewhere = [&](const auto& blueprints, const std::vector<int>& ids) {
        for (const auto& blueprint : blueprints)
            if (std::ranges::find(ids, blueprint.id) != ids.end())
                for (const config::Receipt& part : blueprint.receipt->resources)
                    if (!made.contains(part.Item->id) && !isFound(part.Item->id))
                        sources.insert(Replace(part.Item->getNameKey(), ".name", ".from"));
    };
    for (const JsonNode& task : Tasks())
        for (const JsonNode& kind : task)
            if (kind.is_object() && kind.contains("_blueprintIds"))
            {
                const auto ids = kind["_blueprintIds"].get<std::vector<int>>();
                // The ids are looked up among both kinds of blueprints; those that one list
                // doesn't have add nothing there.
                hasToComeFromSomewhere(data.CraftBlueprints, ids);
                hasToComeFromSomewhere(data.BuildBlueprints, ids);
            }
    // These keep the loops below from passing because nothing was collected.
    EXPECT_GT(sources.size(), 1u);
    EXPECT_GT(numbers.size(), 30u);
    EXPECT_FALSE(counting.empty());
    for (const LocalizationSource& source : Settings<LocalizationSettings>("/languages")->localizationItems)
    {
        // A copy that can be changed, since [] adds an empty text for a missing key. Such a text
        // then fails the checks for "{0}" and for the numbers of a perk.
        std::map<std::string, std::string> texts = ReadAll(source);
        for (const std::string& key : sources)
            EXPECT_TRUE(texts.contains(key)) << source.langFile << ": " << key;
        for (const std::string& key : counting)
            EXPECT_TRUE(texts[key].find("{0}") != std::string::npos) << source.langFile << ": " << key << " doesn't say what is missing";
        // "{0}" is taken out first, or its 0 would count as a number of the text. What is left
        // must match exactly, so a number too many fails as well. A text of a perk has to tell its
        // number; one of a quest may have none.
        for (auto& [key, counts] : numbers)
            if (auto told = Matches(Replace(texts[key], "{0}", ""), "\\d+"); !told.empty() || !key.starts_with("quest.")) // some only say where it comes from
            {
                EXPECT_EQ(told, counts) << source.langFile << ": " << texts[key];
            }
    }
}

}
