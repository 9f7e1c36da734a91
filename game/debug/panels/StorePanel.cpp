/*
 * Makes the rows for advertising and for one chosen offer. The index of that offer lives in
 * StorePanelView, which copies it into the configurator on opening and gets changes back through
 * SelectOfferId. That way the choice outlasts any single configurator. Handlers that change which
 * rows are needed end with Refresh.
 */
#include "game/debug/panels/StorePanel.h"
#include "game/core/timers/ITimerManager.h"
#include "game/services/ads/Advertise.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Offers.h"

namespace debug {

using core::DebugSettings;

COMPONENT(StorePanelView)

void StorePanelView::Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates)
{
    if (auto* offers = dynamic_cast<OfferPanelConfigurator*>(configurator.Get()))
    {
        // Set before the base class opens, so that GenerateConfig finds the kept index and both
        // handlers whenever it is called from there.
        offers->OfferId = selectedOfferId;
        offers->SelectOfferId = {this, &StorePanelView::SelectOfferId};
        offers->Refresh = {this, &StorePanelView::Refresh};
    }
    BaseDebugPanel::Open(configurator, cellTemplates);
}

static void ShowVideo() { The<services::Advertise>().Manager.Controller->Video().Show({}); }

BasePanelConfigurator::Configs OfferPanelConfigurator::GenerateConfig()
{
    Configs rows = Rows(LabelDebugConfig("Рекламный сундук:"));
    AddAdsTimerResetButton(rows);
    Add(rows, Switch("Тестовая реклама", &DebugSettings::IsTestAdsEnabled));
    Add(rows, LabelDebugConfig("Акции:"));
    Add(rows, Switch("Активировать триггер выдачи акций", &DebugSettings::IsOfferTriggered));
    AddOffer(rows);
    Add(rows, ButtonDebugConfig("Запустить рекламу", ShowVideo));
    return rows;
}
void OfferPanelConfigurator::AddAdsTimerResetButton(Configs& to)
{
    Ref<core::ITimer> timer = The<core::ITimerManager>().GetTimer("ads_lootbox.ads");
    // Without a timer there is nothing to reset, and a label takes the place of the button.
    if (!timer)
        return Add(to, LabelDebugConfig("Рекламный сундук активен"));
    Add(to, ButtonDebugConfig("Сброс рекламного таймера", {this, [this, timer] {
        // Tested again at the touch, which may come long after the row was made. Refresh follows
        // in either case, since this row depends on whether the timer exists.
        if (timer)
            timer->Complete(1);
        Refresh();
    }}));
}
void OfferPanelConfigurator::AddOffer(Configs& to)
{
    const std::vector<Ref<shop::BaseOffer>>& offers = The<shop::OfferManager>().OfferList();
    if (offers.empty())
        return;
    // The kept index may not fit the list of today. With 3 offers, 5 falls back to 0, and so does
    // a negative one, because it becomes a huge size_t.
    size_t index = size_t(OfferId) < offers.size() ? size_t(OfferId) : 0;
    std::vector<std::string> titles;
    for (const Ref<shop::BaseOffer>& offer : offers)
        titles.push_back(offer->Title());
    shop::BaseOffer& chosen = *offers[index];
    chosen.IsActive();                                           // this also starts its timer again after a restart of the game
    // The index is stored before Refresh, so that the choice is already kept when the rows are
    // made again.
    Add(to, DropdownDebugConfig("Акция", titles, int(index), {this, [this](int index) {
        SelectOfferId(index);
        Refresh();
    }}));
    // The duration is turned from hours into seconds, so 2 hours give 7200. The handler copies the
    // uid and so needs no reference to the offer later.
    Add(to, TimerDebugConfig("Время", 1, chosen.durationTimeHours * 3600, chosen.TimerName(), {this, [uid = chosen.uid] { The<shop::OfferManager>().StartOffer(uid); }}));
    Add(to, LabelDebugConfig("Лимит покупок: " + ToText(chosen.limit)));
}

}
