#pragma once
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// Advertisements, and one offer at a time.
class OfferPanelConfigurator : public BasePanelConfigurator
{
public:
    using OfferIdSelector = Handler<int>;
    using Refresher = Handler<>;

    debug::PanelTypes PanelType() const override { return PanelTypes::Offer; }
    Configs GenerateConfig() override;

    int OfferId = 0;                                             // the place of the shown one among all offers
    OfferIdSelector SelectOfferId;
    Refresher Refresh;                                           // the rows have changed

private:
    void AddAdsTimerResetButton(Configs& to);
    void AddOffer(Configs& to);
};

class StorePanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Offer; }
    void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates) override;

private:
    void SelectOfferId(int id) { selectedOfferId = id; }
    int selectedOfferId = 0;                                     // also when the window opens again
};

}
