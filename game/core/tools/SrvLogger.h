#pragma once
#include "engine/sound/Sounds.h"
#include "game/Game.h"

namespace core {

// Plays sounds by name. Unknown names and a device without speakers never reach the caller.
struct SrvLogger
{
    static void PostSoundEvent(std::string_view eventName, SceneObject& target) { if (!eventName.empty()) PlaySound(eventName, target); }
    static void PostSoundEventGlobal(std::string_view eventName) { if (!eventName.empty()) PlaySound(eventName); }
    // Everywhere, when there is no target.
    static void SetSoundParameter(std::string_view paramName, float value, SceneObject* target = nullptr) { engine::SetSoundParameter(paramName, value, target); }
};

}
