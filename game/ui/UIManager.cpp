#include "game/ui/UIManager.h"
#include "engine/picture/Camera.h"
#include "game/windows/start/SplashScreenWindow.h"

namespace ui {

COMPONENT(UIPool)
COMPONENT(UIPoolObject)
COMPONENT(CommonUIPoolObject)
ASSET(UIPoolObjectList)
ASSET(CommonUIPoolObjectList)
COMPONENT(UIManager, overlay, world, splash, uiPool, worldPool)

void UIManager::Initialize(Handler<> onInitialize)
{
    if (uiPool)
        uiPool->Initialize();
    if (worldPool)
        worldPool->Initialize();
    onInitialize();
}

void UIManager::ShowFailure(const std::string& key)
{
    SwitchSplash(true);
    splash->Get<windows::SplashScreenWindowView>()->ShowFailure(key);
}

Vector2 UIManager::WorldToCanvasPoint(Vector3 worldPoint)
{
    Ref<Camera> camera = Camera::Main();
    if (!camera)
        return {};
    Vector3 point = camera->ScreenFrom(worldPoint);
    if (point.z <= 0)
        return ScreenSize() * 10.f;                      // behind the camera it would stand mirrored
    return ScreenToCanvasPoint({point.x, point.y});
}

}
