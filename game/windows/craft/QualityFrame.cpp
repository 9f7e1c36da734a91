#include "game/windows/craft/QualityFrame.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/items/ItemKinds.h"

namespace windows {

COMPONENT(QualityFrame, frame, mark, _marks)

void QualityFrame::Show(player::ItemRarity rarity)
{
    const bool isRegular = rarity == player::ItemRarity::Regular;
    Object().SetActive(!isRegular);
    if (isRegular)
        return;
    const Color color = core::Game().Presets().ColorPresets->GetRarityColor(rarity);
    frame->SetLine(color);
    mark->SetSprite(_marks.at(size_t(rarity) - 1));
    mark->SetColor(color);
}

}
