#pragma once
#include "game/Game.h"

namespace ui {

// All languages that a device can be set to.
enum class SystemLanguage
{
    Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French,
    German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese,
    Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
    ChineseTraditional, Hindi, Unknown
};

// The code and the own name of each language. A few languages, such as Hungarian, have those of English instead.
struct LanguageHelper
{
    // The language of this device.
    static SystemLanguage GetSystemLanguage();
    // Such as "de" or "zh-tw".
    static std::string GetLanguageCode(SystemLanguage lang);
    // Such as "Deutsch".
    static std::string GetLanguageName(SystemLanguage lang);
    static SystemLanguage GetLanguage(std::string_view langCode);
};

}
