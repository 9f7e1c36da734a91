#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace ui {

// Shows the progress of the game's start, before there is anything else to see.
class SplashScreenWindowView : public AbstractWindowView
{
public:
    void FillProgress(float value);
    // Replaces the progress by the reason why the game can't start, a text by its key.
    void ShowFailure(const std::string& key);

    Ref<Bar> imageProgress;
    Ref<Label> labelProgress;

private:
    void Enabled() override;
    void Disabled() override;
};
// Stands ready: nothing in the game uses it yet.
class SplashScreenWindowController : public AbstractWindowController<SplashScreenWindowView> {};

}
