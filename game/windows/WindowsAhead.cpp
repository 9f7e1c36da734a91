#include "game/windows/WindowsAhead.h"
#include "engine/frame/Clock.h"
#include "engine/window/Answers.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/windowing/UiRoot.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"

namespace windows {

COMPONENT(WindowsAhead, _pieces, _views)

// True when the player sees the world, isn't in danger and touches nothing.
static bool IsQuiet()
{
    return AreTouchesOn() && !IsAnyFingerDown() && ui::WindowsManager::IsActive<GameWindowController>()
        && The<player::PlayerManager>().DangerLevelState() == player::DangerLevel::Quietly;
}

void WindowsAhead::Update()
{
    constexpr double pause = 0.5;                        // seconds: a finger that was lifted often comes down again at once
    ui::UiRoot& root = *Object().Get<ui::UiRoot>();
    if (!IsQuiet())
        quietSince = UnscaledTime();
    if (UnscaledTime() - quietSince < pause)
        return;
    if (!std::exchange(hasRead, true))
        return root.ReadAhead();
    for (auto& [name, count] : _pieces)
        if (count > 0)
        {
            count--;
            return The<ui::UIManager>().UIPool().Reserve(core::StringPoolIdentifier(name));
        }
    if (_views.empty())
        return SetEnabled(false);
    root.Prepare(_views.front());
    _views.erase(_views.begin());
    quietSince = UnscaledTime();                         // making a view takes a few milliseconds, so the next one waits for another pause
}

}
