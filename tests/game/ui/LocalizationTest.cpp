#include "engine/base/Json.h"
#include "engine/canvas/letters/Font.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/input/Device.h"
#include "engine/storage/Files.h"
#include "game/config/balance/Item.h"
#include "game/core/settings/SettingsManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/languages/Localization.h"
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
    void TearDown() override
    {
        ThisDevice().language = "en";
        save::PlayerDataDb::Instance().Delete("settings_language");
        CanvasFixture::TearDown();
    }
    static void StartIn(const std::string& stored, const std::string& device)
    {
        if (stored.empty()) save::PlayerDataDb::Instance().Delete("settings_language");
        else core::SettingsManager::SetLanguage(stored, true);
        ThisDevice().language = device;
        Localization().Initialize({});
    }
    static std::string Stored() { return core::SettingsManager::GetLanguage("none"); }
};

TEST_F(Languages, AreChosenByThePlayerThenByTheDevice)
{
    struct Case { const char* stored; const char* device; const char* result; };
    for (auto [stored, device, result] : {Case{"", "de", "de"}, {"", "fr", "en"}, {"de", "en", "de"}, {"zh-tw", "de", "en"}, {"DE", "de", "en"}})
    {
        StartIn(stored, device);
        EXPECT_EQ(Stored(), result) << stored << " on " << device;
        EXPECT_EQ(LanguageHelper::GetLanguageCode(Localization::Controller()->GetActual()), result);
    }
}
TEST_F(Languages, ChangeWhileTheGameRuns)
{
    StartIn("en", "en");
    Load(R"({ "name": "seen", "row": [
        { "name": "key", "Label": { "_text": "notify.ui.no_money" } }, { "name": "own", "Label": { "_text": "87" } },
        { "name": "set", "Label": {} }, { "name": "hidden", "active": false, "Label": { "_text": "notify.ui.no_money" } } ] })");
    auto label = [&](const char* name) { return root->FindPart("seen")->FindPart(name)->Get<Label>(); };
    label("set")->Say("notify.ui.need_level", 5.5f);
    int told = 0;
    Localization::OnLanguageChange.Add({root, [&] { told++; }});
    Localization::Controller()->SetLanguage(SystemLanguage::French);     // it isn't spoken: nothing happens
    EXPECT_EQ(told, 0);
    Localization::Controller()->SetLanguage(SystemLanguage::German);
    label("hidden")->Object().SetActive(true);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(label("key")->Text(), "Nicht genug Münzen");
    EXPECT_EQ(label("hidden")->Text(), "Nicht genug Münzen");
    EXPECT_EQ(label("set")->Text(), "Dafür brauchst du Stufe 5,5");
    EXPECT_EQ(label("own")->Text(), "87");
    config::ResourceModel bone;
    bone.localizationKey = "item.bone";
    EXPECT_EQ(bone.getLocalizedName(), "Knochen");
    EXPECT_EQ(Localization::Get("no.such.text") + Localization::Get(""), "[no.such.text]");
    EXPECT_EQ(Stored(), "en");                                           // whoever lets the player choose stores it
    Localization::Controller()->ResetLanguage();
    EXPECT_EQ(Stored(), "de");
}
TEST(LocalizationData, RefusesBrokenFiles)
{
    for (const char* file : {"", "{}", R"({"localizationList":[{"value":"x"}]})", R"({"localizationList":[{"key":"a","value":"x"},{"key":"a","value":"y"}]})"})
        EXPECT_THROW(LocalizationData{file}, std::invalid_argument) << file;
    EXPECT_EQ(*LocalizationData(R"({"localizationList":[{"key":"a","note":1,"value":""}]})").Find("a"), "");
}

// ---- every language is whole
namespace {
// Texts in quotes that look like keys, in all files of a folder with that ending.
void CollectKeys(const std::string& folder, const std::string& ending, std::set<std::string>& keys)
{
    static const std::regex quoted("\"([a-z0-9_.-]+)\"");
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
    {
        if (!entry.path().string().ends_with(ending) || entry.path().string().find("resources") != std::string::npos) continue;
        std::ifstream file(entry.path());
        std::string text(std::istreambuf_iterator<char>(file), {});
        for (std::sregex_iterator match(text.begin(), text.end(), quoted), end; match != end; ++match)
            if (std::string key = (*match)[1]; IsTextKey(key)) keys.insert(key);
    }
}
// The balance data's: whatever has an element of these kinds has a name, and most a description.
void CollectKeys(const Json& data, std::set<std::string>& keys)
{
    for (const Json::Member& member : data.Members())
    {
        if (member.name == "localizationKey")
        {
            const std::string& key = member.value.Text();
            std::string kind = key.substr(0, key.find('.'));
            if (key.empty() || kind == "night" || kind == "level") continue;      // never shown
            keys.insert(key + ".name");
            if (kind == "item" || kind == "building" || kind == "perk" || kind == "order") keys.insert(key + ".description");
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
    std::erase_if(keys, [](const std::string& key) { return key.starts_with("gallery.") || key.starts_with("yard.") || key.starts_with("grip.") || std::regex_search(key, std::regex("\\.(cfg|buf|json|txt|ogg|jsonl|db)$")); });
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
        std::string letters = Replace(Replace(texts->Letters(), "\n", ""), "\u00AD", "");
        for (const Glyph& glyph : SetLetters(letters, true)->glyphs) EXPECT_TRUE(glyph.id) << "the font lacks a letter of " << letters.substr(glyph.at, 4);
    }
}

}
