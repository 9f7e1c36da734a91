/*
 * Translates between SystemLanguage, language codes and the languages' own names by means of one
 * table. The enum value is the index into it, so table and enum must change together. What can't
 * be found ends up as English in both directions.
 */
#include "game/ui/languages/LanguageHelper.h"
#include "engine/input/Device.h"

namespace ui {

namespace {
struct Language { std::string_view code, name; };
constexpr Language languages[] = { // in the order of SystemLanguage
    {"af", "Afrikaans"}, {"ar", "العربية"}, {"eu", "Euskara"}, {"be", "Беларуская"}, {"bg", "Български"}, {"ca", "Català"}, {"en", "English"},
    {"cs", "Český"}, {"da", "Dansk"}, {"nl", "Nederlands"}, {"en", "English"}, {"et", "Eesti"}, {"en", "English"}, {"fi", "Suomi"},
    {"fr", "Français"}, {"de", "Deutsch"}, {"el", "Ελληνικά"}, {"he", "עברית"}, {"en", "English"}, {"is", "Íslenska"}, {"id", "Indonesia"},
    {"it", "Italiano"}, {"ja", "日本語"}, {"ko", "조선말"}, {"lv", "Latviešu"}, {"lt", "Lietuvių"}, {"no", "Norsk"}, {"pl", "Polski"},
    {"pt", "Português"}, {"ro", "Română"}, {"ru", "Русский"}, {"en", "English"}, {"sk", "Slovenčina"}, {"sl", "Slovenščina"}, {"es", "Español"},
    {"sv", "Svenska"}, {"th", "ภาษาไทย"}, {"tr", "Türkçe"}, {"uk", "Українська"}, {"vi", "Tiếng Việt Nam"}, {"zh-cn", "汉字"}, {"zh-tw", "漢字"},
    {"en", "English"}, {"en", "English"}};
// Checks only the number of entries, not their order, and relies on Unknown staying last in the
// enum.
static_assert(std::size(languages) == size_t(SystemLanguage::Unknown) + 1);

const Language& Find(SystemLanguage lang)
{
    // A negative value becomes huge as size_t and so falls back to English too.
    return languages[size_t(lang) < std::size(languages) ? size_t(lang) : size_t(SystemLanguage::English)];
}
}

SystemLanguage LanguageHelper::GetSystemLanguage() { return GetLanguage(ThisDevice().language); }
std::string LanguageHelper::GetLanguageCode(SystemLanguage lang) { return std::string(Find(lang).code); }
std::string LanguageHelper::GetLanguageName(SystemLanguage lang) { return std::string(Find(lang).name); }
SystemLanguage LanguageHelper::GetLanguage(std::string_view langCode)
{
    // Several entries share "en", and the first is Chinese at index 6, so "en" is left to the
    // return below. Codes must match exactly: "de" is found, "de-AT" gives English.
    for (size_t i = 0; i < std::size(languages); i++)
        if (languages[i].code == langCode && langCode != "en")
            return SystemLanguage(i);
    return SystemLanguage::English;
}

}
