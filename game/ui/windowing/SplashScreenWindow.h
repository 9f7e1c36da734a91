#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace ui {

// How far the game's services have started, before there is anything else to see.
class SplashScreenWindowView : public AbstractWindowView
{
public:
    void FillProgress(float value);
    // In place of the progress: why the game can't start.
    void ShowFailure(const std::string& key);

    Ref<Bar> imageProgress;
    Ref<Label> labelProgress;

private:
    void Enabled() override;
    void Disabled() override;
};
class SplashScreenWindowController : public AbstractWindowController<SplashScreenWindowView> {};

}
