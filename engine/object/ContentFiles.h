#pragma once
#include <string>

namespace engine {

// What the engine reads by itself, under the names that the game has for it. Told once, before anything is loaded.
struct ContentFiles
{
    std::string scenes;                                  // a list of the game's places; what stands first is number 0
    std::string controls;                                // InputNames: which keys a button stands for
    std::string sounds;                                  // a SoundTable
    std::string texts;                                   // a folder with a file for each language: "en", "de"
    std::string palette;                                 // "name": "#colour"
    std::string look;                                    // a WidgetLook
};
inline ContentFiles& TheContentFiles()
{
    static ContentFiles files;
    return files;
}

}
