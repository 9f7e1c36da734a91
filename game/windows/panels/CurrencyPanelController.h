#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/shop/MerchantInventory.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/InterfaceController.h"

// Small panels for several windows: the player's coins and energy, with buttons that open the shop.
namespace windows {

class CurrencyPanelView : public ui::InterfaceComponent
{
public:
    void Subscribe(Handler<> onCurrencyClick) { btnCurrency->Subscribe(onCurrencyClick); }
    void Unsubscribe() override { btnCurrency->UnsubscribeAll(); }
    void SetCurrency(const std::string& value) { labelCurrency->SetText(value); }
    void Hide() override {}
    void Release() override {}

    Ref<Label> labelCurrency;
    Ref<ui::SimpleButton> btnCurrency;
};

// The player's coins. A touch opens the shop, where he can buy more.
class CurrencyPanelController : public ui::InterfaceController<CurrencyPanelView>
{
public:
    void Open() {}
    void Show() override;
    void Subscribe() override;
    void Hide() override;

private:
    void OnValueChange(const shop::MerchantProduct& product, int value);
    void OnCurrencyClick();

    std::shared_ptr<shop::MerchantInventory::Trigger> _trigger;
};

// Only a label with the player's coins. Stands ready: nothing in the game uses it yet.
class MoneyUI : public Component
{
public:
    Ref<Label> labelCount;

private:
    void Enabled() override;
    void Disabled() override;
    void OnValueChange(const shop::MerchantProduct& product, int value);

    std::shared_ptr<shop::MerchantInventory::Trigger> _trigger;
};

}
