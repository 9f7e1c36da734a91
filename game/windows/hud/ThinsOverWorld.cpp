#include "game/windows/hud/ThinsOverWorld.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/windows/hud/FreeRoom.h"

namespace windows {

COMPONENT(ThinsOverWorld, _parts)

void ThinsOverWorld::Update()
{
    constexpr float Thin = 0.4f, Speed = 4;              // opacity, and how much of it a second
    const std::vector<Area> all = WhatMatters();
    for (const Ref<Rect>& part : _parts)
    {
        const Area here = part->OnCanvas();
        const bool hides = std::ranges::any_of(all, [&](const Area& each) { return Overlap(each, here).width > 0 && Overlap(each, here).height > 0; });
        part->SetOpacity(MoveTowards(part->Opacity(), hides ? Thin : 1, Speed * DeltaTime()));
    }
}

}
