/*
 * Shows the influences of a container as a row of icons. Follow polls the container and rewrites
 * the icons, so nothing has to report a change.
 */
#include "game/windows/hud/InfluencePanel.h"
#include "game/actors/health/Influences.h"
#include "game/actors/hud/OverPlayer.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using actors::PlaceOverPlayer;

COMPONENT(InfluenceIcon, influenceIcon, bgProgressImage)
COMPONENT(InfluencePanel, icons, isPlayerTarget)

void InfluenceIcon::OnPointerClick(Pointer&) { ui::NotificationHelper::PushInfoUI(name + ".name"); }

void InfluencePanel::Follow()
{
    if (isPlayerTarget)
        PlaceOverPlayer(*Part<Rect>(Object()), 30);
    int count = InfluenceContainer ? InfluenceContainer->Count() : 0;
    for (int i = 0; i < int(icons.size()); i++)
    {
        InfluenceIcon& icon = *icons[size_t(i)];
        // The icons are a fixed set: spare ones are switched off, and influences beyond their
        // number aren't shown.
        icon.Object().SetActive(i < count);
        if (i >= count)
            continue;
        const actors::InfluenceBase& influence = InfluenceContainer->GetInfluenceAt(i);
        icon.SetName(influence.Name);
        icon.SetSprite(influence.IconSprite);
        icon.SetInfluenceColor(InfluenceContainer->GetInfluenceColor(i));
        // After 5 of 20 seconds the ring is 0.75 full; an influence without end keeps it full.
        icon.SetProgress(std::isinf(influence.AffectTime) ? 1 : 1 - influence.LifeTime / influence.AffectTime);
    }
}

}
