#pragma once
#include "engine/frame/Tween.h"
#include "game/ui/widgets/NotificationButton.h"

namespace player { class InventoryItem; }

namespace windows {

// The button that opens the shop. Shows how many things wait there: items in the mail, offers, and the daily gift.
class ShopButton : public Component
{
public:
    Ref<ui::NotificationButton> btn;

private:
    void Enabled() override;
    void Disabled() override;
    void OnMailChange(int, player::InventoryItem&) { Refresh(); }
    void Refresh();

    Tween _ageing;
};

}
