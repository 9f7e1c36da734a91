#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/Game.h"

namespace run {

// Good to know from that level on.
struct LoadingScreenAdvice
{
    std::string key;
    int level = 1;
};

// Covers everything while the player is between two places. Its pictures take turns; after a death and a lost night there is a special one, once.
class LoadingScreenView : public Component
{
public:
    // Seconds until it is fully there, or gone.
    void Show(float time);
    void Hide(float time);
    void SetProgress(float value);
    // The last of the two has ended.
    bool IsComplete() const { return isComplete; }

private:
    size_t ChoosePicture();
    void OnShown();
    void OnHidden();

    Ref<Rect> group;                                     // fades
    Ref<Bar> loadBar;
    Ref<Label> labelAdvice;
    Ref<Photo> image;
    std::vector<LoadingScreenAdvice> adviceList;
    std::vector<std::string> textureQueue;               // two for every day; after a death; after a lost night
    bool isComplete = true, _isVisible = false;
};

}
