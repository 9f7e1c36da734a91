/*
 * Lets a group of toggles choose what DebugPopupSpawner shows. A toggle that goes on reports its
 * own type to the panel, which passes it to the spawner, and Show turns on the toggle of the type
 * that is already selected there.
 */
#include "game/debug/panels/SpawnerPanel.h"

namespace debug {

COMPONENT(SpawnerToggle, toggleSelected, spawnerType)
COMPONENT(SpawnerPanelView, toggleGroup, spawnerToggles)

void SpawnerToggle::Subscribe(Handler<SpawnerTypes> onFilterSelected)
{
    _onFilterSelected = onFilterSelected;
    toggleSelected->OnChange.Add(this, &SpawnerToggle::OnSpawnerSelect);
}
void SpawnerToggle::Unsubscribe()
{
    _onFilterSelected = {};
    toggleSelected->OnChange.Remove(this, &SpawnerToggle::OnSpawnerSelect);
}
void SpawnerToggle::Set(bool value)
{
    toggleSelected->SetOn(value);
    // Raised by hand, so that subscribers are called even if the toggle already had this value.
    // OnSpawnerSelect ignores false, so Deselect reports no type.
    toggleSelected->OnChange.Raise(value);
}

void SpawnerPanelView::Show()
{
    BaseDebugPanel::Show();
    SpawnerTypes shown = DebugPopupSpawner::Instance()->SelectedSpawnerType();
    auto toggle = std::ranges::find(spawnerToggles, shown, [](const Ref<SpawnerToggle>& each) { return each->GetFilterType(); });
    if (shown != SpawnerTypes::None && toggle != spawnerToggles.end())
        (*toggle)->Select();
}
void SpawnerPanelView::Subscribe()
{
    BaseDebugPanel::Subscribe();
    for (const Ref<SpawnerToggle>& toggle : spawnerToggles)
        toggle->Subscribe({this, &SpawnerPanelView::ShowSpawner});
}
void SpawnerPanelView::Unsubscribe()
{
    BaseDebugPanel::Unsubscribe();
    // A toggle that goes off reports nothing, so an empty choice is noticed only here.
    if (!toggleGroup->Chosen())
        ShowSpawner(SpawnerTypes::None);
    for (const Ref<SpawnerToggle>& toggle : spawnerToggles)
        toggle->Unsubscribe();
}
void SpawnerPanelView::ShowSpawner(SpawnerTypes type) { DebugPopupSpawner::Instance()->ShowSpawner(type); }

}
