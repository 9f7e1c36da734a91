/*
 * Opens boxes from the player's mail on a stage and reveals what was in them. Show puts the model
 * on the stage, lists the possible contents and lets the box fall. OnOpenClick settles the loot
 * first and then only plays it: the model calls OnComplete, which starts the reveal, and its last
 * item calls OnShowRewardComplete, which unlocks the window. Meanwhile the buttons are disabled
 * and isOpening keeps the answer to a purchase from changing the stage. The flag first decides
 * whether the box on the stage opens or a new one has to fall before.
 */
#include "game/windows/shop/LootboxWindowController.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/UIManager.h"
#include "game/windows/shop/ShopPurchases.h"

namespace windows {

COMPONENT(LootboxContentItem)
COMPONENT(LootboxWindowView, screenId, energyPanel, currencyPanel, btnBuyMore, btnOpen, btnClose, labelName, labelCount, labelTitle, labelMore, labelBuyMore, boxParent,
          containerScroll, containerReward, contentItem)
WINDOW(LootboxWindowController)

// ---------------------------------------------------------------- the view

void LootboxWindowView::Show(const Ref<SceneObject>& model)
{
    boxPrefab = boxParent->Put(model);
    // The buttons may still be disabled from an opening that didn't reach its end.
    Buttons(true);
    energyPanel->Hide();                                         // the window can be shown again without having been hidden
    currencyPanel->Hide();
    energyPanel->Show();
    currencyPanel->Show();
}
void LootboxWindowView::Hide()
{
    // Empty lists give the items back to the pool.
    DrawContent({});
    HideItems();
    boxParent->Clear();
    energyPanel->Hide();
    currencyPanel->Hide();
}

void LootboxWindowView::SetParams(const shop::LootboxSettings& settings, int count)
{
    labelName->SetText(settings.GetName());
    labelCount->SetText(ToText(count));
    labelCount.Object().Parent()->SetActive(count > 0);
    labelTitle->SetText(settings.GetTitle());
    labelMore->SetText(settings.GetMore());
    labelBuyMore->Say("window.lootbox.button.buy", settings.GetRealCost());
}
void LootboxWindowView::SetOpenButton(bool openEnabled, bool closeEnabled)
{
    btnOpen->SetInteractable(openEnabled);
    btnClose->SetInteractable(closeEnabled);
}
// Switches the clicks, while SetOpenButton switches whether a button is interactable. An opening
// changes both, so its end needs Buttons(true) as well as Refresh.
void LootboxWindowView::Buttons(bool enabled)
{
    for (const Ref<ui::SimpleButton>& button : {btnClose, btnOpen, btnBuyMore})
        enabled ? button->EnableClick() : button->DisableClick();
    for (SceneObject* panel : {&energyPanel.Object(), &currencyPanel.Object()})
        Part<Rect>(*panel)->SetLocked(!enabled);
}

void LootboxWindowView::Draw(Items& items, const std::vector<player::Ingredient>& things, const Ref<SceneObject>& parent) const
{
    ui::UIPool& pool = The<ui::UIManager>().UIPool();
    // The list is emptied and its old items go back to the pool before new ones are taken, so a
    // redraw can get the same objects again.
    for (const Ref<LootboxContentItem>& item : std::exchange(items, {}))
    {
        item->Release();
        pool.Push(*item);
    }
    for (const player::Ingredient& thing : things)
    {
        items.push_back(pool.Pop<LootboxContentItem>(contentItem->GetPrefabPoolIdentifier(), parent.Get()));
        items.back()->Set(thing);
        Rect& place = *Part<Rect>(items.back().Object());            // an earlier animation may have changed this
        place.SetOpacity(1);
        place.SetScale(1);
        place.SetShift({});
    }
}
void LootboxWindowView::DrawContent(const std::vector<player::Ingredient>& things) { Draw(itemList, things, containerScroll); }
void LootboxWindowView::SetReward(const std::vector<player::Ingredient>& things)
{
    // Draw makes each item opaque, so they can be hidden only after it.
    Draw(rewardList, things, containerReward);
    for (const Ref<LootboxContentItem>& item : rewardList)
        Part<Rect>(item.Object())->SetOpacity(0);
}
// Starts one routine for each item, all at the same time; each waits for its own turn. The routine
// of the last item calls onComplete, so the list needs at least one item.
void LootboxWindowView::PlayOpenLootbox(Handler<> onComplete)
{
    for (int i = 0; i < int(rewardList.size()); i++)
        Start(Reveal(i, int(rewardList.size()), onComplete));
}
// An item rises out of the box, at first enlarged, and moves aside for each one after it. At the end the row is in the middle.
Routine LootboxWindowView::Reveal(int place, int count, Handler<> onComplete)
{
    constexpr float Step = 77, Height = -50, Between = 0.75f;    // canvas units, and for Between seconds
    constexpr float Size = 72 / 88.0f;                           // of the cells in a list
    // Fetched before the first wait, so the later steps don't depend on what rewardList holds by
    // then.
    Ref<Rect> item = Part<Rect>(rewardList[size_t(place)].Object());
    // The place when the item with the index shown is the newest. In a row of three, the first
    // item goes to x = 0, -38.5 and -77, the second to 38.5 and 0, and the third to 77, which
    // leaves the row centred.
    auto next = [&](int shown) { return Vector2{Step * float(place) - Step / 2 * float(shown), Height}; };
    co_await Seconds(Between * float(place));
    core::SrvLogger::PostSoundEventGlobal("UI_Lootbox_Reward");
    Animate(item, &Rect::SetShift, {0, 150}, next(place), 0.25f);
    Animate(item, &Rect::SetOpacity, 0, 1, 0.15f);
    // Size is about 0.82: the item grows from 0.41 to 1.64, stays so until half a second has
    // passed, and then shrinks to 0.82.
    Animate(item, &Rect::SetScale, Size / 2, Size * 2, 0.25f);
    co_await Seconds(0.5f);
    Animate(item, &Rect::SetScale, Size * 2, Size, 0.15f);
    co_await Seconds(0.15f);
    // An arrival takes 0.65 seconds and a new one begins every 0.75, so the items already there
    // move together, 0.1 seconds before the next appears. With three items that is at about 0.65
    // and 1.4 seconds, and onComplete follows at about 2.15.
    for (int shown = place + 1; shown < count; shown++)
    {
        Animate(item, &Rect::SetShift, next(shown - 1), next(shown), 0.25f);
        co_await Seconds(Between);
    }
    if (place == count - 1)
        onComplete();
}

// ---------------------------------------------------------------- the window

player::ItemPtr LootboxWindowController::BoxesOf(const shop::LootboxSettings& settings)
{
    // The first match is returned, and Count takes the amount of this one item.
    for (const player::ItemPtr& item : core::Game().Inventory->Mail().GetItems())
        if (item->ItemAsset().GetId() == settings.lootboxItem)
            return item;
    return nullptr;
}
int LootboxWindowController::Count() const
{
    player::ItemPtr boxes = BoxesOf(*settings);
    return boxes ? boxes->Amount() : 0;
}
void LootboxWindowController::Refresh()
{
    view->SetParams(*settings, Count());
    view->SetOpenButton(Count() > 0, true);
}

void LootboxWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    first = true;
    isOpening = false;
    view->Show(settings->prefabBox);
    view->DrawContent(settings->GetItemList());
    view->SetBuyButton(settings->IsBuyReal());
    Refresh();
    AbstractWindowController::Show(playAnimation, onComplete);
    // Needs boxPrefab, which view->Show has set above.
    view->boxPrefab->Drop();
}
void LootboxWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Hide();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void LootboxWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
    view->btnOpen->Subscribe({this, &LootboxWindowController::OnOpenClick});
    view->btnBuyMore->Subscribe({this, &LootboxWindowController::OnBuyClick});
    view->energyPanel->Subscribe();
    view->currencyPanel->Subscribe();
    Refresh();                                                   // UnsubscribeAll has enabled the buttons
}

