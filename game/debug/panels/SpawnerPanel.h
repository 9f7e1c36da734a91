#pragma once
#include "game/debug/DebugPopupSpawner.h"
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// What the popup over the game puts into it.
using SpawnerPanelConfigurator = EmptyPanelConfigurator<PanelTypes::Spawner>;

class SpawnerToggle : public View
{
public:
    void Subscribe(Handler<SpawnerTypes> onFilterSelected);
    void Unsubscribe();
    void Select() { Set(true); }
    void Deselect() { Set(false); }
    // `value`: it can't be touched.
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
    // With nothing chosen the popup goes, too.
    void Unsubscribe() override;

    Ref<ToggleGroup> toggleGroup;
    std::vector<Ref<SpawnerToggle>> spawnerToggles;

private:
    void ShowSpawner(SpawnerTypes type);
};

}
