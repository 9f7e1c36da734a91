#pragma once
#include "engine/sound/Sounds.h"
#include "game/Game.h"

namespace core {

// Plays sounds by their events' names. An unknown name, or a device without sound, is no error.
struct SrvLogger
{
    static void PostSoundEvent(std::string_view eventName, SceneObject& target) { if (!eventName.empty()) PlaySound(eventName, target); }
    static void PostSoundEventGlobal(std::string_view eventName) { if (!eventName.empty()) PlaySound(eventName); }
    // Sets a parameter for the sounds of `target`, or for all when there is none.
    static void SetSoundParameter(std::string_view paramName, float value, SceneObject* target = nullptr) { engine::SetSoundParameter(paramName, value, target); }
};

}
