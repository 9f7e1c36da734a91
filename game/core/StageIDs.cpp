/*
 * Derives a place's names from its scene's name, so SceneNames has to keep the order of StageIDs.
 */
#include "game/core/StageIDs.h"
#include "engine/object/Scenes.h"
#include "game/Game.h"

namespace core {

std::string PlaceName(StageIDs stage)
{
    const std::string& scene = SceneNames().at(size_t(stage));
    return scene.substr(scene.find('/') + 1);
}
std::string PlaceSound(StageIDs stage)
{
    std::string sound = "Global_Scene_";
    bool isNewWord = true;
    for (char letter : PlaceName(stage))
    {
        // The dash is dropped, but makes the s of "gas-station" a capital.
        if (letter != '-')
            sound += isNewWord ? char(std::toupper(letter)) : letter;
        isNewWord = letter == '-';
    }
    return sound;
}

}
