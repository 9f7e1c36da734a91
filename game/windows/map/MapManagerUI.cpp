/*
 * Keeps the places, the player's marker, the foreground and the fog in step with a land that is
 * dragged and zoomed. A zoom goes to OnZoom, which sets the scales and then calls
 * OnScrollValueChanged for the shifts; a drag needs only the shifts. Show needs no handlers, as
 * they are added in Subscribe and taken away again in Unsubscribe.
 */
#include "game/windows/map/MapManagerUI.h"
#include "game/windows/map/MapPaths.h"
#include "game/windows/map/MapWindowController.h"
#include "game/windows/map/StageControls.h"

namespace windows {

COMPONENT(MapManagerUI, interactPoints, catmullPath, playerTransition, canvas, zoomableScroll, foregroundRockTransform, foregroundMoveFactor, fogTransform, fogMoveFactor)

void MapManagerUI::Show()
{
    Initialize();
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->Show(PointManager.get(), BaseStageSettings::EntryOf(point->SettingsBase().stageId));
    BaseMapManager::Show();
    zoomableScroll->SetZoom(0);                          // 0 shows as much of the land as possible
    // Called by hand, because Subscribe is what connects OnZoom to the view. It takes the scale
    // read back from the view, as OnZoom divides by it.
    OnZoom(zoomableScroll->Zoom());
    After(0.1f, this, &MapManagerUI::MoveToPlayer).SetUnscaled();
}
void MapManagerUI::Subscribe()
{
    BaseMapManager::Subscribe();
    zoomableScroll->OnZoom.Add(this, &MapManagerUI::OnZoom);
    zoomableScroll->OnMove.Add(this, &MapManagerUI::OnScrollValueChanged);
    OnLocationShowClick = {this, [this](BaseStagePoint& point) { MoveToPosition(*Part<Rect>(point.Object())); }};
}
void MapManagerUI::Unsubscribe()
{
    BaseMapManager::Unsubscribe();
    zoomableScroll->OnZoom.Remove(this, &MapManagerUI::OnZoom);
    zoomableScroll->OnMove.Remove(this, &MapManagerUI::OnScrollValueChanged);
    OnLocationShowClick = {};
}

void MapManagerUI::OnZoom(float value)
{
    // At a scale of 2 the foreground doubles, while buttons and marker get 0.5. The value must not
    // be 0.
    foregroundRockTransform->SetScale(value);
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->ControlsBase().canvas->SetScale(1 / value); // the buttons keep their size on the screen
    playerTransition->Marker()->SetScale(1 / value);
    OnScrollValueChanged();
}
void MapManagerUI::OnScrollValueChanged()
{
    float near = zoomableScroll->ZoomNormalized();
    Vector2 at = zoomableScroll->Position();
    // With no zoom the factor is 0 and both layers rest. At 0.5, a position of 200 and a factor of
    // 0.1 shift a layer by -10 in x.
    foregroundRockTransform->SetShift({-near * at.x * foregroundMoveFactor.x, 1.35f * near * at.y * foregroundMoveFactor.y});
    fogTransform->SetShift({-near * at.x * fogMoveFactor.x, near * at.y * fogMoveFactor.y});
}

// Brings the buttons of this place before those of all others.
void MapManagerUI::ShowNext(BaseStagePoint& point)
{
    // With places at 3, 5 and 8, the chosen one gets 8.
    int front = 0;
    for (const Ref<BaseStagePoint>& each : interactPoints)
        front = std::max(front, each.Object().Index());
    point.Object().SetIndex(front);
    MoveToPosition(*Part<Rect>(point.Object()));
}
void MapManagerUI::MoveToPlayer() { MoveToPosition(IsOnTheWay() ? *playerTransition->Marker() : *Part<Rect>(_currentPoint.Object())); }
void MapManagerUI::OnDestinationClick() { MoveToPosition(*Part<Rect>(_currentPoint.Object())); }
void MapManagerUI::OnPlayerClick() { MoveToPlayer(); }

}
