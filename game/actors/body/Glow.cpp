/*
 * Sets or fades the glow of the SkinnedRenderer beside the Animator when a state begins.
 */
#include "game/actors/body/Glow.h"
#include "engine/animation/Animator.h"

namespace actors {

ASSET(Glow, _to, _seconds)

void Glow::StateEntered(Animator& animator)
{
    Ref<SkinnedRenderer> body = animator.Object().Get<SkinnedRenderer>();
    if (!body)
        return;
    // Set first, so that the Animate below starts and ends at _to.
    if (_seconds <= 0)
        body->SetGlow(_to);
    Animate(body, &MeshRenderer::SetGlow, body->Glow(), _to, _seconds);                      // also ends one that still runs
}

}
