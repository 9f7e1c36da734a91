#pragma once
#include "game/core/IInitializable.h"
#include "game/core/settings/DebugSettings.h"

namespace debug {

// Keeps the switches for developers (DebugSettings) when the game is closed. Starts before all other services, so that they can read them.
class DebugManager : public Component, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    core::DebugSettings& Settings() { return core::DebugSettings::Current(); }
    void Save();
    void SwitchFpsCounter(bool value);

private:
    void Destroyed() override { Settings() = {}; }
};

}
