#pragma once
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// Stands beside a view, and lets it fade in.
class FadeShowAnimation : public Component, public IShowAnimation
{
public:
    void PlayShow(Handler<> showLogic, Handler<> onComplete) override;

    Ref<Rect> canvasGroup;                                       // the part that fades
    float fadeDuration = 0.3f;
};

}
