#pragma once
#include "game/debug/DebugPopupSpawner.h"
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// Chooses the type for DebugPopupSpawner.
using SpawnerPanelConfigurator = EmptyPanelConfigurator<PanelTypes::Spawner>;

class SpawnerToggle : public View
{
public:
    void Subscribe(Handler<SpawnerTypes> onFilterSelected);
    void Unsubscribe();
    void Select() { Set(true); }
    void Deselect() { Set(false); }
    // `value`: true disables the toggle. Stands ready: nothing in the game uses it yet.
    void Inactive(bool value) { toggleSelected->SetInteractable(!value); }
    SpawnerTypes GetFilterType() const { return spawnerType; }
    bool IsSelected() const { return toggleSelected->IsOn(); }

    Ref<Toggle> toggleSelected;
    SpawnerTypes spawnerType{};

private:
    void Set(bool value);
    void OnSpawnerSelect(bool isOn) { if (isOn) _onFilterSelected(spawnerType); }
    Handler<SpawnerTypes> _onFilterSelected;
};

class SpawnerPanelView : public BaseDebugPanel
{
public:
    void Show() override;
    void Subscribe() override;
    // Also hides the DebugPopupSpawner when no type is chosen.
    void Unsubscribe() override;

    Ref<ToggleGroup> toggleGroup;
    std::vector<Ref<SpawnerToggle>> spawnerToggles;

private:
    void ShowSpawner(SpawnerTypes type);
};

}
