/*
 * Lets the player spend points on offered perks, one at a time, or pay for another offer.
 * Subscribe connects the buttons and cards and then fills the view. A click on a card sets the
 * choice twice, in the controller for the purchase and in the view for the highlight, and Fill
 * clears both. Confirming activates the choice and then either fills the popup again or ends it,
 * depending on the points that are left. End passes the outcome to the handler from Open, and Hide
 * saves the game.
 */
#include "game/windows/craft/SkillGetPopupController.h"
#include "engine/base/ColorNames.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/settings/Const.h"
#include "game/player/PlayerManager.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/save/DataBaseManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/Store.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using player::PerquisiteContainer;
using ui::NotificationHelper;
using ui::WindowsManager;
using PerquisitePtr = std::shared_ptr<player::Perquisite>;

COMPONENT(SkillItem, btnClick, selected, ring, shine, mark, _marks, ranks)
COMPONENT(SkillGetPopupView, screenId, labelSkillPointCount, labelRefresh, btnClose, btnConfirm, btnRefresh, items)
WINDOW(SkillGetPopupController)

static PerquisiteContainer& Perks() { return The<player::PlayerManager>().Perquisites(); }
static int Points() { return Perks().PerquisitePointsAttribute().CurrentValue(); }
// Read anew at each use: Fill puts it on the label, and OnRefreshClick charges it.
static int RefreshPrice() { return The<config::RemoteConfig>().Bunker.Get()->SkillPointRegenerate; }

// ---------------------------------------------------------------- the card
void SkillItem::Show(const PerquisitePtr& perquisite)
{
    Perquisite = perquisite;
    ShowPerk(*perquisite);
    SetSelected(false);
    Color color = ColorOf(*perquisite);
    ring->SetLine(color);
    shine->SetColor(color);
    // The index isn't shifted as in QualityFrame, so the first rarity needs an entry here too. An
    // entry can be without a picture; the mark is then hidden below.
    mark->SetSprite(_marks.at(size_t(perquisite->GetRarity())));
    mark->SetColor(color);
    mark.Object().SetActive(bool(mark->Shown()));
    ShowRanks(perquisite->GetTier(), perquisite->GetMaxRankTier(), color);
}
// Marks the ranks that the player has, the one that he would get, and the later ones.
void SkillItem::ShowRanks(int tier, int last, Color color)
{
    for (int rank = 1; rank <= int(ranks.size()); rank++)
    {
        // Ranks count from 1, the marks from 0. With five marks, tier 2 and last 3, the first has
        // the perk's colour, the second "main", the third "track", and the other two are hidden.
        Plate& pip = *ranks[size_t(rank) - 1];
        pip.Object().SetActive(rank <= last);
        // The namespace is needed: a plain ColorOf would find the one of PerkFace, which takes a
        // perk and not a colour's name.
        pip.SetFill(rank < tier ? color : engine::ColorOf(rank == tier ? "main" : "track"));
    }
}
void SkillItem::Subscribe(Handler<SkillItem&> onSelect)
{
    _onSelect = onSelect;
    btnClick->Subscribe({this, &SkillItem::OnClick});
}

// ---------------------------------------------------------------- the view
void SkillGetPopupView::Show(const std::vector<PerquisitePtr>& perquisites, int points, int refreshCost)
{
    // The cards are used again for each offer, so the old highlight must go. This also disables
    // the confirm button until a card is chosen.
    Select(nullptr);
    labelSkillPointCount->Say("window.perk.points", points);
    labelRefresh->SetText(ToText(refreshCost));
    for (size_t i = 0; i < items.size(); i++)
    {
        items[i].Object().SetActive(i < perquisites.size());
        if (i >= perquisites.size())
            continue;
        items[i]->Show(perquisites[i]);
        constexpr float apart = 0.1f, seconds = 0.15f;
        Rect* card = items[i].Object().Get<Rect>().Get();
        // Made invisible at once, because the fade of later cards starts with a delay: the third
        // one waits 0.1 * 2 = 0.2 seconds.
        card->SetOpacity(0);
        Animate(card, &Rect::SetOpacity, 0, 1, seconds).SetDelay(apart * float(i)).SetUnscaled();
        Animate(card, &Rect::SetScale, 0.9f, 1, seconds).SetDelay(apart * float(i)).SetEase(Ease::Out).SetUnscaled();
    }
}
void SkillGetPopupView::Select(Ref<SkillItem> item)
{
    // The old card is deselected first, so at most one is highlighted, and selecting the same card
    // again leaves it selected.
    if (_selected)
        _selected->SetSelected(false);
    _selected = item;
    if (item)
        item->SetSelected(true);
    btnConfirm->SetInteractable(bool(item));
}

