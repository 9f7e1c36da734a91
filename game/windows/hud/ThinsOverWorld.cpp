#include "game/windows/hud/ThinsOverWorld.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/windows/hud/FreeRoom.h"

namespace windows {

COMPONENT(ThinsOverWorld, _parts)

void ThinsOverWorld::Update()
{
    constexpr float Thin = 0.8f, Speed = 4;              // opacity, still read before snow, and how much of it a second
    const std::vector<Area>& all = WhatMatters();
    for (const Ref<Rect>& part : _parts)
        part->SetOpacity(MoveTowards(part->Opacity(), IsCovering(part->OnCanvas(), all) ? Thin : 1, Speed * DeltaTime()));
}

}
