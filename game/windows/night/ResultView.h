#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace engine { class Particles; }

namespace windows {

// Base of the windows that show a result over the world: first what happened, then what comes next. Particles float around them.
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

    std::vector<float> _particleAlphas;                          // their opacities in content
    Tween fade;
    Sequence _seq;
};

}
