/*
 * Tints the frame and its mark by the item's rarity, or hides the whole object for Regular.
 */
#include "game/windows/craft/QualityFrame.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/settings/ItemRarity.h"

namespace windows {

COMPONENT(QualityFrame, frame, mark, _marks)

void QualityFrame::Show(core::ItemRarity rarity)
{
    const bool isRegular = rarity == core::ItemRarity::Regular;
    Object().SetActive(!isRegular);
    if (isRegular)
        return;
    const Color color = core::Game().Presets().ColorPresets->GetRarityColor(rarity);
    frame->SetLine(color);
    // Regular has returned above and has no sprite, so the index is shifted by one.
    mark->SetSprite(_marks.at(size_t(rarity) - 1));
    mark->SetColor(color);
}

}
