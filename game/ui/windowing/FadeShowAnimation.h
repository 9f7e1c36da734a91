#pragma once
#include "game/ui/windowing/AbstractWindowView.h"

namespace ui {

// Beside a view: it fades in.
class FadeShowAnimation : public Component, public IShowAnimation
{
public:
    void PlayShow(Handler<> showLogic, Handler<> onComplete) override;

    Ref<Rect> canvasGroup;                                       // what fades
    float fadeDuration = 0.3f;
};

}
