#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/ui/cells/BaseContainerComponent.h"
#include "game/ui/panels/CurrencyPanelController.h"
#include "game/ui/panels/EnergyPanelController.h"
#include "game/ui/windowing/AbstractWindowController.h"

// What the player carries beside a box, with real containers. Steps of scripts fill them: "give wood 20", "box stone 7".
namespace playground {

// Starts the services that things need, with the save that is there, and opens the window.
class BagsShow : public Component
{
private:
    void Started() override;
    void Destroyed() override;
    // When all of them have started.
    Routine Open();
};

class TrialBagsView : public ui::AbstractWindowView
{
public:
    Ref<ui::EnergyPanelController> energyPanel;
    Ref<ui::CurrencyPanelController> currencyPanel;
    Ref<ui::BaseContainerComponent> pockets, belt, backpack, worn, box;
    Ref<ScrollView> scrollBox;
    Ref<ui::SimpleButton> btnClose;
    std::vector<Ref<ui::BaseContainerComponent>> Containers() const { return {pockets, belt, backpack, worn, box}; }
};
class TrialBagsController : public ui::AbstractWindowController<TrialBagsView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    // Something else is worn.
    void OnEquipmentChange();
};

}
