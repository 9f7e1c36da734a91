#pragma once
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// Videos, and one offer at a time.
class OfferPanelConfigurator : public BasePanelConfigurator
{
public:
    using OfferIdSelector = Handler<int>;
    using Refresher = Handler<>;

    debug::PanelTypes PanelType() const override { return PanelTypes::Offer; }
    Configs GenerateConfig() override;

    int OfferId = 0;                                             // the index of the shown offer
    OfferIdSelector SelectOfferId;
    Refresher Refresh;                                           // called when there are other rows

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
    int selectedOfferId = 0;                                     // kept for the next opening
};

}
