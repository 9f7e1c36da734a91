/*
 * Pairs a view that only holds widgets with a controller that fills the label on Show and wires
 * both buttons on Subscribe, besides the base class's own steps.
 */
#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

class LevelCapPopupView : public ui::AbstractWindowView
{
public:
    Ref<ui::SimpleButton> okButton, cancelButton;
    Ref<Label> labelLevel;
    Ref<Rect> rays;
};

// Tells the player that he has reached the highest level.
class LevelCapPopupController : public ui::AbstractWindowController<LevelCapPopupView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
};

}
