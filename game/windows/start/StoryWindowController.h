#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

struct StoryWindowConfig
{
    Handler<> onClose = {};                                      // when the story is over
};

// A picture of the story, over which a camera moves. Points count from its middle, x to the right and y up, in units.
struct StoryItemView
{
    Vector3 startPosition, endPosition;
    float moveTime = 6;                                          // seconds
    Vector3 startScaleFactor{1, 1, 1}, endScaleFactor{1, 1, 1};
    float scaleTime = 6;
    std::string Texture;
    std::string descriptionKey;

    // So large that it covers the screen all along the way.
    Vector2 FrameSize(Vector2 screen) const
    {
        return {2 * std::max(std::abs(startPosition.x), std::abs(endPosition.x)) + screen.x, 2 * std::max(std::abs(startPosition.y), std::abs(endPosition.y)) + screen.y};
    }
};

class StoryWindowView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;

    // Begins with the first picture. `onComplete`: a picture has been seen to its end.
    void Show(Handler<> onComplete);
    // Fades to the next picture; false when there is none.
    bool Next(Handler<> onComplete);
    void Release();
    void PressClose() override { btnSkip->GetButton().Click(); }

    Ref<Rect> rectScreen, rectMove;                              // what is seen; the frame that moves
    Ref<Photo> image;
    Ref<Label> labelDescription;
    Ref<ui::SimpleButton> btnNext, btnSkip;
    std::vector<StoryItemView> images;

private:
    void ChangePicture();
    void StopTweens();

    Tween colorTweener, scaleTweener, positionTweener;
    std::optional<PhotoTask> next;                               // read while the last picture fades
    Handler<> onMoveEnd;
    int _current = 0;
    bool _lock = false;
};

// How it all began, in pictures.
class StoryWindowController : public ui::AbstractWindowController<StoryWindowView>, public ui::IOpen<StoryWindowConfig>
{
public:
    using Config = StoryWindowConfig;

    void Open(const Config& config) override { _config = config; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void OnNextClick();
    void OnSkipClick();
    Config _config;
};

}
