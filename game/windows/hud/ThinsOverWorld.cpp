#include "game/windows/hud/ThinsOverWorld.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"

namespace windows {

COMPONENT(ThinsOverWorld, _parts, _overCreatures, _overThings)

float ThinsOverWorld::OpacityOver(const Rect& part) const
{
    const Ref<ui::IWindowController> window = ui::WindowsManager::GetCurrentWindow();
    if (!window || !window->Is<GameWindowController>())
        return 1;                                        // it lies over that one
    const Area place = part.OnCanvas();
    return IsCovering(place, WhereFoesAre()) ? _overCreatures : IsCovering(place, WhatMatters()) ? _overThings : 1;
}
void ThinsOverWorld::Update()
{
    constexpr float Speed = 4;                           // opacity a second
    for (const Ref<Rect>& part : _parts)
        part->SetOpacity(MoveTowards(part->Opacity(), OpacityOver(*part), Speed * UnscaledDeltaTime()));
}

}
