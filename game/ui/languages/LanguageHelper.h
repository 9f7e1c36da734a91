#pragma once
#include "game/Game.h"

namespace ui {

// The languages that a device may speak.
enum class SystemLanguage
{
    Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French,
    German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese,
    Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
    ChineseTraditional, Hindi, Unknown
};

// Languages by their codes and their own names. Those that the game will never speak count as English.
struct LanguageHelper
{
    // The device's.
    static SystemLanguage GetSystemLanguage();
    // "de", "zh-tw".
    static std::string GetLanguageCode(SystemLanguage lang);
    // "Deutsch".
    static std::string GetLanguageName(SystemLanguage lang);
    static SystemLanguage GetLanguage(std::string_view langCode);
};

}
