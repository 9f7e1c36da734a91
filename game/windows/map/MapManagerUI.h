#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/windows/map/BaseMapManager.h"

namespace windows {

// The map as a large picture that can be dragged and zoomed. Its foreground and its fog move by other amounts than the land.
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
    // Centres this part, because buttons and messages cover the edges of the screen.
    void MoveToPosition(Rect& part) { zoomableScroll->Center(part); }
    void MoveToPlayer();

    Ref<Canvas> canvas;
    Ref<ScrollView> zoomableScroll;
    Ref<Rect> foregroundRockTransform, fogTransform;
    Vector2 foregroundMoveFactor, fogMoveFactor;
};

}