// ---------------------------------------------------------------- the controller
void SkillGetPopupController::Subscribe()
{
    using Me = SkillGetPopupController;
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe({this, &Me::OnCloseClick});
    // The second handler is for clicks while the button is disabled, and tells the player why
    // nothing happens.
    view->btnConfirm->Subscribe({this, &Me::OnConfirmClick}, {this, &Me::OnConfirmDisableClick});
    view->btnRefresh->Subscribe({this, &Me::OnRefreshClick}, {this, &Me::OnRefreshDisableClick});
    for (const Ref<SkillItem>& item : view->items)
        item->Subscribe({this, &Me::OnSelect});
    Fill(false);
}
void SkillGetPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    _isPointSpend = false;
    AbstractWindowController::Show(playAnimation, onComplete);
}
void SkillGetPopupController::Hide(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Hide(playAnimation, onComplete);
    // Taking a perk and paying for an offer don't save by themselves, so it is done here,
    // whichever way the popup was closed.
    The<save::DataBaseManager>().SaveGameData();
}
// Shows the current offer, or a new one if there is none or `isNew` is true.
void SkillGetPopupController::Fill(bool isNew)
{
    // Must be cleared along with the view's selection, or a confirm could activate a perk from the
    // previous offer.
    _selected = nullptr;
    const PerquisiteContainer::Perquisites& offered = Perks().GetOfferedPerquisites();
    view->Show(isNew || offered.empty() ? Perks().OfferPerquisites(core::Const::PERQUISITES_OFFER_TOTAL_COUNT, core::Const::PERQUISITES_OFFER_ACTIVE_COUNT) : offered, Points(), RefreshPrice());
    view->btnRefresh->SetInteractable(Perks().HasOthers());
}

void SkillGetPopupController::OnSelect(SkillItem& item)
{
    _selected = item.Perquisite;
    view->Select(item);
}
void SkillGetPopupController::OnConfirmDisableClick() { NotificationHelper::PushInfoUI("notify.ui.perq.no_select"); }
void SkillGetPopupController::OnConfirmClick()
{
    if (!_selected)
        return;
    _isPointSpend = true;
    Perks().ActivatePerquisite(_selected);
    // Asked only after the activation, so that the count is the one that is left. With points
    // left, Fill(false) shows the container's current offer, or gets a new one if that is empty.
    if (Points() > 0)
        Fill(false);
    else
        End(true);
}
void SkillGetPopupController::OnRefreshDisableClick() { NotificationHelper::PushInfoUI("notify.ui.perq.no_others"); }
void SkillGetPopupController::OnRefreshClick()
{
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    // Without a store this counts as not paid, just like a lack of money. Analytics hears of both
    // outcomes, and the offer changes only after payment.
    bool isPaid = store && store->TakeCurrency("reset", "perq_variants", RefreshPrice());
    services::AnalyticsHelper::Perquisites::skill_refresh(isPaid);
    if (isPaid)
        return Fill(true);
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    ShopWindowController::OpenOn(ShopPanel::Money);
}
void SkillGetPopupController::End(bool isSpent)
{
    // isSpent isn't the same as _isPointSpend: if the player takes a perk, has points left and
    // then closes the popup, the handler gets false, while GetCloseParams reports "spended".
    CloseFor({this, [onClose = _onClose, isSpent] { onClose(isSpent); }});
}

}
