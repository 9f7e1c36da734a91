#pragma once
#include "game/ui/windowing/AbstractWindowController.h"

namespace ui { class SimpleButton; }
namespace world { class MapManager; }

namespace windows {

class MapWindowView : public ui::AbstractWindowView
{
public:
    Ref<ui::SimpleButton> btnHome, btnForest1;
    Ref<Rect> placeHome, placeForest1;                   // each lies below its place
    Ref<Rect> signHome, signForest1;                     // where the player stands
};

// A button for each place of the map.
class MapWindowController : public ui::AbstractWindowController<MapWindowView>, public ui::IOpen<Ref<world::MapManager>>
{
public:
    void Open(const Ref<world::MapManager>& value) override { map = value; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    void OnHomeClick();
    void OnForest1Click();
    Ref<world::MapManager> map;
};

}
