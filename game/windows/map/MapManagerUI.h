#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/windows/map/BaseMapManager.h"

namespace windows {

// The map as a large picture that thumbs drag and pinch. What lies nearer and farther than the land moves along by other amounts.
class MapManagerUI : public BaseMapManager
{
public:
    void Show() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void OnDestinationClick() override;
    void OnPlayerClick() override;

protected:
    void ShowNext(BaseStagePoint& point) override;

private:
    void OnZoom(float value);
    void OnScrollValueChanged();
    // Into the middle, where nothing else lies: buttons, cards and tasks stay at the edges.
    void MoveToPosition(Rect& part) { zoomableScroll->Center(part); }
    void MoveToPlayer();

    Ref<Canvas> canvas;
    Ref<ScrollView> zoomableScroll;
    Ref<Rect> foregroundRockTransform, fogTransform;
    Vector2 foregroundMoveFactor, fogMoveFactor;
};

}
