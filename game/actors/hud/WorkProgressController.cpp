/*
 * Shows a bar and the elapsed seconds over the player's head while he works. Begin resets the
 * clock and switches the object on, Update moves both forward, and End switches it off when the
 * time is over. PlaceOverPlayer, which Follow uses here, is open to other parts of the canvas as
 * well.
 */
#include "game/actors/hud/WorkProgressController.h"
#include "engine/canvas/letters/Texts.h"
#include "game/actors/PlayerController.h"
#include "game/actors/hud/OverPlayer.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/ui/UIManager.h"

namespace actors {

COMPONENT(WorkProgressController, _progressBar, _progressValue)

// The area that a person covers on the canvas, from head to foot.
static Area WhereSeen(const SceneObject& somebody)
{
    constexpr float Tall = 1.8f, Broad = 0.45f;          // metres; a share of the height
    const Vector2 head = ui::UIManager::WorldToCanvasPoint(somebody.Position() + Vector3{0, Tall, 0}), feet = ui::UIManager::WorldToCanvasPoint(somebody.Position());
    // Canvas y grows downwards, so the feet have the larger value. If the projection turns them
    // round, the height becomes 0 and not negative.
    const float height = std::max(0.f, feet.y - head.y), width = height * Broad;
    return {feet.x - width / 2, head.y, width, height};
}
void PlaceOverPlayer(Rect& part, float height)
{
    Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>();
    if (!player || !player->Controller())
        return;
    const Area body = WhereSeen(player->Controller().Object());
    // Subtracting moves upwards: with the head at 200 and a height of 24 the part goes to 176.
    part.SetShift(ui::UIManager::FromMiddle({body.Middle().x, body.y - height}));
}

void WorkProgressController::Created()
{
    if (Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>())
        interface->WorkProgress = this;
}
void WorkProgressController::Begin(float time)
{
    _workTime = time;
    // The timer must be reset before SetProgress, which writes the timer and not its argument into
    // the label.
    _timer = 0;
    SetProgress(0);
    Object().SetActive(true);
}
void WorkProgressController::End()
{
    // While the game shuts down the widgets are left alone.
    if (core::CurrentGame::IsApplicationQuitting())
        return;
    _progressBar->SetFill(0);
    Object().SetActive(false);
}
void WorkProgressController::SetProgress(float value)
{
    _progress = Clamp01(value);
    _progressBar->SetFill(_progress);
    _progressValue->SetText(FormatShown("{0:0.00}", _timer));
}

void WorkProgressController::Update()
{
    _timer += DeltaTime();
    SetProgress(_timer / _workTime);
    if (_timer >= _workTime)
        End();
}
void WorkProgressController::Follow() { PlaceOverPlayer(*Part<Rect>(Object()), 24); }

}
