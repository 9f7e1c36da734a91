#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/world/map/BaseMapManager.h"

namespace world {

// The map as a large picture that thumbs drag and pinch. What lies nearer and farther than the land moves along by other amounts.
class MapManagerUI : public BaseMapManager, public IClick
{
public:
    void Show() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void OnDestinationClick() override;
    void OnPlayerClick() override;
    // The map opens where the player stands; what a task leads to may lie far from there.
    void BringIntoView(Rect& place);
    // Into the middle, as far as the map reaches.
    void MoveToPosition(Rect& part);
    // A place's picture and its name are as good as its pin.
    void OnPointerClick(Pointer& pointer) override;

protected:
    void ShowNext(BaseStagePoint& point) override;

private:
    void OnZoom(float value);
    void OnScrollValueChanged();
    void MoveToPlayer();
    void Open();
    // A little further, until no place's sign lies below the window's buttons; that part stays in view.
    void FreeSigns(const Rect& kept);
    // Of a part, zoomed as it is seen.
    Area InView(const Rect& part) const;

    Ref<Canvas> canvas;
    Ref<ScrollView> zoomableScroll;
    Ref<Rect> foregroundRockTransform, fogTransform, aim;
    Vector2 foregroundMoveFactor, fogMoveFactor;
    bool hasAsked = false;                               // for a new place: a task no longer draws the view to its own
};

}
