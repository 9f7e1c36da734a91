#include "engine/input/Device.h"
#include <SDL.h>

namespace engine {

Device& ThisDevice()
{
    static Device device;
    return device;
}

std::string ChosenLanguage()
{
    SDL_Locale* chosen = SDL_GetPreferredLocales();      // the preferred one comes first; "C" stands for no language
    std::string language = chosen && chosen->language ? chosen->language : "";
    SDL_free(chosen);
    return language.size() == 2 ? language : "en";
}

}
