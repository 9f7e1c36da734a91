/*
 * Fills a confirmation popup with the picture and the material that comes back, and turns the
 * three buttons into one closing path. Open has to store the config before Show, which draws from
 * it. No and the close button differ just in the word sent to analytics, while yes closes the same
 * way and then runs its own handler.
 */
#include "game/windows/building/BuildingDestroyPopupController.h"
#include "game/building/BuildingManager.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace windows {

COMPONENT(ResourcePreviewContentItem)
COMPONENT(BuildingDestroyPopupView, screenId, btnYes, btnNo, btnClose, imagePicture, labelResource, resourcePanel)
WINDOW(BuildingDestroyPopupController)

void BuildingDestroyPopupView::Show(const BuildingDestroyConfig& config)
{
    imagePicture->SetSprite(config.Picture);
    const std::vector<player::Ingredient> stacks = building::BuildingManager::GetSafeResources(config.Ingredients);
    // The caption goes away when nothing is returned, so it doesn't stand above an empty row.
    labelResource->SetActive(!stacks.empty());
    for (size_t i = 0; i < resourcePanel.size(); i++)
    {
        resourcePanel[i].Object().SetActive(i < stacks.size());
        if (i < stacks.size())
            resourcePanel[i]->Set(stacks[i]);
    }
}

void BuildingDestroyPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Show(_config);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void BuildingDestroyPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnYes->Subscribe({this, &BuildingDestroyPopupController::OnYesClick});
    view->btnNo->Subscribe({this, &BuildingDestroyPopupController::OnNoClick});
    view->btnClose->Subscribe({this, &BuildingDestroyPopupController::OnCloseClick});
}
void BuildingDestroyPopupController::Close(const char* button)
{
    services::AnalyticsHelper::Build::build_destroy_popup(_config.ItemId, button);
    CloseFor(_config.OnNoClick);
}
void BuildingDestroyPopupController::OnYesClick()
{
    // Copied before closing, so the call at the end doesn't depend on what becomes of _config
    // meanwhile.
    Handler<> yes = _config.OnYesClick;
    services::AnalyticsHelper::Build::build_destroy_popup(_config.ItemId, "yes");
    // Closing comes before the action, and analytics gets "yes" followed by "close" for this
    // answer.
    Close("close");
    yes();
}

}
