#pragma once
#include "engine/frame/Tween.h"
#include "game/ui/widgets/NotificationButton.h"

namespace player { class InventoryItem; }

namespace windows {

// Leads into the shop, and counts what waits there: things in the mail, offers, the day's present.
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
