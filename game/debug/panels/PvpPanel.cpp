/*
 * Edits the PvP settings in memory, one list at a time. PvpPanelView passes each of its own steps
 * on to the active section, and choosing another section takes the old one down before the new one
 * is shown and subscribed. Inside a section, the index from the dropdown goes to OnSelect, which
 * makes an editor for that entry and gives it to Set, and Set rebuilds the rows. Open has to come
 * first, because it hands out the cell templates and chooses the active section.
 */
#include "game/debug/panels/PvpPanel.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/debug/panels/PvpEditors.h"

namespace debug {

using core::DebugSettings;

// ---------------------------------------------------------------- BasePvpPanel

// All others only read these settings.
config::PvpModel& BasePvpPanel::Rules() { return const_cast<config::PvpModel&>(*The<config::RemoteConfig>().Pvp.Get()); }
void BasePvpPanel::Hide()
{
    selector->Hide();
    itemView->Hide();
    Object().SetActive(false);
}
void BasePvpPanel::Subscribe()
{
    selector->Subscribe({});
    itemView->Subscribe();
}
void BasePvpPanel::Unsubscribe()
{
    selector->Unsubscribe();
    itemView->Unsubscribe();
}
void BasePvpPanel::Set(std::unique_ptr<BasePanelConfigurator> configurator)
{
    // The move below destroys the old configurator, so the rows that were opened with it are taken
    // down first.
    itemView->Unsubscribe();
    itemView->Hide();
    itemView->Release();
    editor = std::move(configurator);
    itemView->Open(editor.get(), templates);
    itemView->Show();
    itemView->Subscribe();
}

// Editor supplies the list as a pointer to a member of PvpModel, the label, and NameOf for the
// names in the dropdown.
template<class Editor> class PvpSection : public BasePvpPanel
{
public:
    void Show() override
    {
        BasePvpPanel::Show();
        std::vector<std::string> names;
        for (const auto& entry : Rules().*Editor::List)
            names.push_back(Editor::NameOf(entry));
        selector->Show(std::make_shared<DropdownDebugConfig>(Editor::Label, names, 0, Handler<int>{this, &PvpSection::OnSelect}));
        // The dropdown starts at 0 without a choice by the user, so the rows of entry 0 are made
        // here.
        OnSelect(0);
    }

private:
    void OnSelect(int index)
    {
        // Looks the entry up by its index at each call instead of keeping a pointer, which would
        // dangle if the list were reallocated. With 3 entries, index 2 gives the last one and
        // index 3 gives null.
        auto find = [place = size_t(index)] {
            auto& list = Rules().*Editor::List;
            return place < list.size() ? &list[place] : nullptr;
        };
        // For an empty list even index 0 finds nothing, and Set gets null.
        Set(find() ? std::make_unique<Editor>(find) : nullptr);
    }
};
class LocationView : public PvpSection<LocationConfigurator> {};
class GhostView : public PvpSection<GhostConfigurator> {};
class LootView : public PvpSection<LootConfigurator> {};
class HealView : public PvpSection<HealConfigurator> {};

COMPONENT(ItemView)
COMPONENT(BasePvpPanel, selector, itemView)
COMPONENT(LocationView)
COMPONENT(GhostView)
COMPONENT(LootView)
COMPONENT(HealView)
COMPONENT(PvpPanelView, panels)

// ---------------------------------------------------------------- PvpPanelView

BasePanelConfigurator::Configs PvpPanelConfigurator::GenerateConfig()
{
    // The index in this list goes unchanged to panels.at(), so a new name here needs a section at
    // the same place there.
    std::vector<std::string> sections{"Локации", "Мобы", "Лут", "Лечение"};
    // The lambda reads OnValueSelect only when a choice is made, so PvpPanelView::Open may set it
    // after the base class has opened.
    return Rows(Switch("Отображать ILVL", &DebugSettings::IsILvlEnabled), DropdownDebugConfig("Раздел", sections, 0, {this, [this](int index) { OnValueSelect(index); }}));
}

void PvpPanelView::Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates)
{
    // Every section gets the templates now, since OnValueSelect shows a section without opening
    // it.
    for (const Ref<BasePvpPanel>& section : panels)
        section->Open(cellTemplates);
    BaseDebugPanel::Open(configurator, cellTemplates);
    if (auto* pvp = dynamic_cast<PvpPanelConfigurator*>(configurator.Get()))
        pvp->OnValueSelect = {this, &PvpPanelView::OnValueSelect};
    // On a second opening the section of the last time is still active. It is taken down before
    // the panel returns to the first one, which matches the dropdown's start at 0.
    LeaveActive();
    active = panels.at(0);
}
void PvpPanelView::Show()
{
    active->Show();
    BaseDebugPanel::Show();
}
void PvpPanelView::Subscribe()
{
    active->Subscribe();
    BaseDebugPanel::Subscribe();
}
void PvpPanelView::Unsubscribe()
{
    active->Unsubscribe();
    BaseDebugPanel::Unsubscribe();
}
void PvpPanelView::Hide()
{
    core::Dependency::Set(std::make_unique<actors::PvpManager>());
    active->Hide();
    BaseDebugPanel::Hide();
}
void PvpPanelView::Release()
{
    active->Release();
    BaseDebugPanel::Release();
}

void PvpPanelView::OnValueSelect(int index)
{
    LeaveActive();
    active = panels.at(size_t(index));
    active->Show();
    active->Subscribe();
}
void PvpPanelView::LeaveActive()
{
    // Nothing is active before the first Open.
    if (!active)
        return;
    active->Unsubscribe();
    active->Hide();
    active->Release();
}

}
