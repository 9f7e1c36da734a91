/*
 * Announces a place with its icon, name, difficulty and advice, and offers a button that leads on
 * to it. Open must have stored a config with a stage before Show, because the texts are taken from
 * that stage. The show button reports to analytics and hands the config's handler on, while the
 * close button just goes back.
 */
#include "game/windows/map/OpenLocationPopupController.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/windows/map/StageSettings.h"

namespace windows {

using ui::Localization;

COMPONENT(OpenLocationPopupView, screenId, imageLocationIcon, labelLocationName, labelLocationDifficulty, labelAdvice, btnClose, btnShow)
WINDOW(OpenLocationPopupController)

void OpenLocationPopupView::Show(Sprite icon, const std::string& name, const std::string& difficulty, const std::string& advice)
{
    imageLocationIcon->SetSprite(icon);
    labelLocationName->SetText(name);
    labelLocationDifficulty->SetText(difficulty);
    labelAdvice->SetText(advice);
}
void OpenLocationPopupView::Clear()
{
    // The icon and the advice stay until the next Show replaces them.
    labelLocationName->SetText("");
    labelLocationDifficulty->SetText("");
}

void OpenLocationPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Show(playAnimation, onComplete);
    const BaseStageSettings& stage = *_config.Stage;
    // The name is translated first and then put into the translated message, so each language
    // decides where the name stands.
    view->Show(stage.icon, Format(Localization::Get("window.location_new.message"), Localization::Get(stage.nameKey)), Localization::Get(stage.difficultyKey), Localization::Get(stage.adviceKey));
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
    view->btnShow->Subscribe({this, &OpenLocationPopupController::OnShowClick});
}
void OpenLocationPopupController::OnShowClick()
{
    services::AnalyticsHelper::Map::map_activate_show(_config.Stage->stageKey);
    // The handler is handed over and not called here, because it has to run after the popup has
    // closed.
    CloseFor(_config.OnShowClick);
}
// The map can be unloaded while the popup is open.
std::string OpenLocationPopupController::Place() const { return _config.Stage ? _config.Stage->stageKey : ""; }
core::ParameterMap OpenLocationPopupController::GetOpenParams() const
{
    // Without a stage the location is an empty text, and the level is still sent.
    return {{"location", Place()}, {"level", ToText(The<player::PlayerManager>().LevelAttribute().CurrentValue())}};
}
core::ParameterMap OpenLocationPopupController::GetCloseParams() const { return {{"location", Place()}}; }

}
