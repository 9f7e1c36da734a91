/*
 * Runs the window of the lift, where the player puts in parts, waits for the lift's health to fill
 * up, and starts the night. The controller hands the order to three panels and works out a status
 * key from the level cap, the visitors, the health and the parts. The header follows the health
 * and the footer follows the time that is left, both directly from the bunker; other changes go
 * through UpdateInfo, which shows both panels again. Show must come before Subscribe, because the
 * footer's Subscribe uses the order and bunker stored by Show.
 */
#include "game/windows/orders/ElevatorFrameController.h"
#include "game/config/balance/Collectable.h"
#include "game/core/CurrentGame.h"
#include "game/home/BunkerManager.h"
#include "game/orders/ICollectable.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows {

using home::BunkerManager;
using orders::ICollectable;

// It is only declared here, and serves as the template argument in OnSkillClick.
class SkillWindowController;

COMPONENT(ElevatorHeader, labelTitle, labelDescription, labelStatus, labelLevel, labelHeals, sliderHeals, btnSkill)
COMPONENT(ElevatorCentral)
COMPONENT(ElevatorFooter, labelStart, btnStart, btnBoost, labelBoost, labelTimer, transformTimer)
COMPONENT(ElevatorFrameView, panelHeader, panelCentral, panelFooter)
COMPONENT(ElevatorFrameController, view)

static BunkerManager& Bunker() { return *The<run::GameEngine>().BunkerManager(); }
// At the cap the start and boost buttons are locked, the put-in button is hidden, and double taps
// get no target.
static bool IsAtCap() { return Bunker().LevelAttribute().NormalizedValue() >= 1; }

// ---------------------------------------------------------------- the header

void ElevatorHeader::Show(const ICollectable& order, const std::string& statusKey)
{
    labelTitle->Say(order.GetModel().GetData().getNameKey());
    labelDescription->Say(order.GetModel().GetData().getDescriptionKey());
    labelStatus->Say(statusKey);
    labelLevel->SetText(ToText(Bunker().LevelAttribute().CurrentValue()));
    // The points are read once for each Show; only the health is followed between updates.
    SetPoints(The<player::PlayerManager>().Perquisites().PerquisitePointsAttribute().CurrentValue());
    Follow(Bunker());
    const player::HealthAttributive& health = Bunker().HealthAttribute();
    // The event tells only of later changes, so the present health is filled in by hand. The first
    // argument isn't used, hence the 0.
    SetHealsValue(0, health.CurrentValue(), health.MaxValue(), health.NormalizedValue());
}
void ElevatorHeader::Follow(Ref<BunkerManager> bunker)
{
    // The old handler is removed first. Show runs at every update, and would otherwise add the
    // handler again each time.
    if (_bunker)
        _bunker->HealthAttribute().OnValueChangedEvent.Remove(this, &ElevatorHeader::SetHealsValue);
    _bunker = bunker;
    if (_bunker)
        _bunker->HealthAttribute().OnValueChangedEvent.Add(this, &ElevatorHeader::SetHealsValue);
}
void ElevatorHeader::SetHealsValue(int, int current, int max, float normalized)
{
    labelHeals->SetText(Format("{0}/{1}", current, max));
    sliderHeals->SetFill(normalized);
}
void ElevatorHeader::Hide()
{
    sliderHeals->SetFill(0);
    SetPoints(0);
    // Without this the bunker would go on calling a header that is hidden.
    Follow(nullptr);
}

void ElevatorCentral::Initialize(const ICollectable& order, OnContent onContentChange, OnTransfer onItemTransfer, bool isCap)
{
    // The cast is to a reference, so it throws std::bad_cast if the container in the scene is of
    // another class.
    dynamic_cast<ElevatorContainerComponent&>(*container).SetCap(isCap);
    CentralPanel::Initialize(order.GetModel().GetReceipt(), order.GetContainer().GetContainer(), onContentChange, onItemTransfer,
                             order.GetStatus() >= orders::CollectableStatus::Processed);
}

// ---------------------------------------------------------------- the footer

