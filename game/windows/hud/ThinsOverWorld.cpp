#include "game/windows/hud/ThinsOverWorld.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/windows/hud/FreeRoom.h"

namespace windows {

COMPONENT(ThinsOverWorld, _parts, _overCreatures)

void ThinsOverWorld::Update()
{
    constexpr float Thin = 0.8f, Speed = 4;              // opacity, still read before snow, and how much of it a second
    const std::vector<Area>& all = WhatMatters();
    const std::vector<Area>& creatures = WhereFoesAre();
    for (const Ref<Rect>& part : _parts)
    {
        const Area place = part->OnCanvas();
        const float opacity = IsCovering(place, creatures) ? _overCreatures : IsCovering(place, all) ? Thin : 1;
        part->SetOpacity(MoveTowards(part->Opacity(), opacity, Speed * DeltaTime()));
    }
}

}
