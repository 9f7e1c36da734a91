#pragma once
#include "engine/canvas/pointer/SeenWidgets.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/windows/hud/GameWindowController.h"
#include "tests/game/windows/Bags.h"

namespace windows {

// The window that lies over the world (GameWindowController), with a player in a place.
class Hud : public BagsOnScreen, public Mortal
{
protected:
    static constexpr int Pick = 30060, Belt = 60120;

    Ref<actors::PlayerController> body;
    Ref<GameWindowView> view;
    int clicks = 0;
public:
    void OnClick() { clicks++; }

protected:
    void SetUp() override
    {
        BagsOnScreen::SetUp();
        body = Embody();
        actors::CameraFollowController::WorldPosition = body.Object().Position(); // there is no camera that sets it
        Go("Home");
    }
    // Lets the player be in a place of that type.
    void Go(const std::string& type)
    {
        ui::WindowsManager::Unload();
        if (place)
            DestroyNow(*place);
        place = LoadObjectsFrom(R"({ "name": "Place", "StageManager": { "_stageType": ")" + type + R"(" }, "AutoWorkStageComponent": {} })", "place");
        view = ui::WindowsManager::Open<GameWindowController>()->GetView().Get<GameWindowView>();
        core::Game().InputManager->SetIsGameInputEnable(true);
        Frame();
    }
    static std::string Text(const char* label) { return FindWidget(label).text; }
    static bool IsSeen(std::string_view widget) { return ListWidgets().find(widget) != std::string::npos; }
    static Vector2 MiddleOf(SceneObject& widget) { return Part<Rect>(widget)->OnCanvas().Middle(); }
};

}
