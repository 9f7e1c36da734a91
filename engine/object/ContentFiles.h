#pragma once
#include <string>

namespace engine {

// Paths of the content files that the engine itself reads. The game sets them once, before anything is loaded.
struct ContentFiles
{
    std::string scenes;                                  // a list of all scenes; the first one has number 0
    std::string controls;                                // InputNames: which keys belong to which button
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
