#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace engine { class Particles; }

namespace windows {

// How something ended: over the place itself, first what happened and then what comes next. Sparks drift there.
class ResultView : public ui::AbstractWindowView
{
public:
    void FadeParticles(bool isIn);
    void Unsubscribe() override;

    Ref<Rect> panelContent, panelComplete;
    Ref<ui::SimpleButton> btnClose;
    std::vector<Ref<Particles>> particles;

protected:
    void ShowPanels();
    void HidePanels();

private:
    void SetParticles(float share);

    std::vector<float> _particleAlphas;                          // how much of each is seen
    Tween fade;
    Sequence _seq;
};

}
