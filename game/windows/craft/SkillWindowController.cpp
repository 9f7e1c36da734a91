/*
 * Lists the perks that the player has and those he lacks, and lets him spend points or pay to get
 * them back. Fill passes the container and the price to the view, which copies the perks into one
 * sorted list; the scroll then asks for its rows by index. Getting a perk is left to
 * SkillGetPopupController, after which Subscribe runs again and refills the list. A reset is paid
 * first, then done, then shown by another Fill.
 */
#include "game/windows/craft/SkillWindowController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/player/PlayerManager.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/save/DataBaseManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/Store.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/craft/SkillGetPopupController.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using player::PerquisiteContainer;
using ui::NotificationHelper;
using ui::WindowsManager;

COMPONENT(SkillView, canvasGroup, rectLock)
COMPONENT(SkillScrollAdapter)
COMPONENT(SkillWindowView, screenId, btnClose, btnReset, btnGet, scroll, labelRefresh, labelPoints)
WINDOW(SkillWindowController)

static PerquisiteContainer& Perks() { return The<player::PlayerManager>().Perquisites(); }
// The label shows the price as it was at the last Fill; OnResetClick reads it again when it
// charges.
static int ResetPrice() { return The<config::RemoteConfig>().Bunker.Get()->SkillPointReset; }

// ---------------------------------------------------------------- the view
void SkillView::Show(const player::Perquisite& perquisite, bool active)
{
    ShowPerk(perquisite);
    canvasGroup->SetOpacity(active ? 1 : 0.8f);
    rectLock.Object().SetActive(!active);
    // A rank means something only for a perk that the player has, so the others show the lock
    // instead.
    labelMax.Object().SetActive(active);
    labelCurrent.Object().SetActive(active);
}
void SkillWindowView::Show(const PerquisiteContainer& container, int refreshCost)
{
    // The view is filled repeatedly, after a reset for example, and would otherwise list the perks
    // twice.
    _perquisites.clear();
    for (const auto& perquisite : container.GetActivePerquisites())
        _perquisites.push_back({perquisite, true});
    for (const auto& perquisite : container.GetInactivePerquisites())
        _perquisites.push_back({perquisite, false});
    // Tuples compare from left to right, and false comes before true, so owned perks lead. Rarity
    // is negated to put the highest first: values 3 and 1 become -3 and -1. Perks not owned all
    // get 0 there, which leaves their order to sortingOrder. Equal keys keep the container's
    // order.
    std::ranges::stable_sort(_perquisites, {}, [](const SkillModel& model) {
        return std::tuple(!model.active, model.active ? -int(model.Perquisite->GetRarity()) : 0, model.Perquisite->GetModel().sortingOrder);
    });
    int points = container.PerquisitePointsAttribute().CurrentValue();
    btnGet->SetInteractable(points > 0);
    btnReset->SetInteractable(!container.GetActivePerquisites().empty());
    labelRefresh->SetText(ToText(refreshCost));
    labelPoints->Say("window.perk.points", points);
    // The rows come from _perquisites through GenerateModel, so the list must be complete and
    // sorted before ResetData gives its size.
    scroll->Initialize({this, &SkillWindowView::GenerateModel});
    scroll->ResetData(int(_perquisites.size()));
}

// ---------------------------------------------------------------- the controller
void SkillWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    view->btnReset->Subscribe({this, &SkillWindowController::OnResetClick}, {this, &SkillWindowController::OnResetDisableClick});
    view->btnGet->Subscribe({this, &SkillWindowController::OnGetClick}, {this, &SkillWindowController::OnGetDisableClick});
    Fill();
}
void SkillWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    // This overload without arguments empties the scroll; the window itself is hidden by the base
    // class in the next step.
    view->Hide();
    AbstractWindowController::Hide(playAnimation, onComplete);
    The<save::DataBaseManager>().SaveGameData();
}
void SkillWindowController::Fill() { view->Show(Perks(), ResetPrice()); }

void SkillWindowController::OnGetClick()
{
    // The handler is empty, since the result isn't needed: the list is filled anew by Subscribe in
    // any case.
    if (Perks().PerquisitePointsAttribute().CurrentValue() > 0)
        WindowsManager::Open<SkillGetPopupController>(Handler<bool>(), true);
}
void SkillWindowController::OnGetDisableClick() { NotificationHelper::PushInfoUI("notify.ui.perq.no_contains"); }

void SkillWindowController::OnResetDisableClick() { NotificationHelper::PushInfoUI("notify.ui.perq.none_taken"); }
// The player gets all his points back.
void SkillWindowController::OnResetClick()
{
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    // A missing store is handled like a lack of money: the attempt is reported, the shop opens,
    // and the perks stay as they are.
    bool isPaid = store && store->TakeCurrency("reset", "perq_list", ResetPrice());
    services::AnalyticsHelper::Perquisites::skill_reset(isPaid);
    if (!isPaid)
    {
        NotificationHelper::PushErrorUI("notify.ui.no_money");
        ShopWindowController::OpenOn(ShopPanel::Money);
        return;
    }
    Perks().Reset();
    // The perks, the points and the state of both buttons have changed with the reset.
    Fill();
}

}
