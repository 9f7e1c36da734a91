#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

struct StoryWindowConfig
{
    Handler<> onClose = {};                                      // called when the story is over or was skipped
};

// A picture of the story, over which the camera moves. Positions are in canvas units from the middle of the picture, x to the right and y up.
struct StoryItemView
{
    Vector3 startPosition, endPosition;
    float moveTime = 6;                                          // seconds
    Vector3 startScaleFactor{1, 1, 1}, endScaleFactor{1, 1, 1};
    float scaleTime = 6;
    std::string Texture;
    std::string descriptionKey;

    // The size of a frame that covers the screen during the whole movement.
    Vector2 FrameSize(Vector2 screen) const
    {
        return {2 * std::max(std::abs(startPosition.x), std::abs(endPosition.x)) + screen.x, 2 * std::max(std::abs(startPosition.y), std::abs(endPosition.y)) + screen.y};
    }
};

class StoryWindowView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Show;

    // Shows the first picture. `onComplete` is called at the end of its movement.
    void Show(Handler<> onComplete);
    // Fades to the next picture. False when there is none.
    bool Next(Handler<> onComplete);
    void Release();
    void PressClose() override { btnSkip->GetButton().Click(); }

    Ref<Rect> rectScreen, rectMove;                              // the screen; the frame of the picture, which reaches beyond the screen
    Ref<Photo> image;
    Ref<Label> labelDescription;
    Ref<ui::SimpleButton> btnNext, btnSkip;
    std::vector<StoryItemView> images;

private:
    void ChangePicture();
    void StopTweens();

    Tween colorTweener, scaleTweener, positionTweener;
    std::optional<PhotoTask> next;                               // the next picture, which is read while the last one fades
    Handler<> onMoveEnd;
    int _current = 0;
    bool _lock = false;
};

// Tells in pictures how the story of the game began.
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
