#pragma once
#include "game/debug/cells/DebugCells.h"
#include "game/debug/panels/BaseDebugPanel.h"

namespace config { struct PvpModel; }

namespace debug {

// The settings of other raiders: where they appear, who they are, what they carry, and how they heal.
class PvpPanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Pvp; }
    Configs GenerateConfig() override;

    Handler<int> OnValueSelect;                                  // called when another section was chosen
};

// The rows of one entry.
class ItemView : public BaseDebugPanel {};

// One list of PvpModel: a dropdown for its entries, and the rows of the chosen one. Changes last until the game loads these settings again.
class BasePvpPanel : public View
{
public:
    virtual void Open(const BaseDebugPanel::CellTemplates& cellTemplates) { templates = cellTemplates; }
    virtual void Show() { Object().SetActive(true); }
    virtual void Hide();
    virtual void Subscribe();
    virtual void Unsubscribe();
    virtual void Release() { itemView->Release(); }

    Ref<DropdownDebugCell> selector;
    Ref<ItemView> itemView;

protected:
    // Without a configurator there are no rows.
    void Set(std::unique_ptr<BasePanelConfigurator> configurator);
    static config::PvpModel& Rules();

private:
    BaseDebugPanel::CellTemplates templates;
    std::unique_ptr<BasePanelConfigurator> editor;
};

class PvpPanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Pvp; }
    void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates) override;
    void Show() override;
    void Subscribe() override;
    void Unsubscribe() override;
    // Also makes a new PvpManager, so that all raiders who come from now on have the new settings.
    void Hide() override;
    void Release() override;

    std::vector<Ref<BasePvpPanel>> panels;                       // in the order in which the configurator names them

private:
    void OnValueSelect(int index);
    void LeaveActive();
    Ref<BasePvpPanel> active;
};

}
