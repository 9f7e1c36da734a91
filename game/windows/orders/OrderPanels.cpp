/*
 * Fills the panels of an order's frame: the model's picture, the texts, the cells and the buttons.
 * CentralPanel picks a cell layout by the number of lines and passes the chosen cells on to the
 * container component. The footer derives its buttons from the order's status, process time and
 * contents, and follows the process timer until Hide or the next Show lets go of it.
 */
#include "game/windows/orders/OrderPanels.h"
#include "game/core/CurrentGame.h"
#include "game/orders/ICollectable.h"
#include "game/player/items/ItemAsset.h"
#include "game/windows/orders/BaseCollectableFrameController.h"

namespace windows {

using player::Ingredient;
using orders::CollectableStatus;

// The variable exists only so that AddKit runs during static initialisation; the comma operator
// makes its value true.
static const bool added = (AddKit("/windows/orders"), true);
COMPONENT(PreviewPanel, photo)
COMPONENT(CommonPanel, labelTitle, labelDescription, labelStatus)
COMPONENT(CentralPanel, previewPanel, cellsPatter, container, cells, mostWithPreview)
COMPONENT(CollectableFooterPanel, btnProcess, btnComplete, btnBoost, labelProcess, labelBoost, labelTimer, transformTimer)

// ---------------------------------------------------------------- PreviewPanel

void PreviewPanel::Enabled()
{
    if (Ref<ObjectPreviewManager> preview = core::Game().ObjectPreviewManager)
        photo->SetCamera(preview->PreviewCamera());
}

// ---------------------------------------------------------------- CommonPanel

static const char* StatusKey(CollectableStatus status)
{
    switch (status)
    {
    case CollectableStatus::Started: return "window.collectable.status.started";
    case CollectableStatus::Processed: return "window.collectable.status.processed";
    case CollectableStatus::PendingComplete: return "window.collectable.status.pending";
    // Other statuses have no text. CommonPanel::Show then empties the label, which would otherwise
    // keep the status of the order shown before.
    default: return nullptr;
    }
}
void CommonPanel::Show(const std::string& titleKey, const std::string& descriptionKey, CollectableStatus status)
{
    labelTitle->Say(titleKey);
    labelDescription->Say(descriptionKey);
    if (const char* key = StatusKey(status))
        labelStatus->Say(key);
    else
        labelStatus->SetText("");
}

// ---------------------------------------------------------------- CentralPanel

void CentralPanel::Initialize(std::vector<Ingredient> receipt, Ref<player::ContainerModel> order, OnContent onContentChange, OnTransfer onItemTransfer, bool isProcessed)
{
    if (isProcessed)
    {
        // The lines are rebuilt from what lies in the order, so each requirement equals the amount
        // present: 5 pieces read "5/5" even if the receipt now asks for 8.
        receipt.clear();
        for (const player::ItemPtr& item : order->GetItems())
            receipt.push_back({&item->ItemAsset(), item->Amount()});
    }
    // Three lines look for the key "3". A count without a layout of its own falls back to "1", so
    // that entry must exist.
    auto pattern = cellsPatter.find(ToText(receipt.size()));
    if (pattern == cellsPatter.end())
        pattern = cellsPatter.find("1");
    // The cells are shared by all layouts, so those of the previous order are switched off first.
    for (const Ref<CollectableCellComponent>& cell : cells)
        cell.Object().SetActive(false);
    std::vector<Ref<CollectableCellComponent>> shown;
    for (int index : pattern->second)
    {
        // With 0 lines and the fallback layout this stops before the first cell. It also keeps the
        // cells from outnumbering the lines, which the container component relies on when it reads
        // the receipt by cell index.
        if (shown.size() == receipt.size())                      // a processed order can be empty
            break;
        shown.push_back(cells.at(size_t(index)));
        shown.back().Object().SetActive(true);
    }
    previewPanel.Object().SetActive(int(receipt.size()) <= mostWithPreview);
    container->Initialize(shown, order, receipt, onContentChange, onItemTransfer);
}
void CentralPanel::Subscribe(Handler<float> onRotate)
{
    container->Subscribe();
    previewPanel->Subscribe(onRotate);
}
void CentralPanel::Unsubscribe()
{
    container->Unsubscribe();
    previewPanel->Unsubscribe();
}

// ---------------------------------------------------------------- CollectableFooterPanel

void CollectableFooterPanel::Follow(Ref<core::ITimer> timer)
{
    // The old timer is left before the new one is stored, so a repeated Show doesn't subscribe
    // twice. Passing nullptr just stops following.
    if (_timer)
        _timer->Unsubscribe({this, &CollectableFooterPanel::OnTimerUpdate}, {}, {});
    _timer = timer;
}

void CollectableFooterPanel::OnTimerUpdate(TimeSpan rest, float) { countdown.Show(*labelTimer, "format.timer.hh_mm_ss", rest); }
void CollectableFooterPanel::Show(orders::ICollectable& order)
{
    Follow(order.GetProcessTimer());
    const CollectableStatus status = order.GetStatus();
    const TimeSpan process = order.GetModel().GetProcessTime();
    // The comparison relies on the order of the enum: from Processed on, the order counts as full,
    // whatever its container holds now.
    const bool takesTime = process > TimeSpan(), isFull = order.GetContainer().IsComplete() || status >= CollectableStatus::Processed;
    btnProcess->SetActive(takesTime && (status == CollectableStatus::Started || status == CollectableStatus::Processed));
    // While the work runs, this button stays visible but gives the status as its reason. An order
    // that takes time and still lacks goods shows it with the need for resources; one that takes
    // no time shows btnComplete with that reason instead.
    btnProcess->SetWhyNot(status == CollectableStatus::Processed ? "window.collectable.status.processed" : isFull ? nullptr : "notify.ui.need_resources");
    btnComplete->SetActive(status == CollectableStatus::PendingComplete || (!takesTime && status == CollectableStatus::Started));
    btnComplete->SetWhyNot(isFull ? nullptr : "notify.ui.need_resources");
    btnBoost->SetActive(status == CollectableStatus::Processed);
    transformTimer->SetActive(bool(_timer));

    // Without a running timer the label shows the order's life time. With one, the rest is read at
    // once, so the label is right before the first update arrives.
    TimeSpan shown = order.GetModel().GetLifeTime();
    if (_timer && _timer->IsRunning())
    {
        _timer->Subscribe({this, &CollectableFooterPanel::OnTimerUpdate}, {}, {});
        shown = _timer->LoopRest();
    }
    OnTimerUpdate(shown, 0);
    // Rounded up, so 90 seconds are announced as 2 minutes and a short process never as 0.
    labelProcess->Say("window.collectable.process", int(std::ceil(process.TotalMinutes())));
    labelBoost->SetText(ToText(GetBoostCost(order)));
}
void CollectableFooterPanel::Subscribe(Handler<> onProcess, Handler<> onComplete, Handler<> onBoost)
{
    btnProcess->Subscribe(onProcess);
    btnComplete->Subscribe(onComplete);
    btnBoost->Subscribe(onBoost);
}
void CollectableFooterPanel::Unsubscribe()
{
    for (const Ref<ui::SimpleButton>& button : {btnProcess, btnComplete, btnBoost})
        button->UnsubscribeAll();
}
void CollectableFooterPanel::Hide()
{
    // Undoes what Show has hidden or disabled, so the next order starts from the same state.
    // Leaving the timer stops updates to a label that is no longer shown.
    for (const Ref<ui::SimpleButton>& button : {btnProcess, btnComplete, btnBoost})
        button->SetActive(true);
    btnProcess->SetInteractable(true);
    btnComplete->SetInteractable(true);
    transformTimer->SetActive(true);
    Follow(nullptr);
}

}
