#pragma once
#include "engine/canvas/Canvas.h"
#include "game/core/IInitializable.h"
#include "game/core/pools/Pools.h"
#include "game/ui/UIPool.h"

namespace actors { class AmmoCounterController; class RadarController; class WorkProgressController; }
namespace windows { class GameWindowView; }

namespace ui {

// The game's interface: layers above and below the windows, and pools of what comes and goes on them. Content: /interface.
// Points of the canvas count from its upper left corner, y down.
class UIManager : public Component, public core::IInitializable
{
public:
    // Fills both pools.
    void Initialize(Handler<> onInitialize) override;
    ui::UIPool& UIPool() const { return *uiPool; }
    core::CommonUIPool& WorldPool() const { return *worldPool; }

    // Above all windows: what is dragged, and the cards of items.
    SceneObject& Overlay() const { return *overlay; }
    // Below them, over the world.
    SceneObject& World() const { return *world; }
    // Covers everything while the game starts.
    void SwitchSplash(bool value) { if (splash) splash->SetActive(value); }
    // There it says why the game can't start.
    void ShowFailure(const std::string& key);

    // ---- parts of the HUD; each says where it is when it is made
    Ref<windows::GameWindowView> GameWindowView;
    Ref<Rect> OverWorld;                                 // where signs and numbers over things may stand
    Ref<actors::RadarController> Radar;
    Ref<actors::WorkProgressController> WorkProgress;
    Ref<actors::AmmoCounterController> AmmoCounter;

    // ---- points; those of the screen are pixels, those of a view 0…1
    static Vector2 ScreenSize() { return Canvas::Units(); }
    static Vector2 ScreenToCanvasPoint(Vector2 screenPoint) { return screenPoint / Canvas::PixelsPerUnit(); }
    static Vector2 ViewportToCanvasPoint(Vector2 point) { return {point.x * ScreenSize().x, point.y * ScreenSize().y}; }
    static Vector2 ScreenToViewportPoint(Vector2 screenPoint) { return {screenPoint.x / Canvas::Screen().x, screenPoint.y / Canvas::Screen().y}; }
    // Where the game's camera sees it.
    static Vector2 WorldToCanvasPoint(Vector3 worldPoint);
    // The same point from the middle of the canvas, for what content puts there.
    static Vector2 FromMiddle(Vector2 canvasPoint) { return canvasPoint - ScreenSize() / 2; }
    // Where that is, from the middle, for something that floats over a thing: its box, around the thing's own point, stays within OverWorld. Everything over the
    // world goes through here. `most`: no farther below its place than that, so that one sees whose it is.
    static Vector2 FloatOver(Vector3 thing, Area box, float most = INFINITY);

    Ref<SceneObject> overlay, world, splash;
    Ref<ui::UIPool> uiPool;
    Ref<core::CommonUIPool> worldPool;
};

}
