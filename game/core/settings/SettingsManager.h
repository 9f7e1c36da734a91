#pragma once
#include "game/Game.h"

namespace core {

// The player's settings. So far only the language.
class SettingsManager
{
public:
    // The code of the chosen language, such as "de".
    static std::string GetLanguage(const std::string& defaultValue);
    // `shadow`: the game itself chose it, and analytics isn't told.
    static void SetLanguage(const std::string& langCode, bool shadow);

    static inline Event<const std::string&> OnLangChange;
};

}
