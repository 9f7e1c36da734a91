#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Button.h"
#include "game/Game.h"

// The sounds of widgets. Content puts these components beside the widgets.
namespace ui {

class SimpleSoundButton : public Component, public IUsed
{
public:
    explicit SimpleSoundButton(std::string key = "UI_B_Default") : soundKey(std::move(key)) {}
    void OnUsed() override;
    std::string soundKey;
};
class SimpleSoundDropdown : public SimpleSoundButton {};
class SimpleSoundSlider : public SimpleSoundButton
{
public:
    SimpleSoundSlider() : SimpleSoundButton("UI_B_Counter") {}
};

// Only of the toggle that a finger has changed.
class SimpleSoundToggle : public Component, public IUsed
{
public:
    void OnUsed() override;
    std::string soundKeyOn = "UI_Togle_On", soundKeyOff = "UI_Togle_Off";
};

// Stands ready: nothing in the game uses it yet.
class SimpleSoundDragDrop : public Component, public IDrag
{
public:
    void OnBeginDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    std::string soundKeyUp = "UI_Inventory_Take", soundKeyDown = "UI_Inventory_Put";
};

}