void ElevatorFooter::Show(ICollectable& order)
{
    // The order and the bunker are kept because UpdateState also runs from Subscribe, which gets
    // neither.
    _collectable = order;
    _bunker = Bunker();
    labelBoost->SetText(ToText(GetBoostCost(order)));
    UpdateState();
}
void ElevatorFooter::UpdateState()
{
    const bool isWhole = !_bunker->IsNeededMoreElevatorHP(), isCap = IsAtCap();
    // Missing parts matter only up to Started; after that the status alone shows that the parts
    // were accepted.
    const bool isMissing = !_collectable->GetContainer().IsComplete() && _collectable->GetStatus() <= orders::CollectableStatus::Started;
    // A whole lift has nothing to boost, so the button is hidden. At the cap a damaged lift still
    // shows it, but locked.
    btnBoost->SetActive(!isWhole);
    btnBoost->SetInteractable(!isCap);
    transformTimer->SetActive(!isWhole);
    // All four conditions must hold: a whole lift with all its parts still can't start when nobody
    // is coming.
    btnStart->SetInteractable(!isMissing && isWhole && !isCap && _bunker->IsAnybodyComing());
    labelStart->Say(isCap ? "window.bunker.over" : "window.bunker.start");
    // Removing before adding leaves at most one handler, however often this runs, and none once
    // the lift is whole.
    _bunker->OnTimeToFullHPChangedEvent.Remove(this, &ElevatorFooter::OnTimerUpdate);
    if (!isWhole)
        _bunker->OnTimeToFullHPChangedEvent.Add(this, &ElevatorFooter::OnTimerUpdate);
}
void ElevatorFooter::OnTimerUpdate(TimeSpan rest) { countdown.Show(*labelTimer, "format.timer.hh_mm_ss", rest); }
void ElevatorFooter::Subscribe(Handler<> onStart, Handler<> onBoost, Handler<> onStartDisable)
{
    btnStart->Subscribe(onStart, onStartDisable);
    btnBoost->Subscribe(onBoost);
    // Unsubscribe has removed the timer handler; this adds it again if the lift still needs
    // health.
    UpdateState();
}
void ElevatorFooter::Unsubscribe()
{
    btnStart->UnsubscribeAll();
    btnBoost->UnsubscribeAll();
    // There is no bunker yet if the footer was never shown.
    if (_bunker)
        _bunker->OnTimeToFullHPChangedEvent.Remove(this, &ElevatorFooter::OnTimerUpdate);
}
void ElevatorFooter::Hide()
{
    // Both parts may have been hidden for a whole lift. They are put back here, and the next Show
    // decides again.
    btnBoost->SetActive(true);
    transformTimer->SetActive(true);
}

// ---------------------------------------------------------------- the view

void ElevatorFrameView::Show(ICollectable& order, const std::string& statusKey)
{
    panelCentral->Show();
    UpdateInfo(order, statusKey);
}
void ElevatorFrameView::UpdateInfo(ICollectable& order, const std::string& statusKey)
{
    // Showing the header again also renews its subscription to the health, and the footer works
    // out its buttons anew.
    panelHeader->Show(order, statusKey);
    panelFooter->Show(order);
    // The order may still lack parts at the cap, so the cap is checked as well.
    panelCentral->container->btnPutIn->SetActive(TakesMore(order) && !IsAtCap());
}
void ElevatorFrameView::Subscribe(Handler<> onSkill, Handler<> onStart, Handler<> onBoost, Handler<> onStartDisable, Handler<float> onRotate)
{
    panelHeader->btnSkill->Subscribe(onSkill);
    panelCentral->Subscribe(onRotate);
    panelFooter->Subscribe(onStart, onBoost, onStartDisable);
}
void ElevatorFrameView::Hide()
{
    panelHeader->Hide();
    panelCentral->Hide();
    panelFooter->Hide();
}
void ElevatorFrameView::Unsubscribe()
{
    panelHeader->btnSkill->UnsubscribeAll();
    panelCentral->Unsubscribe();
    panelFooter->Unsubscribe();
}

// ---------------------------------------------------------------- shown and hidden

