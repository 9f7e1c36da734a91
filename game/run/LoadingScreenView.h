#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/Game.h"

namespace run {

// A piece of advice, for players of that level or a higher one.
struct LoadingScreenAdvice
{
    std::string key;
    int level = 1;
};

// The loading screen covers everything while the player is between two places. Two pictures take turns; after a death or a lost night there is a special one, once.
class LoadingScreenView : public Component
{
public:
    // `time`: seconds until it is fully there, or gone.
    void Show(float time);
    void Hide(float time);
    void SetProgress(float value);
    // Whether the last Show or Hide has ended.
    bool IsComplete() const { return isComplete; }

private:
    size_t ChoosePicture();
    void OnShown();
    void OnHidden();

    Ref<Rect> group;                                     // everything on the screen, to fade it
    Ref<Bar> loadBar;
    Ref<Label> labelAdvice;
    Ref<Photo> image;
    std::vector<LoadingScreenAdvice> adviceList;
    std::vector<std::string> textureQueue;               // the two usual pictures, then those after a death and after a lost night
    bool isComplete = true, _isVisible = false;
};

}
