/*
 * Plays a slideshow in which the end of each picture's movement turns the page, just as a click on
 * the next button does. Next starts reading the coming picture and fades the old one to black,
 * then ChangePicture swaps them and starts the fade-in, zoom and shift. The controller hands its
 * OnNextClick to the view as the handler for the end of a movement, and when Next finds no further
 * picture, it closes the window and calls onClose. The lock spans the fade to black, from Next to
 * ChangePicture.
 */
#include "game/windows/start/StoryWindowController.h"
#include "engine/canvas/layout/Rect.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows {

COMPONENT(StoryWindowView, screenId, rectScreen, rectMove, image, labelDescription, btnNext, btnSkip, images)
WINDOW(StoryWindowController)

static constexpr Color black{0, 0, 0, 1}, white{1, 1, 1, 1};

void StoryWindowView::Show(Handler<> onComplete)
{
    // Next shows the picture after the current one, so −1 makes it begin with index 0.
    _current = -1;
    _lock = false;
    image->SetTint(black);
    Next(onComplete);
}
void StoryWindowView::StopTweens()
{
    for (Tween* tween : {&colorTweener, &scaleTweener, &positionTweener})
        tween->Stop();
}

bool StoryWindowView::Next(Handler<> onComplete)
{
    // True here means "not over yet": a false during the fade would make OnNextClick close the
    // window.
    if (_lock)
        return true;
    // The cast keeps the comparison signed, since size() − 1 would wrap around for an empty list.
    // With three images, _current = 2 gives 2 < 2, so the story is over.
    bool hasNext = _current < int(images.size()) - 1;
    if (hasNext)
    {
        StopTweens();
        _lock = true;
        onMoveEnd = onComplete;
        // Reading starts along with the fade, so that ChangePicture only has to wait for what the
        // 0.3 seconds didn't cover.
        next = ReadPhoto(images[size_t(_current + 1)].Texture);
        // Starts from the present tint, not from white, because a click can come while the picture
        // is still fading in.
        colorTweener = Animate(image, &Photo::SetTint, image->Tint(), black, 0.3f).SetEase(Ease::In).Then(this, &StoryWindowView::ChangePicture);
    }
    return hasNext;
}

void StoryWindowView::ChangePicture()
{
    const StoryItemView& item = images[size_t(++_current)];
    image->SetPicture(next->Wait());
    next.reset();
    labelDescription->Say(item.descriptionKey);
    // With an empty screen size, half the frame is the larger distance of the two positions: x
    // from −40 to 100 gives a width of 200 and a beyond.x of 100.
    const Vector2 beyond = item.FrameSize({}) / 2;           // how far the frame reaches beyond each edge of the screen, whatever its size is
    const Sides kept = Part<Rect>(Object())->Where().pad;    // texts keep away from a notch, but the picture doesn't
    rectMove->Change().out = {beyond.x + kept.left, beyond.y + kept.top, beyond.x + kept.right, beyond.y + kept.bottom};

    // The picture moves in the opposite direction of the camera. On the canvas, y points down.
    auto shift = [](Vector3 camera) { return Vector2{-camera.x, camera.y}; };
    colorTweener = Animate(image, &Photo::SetTint, black, white, 0.3f).SetEase(Ease::Out);
    scaleTweener = Animate(image, &Photo::SetZoom, item.startScaleFactor.x, item.endScaleFactor.x, item.scaleTime);
    positionTweener = Animate(image, &Photo::SetShift, shift(item.startPosition), shift(item.endPosition), item.moveTime).Then(onMoveEnd);
    // The next page may be turned from here on, even before the fade-in ends.
    _lock = false;
}

void StoryWindowView::Release()
{
    _current = 0;
    _lock = false;
    // The fade must stop before `next` is reset, because ChangePicture reads from it.
    StopTweens();
    next.reset();
    image->SetPicture(nullptr);
    image->SetTint(black);
    labelDescription->SetText("");
}

void StoryWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Show(playAnimation, onComplete);
    view->Show({this, &StoryWindowController::OnNextClick});
}
void StoryWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnNext->Subscribe({this, &StoryWindowController::OnNextClick});
    view->btnSkip->Subscribe({this, &StoryWindowController::OnSkipClick});
}
void StoryWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    // Stops the movement first, so that its end doesn't turn a page of a window that is closing.
    view->Release();
    AbstractWindowController::Hide(playAnimation, onComplete);
}

void StoryWindowController::OnNextClick()
{
    services::AnalyticsHelper::Start::story_next();
    if (!view->Next({this, &StoryWindowController::OnNextClick}))
        OnSkipClick();
}
void StoryWindowController::OnSkipClick()
{
    services::AnalyticsHelper::Start::story_skip();
    ui::WindowsManager::Back();
    _config.onClose();
}

}