void LootboxWindowController::OnOpenClick()
{
    player::ItemPtr boxes = BoxesOf(*settings);
    if (!boxes)
        return;
    std::vector<player::Ingredient> loot = settings->OpenOne(*boxes);
    isOpening = true;
    view->Buttons(false);
    // Count looks into the mail again, so the label shows what is there after OpenOne.
    view->SetParams(*settings, Count());
    view->SetOpenButton(Count() > 0, false);
    view->SetReward(loot);
    Handler<> then(this, &LootboxWindowController::OnComplete);
    // Only the first opening finds a closed box on the stage; for each later one another box falls
    // first.
    std::exchange(first, false) ? view->boxPrefab->Open(then) : view->boxPrefab->OpenNext(then);
}
void LootboxWindowController::OnComplete() { view->PlayOpenLootbox({this, &LootboxWindowController::OnShowRewardComplete}); }
void LootboxWindowController::OnShowRewardComplete()
{
    isOpening = false;
    // Refresh comes after the unlocking and turns the open button off when no box is left.
    view->Buttons(true);
    Refresh();
}

// The answer can come after the window was closed or opened for another box. While a box opens, nothing is changed; its end updates the window.
void LootboxWindowController::OnBuyClick()
{
    ShopPurchases::BuyReal(*settings, "lootbox", "lootbox", {this, [this, bought = settings] {
        if (!IsActive() || settings != bought || isOpening)
            return;
        // The drop brings a closed box, so the next opening must take the way of Open; otherwise
        // yet another box would fall.
        first = true;
        view->boxPrefab->Drop();
        view->HideItems();
        Refresh();
    }});
}

}
