/*
 * Shows a container that is refilled by a timer, with the time left and a preview of possible
 * items. The controller keeps the config, listens to the timer and its events between Subscribe
 * and Unsubscribe, and follows moves of items between Show and Hide. When the timer completes a
 * loop, UpdateLoot takes the view down and builds it again from the same config. The preview's
 * rows and items are borrowed from a pool, and the view's Release gives them back.
 */
#include "game/windows/bag/RefillableLootFrameController.h"
#include "game/core/CurrentGame.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Countdown.h"
#include "game/windows/WindowsHelper.h"

namespace windows {

COMPONENT(RefillableLootPreviewContentItem, showRarity)
COMPONENT(RefillableLootFrameView, scrollLoot, container, labelContainerName, labelContainerNameVertical, labelContainerDescription, labelTimerDescription, labelTimer,
          itemsPanel, itemsRowPrefab, itemPrefab, btnTakeAll)
COMPONENT(RefillableLootFrameController, view)

static ui::UIPool& Pool() { return The<ui::UIManager>().UIPool(); }

// ---------------------------------------------------------------- the view

void RefillableLootFrameView::Open(const things::RefillableLootConfig& config)
{
    container->Initialize(config.Container);
    _refillableLootAlias = config.RefillableLootAlias;
}
void RefillableLootFrameView::Show()
{
    scrollLoot->SetPosition({0, 1});
    container->Show();
    ShowPreview();
}
void RefillableLootFrameView::Subscribe(Handler<> onTakeAll)
{
    btnTakeAll->Subscribe(onTakeAll);
    container->Subscribe();
}
void RefillableLootFrameView::Unsubscribe()
{
    btnTakeAll->UnsubscribeAll();
    container->Unsubscribe();
}

// Up to 3 items stand in one row, up to 8 in two rows, and more in rows of 4.
static int RowsFor(int count) { return count <= 3 ? 1 : count <= 8 ? 2 : (count - 1) / 4 + 1; }
// Has to agree with RowsFor, so that rows times this width hold the whole count. Five items give
// (5 - 1) / 2 + 1 = 3, so rows of 3 and 2; nine give three rows of 4, 4 and 1. An empty list gives
// one row without items.
static int PerRow(int count) { return count <= 3 ? count : count <= 8 ? (count - 1) / 2 + 1 : 4; }

void RefillableLootFrameView::ShowPreview()
{
    const auto& lists = core::Game().LootManager().LootListMap;
    auto list = lists.find(_refillableLootAlias);
    // An alias without a loot list leaves the preview empty, without even a row.
    if (list == lists.end())
        return;
    const std::vector<player::LootListElement>& loot = list->second.LootArray;
    int count = int(loot.size()), perRow = PerRow(count);
    for (int row = 0; row < RowsFor(count); row++)
    {
        // The reference points into the vector and would dangle if the vector grew, so no other
        // row may be added while this one is being filled.
        Ref<ui::UIPoolObject>& line = _itemsRowList.emplace_back(Pool().Pop<ui::UIPoolObject>(itemsRowPrefab->GetPrefabPoolIdentifier(), itemsPanel.Get()));
        // The upper bound is cut to the count, as the last row may be shorter: with five items the
        // second row runs over 3 and 4, not up to 5.
        for (int i = row * perRow; i < std::min((row + 1) * perRow, count); i++)
        {
            // Entries that can't be drawn or aren't in the database are left out, but still count
            // for the layout. If entry 1 of five is skipped, the first row has two items and the
            // next entries don't move up. The check also keeps the lookup with at() below from
            // throwing.
            if (loot[size_t(i)].Weight == 0 || !The<player::ItemsDatabase>().Items().contains(loot[size_t(i)].ItemID))
                continue;
            _itemsList.push_back(Pool().Pop<RefillableLootPreviewContentItem>(itemPrefab->GetPrefabPoolIdentifier(), &line.Object()));
            _itemsList.back()->Set(*The<player::ItemsDatabase>().Items().at(loot[size_t(i)].ItemID));
        }
    }
}
void RefillableLootFrameView::Release()
{
    // The exchange empties the member before the loop, so a second Release finds nothing to push
    // twice. Items go back before the rows, which are their parents.
    for (const Ref<RefillableLootPreviewContentItem>& item : std::exchange(_itemsList, {}))
    {
        item->Release();
        Pool().Push(*item);
    }
    for (const Ref<ui::UIPoolObject>& row : std::exchange(_itemsRowList, {}))
        Pool().Push(*row);
    _refillableLootAlias.clear();
}

static void Say(Label& label, const std::string& key)
{
    if (!key.empty())
        label.Say(key);
}
void RefillableLootFrameView::SetLootContainerLabels(const std::string& name, const std::string& description, const std::string& timerDescription)
{
    Say(*labelContainerName, name);
    Say(*labelContainerNameVertical, name);
    Say(*labelContainerDescription, description);
    Say(*labelTimerDescription, timerDescription);
}
// Also serves as the timer's tick handler, which is why it takes a second parameter that it
// doesn't use.
void RefillableLootFrameView::UpdateTime(TimeSpan time, float)
{
    const ui::Countdown left(time);
    labelTimer->Say("trolley.timer", left.minutes, left.seconds);
}

// ---------------------------------------------------------------- shown and hidden

void RefillableLootFrameController::Open(const things::RefillableLootConfig& config, Handler<> onLootFinish)
{
    _config = config;
    _onLootFinish = onLootFinish;
    view->Open(_config);
    // Comes after the config is stored, because IsRunning reads the timer from it.
    ShowRest(IsRunning());
}
void RefillableLootFrameController::Show()
{
    Inventory::LootContainer = _config.Container;
    view->SetLootContainerLabels(_config.Name, _config.Description, _config.TimerDescription);
    // Follows SetLootContainerLabels, which has just written the text for a running timer; a
    // stopped one overwrites it here.
    if (!IsRunning())
        UpdateTimerDescription(false);
    moves.Follow(_config.Container);
    moves.OnChange.Add(this, &RefillableLootFrameController::RefreshButtons);
    RefreshButtons();
    view->Show();
    shownSize = _config.Container ? _config.Container->Size() : 0;
}
// A changed size, say 12 cells shown and 16 now, leads to UpdateLoot, which subscribes the view
// itself. The other branch does it directly, so the view is subscribed once either way.
void RefillableLootFrameController::Subscribe()
{
    // The trolley came back with more or fewer cells while a popup lay over the window.
    if (_config.Container && _config.Container->Size() != shownSize)
        UpdateLoot(1);
    else
        view->Subscribe({this, &RefillableLootFrameController::OnTakeAllButton});
    if (_config.Timer)
        _config.Timer->Subscribe({view.Get(), &RefillableLootFrameView::UpdateTime}, {this, &RefillableLootFrameController::UpdateLoot}, {});
    if (_config.Events)
        _config.Events->TimerUpdated.Add(this, &RefillableLootFrameController::UpdateTimerDescription);
    // The timer may have started or stopped while nothing was subscribed, so text and time are
    // brought up to date.
    UpdateTimerDescription(IsRunning());
}
void RefillableLootFrameController::Unsubscribe()
{
    InterfaceController::Unsubscribe();
    // The handlers must be the same pairs of object and method as in Subscribe for the timer to
    // find them.
    if (_config.Timer)
        _config.Timer->Unsubscribe({view.Get(), &RefillableLootFrameView::UpdateTime}, {this, &RefillableLootFrameController::UpdateLoot}, {});
    if (_config.Events)
        _config.Events->TimerUpdated.Remove(this, &RefillableLootFrameController::UpdateTimerDescription);
}
void RefillableLootFrameController::Hide()
{
    Inventory::LootContainer = nullptr;
    moves.OnChange.Remove(this, &RefillableLootFrameController::RefreshButtons);
    moves.Leave();
    InterfaceController::Hide();
}

// ---------------------------------------------------------------- the trolley comes back

void RefillableLootFrameController::RefreshButtons() { view->SetButtons(WindowsHelper::WhyNotTakeAll(_config.Container)); }
// With true the timer is dereferenced, so callers pass true only when there is one; with false the
// label shows zero time.
void RefillableLootFrameController::ShowRest(bool active) { view->UpdateTime(active ? _config.Timer->LoopRest() : TimeSpan(), 0); }
void RefillableLootFrameController::UpdateTimerDescription(bool active)
{
    Say(*view->labelTimerDescription, active ? _config.TimerDescription : _config.DescriptionTimerStop);
    ShowRest(active && _config.Timer);
}
// The trolley has new items, and may have more cells than before.
void RefillableLootFrameController::UpdateLoot(int)
{
    // The old view is taken down before the new one is opened. Release clears the alias that Open
    // sets, so in the other order the preview would have no list to look up.
    Inventory::LetGo();
    view->Unsubscribe();
    view->Hide();
    view->Release();
    if (!IsRunning())
        UpdateTimerDescription(false);
    view->Open(_config);
    // Only the followed container is renewed; the OnChange handler added in Show stays and must
    // not be added again.
    moves.Leave();
    moves.Follow(_config.Container);
    view->Subscribe({this, &RefillableLootFrameController::OnTakeAllButton});
    view->Show();
    // Notes the size now on show, or the next Subscribe would rebuild the view once more.
    shownSize = _config.Container ? _config.Container->Size() : 0;
    RefreshButtons();
}
void RefillableLootFrameController::OnTakeAllButton()
{
    // The finish handler runs only if TakeAll returns true; otherwise the window stays open.
    if (moves.TakeAll())
        _onLootFinish();
}

}
