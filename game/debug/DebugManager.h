#pragma once
#include "game/core/IInitializable.h"
#include "game/core/settings/DebugSettings.h"

namespace debug {

// The first service: keeps the developers' switches over the game's runs, so that all others can read them.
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
