/*
 * Fills the interface's pools, shows failures on the splash screen, and finds the canvas points
 * for signs over the world. FloatOver starts from WorldToCanvasPoint and, when that point is on
 * the screen, moves it into OverWorld. A point behind the camera comes back far outside, so
 * FloatOver leaves its sign there.
 */
#include "game/ui/UIManager.h"
#include "engine/picture/Camera.h"
#include "game/core/Dependency.h"
#include "game/ui/windowing/SplashScreenWindow.h"

namespace ui {

COMPONENT(UIPool)
COMPONENT(UIPoolObject)
COMPONENT(CommonUIPoolObject)
ASSET(UIPoolObjectList)
ASSET(CommonUIPoolObjectList)
COMPONENT(UIManager, overlay, world, splash, uiPool, worldPool)

void UIManager::Initialize(Handler<> onInitialize)
{
    // Either pool may be missing; onInitialize is called all the same.
    if (uiPool)
        uiPool->Initialize();
    if (worldPool)
        worldPool->Initialize();
    onInitialize();
}

void UIManager::ShowFailure(const std::string& key)
{
    SwitchSplash(true);
    splash->Get<SplashScreenWindowView>()->ShowFailure(key);
}

Vector2 UIManager::WorldToCanvasPoint(Vector3 worldPoint)
{
    Ref<Camera> camera = Camera::Main();
    if (!camera)
        return {};
    Vector3 point = camera->ScreenFrom(worldPoint);
    if (point.z <= 0)
        return ScreenSize() * 10.f;                      // points behind the camera would appear mirrored
    return ScreenToCanvasPoint({point.x, point.y});
}
Vector2 UIManager::FloatOver(Vector3 thing, Area box, float most)
{
    const Vector2 at = WorldToCanvasPoint(thing), screen = ScreenSize();
    const Ref<UIManager> interface = core::Dependency::Get<UIManager>();
    const Ref<Rect> room = interface ? interface->OverWorld : nullptr;
    if (!room || !Area{0, 0, screen.x, screen.y}.Contains(at))
        return FromMiddle(at);                           // its thing is outside the picture, so it may leave the picture, too
    const Area free = room->OnCanvas();
    // The lower bound wins when the box is larger than the free area.
    auto keep = [](float value, float least, float most) { return std::max(least, std::min(value, most)); };
    // The limit is applied last, so it beats the area. With free.y 0, box.y -60, at.y 10 and most
    // 30, the area asks for 60, but 10 + 30 holds it at 40.
    return FromMiddle({keep(at.x, free.x - box.x, free.Right() - box.Right()), std::min(keep(at.y, free.y - box.y, free.Bottom() - box.Bottom()), at.y + most)});
}

}
