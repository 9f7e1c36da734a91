#pragma once
#include "engine/canvas/Canvas.h"
#include "game/core/IInitializable.h"
#include "game/core/pools/Pools.h"
#include "game/ui/UIPool.h"

namespace actors { class AmmoCounterController; class RadarController; class WorkProgressController; }
namespace windows { class GameWindowView; }

namespace ui {

// Root of the interface (content: /interface): layers above and below the windows, and pools of the objects that come and go on them.
// Canvas points are in units, measured from the upper left corner, y down.
class UIManager : public Component, public core::IInitializable
{
public:
    // Fills the UIPool and the WorldPool.
    void Initialize(Handler<> onInitialize) override;
    ui::UIPool& UIPool() const { return *uiPool; }
    core::CommonUIPool& WorldPool() const { return *worldPool; }

    // The layer above all windows, for dragged items and the cards that describe items.
    SceneObject& Overlay() const { return *overlay; }
    // The layer below all windows, for signs over things in the world.
    SceneObject& World() const { return *world; }
    // The splash screen covers everything while the game starts.
    void SwitchSplash(bool value) { if (splash) splash->SetActive(value); }
    // Shows the splash screen with the reason why the game can't start: a text by its key.
    void ShowFailure(const std::string& key);

    // ---- parts of the HUD; set when the HUD opens
    Ref<windows::GameWindowView> GameWindowView;
    Ref<Rect> OverWorld;                                 // the area that signs and numbers over things stay in
    Ref<actors::RadarController> Radar;
    Ref<actors::WorkProgressController> WorkProgress;
    Ref<actors::AmmoCounterController> AmmoCounter;

    // ---- conversions of points: screen points are in pixels, viewport points are 0…1
    static Vector2 ScreenSize() { return Canvas::Units(); }
    static Vector2 ScreenToCanvasPoint(Vector2 screenPoint) { return screenPoint / Canvas::PixelsPerUnit(); }
    static Vector2 ViewportToCanvasPoint(Vector2 point) { return {point.x * ScreenSize().x, point.y * ScreenSize().y}; }
    static Vector2 ScreenToViewportPoint(Vector2 screenPoint) { return {screenPoint.x / Canvas::Screen().x, screenPoint.y / Canvas::Screen().y}; }
    // The canvas point at which the game's camera shows a point of the world. Far outside the canvas when that is behind the camera.
    static Vector2 WorldToCanvasPoint(Vector3 worldPoint);
    // Measures a canvas point from the middle of the canvas, as Rect::SetShift needs it for parts that content puts there.
    static Vector2 FromMiddle(Vector2 canvasPoint) { return canvasPoint - ScreenSize() / 2; }
    // Gives the place, from the middle of the canvas, for something that floats over a thing. `box` is its area around the thing's own point. It is moved until it
    // is inside of OverWorld, but at most `most` units down, so that one still sees to which thing it belongs. All signs over the world are placed by this.
    static Vector2 FloatOver(Vector3 thing, Area box, float most = INFINITY);

    Ref<SceneObject> overlay, world, splash;
    Ref<ui::UIPool> uiPool;
    Ref<core::CommonUIPool> worldPool;
};

}
