#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/world/map/BaseMapManager.h"

namespace world {

// The map as a large picture that thumbs drag and pinch. What lies nearer and farther than the land moves along by other amounts.
class MapManagerUI : public BaseMapManager, public IPress, public IClick
{
public:
    void Show() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void OnDestinationClick() override;
    void OnPlayerClick() override;
    // The map opens where the player stands; what a task leads to is seen, too, when it doesn't lie too far from there.
    void BringIntoView(Rect& place);
    // Into the middle, as far as the map reaches.
    void MoveToPosition(Rect& part);
    // What nothing else may cover: the signs of all places, the window's buttons, and the task's words.
    std::vector<const Rect*> Taken() const;
    // A place's picture and its name are as good as its pin.
    void OnPointerClick(Pointer& pointer) override;
    // Whoever moves it looks for something: it doesn't move by itself any more, and no offer comes up meanwhile.
    void OnPointerDown(Pointer&) override;
    // The view goes along with whoever travels, until a finger moves it.
    void Update() override;

protected:
    void ShowNext(BaseStagePoint& point) override;

private:
    void OnZoom(float value);
    void OnScrollValueChanged();
    void MoveToPlayer();
    // The one to run the rest: below the name of the place he goes to, or beside it where it would come near another place's signs.
    void PlaceButton();
    void Open();
    std::vector<const Rect*> Signs() const;
    // All signs of a place.
    Area Whole(const BaseStagePoint& point) const;
    // A little further, until no place's sign lies below the window's buttons, and as many places as can be are seen whole, and few, home last of all, cut in two by the view's edge; what is shown there now stays in view.
    bool FreeSigns(const Area& shown);
    bool FreeSigns(const Area& shown, const Ref<Rect>& task);
    // A place's signs stand beside the task's words. Where there is no room near enough, those are hidden that would lie below them: neither could be read.
    void GiveWayToTask();
    // The name of a place that he passes goes aside, as far as he would cover it.
    void GiveWayToTraveller();
    // Of a part, zoomed as it is seen.
    Area InView(const Rect& part) const;

    Ref<Canvas> canvas;
    Ref<ScrollView> zoomableScroll;
    Ref<Rect> foregroundRockTransform, fogTransform, aim, next; // the last two: what a task leads to, and the button of the place where the player is or goes
    Ref<Rect> button;                                    // to run the rest of the way, if he can
    Vector2 foregroundMoveFactor, fogMoveFactor;
    bool isFollowed = false;
    bool hasAsked = false;                               // for a new place, or with a thumb: a task no longer draws the view to its own
};

}
