#include "game/windows/hud/WeaknessGlow.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/world/Here.h"

namespace windows {

COMPONENT(WeaknessGlow)

// False when the player can't act, for example when a night is over, or when he is dead.
static bool IsWeak()
{
    constexpr float Little = 0.25f;                      // the share of the player's health
    const Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>();
    if (!player || !player->IsBioActive || !(player->IsFought() || world::IsIn(world::StageType::Night)))
        return false;
    const float left = player->HealthAttribute().NormalizedValue();
    return left > 0 && left < Little;
}
void WeaknessGlow::Created() { Part<Rect>(Object())->SetOpacity(0); }
void WeaknessGlow::Update()
{
    constexpr double Beat = 1.1;                         // seconds
    constexpr float Pace = 6, Faint = 0.5f;
    const float beat = Faint + (1 - Faint) * (1 + std::cos(float(std::fmod(Time(), Beat) / Beat) * 2 * Pi)) / 2;
    Rect& edges = *Part<Rect>(Object());
    const float opacity = Lerp(edges.Opacity(), IsWeak() ? beat : 0, 1 - std::exp(-Pace * DeltaTime()));
    edges.SetOpacity(opacity < 0.01f ? 0 : opacity);
}

}
