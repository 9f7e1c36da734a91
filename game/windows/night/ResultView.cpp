/*
 * Fades in two panels over the world, one after the other, and scales the opacity of the floating
 * particles. A derived view calls ShowPanels when it appears and HidePanels when it goes.
 * ShowPanels stores each particle's own opacity, which every later fade multiplies, and HidePanels
 * puts it back. While the panels are up, the signs of the world are hidden.
 */
#include "game/windows/night/ResultView.h"
#include "engine/picture/Particles.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"

namespace windows {

COMPONENT(ResultView, screenId, panelContent, panelComplete, btnClose, particles)

static constexpr float FadeTime = 0.5f;

static void SetPanel(Rect& panel, bool isUsable)
{
    panel.SetOpacity(isUsable ? 1 : 0);
    panel.SetLocked(!isUsable);
}
// Shows or hides the signs over the world, and the mark at the player's target.
static void ShowSigns(bool areShown)
{
    if (Ref<actors::PlayerController> player = actors::PlayerController::Current(); player && !player->IsDead())
        player->SetCanSearchForTarget(areShown);
    if (Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>())
        Part<Rect>(interface->World())->SetOpacity(areShown);
}

void ResultView::ShowPanels()
{
    _seq.Stop();
    _seq = Sequence();
    for (const Ref<Rect>& panel : {panelContent, panelComplete})
    {
        SetPanel(*panel, false);
        // A panel is unlocked only when its fade ends: the first after 0.5 s, the second after 1
        // s.
        _seq.Append(Animate(panel, &Rect::SetOpacity, 0, 1, FadeTime)).Call({this, [panel] { panel->SetLocked(false); }});
    }
    _particleAlphas.clear();
    for (const Ref<Particles>& effect : particles)
    {
        // HidePanels must run between two calls of ShowPanels, or a faded opacity would be stored
        // here as the full one.
        _particleAlphas.push_back(effect->Tint().a);
        effect.Object().SetPosition(actors::CameraFollowController::WorldPosition + Vector3{0, 1.8f, 0});
    }
    ShowSigns(false);
}
// Ends all animations, so that everything is visible when the view is next shown.
void ResultView::HidePanels()
{
    _seq.Stop();
    SetPanel(*panelContent, true);
    SetPanel(*panelComplete, true);
    // The fade is stopped first, so that it can't overwrite the full opacity set next.
    fade.Stop();
    SetParticles(1);
    ShowSigns(true);
}
void ResultView::Unsubscribe()
{
    AbstractWindowView::Unsubscribe();
    FadeParticles(false);
}

void ResultView::FadeParticles(bool isIn) { fade = Animate(this, &ResultView::SetParticles, isIn ? 0 : 1, isIn ? 1 : 0, FadeTime); }
void ResultView::SetParticles(float share)
{
    for (size_t i = 0; i < _particleAlphas.size(); i++)
    {
        Color color = particles[i]->Tint();
        // A stored opacity of 0.8 at a share of 0.5 gives 0.4.
        color.a = _particleAlphas[i] * share;
        particles[i]->SetTint(color);
    }
}

}
