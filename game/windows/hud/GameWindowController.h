#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

class GameWindowView : public ui::AbstractWindowView
{
public:
    Ref<Rect> stickArea, buttons;                                // take touches only while the player may act
    Ref<ui::SimpleButton> btnMap, btnCrouch;
};

// What lies over the world while one plays. So far the stick, sneaking, and the way to the map.
class GameWindowController : public ui::AbstractWindowController<GameWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    void OnMapClick();
    void OnCrouchClick();
};

}
