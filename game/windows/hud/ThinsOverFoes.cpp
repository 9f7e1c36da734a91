/*
 * Moves the opacity of each listed part towards 0.4 while a foe's area overlaps it, and back to 1
 * otherwise.
 */
#include "game/windows/hud/ThinsOverFoes.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/windows/hud/FreeRoom.h"

namespace windows {

COMPONENT(ThinsOverFoes, _parts)

void ThinsOverFoes::Update()
{
    constexpr float Thin = 0.4f, Speed = 4;              // opacity, and how much of it a second
    const std::vector<Area> foes = WhereFoesAre();
    for (const Ref<Rect>& part : _parts)
    {
        const Area here = part->OnCanvas();
        // Areas that merely touch share no width or height, and don't count.
        const bool hides = std::ranges::any_of(foes, [&](const Area& foe) { return Overlap(foe, here).width > 0 && Overlap(foe, here).height > 0; });
        // The whole way takes 0.15 seconds.
        part->SetOpacity(MoveTowards(part->Opacity(), hides ? Thin : 1, Speed * DeltaTime()));
    }
}

}
