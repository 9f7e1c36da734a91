#include "game/windows/map/OpenLocationPopupController.h"
#include "engine/frame/Clock.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/map/MapWindowController.h"
#include "game/world/map/StageSettings.h"

namespace windows {

using ui::Localization;

COMPONENT(OpenLocationPopupView, screenId, imageLocationIcon, labelLocationName, labelLocationDifficulty, labelAdvice, btnClose, btnShow, beside, panel, marks, litColor, darkColor)
WINDOW(OpenLocationPopupController)

void OpenLocationPopupView::Show(Sprite icon, const std::string& name, const std::string& difficulty, const std::string& advice)
{
    imageLocationIcon->SetSprite(icon);
    labelLocationName->SetText(name);
    labelLocationDifficulty->SetText(difficulty);
    labelAdvice->SetText(advice);
}
void OpenLocationPopupView::SetDifficulty(int number)
{
    for (size_t i = 0; i < marks.size(); i++)
        marks[i]->SetFill(int(i) < number ? litColor : darkColor);
}
void OpenLocationPopupView::Clear()
{
    labelLocationName->SetText("");
    labelLocationDifficulty->SetText("");
}

void OpenLocationPopupView::Follow(Ref<Rect> place, std::vector<Ref<Rect>> others)
{
    sign = place;
    kept = std::move(others);
    since = UnscaledTime();
}
void OpenLocationPopupView::Update()
{
    constexpr double Opening = 1;                        // second: later a thumb moves the map, and the card stays
    if (UnscaledTime() - since < Opening)
        GiveWay();
    btnShow->SetActive(!IsSignSeen());
}
void OpenLocationPopupView::GiveWay()
{
    constexpr float Gap = 14;                            // above and below it
    const Ref<MapWindowView> window = Find<MapWindowView>();
    std::vector<Area> read = window ? WhereReadIn(window.Object()) : std::vector<Area>();
    for (const Ref<Rect>& signs : kept)
        if (signs)
            std::ranges::copy(WhereReadIn(signs.Object()), std::back_inserter(read));
    const Area now = panel->OnCanvas();
    const Vector2 usual = now.Middle() - aside;
    aside = FindRoom(read, usual, usual, {now.width / 2, now.height / 2 + Gap}).value_or(usual) - usual;
    panel->SetShift(aside);
}
bool OpenLocationPopupView::IsSignSeen() const
{
    constexpr Vector2 Pin{110, 90};                      // around the middle of pin, picture and name
    if (!sign)
        return false;
    const Vector2 middle = panel->FromScreen(sign->ToScreen({sign->Box().width / 2, Pin.y}));
    const Area map = Part<Rect>(beside.Object())->OnCanvas(), card = panel->OnCanvas();
    const Area place{middle.x + card.x - Pin.x, middle.y + card.y - Pin.y, 2 * Pin.x, 2 * Pin.y};
    const Area covered = Overlap(place, card), seen = Overlap(place, map);
    return covered.width * covered.height <= 0 && seen.width >= place.width && seen.height >= place.height;
}

void OpenLocationPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Show(playAnimation, onComplete);
    const world::BaseStageSettings& stage = *_config.Stage;
    view->Show(stage.icon, Format(Localization::Get("window.location_new.message"), Localization::Get(stage.nameKey)), Localization::Get(stage.difficultyKey), Localization::Get(stage.adviceKey));
    view->Follow(_config.Sign, _config.Kept);
    view->SetDifficulty(stage.difficultyKey.empty() ? 0 : stage.difficultyKey.back() - '0'); // "place.difficulty.3"
}
void OpenLocationPopupController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Clear();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void OpenLocationPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    view->beside->onClick = {this, &OpenLocationPopupController::OnClickBeside};
    view->btnShow->Subscribe({this, &OpenLocationPopupController::OnShowClick});
}
void OpenLocationPopupController::OnShowClick()
{
    services::AnalyticsHelper::Map::map_activate_show(_config.Stage->stageKey);
    CloseFor(_config.OnShowClick);
}
void OpenLocationPopupController::OnClickBeside(Pointer& pointer)
{
    const int finger = pointer.finger;
    const Vector2 at = pointer.screen;
    ui::GoBack();
    FingerDown(finger, at);                              // it is for what lies there
    FingerUp(finger);
}
// The map may go while this is open.
std::string OpenLocationPopupController::Place() const { return _config.Stage ? _config.Stage->stageKey : ""; }
core::ParameterMap OpenLocationPopupController::GetOpenParams() const
{
    return {{"location", Place()}, {"level", ToText(The<player::PlayerManager>().LevelAttribute().CurrentValue())}};
}
core::ParameterMap OpenLocationPopupController::GetCloseParams() const { return {{"location", Place()}}; }

}