void ElevatorFrameController::Open(Ref<ICollectable> collectable, Handler<ICollectable&> onCollectableChange, int baseId)
{
    // The base sets Collectable and mails surplus items, so it has to run before the central panel
    // reads the order.
    PreviewedFrameController::Open(collectable, onCollectableChange, baseId);
    // The panel learns of the cap only here, while the footer and the put-in button check it at
    // each update.
    view->panelCentral->Initialize(*Collectable, {this, &ElevatorFrameController::OnContentChange}, {this, &ElevatorFrameController::OnItemTransfer}, IsAtCap());
}
void ElevatorFrameController::Show()
{
    // With locked cells, double taps mustn't move items here either.
    if (!IsAtCap())
        SetTarget(Collectable.Get());
    CreatePreview();
    view->Show(*Collectable, GetStatus());
}
void ElevatorFrameController::Subscribe()
{
    using Me = ElevatorFrameController;
    view->Subscribe({this, &Me::OnSkillClick}, {this, &Me::OnCompleteClick}, {this, &Me::OnBoostClick}, {this, &Me::OnStartDisableClick}, {this, &Me::OnRotate});
    // This is a separate event from that of the health attribute, which the header follows, and it
    // has to be removed separately in Unsubscribe.
    Bunker().OnElevatorHpChangeEvent.Add(this, &Me::BunkerManager_OnElevatorHpChangeEvent);
    UpdateInfo();                                                // the lift may have become whole under a popup
}
void ElevatorFrameController::Unsubscribe()
{
    PreviewedFrameController::Unsubscribe();
    // The bunker may be gone by now, so it is checked here instead of going through Bunker(),
    // which dereferences it at once.
    if (Ref<BunkerManager> bunker = The<run::GameEngine>().BunkerManager())
        bunker->OnElevatorHpChangeEvent.Remove(this, &ElevatorFrameController::BunkerManager_OnElevatorHpChangeEvent);
}

// ---------------------------------------------------------------- updates

const char* ElevatorFrameController::GetStatus() const
{
    // The first reason that applies wins. A damaged lift that nobody is coming to reports
    // "nobody", and missing parts show only once the lift is whole.
    if (IsAtCap())
        return "window.bunker.status.cap";
    if (!Bunker().IsAnybodyComing())
        return "window.bunker.status.nobody";
    if (Bunker().IsNeededMoreElevatorHP())
        return "window.bunker.status.pending";
    return Collectable->GetContainer().IsComplete() ? "window.bunker.status.complete" : "window.bunker.status.started";
}
void ElevatorFrameController::UpdateInfo() { view->UpdateInfo(*Collectable, GetStatus()); }
void ElevatorFrameController::OnContentChange(player::InventoryItem& item)
{
    // The report comes first, and then the status, the buttons and the header are read again from
    // the changed order.
    TellFull(*Collectable, item);
    UpdateInfo();
}

// ---------------------------------------------------------------- buttons

void ElevatorFrameController::OnSkillClick() { ui::WindowsManager::Open<SkillWindowController>(); }
void ElevatorFrameController::OnCompleteClick()
{
    Ref<places::GeneralStageManager> stage = core::Game().GetStage<places::GeneralStageManager>();
    // A night can start only from the home stage; elsewhere the tap does nothing.
    if (!stage || stage->StageType() != world::StageType::Home)
        return;
    // If StartNight returns false, the window stays open.
    if (Bunker().StartNight() && ui::WindowsManager::IsOpened<ElevatorWindowController>()) // StartNight may have closed it
        ui::GoBack();
}
// This is the same key that the header shows as the status, so both give the same reason.
void ElevatorFrameController::OnStartDisableClick() { ui::NotificationHelper::PushInfoUI(GetStatus()); }
void ElevatorFrameController::OnBoostClick()
{
    // The report is sent whether or not the payment succeeds.
    services::AnalyticsHelper::Collectable::collectable_boost(Collectable->GetModel().GetId(), PlayerLevel());
    // A paid boost resets the health of the lift instead of completing the order, and the window
    // stays open. The player still has to start the night himself.
    if (PayBoost(*Collectable))
        Bunker().HealthAttribute().Reset(true);
    else
        SendToShop();
}

}
