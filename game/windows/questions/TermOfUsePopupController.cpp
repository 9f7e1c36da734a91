/*
 * Shows the terms of use and waits for the player to accept them. The controller's Show displays
 * the view and subscribes by itself, the toggle decides whether the confirm button can be pressed,
 * and confirming hides the view and sets isConfirmed. Whoever waits for the answer has to ask
 * IsConfirmed, as no handler is called.
 */
#include "game/windows/questions/TermOfUsePopupController.h"
#include "game/windows/settings/Helper.h"

namespace windows {

COMPONENT(TermOfUsePopupView, screenId, buttonConfirm, buttonPrivacy, buttonTerm, toggleAccept)

void TermOfUsePopupView::ShowLogic(Handler<> onComplete)
{
    constexpr int AboveTheSplash = 160;
    AbstractWindowView::ShowLogic(onComplete);
    Part<Canvas>(Object())->SetOrder(AboveTheSplash);
}
void TermOfUsePopupView::Subscribe(Handler<> onConfirmClick, Handler<> onPrivacyClick, Handler<> onTermClick)
{
    buttonConfirm->Subscribe(onConfirmClick);
    buttonPrivacy->Subscribe(onPrivacyClick);
    buttonTerm->Subscribe(onTermClick);
    toggleAccept->OnChange.Add(this, &TermOfUsePopupView::OnToggleClick);
    // OnChange reports only later changes, so the button is matched to the toggle's present state
    // once by hand.
    OnToggleClick(toggleAccept->IsOn());
}
void TermOfUsePopupView::Unsubscribe()
{
    for (const Ref<ui::SimpleButton>& button : {buttonConfirm, buttonPrivacy, buttonTerm})
        button->UnsubscribeAll();
    toggleAccept->OnChange.RemoveAll();
}

static void OpenPrivacyPage() { Helper::OpenPage("PublisherSite", "/privacy-policy"); }
static void OpenTermsPage() { Helper::OpenPage("PublisherSite", "/terms-of-service"); }

void TermOfUsePopupController::Show()
{
    view->Show(false, {});
    Subscribe();
}
void TermOfUsePopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->Subscribe({this, &TermOfUsePopupController::OnConfirmClick}, OpenPrivacyPage, OpenTermsPage);
}
void TermOfUsePopupController::OnConfirmClick()
{
    Unsubscribe();
    // The hiding is animated, but isConfirmed is set without waiting for its end.
    view->Hide(true, {});
    isConfirmed = true;
}

}
