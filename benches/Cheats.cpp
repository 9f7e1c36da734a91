/*
 * Checks that the debug window costs nothing before somebody opens it, and that going back to one
 * of its tabs is cheap. The group starts a game, counts the panel's components while the window
 * isn't loaded, and then loads it. LargestTab switches through all tabs to find those with the
 * most and the fewest things, and uses these two to see whether cells are used again.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "game/debug/DebugWindowController.h"
#include "game/debug/DebugPopupSpawner.h"
#include "game/debug/panels/ResourcePanel.h"
#include "tests/game/player/Living.h"

using namespace debug;

namespace {
// How many components of a class and of those derived from it there are, also on inactive objects.
template<class T> size_t CountOf()
{
    size_t count = 0;
    // A class's list can have empty places, so its length alone would be too much.
    for (ClassInfo* info : Casts<T>::Table().classes)
        for (Component* each : info->all.items)
            count += each != nullptr;
    return count;
}
size_t PartsOfPanel() { return CountOf<DebugWindowView>() + CountOf<BaseDebugPanel>() + CountOf<BaseDebug>() + CountOf<DebugPopupSpawner>(); }

void LargestTab(SceneObject& window)
{
    DebugWindowView& view = *window.Get<DebugWindowView>();
    ResourcePanelView& page = *window.GetInChildren<ResourcePanelView>(true);
    page.Open(nullptr, view.cellTemplates);
    page.Show();
    page.Subscribe();
    const std::vector<Ref<windows::CraftFilter>>& tabs = page.filtersView->filters;
    auto cells = [&] { return page.itemsView.Object().GetAllInChildren<ItemDebugCell>(); };

    config::ElementTypes largest{}, smallest{};
    // The first tab replaces both starting values. With equal counts the earlier tab stays.
    size_t most = 0, least = SIZE_MAX;
    for (const Ref<windows::CraftFilter>& tab : tabs)
    {
        tab->toggleSelected->SetOn(true);
        RunFrame(1 / 60.f);
        if (size_t count = cells().size(); count > most)
            most = count, largest = tab->GetFilterType();
        if (size_t count = cells().size(); count < least)
            least = count, smallest = tab->GetFilterType();
    }
    size_t before = CountOf<ItemDebugCell>();
    // The smallest tab comes between, so the largest has to get its cells back. It was shown in
    // the loop above, so no new ones should be needed.
    page.itemsView->RefreshItems(smallest);
    page.itemsView->RefreshItems(largest);
    bench::Measure("cells made for a tab that was shown before", 0, "cells", double(CountOf<ItemDebugCell>() - before));
    // Without this check, an empty page would pass both measurements.
    if (cells().size() != most || most < 10)
        throw std::runtime_error("the tabs show nothing");

    // Switching these very cells off and on is the least that showing them again could cost, which
    // makes it the measure for the refresh.
    std::vector<Ref<ItemDebugCell>> same = cells();
    bench::Compare(Format("showing the largest tab again, {0} things, against switching its cells off and on", most), 3,
        [&] { page.itemsView->RefreshItems(largest); },
        [&] {
            for (bool isOn : {false, true})
                for (const Ref<ItemDebugCell>& cell : same)
                    cell.Object().SetActive(isOn);
        }, 51);
}
}

BENCH(cheats)
{
    bench::OwnSave save("cheats");
    SetContentFolders({"content", "build/made"});
    Canvas::SetScreen(1280, 720);
    {
        player::Living game;
        game.hasInterface = game.hasPurse = true;
        game.Begin();
        RunFrame(1 / 60.f);
        // Has to come before the window is loaded, since its components would count from then on.
        bench::Measure("objects of the panel while nobody has opened it", 0, "objects", double(PartsOfPanel()));
        SceneObject& window = *LoadObjects("/windows/debug");
        LargestTab(window);
        DestroyNow(window);
    }
}
