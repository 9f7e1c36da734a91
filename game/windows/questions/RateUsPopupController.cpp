/*
 * Asks the player for a star rating and sends him on according to it: below StarsForTheStore to a
 * mail, otherwise to the store page. The view lights the stars and changes the texts by itself,
 * then passes the count to the controller, which keeps it until the rate button is pressed. A date
 * in PlayerDataDb records when to ask again; closing the popup and going to the store both move
 * it, by very different spans.
 */
#include "game/windows/questions/RateUsPopupController.h"
#include "engine/frame/Clock.h"
#include "engine/web/Link.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Settings.h"
#include "game/player/PlayerManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/windows/settings/Helper.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Rate;

COMPONENT(RateUsPopupView, screenId, btnClose, btnRate, btnsStars, toggles, rectBottom, labelMsg1, labelMsg2, labelMsg3, labelRate, selector)
WINDOW(RateUsPopupController)

static constexpr int StarsForTheStore = 4;

// ---------------------------------------------------------------- the view

void RateUsPopupView::Show()
{
    rectBottom->SetActive(false);
    labelMsg1.Object().SetActive(true);
    labelMsg2.Object().SetActive(false);
    labelMsg3.Object().SetActive(false);
    selector->SetActive(false);
    for (const Ref<Toggle>& star : toggles)
        star->SetOnQuietly(false);
}
void RateUsPopupView::Subscribe(Handler<> onRateClick, Handler<int> onStarClick, Handler<> onCloseClick)
{
    _onStarClick = onStarClick;
    btnRate->Subscribe(onRateClick);
    btnClose->Subscribe(onCloseClick);
    // The lambda takes i by value, so each button keeps its own index. OnStarClick uses that index
    // for the toggles too, so both vectors must list the stars in the same order.
    for (int i = 0; i < int(btnsStars.size()); i++)
        btnsStars[size_t(i)]->Subscribe({this, [this, i] { OnStarClick(i); }});
}
void RateUsPopupView::OnStarClick(int index)
{
    // Index 2 lights toggles 0 to 2 and counts as 3 stars, which is under 4 and brings up
    // labelMsg2 and the "write" text. Index 3 counts as 4 and brings up labelMsg3 and the "store"
    // text.
    for (int i = 0; i < int(toggles.size()); i++)
        toggles[size_t(i)]->SetOnQuietly(i <= index);
    selector->SetParent(&btnsStars[size_t(index)].Object());
    selector->SetIndex(0);
    selector->SetActive(true);
    _onStarClick(index + 1);
    rectBottom->SetActive(true);
    labelMsg1.Object().SetActive(false);
    labelMsg2.Object().SetActive(index + 1 < StarsForTheStore);
    labelMsg3.Object().SetActive(index + 1 >= StarsForTheStore);
    labelRate->Say(index + 1 < StarsForTheStore ? "window.rate.write" : "window.rate.store");
}

// ---------------------------------------------------------------- the controller

static int Level() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }
static void AskAgainIn(TimeSpan time) { The<save::PlayerDataDb>().SetDateTime(save::PP::RATE_US_SHOW_DATE, DeviceTime() + time); }

void RateUsPopupController::Open(const Settings& settings)
{
    _config = settings;
    // Cleared on each opening, or the count from an earlier one could be submitted.
    _starCount = 0;
}
core::ParameterMap RateUsPopupController::GetOpenParams() const { return {{"level", Level()}}; }
void RateUsPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
}
void RateUsPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->Subscribe({this, &RateUsPopupController::OnRateClick}, {this, &RateUsPopupController::OnStarClick}, {this, &RateUsPopupController::OnCloseClick});
}

void RateUsPopupController::OnStarClick(int stars)
{
    _starCount = stars;
    // Sent for each click on a star, so one popup can report several; rate_submit carries only the
    // last count.
    Tell::rate_star(Level(), stars);
}
void RateUsPopupController::OnRateClick()
{
    Tell::rate_submit(Level(), _starCount);
    if (_starCount < StarsForTheStore)
        Helper::SendMail();
    else
    {
        // 365250 days make 1000 years of 365.25 days.
        AskAgainIn(TimeSpan::FromDays(365250));                  // never
        services::PlayerProperties::ReportReview(true);
        OpenLink("market://details?id=" + core::Game().Settings().Get<std::string>("ApplicationId"));
    }
    CloseFor(_config.OnClose);
}
void RateUsPopupController::OnLaterClick() { AskAgainIn(TimeSpan::FromDays(7)); }
void RateUsPopupController::OnCloseClick()
{
    // Closing without a rating counts as "later", so the date moves to seven days from now.
    OnLaterClick();
    CloseFor(_config.OnClose);
}

}
